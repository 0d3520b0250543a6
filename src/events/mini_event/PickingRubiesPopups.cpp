/*
 * Shows the collecting event in two popups, one that tells what is to be gathered and one that
 * lists the reward tiers, both with a progress bar for the next tier. OpenFor hands over the
 * event; each Appear then fills in texts, images or the list from the event's settings and calls
 * the shared Appear, which redraws the bar before the base popup comes in. In the list the cells
 * run against the tiers: cell 0 is the last tier.
 */
#include "events/mini_event/PickingRubiesPopups.h"
#include "core/Game.h"
#include "core/Localization.h"
#include "core/LocalizationNumbers.h"
#include "core/TextsManager.h"
#include "engine/Fields.h"
#include "events/mini_event/PickingRubies.h"
#include "foundation/resources/Res.h"
#include "interface/tooltips/TooltipManager.h"
#include "popups/LevelStartPopup.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

// Constructed during static initialisation, so the item type is registered without a call from the
// popups. GetCellView counts on finding this component on the cells it takes.
static Engine::Registered<PickingRubiesMainPopupScrollerItem> registered("PickingRubiesMainPopupScrollerItem");

// ---- What they share

void PickingRubiesPopup::OpenFor(PickingRubies& event) {
    SetTextFile("picking_rubies_popup_texts");
    YarEventPopup::OpenFor(event);
}
std::vector<std::string> PickingRubiesPopup::GetIdsToLoad() {
    auto ids = YarEventPopup::GetIdsToLoad();
    for (std::string& id : PickingRubiesRewardView::GetIdsToLoad()) ids.push_back(std::move(id));
    // Appear looks this material up by its name, so the id has to be among the loaded ones
    // whenever the settings give one.
    if (YarEvent() && !YarEvent()->Settings.Popup.BgMaterial.empty())
        ids.push_back(YarEvent()->Settings.Popup.BgMaterial);
    return ids;
}
void PickingRubiesPopup::CreateSceneObject() {
    // The base goes first, since the bar is built on the scene object that exists after it.
    YarEventPopup::CreateSceneObject();
    progressBar.CreateSceneObject(SceneObject()->Need("ProgressBarContainer"));
    progressBar.SetRewardTooltipEnabled(false);  // it would cover what the popup says
}
void PickingRubiesPopup::Appear() {
    if (PickingRubies* event = YarEvent()) {
        SetText("Title", event->Settings.Popup.Title);
        const Engine::Material* material = Res::Materials->Find(event->Settings.Popup.BgMaterial);
        SceneObject()->Need<Engine::Image>("Bg")->SetMaterial(material);
        progressBar.SetIcon(event->Settings.Match3.Icon);
        progressBar.SetBgMaterial(material);
        // Play applies a RedrawFast step before it returns, so the bar has its numbers by the time
        // the base popup appears. Without a next reward no step is added and the bar keeps its
        // last numbers.
        if (const auto* next = event->FindNextReward()) {
            YarEventRewardInfo info = event->GetRewardInfo(*next);
            progressBar.AddStep({PickingRubiesPBActionType::RedrawFast, next, info.Amount, info.Total});
            progressBar.Play();
        }
    }
    YarEventPopup::Appear();
}
void PickingRubiesPopup::Clear() {
    YarEventPopup::Clear();
    progressBar.Clear();
}

// ---- What it is about

void PickingRubiesInfoPopup::Open(PickingRubies& event) {
    CreateToOpen<PickingRubiesInfoPopup>("PickingRubiesInfoPopup")->OpenFor(event);
}

// Picks one of three text forms by the count. Russian goes by the last digit, except for 10 to 19:
// 21 takes the form for 1, 23 the one for 2 to 4, while 11 and 112 take the one for 5 and more.
// Other languages compare the whole count, so 21 takes the last form there. The item type ends the
// text id, followed by the color if that is above 0.
std::string PickingRubiesInfoPopup::GetItemNumeral(int count, const PickingRubiesM3Settings& item) {
    std::string_view form = "PickingRubies_Numeral_eqAndMore5_";
    const bool russian = Game::Localization->Language() == Language::Ru, teen = russian && count % 100 / 10 == 1;
    const int last = russian ? count % 10 : count;
    if (last == 1 && !teen) form = "PickingRubies_Numeral_eq1_";
    else if (last >= 2 && last <= 4 && !teen) form = "PickingRubies_Numeral_eqAndMore2_";
    return Game::Texts->Get(std::string(form) + Engine::EnumName(item.ItemType) +
        (item.ItemColor > 0 ? std::to_string(item.ItemColor) : ""));
}

void PickingRubiesInfoPopup::Appear() {
    if (YarEvent()) {
        const PickingRubiesSettings& settings = YarEvent()->Settings;
        int left = 0, coins = 0;
        if (const auto* next = YarEvent()->FindNextReward()) {
            YarEventRewardInfo info = YarEvent()->GetRewardInfo(*next);
            left = info.Total - info.Amount;
            // The coins come from the last tier, the end of the ladder, and not from the next one.
            // They stay 0 if that tier has no reward or no coins in it.
            const Reward* last = settings.Rewards.back().Reward;
            if (const auto* item = last ? last->FindFirst<RewardCoins>() : nullptr) coins = item->Count;
        }
        // The same number fills in the amount and chooses the word form, so the two agree: with 20
        // of 50 gathered, both go by 30.
        std::string text = Game::Texts->Get(settings.Popup.Desc, "[AMOUNT]", std::to_string(left));
        TextsManager::Replace(text, "[ITEM]", GetItemNumeral(left, settings.Match3));
        WriteText("Desc", text);
        SetButton("BtnOk", "PickingRubies_PopupBtnPlay");
        // The image is kept between appearances and made anew only when the settings name another
        // prefab. The effects are bound to the image, so they must be initialised again with each
        // new one.
        if (imagePrefab != settings.Popup.ImagePrefab) {
            if (image) image->Destroy();
            imagePrefab = settings.Popup.ImagePrefab;
            image = Res::Prefabs->Instantiate(imagePrefab, SceneObject()->Find("ImageContainer"));
            if (image) imageEffects.Init(image.Get());
        }
        imageEffects.Reset();
        imageEffects.Execute(YarEffectEvent::Appear);
        SetText("Gift", "PickingRubies_PopupImage_Gift");
        WriteText("CountCoins", LocalizationNumbers::ToStringLocalized(coins) + " <sprite=2>");
    }
    PickingRubiesPopup::Appear();
}
void PickingRubiesInfoPopup::OnButton(const std::string& name) {
    // The level opens only after the popup has gone; every other button just closes it.
    if (name == "BtnOk") HideAndLeave([] { LevelStartPopupController::OpenCurrentLevel(); });
    else Hide();
}

// ---- The ladder

void PickingRubiesMainPopup::Open(PickingRubies& event) {
    CreateToOpen<PickingRubiesMainPopup>("PickingRubiesMainPopup")->OpenFor(event);
}

void PickingRubiesMainPopup::CreateSceneObject() {
    PickingRubiesPopup::CreateSceneObject();
    scroller = SceneObject()->GetBelow<Engine::ScrollList>();
    scroller->SetSource(this);
    // It may still spring back, at the latest when the game ends.
    scroller->GetView()->OnScroll.Add([] {
        if (Game::Tooltip) Game::Tooltip->UpdateView();
    });
}
void PickingRubiesMainPopup::Appear() {
    // The list takes up the present number of tiers first, so that the jump below meets cells that
    // exist.
    scroller->Reload();
    if (YarEvent()) scroller->GetObject().Need<Engine::Image>()->SetColor(YarEvent()->Settings.Popup.Color);
    if (YarEvent() && !YarEvent()->Settings.Rewards.empty()) {
        // The next tier stands under the one after it.
        const int next = int(YarEvent()->FindNextReward() - YarEvent()->Settings.Rewards.data());
        // The next tier has cell count - 1 - next, and the jump goes to the cell before it. With
        // 10 tiers and next = 3 that is cell 5, which shows tier 4, with tier 3 in cell 6 below.
        // For the last tier the result would be -1, hence the lower bound of 0.
        scroller->JumpTo(std::max(0, GetNumberOfCells() - 2 - next), .025f);
    }
    PickingRubiesPopup::Appear();
}
int PickingRubiesMainPopup::GetNumberOfCells() { return YarEvent() ? int(YarEvent()->Settings.Rewards.size()) : 0; }
Engine::SceneObject* PickingRubiesMainPopup::GetCellView(Engine::ScrollList& list, int index) {
    Engine::SceneObject* cell = list.TakeCell(PickingRubiesMainPopupScrollerItem::PrefabName);
    // Turns the cell index into a tier index: of 5 tiers, cell 0 shows tier 4 and cell 4 shows
    // tier 0.
    if (YarEvent())
        cell->Need<PickingRubiesMainPopupScrollerItem>()->Redraw(
            *YarEvent(), GetNumberOfCells() - 1 - index, list.GetView());
    return cell;
}

// Sets each part to on or off outright, so a cell that showed another tier before keeps nothing of
// it. The number counts from 0 and must lie within the tiers; the player sees it plus one.
void PickingRubiesMainPopupScrollerItem::Redraw(const PickingRubies& event, int number, Engine::ScrollView* view) {
    const auto& tiers = event.Settings.Rewards;
    const PickingRubiesRewardSettings& tier = tiers[std::size_t(number)];
    // The event may still name a tier as next after it has been accepted, so such a tier is not
    // marked as current.
    const bool accepted = event.GetRewardInfo(tier).Accepted, current = event.FindNextReward() == &tier && !accepted;
    Engine::SceneObject &tile = *GetObject().Find("Tile"), &path = *GetObject().Find("Path");
    tile.Need("Last")->SetActive(number + 1 == int(tiers.size()));
    tile.Need("Current")->SetActive(current);
    tile.Need("Mark")->SetActive(accepted);
    tile.Need("Padlock")->SetActive(!accepted);
    tile.Need<Engine::Text>("Amount")->SetText(std::to_string(tier.Amount));
    tile.Need<Engine::Image>("Icon")->SetSprite(event.Settings.Match3.Icon);
    // An accepted tier shows its mark and no reward. The assignment also destroys the view of the
    // tier this cell showed before.
    rewardView = accepted ? nullptr : PickingRubiesRewardView::TryCreate(&tier, tile.Find("Reward"));
    if (rewardView) rewardView->SetScrollRect(view);

    // The path has no line below the first tier and none above the last, so it ends at both ends
    // of the ladder.
    path.Need("BottomBorderLine")->SetActive(number > 0);
    path.Need("TopBorderLine")->SetActive(number + 1 < int(tiers.size()));
    path.Need("Active")->SetActive(accepted);
    path.Need("Disabled")->SetActive(!accepted);
    path.Need<Engine::Text>(accepted ? "Active/Count" : "Disabled/Count")->SetText(std::to_string(number + 1));
}

}  // namespace Games
