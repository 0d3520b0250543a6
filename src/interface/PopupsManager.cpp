#include "interface/PopupsManager.h"
#include "core/Game.h"
#include "interface/popups/Popup.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

PopupsManager::PopupsManager() = default;
PopupsManager::~PopupsManager() = default;
PopupsManager& PopupsManager::Get() { return *Game::Popups; }

Popup* PopupsManager::Open(std::string_view name, std::unique_ptr<Popup> (*make)()) {
    lastOpenedName = name;
    IncCountOpened();
    auto waiting = Pool.find(name);
    Popup* popup;
    if (waiting != Pool.end() && !waiting->second.empty()) {
        popup = waiting->second.back();
        waiting->second.pop_back();
    } else {
        popup = all.emplace_back(make()).get();
    }
    popup->Reborn(name);
    OpenedPopups.push_back(popup);
    return popup;
}

void PopupsManager::OnPopupHideComplete(std::string_view name, Popup* popup) {
    Pool[std::string(name)].push_back(popup);
    std::erase(OpenedPopups, popup);
    if (!OpenedPopups.empty()) OpenedPopups.back()->SetCovered(false);  // several may have gone at once
    DecCountOpened();
}

void PopupsManager::CoverAllBelow(const Popup* popup) {
    for (Popup* other : OpenedPopups) {
        if (other == popup) break;
        other->SetCovered(true);
    }
}
void PopupsManager::UncoverBelow(const Popup* popup) {
    auto at = std::ranges::find(OpenedPopups, popup);
    if (at == OpenedPopups.end() || at + 1 != OpenedPopups.end() || at == OpenedPopups.begin()) return;
    (*--at)->SetCovered(false);
}

std::string_view PopupsManager::TopName() const {
    if (countOpened > static_cast<int>(OpenedPopups.size())) return lastOpenedName;
    return OpenedPopups.empty() ? std::string_view() : OpenedPopups.back()->GetName();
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
