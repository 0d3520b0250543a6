/*
 * Runs a pool of several cells whose head holds the count, the large view and the ship, while the
 * other parts are plain tiles. A hit on any part goes to the head, takes one off the count and
 * splashes. At zero the head counts for the goal, locks falling, and plays the end on killTween;
 * then all pieces are killed, and the cells noted at the start are handed on. Drawing needs the
 * head first, as the parts hang on its scene object.
 */
#include "match3/items/carpets/Carpets.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemSettings.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/carpets/CarpetsView.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Carpets> carpets(ItemType::Carpets,
    {.Task = TaskType::DestroyCarpets,
        .Views = {ViewType::M3CarpetView, ViewType::M3CarpetViewShip, ViewType::M3CarpetChildView},
        .Particles = {{"m3_pool_hit_particles", 3}, {"m3_pool_destroy_particles", 4}}});

void Carpets::Read(const ItemJson& json) {
    ItemXN::Read(json);
    // A missing group reads as 0.
    GroupId = json.Ints1.empty() ? 0 : json.Ints1[0];
}

bool Carpets::CreateJson(ItemJson& json) const {
    if (!ItemXN::CreateJson(json)) return false;
    json.Ints1 = {GroupId};
    return true;
}

void Carpets::SetColor(int color) {
    ItemXN::SetColor(color);
    if (carpetsView && carpetsView->Ship) carpetsView->Ship->SetColor(color);
}

// ---- Looks

M3View* Carpets::CreateView() {
    // Parts leave carpetsView null, which is why methods that can run on them check it or go to
    // the parent.
    if (Parent) return M3View::Create<SpriteView>(ViewType::M3CarpetChildView);
    if (Field->Editing) return carpetsView = M3View::Create<CarpetsViewEditor>(ViewType::M3CarpetViewEditor);
    return carpetsView = M3View::Create<CarpetsView>(ViewType::M3CarpetView);
}

void Carpets::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    // Tiles hang on the head's object, so moving and scaling the head in Destroy carries the whole
    // pool along.
    ItemXN::Draw(Parent ? Parent->View->SceneObject : parent, position);
    static_cast<SpriteView*>(View)->SetSprite(ChooseSprite());
}

/// The frame has nine tiles. A pool that is one cell wide or high takes the nearest ones.
const char* Carpets::ChooseSprite() const {
    static constexpr const char *center = "m3_carpets_center", *top = "m3_carpets_top", *bottom = "m3_carpets_bottom",
                                *left = "m3_carpets_left", *right = "m3_carpets_right",
                                *topLeft = "m3_carpets_top_left", *topRight = "m3_carpets_top_right",
                                *bottomLeft = "m3_carpets_bottom_left", *bottomRight = "m3_carpets_bottom_right";
    // By where the pool goes on: 1 down, 2 right, 4 up, 8 left.
    static constexpr const char* sprites[] = {center, topLeft, topLeft, topLeft, bottomLeft, right, bottomLeft, left,
        topRight, topRight, bottom, top, bottomRight, right, bottom, center};
    const auto* head = static_cast<const MultiCellItem*>(Parent ? Parent : this);
    const int x = RelativePosition.x, y = RelativePosition.y;
    // In a pool 3 wide and 2 high, the corner at 0, 0 goes on down and right: 1 + 2 = 3, top left.
    // The tile at 1, 1 goes on right, up and left: 2 + 4 + 8 = 14, bottom.
    return sprites[(y + 1 < head->Size.y) | (x + 1 < head->Size.x) << 1 | (y > 0) << 2 | (x > 0) << 3];
}

void Carpets::OnAllDrawComplete() {
    carpetsView->ShowWaves(Field->Settings.WaveSpawnerData, Size);
    for (MultiCellItem* part : Children) carpetsView->AddTile(static_cast<SpriteView*>(part->View));
    carpetsView->ShowShip(Field, GetLocalCenterInside(), Color);
    carpetsView->SetCounterOnCenter(GetLocalCenterInside());
    // The ship has only just been made, so the present count is passed to it again.
    ChangeCount(Power);
}

void Carpets::ActivateEffect(bool show) {
    if (carpetsView) carpetsView->ActivateEffect(show);
}

void Carpets::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (carpetsView && carpetsView->Ship) carpetsView->Ship->PlayTapEffect();
}

// ---- Collecting

void Carpets::ChangeCount(int count) {
    // The count lives on the head alone.
    if (Parent) return static_cast<Carpets*>(Parent)->ChangeCount(count);
    if (carpetsView && carpetsView->Ship) carpetsView->Ship->SetPower(count);
    SetPower(count);
}

bool Carpets::TryCollect(Item*) {
    // An empty pool refuses, so Destroy can't be started twice by further hits while the end
    // plays.
    if (Power <= 0) return false;
    ChangeCount(Power - 1);
    // The last unit still returns true, so the hit that empties the pool splashes too.
    if (Power <= 0) Destroy();
    return true;
}

void Carpets::Splash() {
    Game::Sounds->Play("m3_water_hit_sound");
    if (!carpetsView) return;
    Field->View->PlayParticles("m3_pool_hit_particles", GetGlobalCenter());
    carpetsView->Ship->PlayHit();
}

void Carpets::Hit() {
    // Every part frees its own cell, whether or not the head still has something to give.
    UnlockHittingCell();
    if (auto* head = static_cast<Carpets*>(GetHead()); head && head->TryCollect(nullptr)) head->Splash();
}

/// Whatever feeds it is worth a spinner; the pool itself isn't.
void Carpets::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) { AddFoodTarget(targets); }

// ---- The end

void Carpets::Destroy() {
    const FieldSettings& settings = Field->Settings;
    // Noted now, because both the particles and OnKillAfterHitComplete use the cells later.
    usedCells.clear();
    GetUsedCells(usedCells);
    activity.TryStart(Field);
    // Nothing flies to the goal here, so the collecting effect is stopped as soon as it has begun.
    if (Task* task = Field->Tasks->FindEnabledToCollect(this)) task->StopCollectingEffect(task->DecCountWithEffect());
    LockFalling(settings.PoolDelayFalling);

    const float duration = settings.PoolDestroyDuration;
    killTween.Reset({this, &Carpets::OnDestroyed});
    // With a duration of 1 and a falling delay of .2, the pool moves and shrinks from .6 to 1, the
    // particles come at .8 and the pieces are killed at 1.2.
    killTween->Wait(duration + settings.PoolDelayFalling);
    // Without a view the wait above still runs, so the pool is killed all the same.
    if (!View) return;
    carpetsView->Ship->PlayDestroy();
    Engine::Transform* pool = View->SceneTransform;
    killTween->Move(pool, GetLocalInFieldCenter().XY(), duration * .4f)
        .SetEase(EaseType::BackIn)
        .SetDelay(duration * .6f);
    killTween->Scale(pool, 0.f, duration * .4f).SetEase(EaseType::BackIn).SetDelay(duration * .6f);
    killTween->DoAfter(duration * .8f, [this] {
        for (const Games::Cell* cell : usedCells)
            Field->View->PlayParticles("m3_pool_destroy_particles", cell->PosGlobal());
    });
}

void Carpets::OnDestroyed() {
    ForAll([](MultiCellItem* piece) { static_cast<ItemXN*>(piece)->KillAfterHit(); });
}

void Carpets::OnKillAfterHitComplete() {
    // Destroy fills the list on the head only, so the other pieces find theirs empty and the pool
    // is reported once. Taking the list out also keeps it from being reported again.
    if (auto cells = std::exchange(usedCells, {}); !cells.empty()) OnCollectorKillComplete(this, cells);
}

void Carpets::Clear() {
    activity.TryStop(Field);
    // Killed before the view goes, as its steps use the view and the noted cells.
    killTween.Kill();
    carpetsView = nullptr;
    ItemXN::Clear();
    GroupId = 0;
}

}  // namespace Games
