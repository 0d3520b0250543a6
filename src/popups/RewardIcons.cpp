/*
 * Turns rewards into icons that pop up in rows, then fly to the home screen's panels. Add copies
 * the rewards in, Appear builds an icon for each item with a picture and credits every item, and
 * Fly sends the icons off, at once or when the panels have stopped moving. The steps must come in
 * that order, since Appear fixes the icons that Fly counts. Credited amounts with an icon stay
 * hidden until that icon reveals them. A countdown of landings then clears everything, gives the
 * mouse back and tells the listeners.
 */
#include "popups/RewardIcons.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Canvas.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "interface/effects/SwellEffect.h"
#include "interface/particles/ParticlesManager.h"
#include "locations/Homescreen.h"
#include "locations/LocationsManager.h"
#include <numeric>

namespace Games {

using Engine::Vec2;
using Engine::Vec3;

// Null outside the home screen, so callers have to cope with there being no panels.
static HomeScreenPanelsList* HomePanels() {
    auto* home = dynamic_cast<Homescreen*>(Game::Locations->Current());
    return home ? home->Panels() : nullptr;
}

// ---- One icon

Engine::SceneObject* RewardIcon::GetTargetForFlight(const RewardItem& item) {
    // Three choices in turn: the item's own panel, the play button, then the canvas. Outside the
    // home screen both lookups give null, so the canvas is what remains.
    HomeScreenPanelsList* panels = HomePanels();
    auto find = [panels](HomeScreenPanelsName name) { return panels ? panels->GetRewardFlyTarget(name) : nullptr; };
    auto panel = item.GetFlyTarget();
    Engine::SceneObject* target = panel ? find(*panel) : nullptr;
    if (target) return target;
    Engine::Log::Info("Cant find reward icon target for {0}", item.Type);
    target = find(HomeScreenPanelsName::BtnPlay);
    return target ? target : &Game::Interfaces->Canvas()->GetObject();
}

void RewardIcon::PlayTargetEffect(Engine::SceneObject* target) {
    if (target->Get<Engine::Canvas>()) return;
    Game::Sounds->Play("pick_loot_sound");
    SwellEffect::Play(target);
    Game::Interfaces->Particles()->Play(
        "coin_burst", target->GetTransform().GetPosition(), -1, int(Engine::SortingLayer::Loot));
}

// The icon keeps a reference to the item and doesn't own it, so the item must outlive the icon.
RewardIcon::RewardIcon(RewardItem& item, bool vip) : rewardItem(item) {
    view = Res::Prefabs->Instantiate(vip ? "RewardIconVip" : "RewardIcon", Game::Interfaces->Panels());
    view->Need<Engine::Image>("Icon")->SetSprite(item.GetIconTexture());
    view->Need<Engine::Text>("Count")->SetText(item.GetIconText());
}
RewardIcon::~RewardIcon() {
    if (view) view->Destroy();
}

void RewardIcon::Appear(Vec2 place, float scale) {
    // Each icon starts at the origin at a quarter of its size and spreads out to its place from
    // there.
    view->GetTransform().SetPosition(Vec3());
    tween.Reset();
    tween->Scale(view, .25f, scale, AppearDuration).SetEase(EaseType::BackOut);
    tween->Move(view, place, AppearDuration).SetEase(EaseType::QuadOut);
}

void RewardIcon::Fly(float delay, Engine::Call<void()> onComplete) {
    target = GetTargetForFlight(rewardItem);
    Vec2 from = view->GetTransform().GetPosition().XY(), to = target->GetTransform().GetPosition().XY();
    // The steps added below belong to this fresh tween, and whatever the icon's previous tween was
    // doing is dropped.
    tween.Reset(std::move(onComplete));
    tween->DoAfter(delay + 1.25f, [this] { view->SetAsFirstSibling(); });  // under all panels
    tween->Scale(view, view->GetTransform().GetLocalScale().x, 0, FlyDuration)
        .SetDelay(delay)
        .SetEase(EaseType::BackIn);
    tween->MoveGlobal(view, from, to, EaseType::QuadOut, EaseType::QuadIn, FlyDuration)
        .SetDelay(delay)
        .SetEase(EaseType::QuadIn);
    tween->DoAfter(TargetDelay, [this] {
        if (target) PlayTargetEffect(target.Get());
    });
    // This undoes the hiding that TakeAndHide did in RewardIcons::Appear. With a delay of .1 the
    // icon has shrunk away at .8 and the number changes at .85, so the player sees the one cause
    // the other.
    tween->DoAfter(delay + TargetDelay, [this] { rewardItem.ShowValue(); });
}

// ---- All of them

RewardIcons::~RewardIcons() {
    // Destruction can come while the panels are still awaited or icons are in the air: the
    // listeners hold this object, and the mouse would stay locked.
    StopWaiting();
    mouse.Unlock();
}

void RewardIcons::Add(const Reward& reward, bool vip, bool sortItems) {
    auto& added = rewards.emplace_back(std::make_unique<Added>());
    added->vip = vip;
    // Items are cloned, so crediting and hiding them later works on this object's own copies.
    for (const auto& item : reward.Items) added->reward.AddRewardItem(item->Clone());
    if (sortItems) added->reward.SortItems();
}
std::vector<std::string> RewardIcons::GetTextures() const {
    std::vector<std::string> textures;
    // The condition is the same as in Appear: an item without a picture gets no icon, so it needs
    // no texture either.
    for (const auto& added : rewards)
        for (const auto& item : added->reward.Items)
            if (item->HasIconTexture()) textures.push_back(item->GetIconTexture());
    return textures;
}

std::vector<int> RewardIcons::ChooseLines(const std::vector<int>& items) {
    // Only a single reward with more than five icons is split, and the upper row takes the odd
    // one: {7} becomes {4, 3}. {5} and {7, 2} stay as they are.
    if (items.size() != 1 || items[0] <= 5) return items;
    int first = (items[0] + 1) / 2;
    return {first, items[0] - first};
}

std::vector<RewardIconPositionData> RewardIcons::Align(const std::vector<int>& items) const {
    std::vector<RewardIconPositionData> places;
    std::vector<int> lines = ChooseLines(items);
    // At least 1, because the width is divided by it below: there may be no rewards, or none with
    // a picture.
    int longest = lines.empty() ? 1 : std::max(1, *std::ranges::max_element(lines));
    // Icons shrink only when the longest row is too wide. On panels 1080 wide, four icons need
    // 1360, so the scale is about .79 and the step 270; three need 1020 and keep their full size.
    float scale =
        std::min(1.f, Game::Interfaces->Panels()->GetRect()->GetRect().width / (float(longest) * RewardIcon::Distance));
    float step = RewardIcon::Distance * scale;
    // Rows are centred round OffsetY. With a step of 270, two rows stand at 85 and -185, and a
    // single row at -50.
    float y = step * (float(lines.size()) - 1) / 2 + RewardIcon::OffsetY;
    for (int count : lines) {
        // Each row is centred by itself: four icons with a step of 270 start at -405 and end at
        // 405.
        float x = -step * float(count - 1) / 2;
        for (int i = 0; i < count; i++, x += step) places.push_back({{x, y}, {scale, scale}});
        y -= step;
    }
    return places;
}

void RewardIcons::Appear() {
    std::vector<int> items;
    for (const auto& added : rewards) {
        const std::size_t before = icons.size();
        for (const auto& item : added->reward.Items)
            if (item->HasIconTexture()) icons.push_back(std::make_unique<RewardIcon>(*item, added->vip));
        // A reward without pictures still adds a 0, which takes up an empty row in Align.
        items.push_back(int(icons.size() - before));
    }
    // Before anything can fail: it has been won.
    for (const auto& added : rewards)
        for (const auto& item : added->reward.Items) item->HasIconTexture() ? item->TakeAndHide() : item->Take();
    // Places are matched to icons by index alone, so Align has to return at least as many as there
    // are icons, in the order in which the rewards and their items were added.
    const auto places = Align(items);
    for (std::size_t i = 0; i < icons.size(); i++) icons[i]->Appear(places[i].Position, places[i].Scale.x);
}

void RewardIcons::Fly() {
    Game::Sounds->Play("m3_bonus_sun_create_sound");
    // The mouse stays locked through the wait and the flight, until the last landing or the
    // destructor.
    mouse.Lock();
    PanelsList* panels = HomePanels();
    // They may be kept away by another popup; then the icons fly to where the panels have gone.
    if (!panels || !panels->Appearing()) return FlyIcons();
    waitsFor = panels;
    // Whichever comes first starts the flight: the panels may finish appearing, or be sent away
    // before they do.
    panels->OnAppearCompleteListeners.Add(this, &RewardIcons::OnPanelsSettled);
    panels->OnDisappearCompleteListeners.Add(this, &RewardIcons::OnPanelsSettled);
}
void RewardIcons::StopWaiting() {
    // Taking the pointer out first makes a second call harmless; the destructor calls this whether
    // or not anything was awaited. The panels aren't touched once the locations manager has gone.
    PanelsList* panels = std::exchange(waitsFor, nullptr);
    if (!panels || !Game::Locations) return;
    panels->OnAppearCompleteListeners.Remove(this, &RewardIcons::OnPanelsSettled);
    panels->OnDisappearCompleteListeners.Remove(this, &RewardIcons::OnPanelsSettled);
}
void RewardIcons::OnPanelsSettled() {
    // Both listeners go before the flight starts, or the other event could launch the same icons
    // again.
    StopWaiting();
    FlyIcons();
}

void RewardIcons::FlyIcons() {
    // The extra one belongs to this method and is given back at its end. It keeps the count above
    // zero until every icon has been started, so the icons can't be cleared during the loop.
    flying = int(icons.size()) + 1;
    float delay = 0;
    for (const auto& icon : icons) {
        icon->Fly(delay, {this, &RewardIcons::OnIconFlyComplete});
        // The starts are spread over .3 seconds however many icons there are: three leave at 0, .1
        // and .2.
        delay += .3f / float(icons.size());
    }
    OnIconFlyComplete();  // a reward without items has landed
}
void RewardIcons::OnIconFlyComplete() {
    if (--flying > 0) return;
    // Icons go before the rewards, because they refer to the items in them.
    icons.clear();
    rewards.clear();
    mouse.Unlock();
    // This stays last: a listener may destroy this object, as RewardPopup does when it drops its
    // finished icons.
    OnCompleteListeners();
}

}  // namespace Games
