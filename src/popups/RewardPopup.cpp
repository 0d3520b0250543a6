/*
 * Wraps a set of RewardIcons in a popup that is dismissed by a tap. Rewards are added before Open,
 * since their pictures join the list of what to load. Appear credits them, a tap hides the popup,
 * and OnHidden then moves the icons out of the popup's hands and lets them fly. Each stage has its
 * own event for those outside.
 */
#include "popups/RewardPopup.h"
#include "interface/blackscreen/BlackScreen.h"

namespace Games {

RewardPopup* RewardPopup::Create() {
    auto* popup = CreateToOpen<RewardPopup>("RewardPopup");
    popup->Init(std::make_unique<RewardIcons>());
    return popup;
}
// Takes the icons from outside so that a derived popup can supply its own layout. It has to run
// before Add, which uses them.
void RewardPopup::Init(std::unique_ptr<RewardIcons> icons) {
    SetTextFile("reward_popup_texts");
    soundAppear = "m3_effect_all_tasks_completed_sound";
    soundDisappear.clear();
    this->icons = std::move(icons);
    this->icons->OnCompleteListeners.Add(this, &RewardPopup::OnIconsComplete);
}
RewardPopup* RewardPopup::Create(const Reward& reward, bool vip) { return Create()->Add(reward, vip); }
RewardPopup* RewardPopup::Add(const Reward& reward, bool vip, bool sortItems) {
    icons->Add(reward, vip, sortItems);
    return this;
}
void RewardPopup::Open(Engine::Call<void()> onHide) {
    this->onHide = std::move(onHide);
    LoadAndShow();
}

std::vector<std::string> RewardPopup::GetIdsToLoad() {
    auto ids = InformationPopup::GetIdsToLoad();
    for (std::string& texture : icons->GetTextures()) ids.push_back(std::move(texture));
    return ids;
}

void RewardPopup::Appear() {
    SetText("Title", "RewardPopup_Title");
    SetText("TapToTake", "RewardPopup_TapToTake");
    icons->Appear();
    InformationPopup::Appear();
    // Raised after icons->Appear, so listeners find the reward already credited.
    OnTakeRewardListeners();
}

void RewardPopup::OnBlackScreenClick() {
    OnStartEffectListeners();
    Hide({this, &RewardPopup::OnHidden});
}
void RewardPopup::OnHidden() {
    // Whoever waited may open the popup again.
    RewardIcons* icons = flying.emplace_back(std::move(this->icons)).get();
    // The callback is taken out before it is called, so one that it sets for a new opening isn't
    // wiped. The local icons pointer stays good even if flying grows, because only the owning
    // pointers move.
    if (auto onHide = std::exchange(this->onHide, {})) onHide();
    icons->Fly();
}
/// It stays while the icons fly.
void RewardPopup::LeaveDark() {
    // The popup lets go of the black screen at once, and the lambda holds only that screen, so the
    // fade doesn't depend on the popup.
    if (auto* dark = std::exchange(blackScreen, nullptr)) dark->Hide(.5f, 1.1f, [dark] { dark->Kill(); });
}
void RewardPopup::OnIconsComplete() {
    flying.erase(flying.begin());
    OnCompleteListeners();
}

}  // namespace Games
