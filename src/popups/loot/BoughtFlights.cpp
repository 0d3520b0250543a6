/*
 * Sends pictures of a bought item from where it was bought to where it now belongs. The rewards
 * manager's event calls Fly, which starts one view, or six for coins; each follows a curve whose
 * end is looked up during the flight, and Land plays the effects and removes the view. Finished
 * flights stay in the list until the next purchase sweeps them out.
 */
#include "popups/loot/BoughtFlights.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Enum.h"
#include "foundation/resources/Res.h"
#include "foundation/tweens/TweenBezier.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "interface/effects/SwellEffect.h"
#include "interface/particles/ParticlesManager.h"
#include "interface/popups/Popup.h"
#include "locations/GlintmereM3Location.h"
#include "locations/Homescreen.h"
#include "locations/LocationsManager.h"
#include "wealth/RewardsManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

using Engine::Vec2;
using Engine::Vec3;

BoughtFlights::BoughtFlights() { Game::Rewards->OnBoughtListeners.Add(this, &BoughtFlights::Fly); }
BoughtFlights::~BoughtFlights() { Game::Rewards->OnBoughtListeners.Remove(this, &BoughtFlights::Fly); }

// Looks only at the top popup, and gives null for anything but lives and prestart boosters, even
// when a popup is open. The booster's object is found by its enum name, so the two names must
// match.
static Engine::SceneObject* FindInPopup(const RewardItem& item) {
    const Popup* popup = Game::Popups->FindTop();
    if (!popup || !popup->SceneObject()) return nullptr;
    if (item.Type == RewardType::Lives) return popup->SceneObject()->Find("BtnOkContainer/BtnOk");
    auto* toTake = dynamic_cast<const RewardPrestartBooster*>(&item);
    return toTake ? popup->SceneObject()->Find("PrestartBoostersContainer/" + Engine::EnumName(toTake->GetId()))
                  : nullptr;
}
// The nearest meaning wins: the open popup, then a counter on the panels, then the tool's button
// in a level or the home tab on the home screen. In a level, something that isn't a tool gets
// null, and so flies to the edge of the screen.
static Engine::SceneObject* FindTarget(const RewardItem& item) {
    if (auto* place = FindInPopup(item)) return place;
    const auto panel = item.GetFlyTarget();
    if (auto* counter = panel ? HomeScreenPanelsList::FindRewardFlyTarget(*panel) : nullptr) return counter;
    if (auto* level = dynamic_cast<GlintmereM3Location*>(Game::Locations->Current())) {
        auto* tool = dynamic_cast<const RewardBooster*>(&item);
        Engine::SceneObject* tools = level->Panels.Boosters.SceneObject();
        return tool && tools ? tools->FindDeep(Engine::EnumName(tool->GetId())) : nullptr;
    }
    auto* home = dynamic_cast<Homescreen*>(Game::Locations->Current());
    Engine::SceneObject* tabs = home ? home->NavigationPanels.Navigation.SceneObject() : nullptr;
    return tabs ? tabs->Find("Items/HomePanelItem/Image/Icon") : nullptr;
}

void BoughtFlights::Fly(const RewardItem& item, Vec2 from) {
    // Landed flights are removed here and not in Land, which runs from the flight's own tween:
    // erasing it there would destroy that tween in the middle of its call.
    std::erase_if(flights, [](auto& flight) { return !flight->view; });
    if (item.Type != RewardType::Coins) return Start("LootFlyingView", item, from);
    constexpr int Coins = 6;
    for (int i = 0; i < Coins; i++) Start("LootFlyingCoinView", item, from);
}

void BoughtFlights::Start(std::string_view view, const RewardItem& item, Vec2 from) {
    constexpr float Wait = .12f, Step = .03f, Duration = .55f;
    // Each flight has its own allocation, because the lambdas below keep a reference to it while
    // the vector may grow or be swept.
    Flight& flight = *flights.emplace_back(std::make_unique<Flight>());
    flight.view = Res::Prefabs->Instantiate(view, &Game::Interfaces->CanvasLoot()->GetObject());
    if (!flight.view) return;
    if (auto* picture = flight.view->Get<Engine::Image>()) picture->SetSprite(item.GetShopIconTexture());
    flight.item = item.Clone();
    // Views follow one another by .03 seconds: six coins leave at .12 to .27, and the last lands
    // at .82. Flights still in the list from an earlier purchase push the start further back.
    const float delay = Wait + Step * float(flights.size() - 1);
    // Where it goes comes only when the popup has gone, and may still be on its way onto the screen.
    auto move = [&flight, from](float part) {
        if (!flight.view) return;
        // The search is repeated at each step until something is found, and is skipped at 0, where
        // only the starting point matters.
        if (part > 0 && !flight.target) flight.target = FindTarget(*flight.item);
        const Engine::Rect screen = Engine::Camera::GetView();
        // Read anew at each step, so the curve follows a target that is itself moving. Without
        // one, the view heads for the middle of the edge at screen.y.
        const Vec2 to = flight.target ? flight.target->GetTransform().GetPosition().XY()
                                      : Vec2(screen.x + screen.width / 2, screen.y);
        // The curve's control point lies 30% of the way along, pushed away from the target's side,
        // and raised if the target is lower. From (0, 0) to (4, -2) it is (-.3, 1.4), so the view
        // swings back and up before it goes down.
        const Vec2 by = from + (to - from) * .3f + Vec2(from.x < to.x ? -1.5f : 1.5f, to.y < from.y ? 2.f : 0.f);
        flight.view->GetTransform().SetPosition(Vec3(TweenBezier::CalcQuad(from, by, to, part)));
    };
    // Puts the view at its start at once; otherwise it would stand where the prefab has it until
    // the delay is over.
    move(0);
    flight.tween.Reset([&flight] { Land(flight); });
    flight.tween->Scale(flight.view, .55f, 1, Wait).SetEase(EaseType::BackOut);
    flight.tween->DoProgress(move, Duration).SetDelay(delay).SetEase(EaseType::SineInOut);
    flight.tween->Scale(flight.view, 1, .5f, Duration).SetDelay(delay).SetEase(EaseType::QuadIn);
}

void BoughtFlights::Land(Flight& flight) {
    Game::Sounds->Play("coin_tick_sound");
    if (flight.target) SwellEffect::Play(flight.target.Get());
    Game::Interfaces->Particles()->Play(
        "coin_burst", flight.view->GetTransform().GetPosition(), -1, int(Engine::SortingLayer::Loot));
    // Emptying the reference is what marks the flight as finished for the sweep in Fly.
    std::exchange(flight.view, {})->Destroy();
}

}  // namespace Games
