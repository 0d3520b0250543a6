/*
 * Shows one offer in a view made from its template, and keeps used slots in a pool for the next
 * page. Create takes a slot and its data, Show makes the view if there is none and fills it, and
 * Kill detaches the view and returns the slot. The appear and disappear animations both work on
 * the view's scale through one tween, so a new one replaces the one before.
 */
#include "store/shop/ShopSlot.h"
#include "core/Game.h"
#include "core/LocalizationNumbers.h"
#include "core/TextsManager.h"
#include "engine/Static.h"
#include "engine/Text.h"
#include "foundation/display/GameObjectUtils.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "interface/buttons/YarButton.h"
#include "interface/effects/ShineEffect.h"
#include "interface/icons/RewardRows.h"
#include "store/ShopPopupController.h"
#include <map>
#include <stdexcept>

namespace Games {

namespace {

// Slots stay owned by all for as long as the pool lives; free only points at those that wait.
struct Pool {
    std::vector<std::unique_ptr<ShopSlot>> all;
    std::map<std::string, std::vector<ShopSlot*>> free;  // by template
};
Engine::Static<Pool> pool;

}  // namespace

ShopSlot* ShopSlot::Create(const ShopPopupSlotData& data) {
    // A waiting slot may already have a view, which fits only offers of the same template.
    auto& free = pool->free[data.Prefab];
    ShopSlot* slot;
    if (free.empty()) {
        slot = pool->all.emplace_back(std::make_unique<ShopSlot>()).get();
    } else {
        slot = free.back();
        free.pop_back();
    }
    slot->SlotData = data;
    return slot;
}
void ShopSlot::Kill() {
    StopAnim();
    if (view) GameObjectUtils::SetNullParent(view.Get());
    // The key is read from SlotData, so Prefab must not change between Create and Kill. A second
    // Kill would list the slot twice, and two offers would then share it.
    pool->free[SlotData.Prefab].push_back(this);
}
ShopSlot::~ShopSlot() { StopAnim(); }

// ---- View

void ShopSlot::CreateView() {
    view = Res::Prefabs->Instantiate(SlotData.Prefab, Game::Interfaces->Panels());
    if (!view) throw std::runtime_error("The shop has no template \"" + SlotData.Prefab + "\"");
    // Listeners are added once, with the view; a reused slot keeps them, and OnClick reads the
    // SlotData of that moment.
    for (const char* name : {"BtnBuy", "BtnMore"})
        if (auto* button = GameObjectUtils::Find<YarButton>(view.Get(), name))
            button->OnClickListeners.Add(this, &ShopSlot::OnClick);
}

void ShopSlot::Show(Engine::SceneObject* parent, ShineEffect& shine) {
    StopAnim();
    if (!view) CreateView();
    view->SetParent(parent, Engine::Keep::Local);
    view->SetActive(true);
    // A disappear animation leaves the scale at 0, and a reused view would stay invisible.
    view->GetTransform().SetLocalScale(1);
    UpdateView(shine);
}

// Hides part when the text is empty, so that what an earlier offer showed there doesn't remain.
// The text itself may sit deeper, as with Label and Label/Text.
static void SetText(
    const Engine::SceneObject& view, std::string_view part, std::string_view text, std::string_view at) {
    Engine::SceneObject* object = view.Find(part);
    if (!object) return;
    object->SetActive(!text.empty());
    view.Need<Engine::Text>(at)->SetText(text);
}

void ShopSlot::UpdateView(ShineEffect& shine) {
    auto text = [](const std::string& id) { return id.empty() ? std::string() : Game::Texts->Get(id); };
    SetText(*view, "Header", text(SlotData.HeaderTextId), "Header");
    SetText(*view, "Label", text(SlotData.LabelTextId), "Label/Text");
    SetText(*view, "Coins/Text",
        SlotData.CoinsAmount > 0 ? LocalizationNumbers::ToStringLocalized(SlotData.CoinsAmount) : "", "Coins/Text");
    for (const char* icon : {"Ads/Icon", "Coins/Icon"})
        if (Engine::SceneObject* found = view->Find(icon)) shine.Add(found->Get<Engine::Image>());
    for (const char* name : {"BtnBuy", "BtnMore"})
        if (auto* button = GameObjectUtils::Find<YarButton>(view.Get(), name)) {
            // Looked up at each filling, since the view has just been put under a parent.
            button->SetScrollRect(view->GetAbove<Engine::ScrollView>());
            button->SetText(SlotData.Price ? SlotData.Price->GetBtnText() : Game::Texts->Get("ShopPopup_More"));
        }
    if (view->Find("Slots")) UpdateRewards();
}

void ShopSlot::UpdateRewards() {
    std::vector<const RewardItem*> items;
    // A template with Slots needs an offer with a reward, as Reward is read without a check.
    for (const auto& item : SlotData.Reward->Items)
        if (item->ShownInShop()) items.push_back(item.get());
    RewardRows::Fill(view->Find("Slots"), items);
}

void ShopSlot::OnClick() {
    // The price decides, not which of the two buttons was clicked.
    if (SlotData.Price) ShopPopupController::Instance().OnBuyClick(SlotData.SlotId);
    else ShopPopupController::Instance().OnBtnMoreClick();
}

// ---- Coming and going

void ShopSlot::StopAnim() { animTween.Kill(); }
void ShopSlot::PlayAppearAnim(float delay) {
    // Set at once, or the slot would stand at full size until its delay is over.
    view->GetTransform().SetLocalScale(0);
    animTween.Reset();
    animTween->Scale(view, 0, 1, AppearAnimDuration).SetDelay(delay).SetEase(EaseType::BackOut);
}
void ShopSlot::PlayDisappearAnim(float delay) {
    animTween.Reset();
    // Starts from the present scale, so a slot caught half grown at .5 shrinks from there without
    // a jump.
    animTween->Scale(view, view->GetTransform().GetLocalScale().x, 0, DisappearAnimDuration)
        .SetDelay(delay)
        .SetEase(EaseType::BackIn);
}

}  // namespace Games
