#include "interface/PopupsManager.h"
#include "core/Game.h"
#include "interface/blackscreen/BlackScreen.h"
#include "interface/popups/Popup.h"
#include "interface/tooltips/TooltipManager.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

PopupsManager::PopupsManager() = default;
PopupsManager::~PopupsManager() = default;
PopupsManager& PopupsManager::Get() { return *Game::Popups; }

Popup* PopupsManager::Open(std::string_view name, std::unique_ptr<Popup> (*make)()) {
    lastOpenedName = name;
    if (Game::Tooltip) Game::Tooltip->Hide();  // what it points at gets dark
    IncCountOpened();
    auto waiting = pool.find(name);
    Popup* popup;
    if (waiting != pool.end() && !waiting->second.empty()) {
        popup = waiting->second.back();
        waiting->second.pop_back();
    } else {
        popup = all.emplace_back(make()).get();
    }
    popup->Reborn(name);
    openedPopups.push_back(popup);
    return popup;
}

void PopupsManager::OnPopupHideComplete(std::string_view name, Popup* popup) {
    if (!std::erase(openedPopups, popup)) return;  // it had closed before
    pool[std::string(name)].push_back(popup);
    if (!openedPopups.empty()) openedPopups.back()->SetCovered(false);  // several may have gone at once
    DecCountOpened();
}

void PopupsManager::CoverAllBelow(const Popup* popup) {
    for (Popup* other : openedPopups) {
        if (other == popup) break;
        other->SetCovered(true);
    }
}
bool PopupsManager::UncoverBelow(const Popup* popup) {
    Popup* below = FindLastOpenedPopup() == popup ? FindBelow(popup) : nullptr;
    if (below) below->SetCovered(false);
    return below;
}
Popup* PopupsManager::FindBelow(const Popup* popup) const {
    auto at = std::ranges::find(openedPopups, popup);
    return at == openedPopups.end() || at == openedPopups.begin() ? nullptr : *--at;
}

void PopupsManager::LeaveDark(BlackScreen* dark, float duration, float delay) {
    leftDark = dark;
    dark->Hide(duration, delay, [this, dark] {
        if (leftDark == dark) leftDark = nullptr;
        dark->Kill();
    });
}
BlackScreen* PopupsManager::TakeDark() {
    BlackScreen* left = std::exchange(leftDark, nullptr);
    return left ? left : BlackScreen::Create();
}

std::string_view PopupsManager::TopName() const {
    if (countOpened > int(openedPopups.size())) return lastOpenedName;
    return openedPopups.empty() ? std::string_view() : openedPopups.back()->GetName();
}

void PopupsManager::IncCountOpened() {
    countOpened++;
    OnChangeListeners();
}
void PopupsManager::DecCountOpened() {
    if (--countOpened < 0) throw std::runtime_error("Popups CountOpened < 0!");
    OnChangeListeners();
    if (countOpened <= 0) OnCloseAllListeners();
}

}  // namespace Games
