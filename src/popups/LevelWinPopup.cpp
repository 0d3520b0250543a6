#include "popups/LevelWinPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "interface/InterfacesManager.h"
#include "interface/particles/ParticlesManager.h"
#include "interface/popups/OnePopup.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

void LevelWinPopupVideoAdController::SetMultiplier(int to) {
    multiplier = to;
    Init();
}
const VideoAdvertiseSettings* LevelWinPopupVideoAdController::ChooseAdvertise(
    const std::vector<const VideoAdvertiseSettings*>& offers) {
    for (const VideoAdvertiseSettings* offer : offers)
        if (auto* item = offer->Reward ? offer->Reward->FindFirst<RewardMatch3CoinsMult>() : nullptr;
            item && item->Count == multiplier)
            return offer;
    return RewardVideoAdController::ChooseAdvertise(offers);
}

// ---- The popup

static RewardCoins* GetRewardItem() { return Game::Locations->M3().LastWinReward.FindFirst<RewardCoins>(); }

void LevelWinPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    rewardCounter.Init(GameObjectUtils::Find<Engine::Text>(SceneObject(), "RewardCounter"));
    rewardV2Counter.Init(GameObjectUtils::Find<Engine::Text>(SceneObject(), "RewardV2Counter"));
    multipliersBar.CreateSceneObject(SceneObject()->Need("MultipliersBar"));
    multipliersBar.OnChange.Subscribe(&multipliersBarChange);
    auto* ads = SceneObject()->Need<BtnAds>("BtnAds");
    for (auto* touch : {&ads->OnPress, &ads->OnRelease, &ads->OnCancel}) touch->Add([this](auto&) { MoveArrow(); });
}

void LevelWinPopup::Appear() {
    SetText("Title", "LevelWinPopup_Title");
    SetButton("BtnOk", "LevelWinPopup_btnOk");
    SetButton("BtnCancel", "LevelWinPopup_btnCancel");
    videoAdsController.SetMultiplier(0);
    offer.Open({this, &LevelWinPopup::Redraw});
    if (const RewardCoins* coins = GetRewardItem()) {
        rewardCounter.SetCount(coins->Count);
        rewardV2Counter.SetCount(coins->Count);
    }
    multipliersBar.SetProgress(.5f);
    SetBtnAdsText(multipliersBar.CurrentValue());
    Redraw();
    InformationPopup::Appear();
}

void LevelWinPopup::Redraw() {
    const RewardCoins* coins = GetRewardItem();
    if (!coins || coins->Count <= 0) this->offer.Hide();
    bool offer = this->offer.Visible();
    auto show = [this](std::string_view name, bool on) { SceneObject()->Need(name)->SetActive(on); };
    show("RewardContainer", coins && !offer);
    show("RewardV2Container", offer);
    show("MultipliersBar", offer);
    show("BtnOk", !offer);
    show("BtnCancel", offer);
    Engine::SceneObject* ads = SceneObject()->Need("BtnAds");
    this->offer.Redraw(ads, ads->Get<BtnAds>());
    SetFrameHeight(offer ? 895 : 700);
    MoveArrow();
}
/// The arrow waits under a finger: the player means the number that was there as it came, not the next one.
void LevelWinPopup::MoveArrow() {
    const bool pressed = SceneObject()->Need<BtnAds>("BtnAds")->MouseDown();
    if (!offer.Visible() || offer.Plays() || pressed) multipliersBar.Stop();
    else if (!multipliersBar.Swings()) multipliersBar.Yoyo(1);
}
void LevelWinPopup::SetBtnAdsText(int multiplier) {
    WriteButton("BtnAds", Game::Texts->Get("LevelWinPopup_btnAds", "[INT]", std::to_string(multiplier)));
}

void LevelWinPopup::OnButton(const std::string& name) {
    if (name != "BtnAds") return LevelWinPopupController::OnOkClick();
    if (!offer.Ready()) return;
    multipliersBar.Stop();
    videoAdsController.SetMultiplier(multipliersBar.CurrentValue());
    offer.Take({this, &LevelWinPopup::OnVideoAdComplete});
}
void LevelWinPopup::OnVideoAdComplete() {
    Reward* reward = offer.GetReward();
    auto* multiplier = reward ? reward->FindFirst<RewardMatch3CoinsMult>() : nullptr;
    RewardCoins* coins = GetRewardItem();
    if (multiplier && coins) {
        Reward extra;
        extra.AddRewardItem(std::make_unique<RewardCoins>(coins->Count * std::max(0, multiplier->Count - 1)));
        extra.TakeLoot();
        Game::Locations->M3().LastWinReward.Merge(extra);
    }
    Redraw();
    if (coins) rewardCounter.ChangeCount(coins->Count);
    if (!multiplier) return;
    Game::Sounds->Hush("");  // a short video ends before the board rests
    Game::Sounds->Play("m3_last_goal_sound");
    Cheer("confetti", {0, -250});
    CheerCoins("event_reward");
}

/// It comes under a thumb that hurries the last blast: that would close it unseen, or start the video.
void LevelWinPopup::OnAppearComplete() {
    Game::Mouse->IgnoreSecondTap();
    InformationPopup::OnAppearComplete();
    Cheer("confetti", {0, -250});
    Cheer("confetti_rain", {0, 1150});
    cheers.Reset();
    cheers->DoAfter(.24f, [this] { CheerCoins("coin_burst"); });
}
void LevelWinPopup::Cheer(std::string_view particles, Engine::Vec2 place) {
    Game::Interfaces->Particles()->Play(particles, Engine::Vec3(SceneObject()->GetTransform().TransformPoint(place)));
}

void LevelWinPopup::CheerCoins(std::string_view particles) {
    Engine::SceneObject* coins = SceneObject()->FindDeep(offer.Visible() ? "RewardV2Icon" : "RewardIcon");
    Game::Interfaces->Particles()->Play(particles, coins->GetTransform().GetPosition());
}

void LevelWinPopup::OnBlackScreenClick() { LevelWinPopupController::OnOkClick(); }
void LevelWinPopup::Disappear() {
    offer.Close();
    multipliersBar.Stop();
    InformationPopup::Disappear();
}
void LevelWinPopup::Clear() {
    cheers.Kill();
    Game::Interfaces->Particles()->StopSoft("confetti_rain");
    InformationPopup::Clear();
}

// ---- Controller

void LevelWinPopupController::OpenPopup(Engine::Call<void()> onClose) {
    HidePopup();
    auto* popup = OnePopup<LevelWinPopup>::Create("LevelWinPopup");
    popup->OnClose = std::move(onClose);
    popup->SetTextFile("level_win_popup_texts");
    popup->LoadAndShow();
}
void LevelWinPopupController::HidePopup() {
    if (auto* popup = OnePopup<LevelWinPopup>::Take()) popup->HideAndLeave(std::move(popup->OnClose));
}
void LevelWinPopupController::OnOkClick() {
    HidePopup();
    if (Game::Locations->M3().Data.LevelNumber != 1) return;
    Game::Statistics->FTUEEvent("Level1_WinPopupClose");
    Game::Statistics->TrackLevel1WinPopupNext();
}

}  // namespace Games
