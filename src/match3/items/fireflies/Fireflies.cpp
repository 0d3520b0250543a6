/*
 * Runs a basket of fireflies that covers two by two cells and loses one bug for each hit it
 * accepts. Power is the number of bugs left, and bugsColor is the colour that matches and suns
 * must have. SwitchColor moves that colour along the level's list. When Power reaches 0, Disappear
 * takes the basket off its cells and ends it, after the effect if there is a view.
 */
#include "match3/items/fireflies/Fireflies.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/fireflies/FirefliesView.h"

namespace Games {

static ItemKind<Fireflies> fireflies(ItemType::Fireflies,
    {.Size = {2, 2},
        .Task = TaskType::DestroyFireflies,
        .Views = {ViewType::M3FirefliesView, ViewType::M3FireflyView},
        .Particles = {
            {"m3_firefly_basket_hit_particles", 3}, {"m3_firefly_fly_particles", 3}, {"m3_firefly_tap_particles", 3}}});

static bool IsColor(int color) { return color >= 1 && color <= 5; }

void Fireflies::Read(const ItemJson& json) {
    ItemX4::Read(json);
    bugsColors = json.Ints1;
    std::erase_if(bugsColors, [](int color) { return !IsColor(color); });
    // From the list {2, 7, 4} and a start colour of 0, the 7 is dropped and 2 becomes the colour.
    // With an empty list and no valid start it is 1.
    bugsColor = IsColor(json.Int1) ? json.Int1 : bugsColors.empty() ? 1 : bugsColors.front();
    bugsColorIndex = ListUtils::IndexOf(bugsColors, bugsColor);
}

bool Fireflies::CreateJson(ItemJson& json) const {
    if (!ItemX4::CreateJson(json)) return false;
    json.Int1 = bugsColor;
    json.Ints1 = bugsColors;
    return true;
}

M3View* Fireflies::CreateView() {
    firefliesView = M3View::Create<FirefliesView>(ViewType::M3FirefliesView);
    firefliesView->Field = Field;
    return firefliesView;
}

void Fireflies::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    firefliesView->ShowBugs(Power, bugsColor);
}

void Fireflies::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (firefliesView) firefliesView->PlayTapEffect();
}

void Fireflies::SwitchColor() {
    if (bugsColors.empty()) return;
    // Wraps round: with three colours, index 2 goes to 0. An index of -1 goes to 0 as well.
    bugsColorIndex = (bugsColorIndex + 1) % int(bugsColors.size());
    const int before = std::exchange(bugsColor, bugsColors[std::size_t(bugsColorIndex)]);
    // Neighbours in the list may be equal, and then the view has nothing to show.
    if (before != bugsColor && firefliesView) firefliesView->SwitchColor(bugsColor);
}

void Fireflies::HitHead(const Hitting& hitting, MultiCellItem*) {
    // One hitting can reach several of the four cells; saving it makes it cost a single bug.
    if (Power <= 0 || IsSavedHitting(hitting)) return;
    const bool colored = hitting.Type == HittingType::BySun || hitting.Type == HittingType::ByMatch;
    // Leaves before SaveHitting, so a hit of the wrong colour isn't recorded. Other hitting types
    // take a bug whatever their colour.
    if (colored && hitting.Color != bugsColor) return;
    SaveHitting(hitting);
    CollectRandomBug();
    if (Power > 0) return PlayTapEffect();
    CellsLockHittingById(hitting.Id);
    Disappear();
}

void Fireflies::HitByCaterpillar(const Hitting& hitting) {
    // The head holds the bugs, so other parts pass the hit on. Unlike HitHead, this asks for no
    // colour and empties the basket at once.
    if (Parent) return static_cast<Fireflies*>(Parent)->HitByCaterpillar(hitting);
    if (!Cell) return;
    Cell->SetHitting(hitting);
    while (Power > 0) CollectRandomBug();
    Disappear();
}

void Fireflies::CollectRandomBug() {
    DecPower(1);
    Game::Sounds->Play("m3_firefly_hit_sound");
    if (firefliesView) firefliesView->CollectRandomBug();
}

void Fireflies::Disappear() {
    const FieldSettings& settings = Field->Settings;
    activity.TryStart(Field);
    LockFalling();
    TrackCollect();
    // Done while the basket still stands in its cells, before RemoveFromCellAll.
    LockCells(CellLocks::Hitting | CellLocks::Creating);
    RemoveFromCellAll();
    if (!firefliesView) return KillAfterHit();
    firefliesView->PlayHitEffect();
    // The item must outlive its effect, so its end waits for duration plus delay.
    tween.Reset([this] { KillAfterHit(); });
    tween->Wait(settings.FireflyBasketDestroyDuration + settings.FireflyBasketDestroyDelay);
}

void Fireflies::Clear() {
    activity.TryStop(Field);
    // The waiting callback holds this item; killing it keeps KillAfterHit from running on a
    // cleared one.
    tween.Kill();
    firefliesView = nullptr;
    bugsColor = 0;
    bugsColors.clear();
    bugsColorIndex = -1;
    ItemX4::Clear();
}

}  // namespace Games
