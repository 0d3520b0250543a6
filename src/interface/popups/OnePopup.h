#pragma once
#include "engine/Static.h"
#include "interface/popups/Popup.h"

namespace Games {

/// The popup of a class of which at most one is open. Callbacks stand in the popup itself.
///
///     if (MyPopup* popup = OnePopup<MyPopup>::Take()) popup->Hide(std::move(popup->OnClose));
template <class T> class OnePopup {
public:
    /// None, also while it closes.
    static T* Get() { return *open; }
    /// For who closes it: nobody else does so once more.
    static T* Take() { return std::exchange(*open, nullptr); }
    static T* Create(std::string_view name) { return *open = Popup::CreateToOpen<T>(name); }

private:
    static inline Engine::Static<T*> open;
};

}  // namespace Games
