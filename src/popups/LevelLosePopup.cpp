#include "popups/LevelLosePopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "interface/popups/OnePopup.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "store/ShopPopupController.h"
#include "wealth/LevelsManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

void LevelLosePopup::Appear() {
    SetText("Title", "LevelLosePopup_Title");
    SetText("Desc", "LevelLosePopup_Hint");
    SetText("TasksTextField", "LevelLosePopup_Tasks");
    const LevelsSettings& settings = Game::Levels->Settings();
    auto offer = [this](std::string_view container, int count, const std::string& button) {
        auto* text = SceneObject()->Need(container)->Need<Engine::Text>("MovesDesc");
        text->SetText(
            Game::Texts->Get(LevelLosePopupController::GetAddMovesTextId(count), "[COUNT]", std::to_string(count)));
        SceneObject()->Need<YarButton>(container)->SetText(button);
    };
    offer("BuyMovesContainer", settings.BuyMoves.Count,
        Game::Texts->Get("LevelLosePopup_BtnBuyMoves", "[PRICE]",
            settings.BuyMoves.Price ? settings.BuyMoves.Price->GetBtnText() : ""));
    SceneObject()->Need("BuyMovesContainer")->SetActive(settings.BuyMoves.Price != nullptr);
    offer("AdsContainer", settings.AdsMoves.Count, VideoAdOffer::GetBtnText("LevelLosePopup_BtnAds"));
    this->offer.Open({this, &LevelLosePopup::RedrawOffer});
    RedrawOffer();
    coins.Open();
    LevelTasksPopup::Appear();
}
/// It comes by itself, under a thumb that may still swap chips: that would buy moves, or give up.
void LevelLosePopup::OnAppearComplete() {
    Game::Mouse->IgnoreSecondTap();
    LevelTasksPopup::OnAppearComplete();
}
void LevelLosePopup::RedrawOffer() {
    offer.Redraw(SceneObject()->Need("AdsContainer"), SceneObject()->Need<BtnAds>("AdsContainer"));
    SetFrameHeight(offer.Visible() ? 1230 : 980);
}
void LevelLosePopup::Disappear() {
    offer.Close();
    coins.Close();
    LevelTasksPopup::Disappear();
}
void LevelLosePopup::OnVideoAdComplete() {
    Reward* reward = offer.GetReward();
    if (auto* moves = reward ? reward->FindFirst<RewardMatch3Steps>() : nullptr)
        LevelLosePopupController::TakeMoves("AdsContainer", moves->Count);
    else RedrawOffer();
}
void LevelLosePopup::Resume(std::string_view offer) {
    flight.Start(*SceneObject()->Need(offer)->FindDeep("Badge"), [this] {
        if (auto resume = std::exchange(OnResume, {})) resume(Moves);
    });
    Hide();
}
void LevelLosePopup::OnKeyBackClick() { LevelLosePopupController::OnBtnCloseClick(); }
void LevelLosePopup::OnButton(const std::string& name) {
    if (name == "BtnClose") LevelLosePopupController::OnBtnCloseClick();
    else if (name == "AdsContainer") offer.Take({this, &LevelLosePopup::OnVideoAdComplete});
    else LevelLosePopupController::OnBtnBuyMovesClick();
}

// ---- Controller

void LevelLosePopupController::Open(
    int, const std::vector<Task*>& tasks, Engine::Call<void(int)> onResume, Engine::Call<void()> onExit) {
    HidePopup();
    auto* popup = OnePopup<LevelLosePopup>::Create("LevelLosePopup");
    popup->OnResume = std::move(onResume);
    popup->OnExit = std::move(onExit);
    popup->Moves = 0;
    popup->SetTasks(tasks);
    popup->SetTextFile("level_lose_popup_texts");
    popup->LoadAndShow();
}
void LevelLosePopupController::HidePopup() {
    if (auto* popup = OnePopup<LevelLosePopup>::Take()) popup->HideAndLeave(std::move(popup->OnExit));
}
void LevelLosePopupController::OnBtnBuyMovesClick() {
    const auto& offer = Game::Levels->Settings().BuyMoves;
    if (!offer.Price->CanSpend()) return ShopPopupController::Instance().Open();
    offer.Price->Spend([count = offer.Count](bool paid) {
        if (!paid) return;
        Game::Sounds->Play("buy_item_sound");
        Game::Statistics->TrackBuyMoves();
        Game::Statistics->TrackShowLosePopup("BuyMoves");
        TakeMoves("BuyMovesContainer", count);
    });
}
void LevelLosePopupController::TakeMoves(std::string_view offer, int count) {
    LevelLosePopup* popup = OnePopup<LevelLosePopup>::Take();
    if (!popup) return;
    popup->Moves += count;
    popup->Resume(offer);
}
void LevelLosePopupController::OnBtnCloseClick() {
    Game::Statistics->TrackShowLosePopup("CloseWindow");
    Game::Locations->M3().OnLevelLoseOrExit(true);
    HidePopup();
}
std::string LevelLosePopupController::GetAddMovesTextId(int count) {
    return std::string("LevelLosePopup_AddMoves_") + (count == 1 ? "1" : count == 0 || count >= 5 ? "5" : "2");
}

}  // namespace Games
