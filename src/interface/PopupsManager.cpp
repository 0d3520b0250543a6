#include "interface/PopupsManager.h"
#include "core/Game.h"
#include "interface/blackscreen/BlackScreen.h"
#include "interface/popups/Popup.h"
#include "interface/tooltips/TooltipManager.h"
#include <algorithm>
#include <ranges>
#include <stdexcept>

namespace Games {

PopupsManager::PopupsManager() = default;
PopupsManager::~PopupsManager() = default;
PopupsManager& PopupsManager::Get() { return *Game::Popups; }

Popup* PopupsManager::Open(std::string_view name, std::unique_ptr<Popup> (*make)()) {
    lastOpenedName = name;
    if (Game::Tooltip) Game::Tooltip->Hide();  // what it points at gets dark
    auto waits = [name](const auto& popup) { return popup->Phase() == PopupPhase::Closed && popup->GetName() == name; };
    auto found = std::ranges::find_if(all, waits);
    Popup* popup = (found == all.end() ? all.emplace_back(make()) : *found).get();
    popup->Reborn(name);
    openedPopups.push_back(popup);
    IncCountOpened();
    return popup;
}

void PopupsManager::OnPopupHideComplete(const Popup* popup) {
    if (std::erase(openedPopups, popup)) DecCountOpened();
}

Popup* PopupsManager::FindTop() const {
    auto fromTop = std::views::reverse(openedPopups);
    auto top = std::ranges::find_if(fromTop, &Popup::Stays);
    return top == fromTop.end() ? nullptr : *top;
}
void PopupsManager::ShowOnlyTop() {
    if (Popup* top = FindTop()) top->SetCovered(false);
    bool covers = false;  // what lies under one that still loads stays as it is
    for (Popup* popup : std::views::reverse(openedPopups)) {
        if (!popup->Stays()) continue;
        if (covers) popup->SetCovered(true);
        covers |= popup->Phase() != PopupPhase::Loading;
    }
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
void PopupsManager::KeepDark(float delay) {
    if (leftDark) LeaveDark(leftDark, PopupsSettings::DisappearDuration, delay);
}
BlackScreen* PopupsManager::TakeDark() {
    BlackScreen* left = std::exchange(leftDark, nullptr);
    return left ? left : BlackScreen::Create();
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
