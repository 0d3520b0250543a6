#include "events/sale/SaleRainbowPassPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "core/server/GameServerConnection.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "events/sale/SaleRainbowPass.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "interface/icons/RewardRows.h"
#include "interface/particles/ParticlesManager.h"
#include "interface/popups/LostConnectionPopup.h"
#include "interface/popups/PurchasePopup.h"
#include "store/PurchasesManager.h"
#include "store/ShopPopupController.h"
#include "store/StorePrices.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/rewards/Reward.h"

namespace Games {

static Engine::Registered<SaleRainbowPassSlot> registered("SaleRainbowPassSlot");

static std::string InterfaceName(const SaleRainbowPass& sale) {
    return Engine::Format("SalePopup_{0}_{1}", sale.SharedId.Type(), sale.SharedId.EventId());
}

void SaleRainbowPassPopup::Open(SaleRainbowPass& sale) {
    auto* popup = CreateToOpen<SaleRainbowPassPopup>("SaleRainbowPassPopup");
    popup->SetTextFile("sale_rainbow_pass_popup_texts");
    popup->slots.clear();
    bool locked = false;
    for (const SaleSlotSettings& slot : sale.Settings.Slots) {
        const bool bought = sale.States.GetPurchasedCount(slot.SlotId) > 0;
        popup->slots.push_back({&slot, bought ? 0.f : 1.f, locked});
        locked |= !bought;
    }
    popup->OpenFor(sale);
}

void SaleRainbowPassPopup::CreateSceneObject() {
    YarEventPopup::CreateSceneObject();
    scroller = SceneObject()->GetBelow<Engine::ScrollList>();
    scroller->SetSource(this);
}
void SaleRainbowPassPopup::Appear() {
    if (auto* sale = GetEvent<SaleRainbowPass>())
        Game::Statistics->TrackInterfacesEvent(InterfaceName(*sale), StatEventInterfaces::Open);
    Game::VideoAdvertise->Impl.OnChangeAvailableListeners.Add(this, &SaleRainbowPassPopup::OnAdChangeAvailable);
    Game::Purchases->OnInitializedListeners.Add(this, &SaleRainbowPassPopup::OnStoreOpened);
    SetText("Title", "SaleRainbowPassPopup_Title");
    SetText("Desc", "SaleRainbowPassPopup_Desc");
    FitFrame();
    scroller->Reload();
    YarEventPopup::Appear();
}
/// The offers pop in when the popup stands.
void SaleRainbowPassPopup::OnAppearComplete() {
    YarEventPopup::OnAppearComplete();
    scroller->Reload();
    float delay = 0;
    for (int i = 0; i < GetNumberOfCells(); i++)
        if (Engine::SceneObject* cell = scroller->FindCell(i)) {
            cell->Need<SaleRainbowPassSlot>()->PlayAppear(delay);
            delay += SaleRainbowPassSlot::AppearStep;
        }
}
void SaleRainbowPassPopup::Clear() {
    opening++;
    tiles.reset();
    input.Unlock();
    if (int slot = std::exchange(purchasing, -1); slot >= 0)
        if (auto* video = dynamic_cast<PriceAds*>(slots[std::size_t(slot)].settings->Price.get())) video->Cancel();
    slotTween.Kill();
    Game::VideoAdvertise->Impl.OnChangeAvailableListeners.Remove(this, &SaleRainbowPassPopup::OnAdChangeAvailable);
    Game::Purchases->OnInitializedListeners.Remove(this, &SaleRainbowPassPopup::OnStoreOpened);
    YarEventPopup::Clear();
}

void SaleRainbowPassPopup::FitFrame() {
    constexpr float Largest = 1420, Around = 430;
    float offers = 0;
    for (const Slot& slot : slots) offers += SlotHeight * slot.height;
    const float height = std::clamp(Around + offers, Around + SlotHeight, Largest);
    SetFrameHeight(height);
    SceneObject()->GetRect()->SetAnchoredPosition({0, (height - Largest) / 2});
}

float SaleRainbowPassPopup::GetCellViewSize(int index) { return SlotHeight * slots[std::size_t(index)].height; }
Engine::SceneObject* SaleRainbowPassPopup::GetCellView(Engine::ScrollList& list, int index) {
    Engine::SceneObject* cell = list.TakeCell(SaleRainbowPassSlot::PrefabName);
    const Slot& slot = slots[std::size_t(index)];
    cell->Need<SaleRainbowPassSlot>()->Redraw(
        *slot.settings, slot.locked, purchasing == index, list.GetView(), [this, index] { OnBuyClick(index); });
    cell->Need("Rewards")->SetActive(!slot.taken);  // they have flown out
    if (slot.taken)
        for (const char* button : {"BtnBuy", "BtnAds"}) cell->Need(button)->SetActive(false);
    cell->GetTransform().SetLocalScale({slot.scale, slot.scale, 1});
    return cell;
}

void SaleRainbowPassPopup::OnAdChangeAvailable(bool) {
    // A finger may be on one of them, so they stay where they are.
    for (int i = 0; i < GetNumberOfCells(); i++)
        if (Engine::SceneObject* cell = scroller->FindCell(i))
            cell->Need<SaleRainbowPassSlot>()->RedrawVideo(purchasing == i);
}

/// Now it tells its prices.
void SaleRainbowPassPopup::OnStoreOpened(bool) {
    for (int i = 0; i < GetNumberOfCells(); i++)
        if (Engine::SceneObject* cell = scroller->FindCell(i))
            cell->Need<YarButton>("BtnBuy")->SetText(slots[std::size_t(i)].settings->Price->GetBtnText());
}

// ---- A purchase

void SaleRainbowPassPopup::OnBuyClick(int index) {
    if (purchasing >= 0 || !GetEvent<SaleRainbowPass>() || slots[std::size_t(index)].locked) return;
    Game::Statistics->SetCurrentAdsPlace(DevToDevVideoAdsPlaces::AdsRainOfGifts);
    Buy(index).Forget();
}

Engine::Async<> SaleRainbowPassPopup::Buy(int index) {
    const int now = opening;
    Slot& slot = slots[std::size_t(index)];
    const SaleRainbowPass::Hold hold(*GetEvent<SaleRainbowPass>());  // the last offer's purchase ends the sale
    purchasing = index;
    scroller->Resize();
    const bool paid = co_await Pay(GetEvent<SaleRainbowPass>(), slot.settings);
    if (now != opening) co_return;
    purchasing = -1;
    scroller->Resize();
    if (!paid) co_return;

    input.Lock();
    scroller->JumpTo(index, 0, 0, ScrollDuration);
    co_await Engine::Delay(ScrollDuration);
    if (now != opening) co_return;
    slot.taken = true;
    scroller->Resize();
    Game::Sounds->Play("pick_loot_sound");
    if (Engine::SceneObject* cell = scroller->FindCell(index)) {
        const Engine::Vec2 place = cell->GetTransform().GetPosition().XY();
        Game::Interfaces->Particles()->Play("confetti", Engine::Vec3(place), -1, int(Engine::SortingLayer::Loot));
        tiles.emplace(*slot.settings->Reward, place);
    }
    slotTween.Reset();
    slotTween->FromTo([this, &slot](float scale) { slot.scale = scale, scroller->Resize(); }, 1, 0, SlotHideDuration)
        .SetDelay(SlotHideDelay)
        .SetEase(EaseType::BackIn);
    slotTween
        ->FromTo(
            [this, &slot](float height) { slot.height = height, FitFrame(), scroller->Resize(); }, 1, 0, ScrollDuration)
        .SetDelay(SlotHideDelay + SlotHideDuration)
        .SetEase(EaseType::SineInOut);
    co_await slotTween->ToAwaitable();
    if (now != opening) co_return;

    auto next = std::ranges::find_if(slots, [](const Slot& other) { return other.height > 0 && other.locked; });
    if (next == slots.end()) {
        input.Unlock();
        co_return;
    }
    next->locked = false;
    if (Engine::SceneObject* cell = scroller->FindCell(int(next - slots.begin())))
        cell->Need<SaleRainbowPassSlot>()->PlayUnlock();
    co_await Engine::Delay(SaleRainbowPassSlot::UnlockDuration);
    if (now != opening) co_return;
    scroller->Resize();
    input.Unlock();
}

Engine::Async<bool> SaleRainbowPassPopup::Pay(SaleRainbowPass* sale, const SaleSlotSettings* slot) {
    Price& price = *slot->Price;
    Game::Statistics->TrackInterfacesEvent(InterfaceName(*sale), "ClickBuy_" + Engine::EnumName(price.Type));
    closed.Reset();
    auto close = [this] { closed.Set(); };
    const bool free = price.Type == PriceType::Free || price.Type == PriceType::Ads;
    if (!GameServerConnection::IsInternetReachable() && price.Type != PriceType::Free &&
        !(price.Type == PriceType::Ads && Game::VideoAdvertise->IsPurchased())) {
        LostConnectionPopup::Open(nullptr, nullptr, close);
        co_await closed;
        co_return false;
    }
    if (!price.CanSpend()) {
        if (price.Type != PriceType::Cash && price.Type != PriceType::Coins) co_return false;
        ShopPopupController::Instance().Open(close);
        co_await closed;
        co_return false;
    }
    const bool paid = co_await sale->BuySlot(*slot);
    if (!free) {
        PurchasePopupController::Open(paid, close, slot->Reward, false, ShopPopupController::WhyNot(price));
        co_await closed;
    }
    co_return paid;
}

// ---- One offer

void SaleRainbowPassSlot::StopAnim() { animTween.Kill(); }

void SaleRainbowPassSlot::Redraw(
    const SaleSlotSettings& slot, bool locked, bool purchasing, Engine::ScrollView* view, Engine::Call<void()> onBuy) {
    StopAnim();
    const bool video = slot.Price->Type == PriceType::Ads;
    auto *buy = GetObject().Need<YarButton>("BtnBuy"), *other = GetObject().Need<YarButton>("BtnAds");
    if (video) std::swap(buy, other);
    other->GetObject().SetActive(false);
    buy->GetObject().SetActive(true);
    buy->GetTransform().SetLocalScale(locked ? LockedScale : 1);
    GetObject().Need<Engine::Image>("Card")->SetSprite(
        Engine::Format("event_offer_{0}", std::abs(slot.SlotId) % NumColors));
    buy->SetText(slot.Price->GetBtnText());
    buy->SetScrollRect(view);
    buy->OnClickListeners.Clear();
    buy->OnClickListeners.Add(std::move(onBuy));
    if (video) RedrawVideo(purchasing);
    buy->SetEnabled(!locked);

    const std::vector<const RewardItem*> items = RewardRows::Choose(*slot.Reward);
    // The template holds places for most offers; a larger one gets more. They fill their room.
    Engine::SceneObject* rewards = GetObject().Need("Rewards");
    for (std::size_t places = rewards->GetChildren().size(); places < items.size(); places++)
        Res::Prefabs->Instantiate("ShopRewardView", rewards);
    constexpr float Places = 3.3f, Largest = 1.45f;
    rewards->GetTransform().SetLocalScale(std::min(Largest, Places / float(std::max<std::size_t>(items.size(), 1))));
    auto item = items.begin();
    for (Engine::SceneObject* icon : rewards->GetChildren()) {
        const bool shows = item != items.end();
        icon->SetActive(shows);
        if (!shows) continue;
        icon->Need<Engine::Image>("Icon")->SetSprite((*item)->GetIconTexture());
        icon->Need<Engine::Text>("Text")->SetText((*item)->GetIconText());
        ++item;
    }

    Engine::SceneObject* padlock = GetObject().Need("Padlock");
    padlock->SetActive(locked);
    padlock->Need<Engine::CanvasGroup>()->SetAlpha(1);
    Engine::SceneObject* lock = padlock->Need("Lock");
    if (!lockPlace) lockPlace = lock->GetRect()->GetAnchoredPosition();
    lock->GetRect()->SetAnchoredPosition(*lockPlace);
    lock->GetTransform().SetLocalScale(1);
}

void SaleRainbowPassSlot::RedrawVideo(bool purchasing) {
    const bool ready = Game::VideoAdvertise->IsPurchased() || Game::VideoAdvertise->CanShowRewardedAd();
    GetObject().Need<BtnAds>("BtnAds")->SetAdState(purchasing || !ready ? BtnAdsState::Wait : BtnAdsState::Idle);
}

void SaleRainbowPassSlot::PlayAppear(float delay) {
    GetTransform().SetLocalScale(0);
    animTween.Reset();
    animTween->Scale(&GetObject(), 0, 1, AppearDuration).SetDelay(delay).SetEase(EaseType::BackOut);
}

void SaleRainbowPassSlot::PlayUnlock() {
    static constexpr float Half = UnlockDuration / 2;
    Engine::SceneObject *padlock = GetObject().Find("Padlock"), *lock = padlock->Find("Lock");
    const Engine::Vec2 at = lock->GetTransform().GetLocalPosition().XY();
    Game::Sounds->Play(UnlockSound);
    animTween.Reset();
    animTween->Move(lock, at + Engine::Vec2(0, 60), Half).SetEase(EaseType::SineOut);
    animTween->Scale(lock, 1, 1.25f, Half).SetEase(EaseType::SineInOut);
    animTween->Move(lock, at + Engine::Vec2(0, 60), at - Engine::Vec2(0, 30), Half)
        .SetDelay(Half)
        .SetEase(EaseType::SineInOut);
    animTween->Scale(lock, 1.25f, .5f, Half).SetDelay(Half).SetEase(EaseType::SineInOut);
    for (const char* name : {"BtnBuy", "BtnAds"})
        animTween->Scale(GetObject().Find(name), LockedScale, 1, Half).SetDelay(Half).SetEase(EaseType::BackOut);
    animTween->Alpha(padlock->Get<Engine::CanvasGroup>(), 0, Half).SetDelay(Half).SetEase(EaseType::SineInOut);
}

}  // namespace Games
