#pragma once
#include "engine/Event.h"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class BlackScreen;
class Popup;

/// The open popups, and the closed ones that wait for their next opening.
class PopupsManager {
public:
    /// The number of open popups has changed.
    Engine::Event<> OnChangeListeners;
    Engine::Event<> OnCloseAllListeners;

    PopupsManager();
    ~PopupsManager();
    /// The game's own.
    static PopupsManager& Get();

    int CountOpened() const { return countOpened; }
    const std::string& LastOpenedName() const { return lastOpenedName; }
    /// One popup is to be seen at a time: the others step aside once it has loaded, and the next comes back when it
    /// closes. Popups call this with each change of their phase.
    void ShowOnlyTop();
    /// The topmost of those that stay.
    Popup* FindTop() const;
    /// The one right under it, if any.
    Popup* FindBelow(const Popup* popup) const;
    Popup* FindLastOpenedPopup() const { return openedPopups.empty() ? nullptr : openedPopups.back(); }

    /// The dark screen waits and then fades, unless whatever opens next takes it: neither light nor a second dark in
    /// between.
    void LeaveDark(BlackScreen* dark, float duration, float delay);
    /// What was left just now waits longer.
    void KeepDark(float delay);
    /// What was left, else a new one.
    BlackScreen* TakeDark();

    // For Popup.
    template <class T> T* CreateToOpen(std::string_view name) {
        return static_cast<T*>(Open(name, []() -> std::unique_ptr<Popup> { return std::make_unique<T>(); }));
    }
    void OnPopupHideComplete(const Popup* popup);
    void IncCountOpened();
    void DecCountOpened();

private:
    Popup* Open(std::string_view name, std::unique_ptr<Popup> (*make)());

    BlackScreen* leftDark = nullptr;
    std::vector<std::unique_ptr<Popup>> all;
    std::vector<Popup*> openedPopups;  // the last lies on top
    std::string lastOpenedName;
    int countOpened = 0;
};

}  // namespace Games
