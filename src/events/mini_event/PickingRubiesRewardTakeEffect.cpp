/*
 * Carries a won reward from the bar to the middle of the screen, opens it there if it is a box,
 * and sends each item to the panel that counts it. Play runs these stages in order, and all
 * movement and waiting goes through Fly, whose clock is the one that Skip speeds up. A lone reward
 * and the items of a box both end up in selfRewardViews, so the way home is the same for both.
 * Destroying the effect takes away whatever is still on the stage.
 */
#include "events/mini_event/PickingRubiesRewardTakeEffect.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Camera.h"
#include "engine/Time.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "interface/effects/SwellEffect.h"
#include "interface/particles/ParticlesManager.h"
#include "popups/RewardIcons.h"
#include "wealth/rewards/RewardItem.h"
#include <algorithm>

namespace Games {

using Engine::Vec2;
using Engine::Vec3;

// Up to two items lie in one line, more in two, and the first line gets the odd one. The width is
// shared among one place more than the longest line has, which leaves a margin. For 5 items and a
// width of 10.2 the longest line is 3, the scale 10.2 / 13.6 = .75 and the step 2.55: three items
// lie at y 1.275 and two at -1.275, each line centered. No items give an empty list.
PickingRubiesRewardTakeEffect::Places PickingRubiesRewardTakeEffect::PlaceItems(int count, float width) {
    const int lines = count < 3 ? 1 : 2, longest = (count + lines - 1) / lines;
    const float scale = std::min(1.f, width / (3.4f * float(longest + 1))), step = 3.4f * scale;
    Places places{{}, scale};
    for (int first = 0; first < count; first += longest) {
        const int inLine = std::min(longest, count - first), line = first / longest;
        const float y = step * (float(lines - 1) / 2 - float(line));
        for (int i = 0; i < inLine; i++) places.at.push_back({step * (float(i) - float(inLine - 1) / 2), y});
    }
    return places;
}

PickingRubiesRewardTakeEffect::~PickingRubiesRewardTakeEffect() {
    // The reward views destroy their own objects; the light belongs to no view.
    if (light) light->Destroy();
}

static Engine::SceneObject* Stage() { return &Game::Interfaces->CanvasLoot()->GetObject(); }
static void Burst(std::string_view particles, Vec2 at, Engine::SortingLayer layer = Engine::SortingLayer::Loot) {
    Game::Interfaces->Particles()->Play(particles, Vec3(at), -1, int(layer));
}

Engine::Async<> PickingRubiesRewardTakeEffect::Play() {
    const Vec2 middle = Engine::Camera::GetView().Center() - Vec2(0, MiddleDown);
    const bool isBox = rewardView->IsGift() || rewardView->Items().size() > 1;
    Game::Sounds->Play("m3_effect_all_tasks_completed_sound");
    rewardView->SetTooltipEnabled(false);
    // A box stops 2 units lower, which leaves room for its items to spring up to the middle.
    co_await BringTo(isBox ? middle - Vec2(0, 2) : middle, isBox);
    if (isBox) co_await Open(middle);
    else selfRewardViews.push_back(std::move(rewardView));
    co_await Wait(RewardItemDisappearDelay);
    co_await FlyHome(middle);
    // The panels swell after FlyHome has ended, so the effect lasts until they are done.
    co_await Wait(SwellEffect::DurationIn + SwellEffect::DurationOut);
}

Engine::Async<> PickingRubiesRewardTakeEffect::BringTo(Vec2 place, bool isBox) {
    Engine::SceneObject* reward = rewardView->SceneObject();
    Burst("coin_burst", reward->GetTransform().GetPosition().XY());
    light = Res::Prefabs->Instantiate("PickingRubiesRewardLight", Stage());
    light->GetTransform().SetPosition(Vec3(place));
    light->GetTransform().SetLocalScale(0);
    // From here on the reward hangs on the loot canvas, no longer within the bar it came from.
    reward->SetParent(Stage());
    reward->GetTransform().SetLocalRotation(0);  // the sign may still swing
    // Ends a little below the place, and the short second flight lifts it the rest. MakeFlight
    // reads where an object is now, so the second flight can be made only after the first has
    // landed.
    co_await Fly({MakeFlight(reward, place - Vec2(0, JumpHeight), CenterScale, Way::Sideways)}, MoveToCenterDuration,
        EaseType::SineIn);
    if (rewardView->IsGift()) Game::Sounds->Play("panels_sound");
    if (!isBox) Burst("event_reward", place);
    co_await Fly({MakeFlight(rewardView->SceneObject(), place, CenterScale, Way::Straight),
                     MakeFlight(light.Get(), place, 1, Way::Sideways)},
        JumpDuration);
}

Engine::Async<> PickingRubiesRewardTakeEffect::Open(Vec2 middle) {
    const Engine::Rect view = Engine::Camera::GetView();
    const Vec2 box = rewardView->SceneObject()->GetTransform().GetPosition().XY();
    rewardView->Open();
    Burst("event_reward", box);
    Burst("confetti", box, Engine::SortingLayer::Tooltips);  // behind the items and their numbers
    const Places places = PlaceItems(int(rewardView->Items().size()), view.width);
    std::vector<Flight> flights;
    for (std::size_t i = 0; i < places.at.size(); i++) {
        // Each item gets a view of its own that holds just this one, which is what FlyHome relies
        // on when it takes the first item.
        auto item = std::make_unique<PickingRubiesRewardView>(
            PickingRubiesRewardViewType::Simple, std::vector{rewardView->Items()[i]}, Stage());
        item->SetTooltipEnabled(false);
        item->SceneObject()->GetTransform().SetPosition(Vec3(box + Vec2(0, 1)));
        item->SceneObject()->GetTransform().SetLocalScale({.8f, .8f, 1});
        flights.push_back(
            MakeFlight(item->SceneObject(), middle + places.at[i], CenterScale * places.scale, Way::Jump));
        selfRewardViews.push_back(std::move(item));
    }
    flights.push_back(MakeFlight(light.Get(), middle, 1.2f, Way::Sideways));
    // The box must be the last flight, because Fly takes its end from the last delay: .6 + .15 =
    // .75 seconds. Only then is the box's view destroyed.
    flights.push_back(MakeFlight(rewardView->SceneObject(), {middle.x, view.y}, 0, Way::Jump));
    flights.back().delay = BoxDropDelay;
    co_await Fly(std::move(flights), RewardItemAppearDuration);
    rewardView.reset();
}

Engine::Async<> PickingRubiesRewardTakeEffect::FlyHome(Vec2 middle) {
    Game::Sounds->Play("m3_bonus_sun_create_sound");
    std::vector<Flight> flights;
    std::vector<Engine::SceneObject*> targets;
    for (const auto& item : selfRewardViews) {
        // The ribbon runs on a tween of its own and not on the clock of Fly, so the speed is
        // worked in here: .4 seconds, or .2 after a Skip.
        item->HideRibbon(RibbonDuration / speed);
        Engine::SceneObject* target = RewardIcon::GetTargetForFlight(*item->Items()[0]);
        flights.push_back(MakeFlight(
            item->SceneObject(), target->GetTransform().GetPosition().XY(), RewardItemDisappearScale, Way::Upwards));
        // Several items may go to one panel, which should swell only once.
        if (std::ranges::count(targets, target) == 0) targets.push_back(target);
    }
    flights.push_back(MakeFlight(light.Get(), middle, 0, Way::Sideways));
    co_await Fly(std::move(flights), RewardItemDisappearDuration, EaseType::SineIn);
    selfRewardViews.clear();
    for (Engine::SceneObject* target : targets) RewardIcon::PlayTargetEffect(target);
}

PickingRubiesRewardTakeEffect::Flight PickingRubiesRewardTakeEffect::MakeFlight(
    Engine::SceneObject* object, Vec2 to, float toScale, Way way) {
    const Engine::Transform& at = object->GetTransform();
    const Vec2 from = at.GetPosition().XY();
    // The point the curve bends towards. Halfway between the ends it gives a straight line. A Jump
    // from (0, 0) to (10, 0) bends towards (6, 3) and passes (5.5, 1.5) at its middle.
    const Vec2 by = way == Way::Sideways ? Vec2(to.x, from.y)
        : way == Way::Upwards            ? Vec2(from.x, to.y)
        : way == Way::Jump               ? from + (to - from) * .6f + Vec2(0, 3)
                                         : (from + to) / 2;
    return {object, from, by, to, at.GetLocalScale().x, toScale, way};
}

Engine::Async<> PickingRubiesRewardTakeEffect::Fly(std::vector<Flight> flights, float duration, EaseType ease) {
    // Without flights this is just the duration, which is how Wait uses it.
    const float end = duration + (flights.empty() ? 0 : flights.back().delay);
    for (float time = 0; time < end;) {
        co_await Engine::NextFrame();
        // A long frame counts as .05 seconds at most, so a hitch doesn't swallow the movement. The
        // speed is read each frame, so Skip also works in the middle of a flight.
        time += std::min(Engine::Time::Delta(), .05f) * speed;
        for (const Flight& flight : flights) {
            // An object may be destroyed on the way; the others fly on.
            if (!flight.object) continue;
            // A flight that is still delayed has a negative time and stays at its start. The last
            // frame reaches 1 for each flight, so they land exactly on their targets.
            const float part = std::clamp((time - flight.delay) / duration, 0.f, 1.f);
            const float t = EaseFunctions::Calculate(ease, part);
            const float grown = flight.way == Way::Jump ? EaseFunctions::Calculate(ease, std::min(1.f, part * 2)) : t;
            // Moves along both legs of the bend at once and then between the two points, which
            // makes a quadratic Bezier curve.
            const Vec2 a = flight.from + (flight.by - flight.from) * t, b = flight.by + (flight.to - flight.by) * t;
            const float scale = flight.fromScale + (flight.toScale - flight.fromScale) * grown;
            flight.object->GetTransform().SetPosition(Vec3(a + (b - a) * t));
            flight.object->GetTransform().SetLocalScale({scale, scale, 1});
        }
    }
}
Engine::Async<> PickingRubiesRewardTakeEffect::Wait(float duration) { co_await Fly({}, duration); }

}  // namespace Games
