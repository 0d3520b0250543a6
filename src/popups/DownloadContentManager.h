#pragma once
#include "engine/Event.h"
#include <string_view>

namespace Games {

/// Offers to download a group of resources ahead of their use.
class DownloadContentManager {
public:
    /// A group is there, whole.
    Engine::Event<> OnChangePreloaded;
    Engine::Event<> OnClosePopup;

    void Open(std::string_view group);

private:
    void OnDownloadComplete() { OnChangePreloaded(); }
    void OnPopupClosed() { OnClosePopup(); }
};

}  // namespace Games
