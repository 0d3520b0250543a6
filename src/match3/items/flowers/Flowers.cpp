#include "match3/items/flowers/Flowers.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/flowers/FlowersView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Flowers> flowers(ItemType::Flowers,
    {.Size = {2, 2},
        .Task = TaskType::DestroyFlowers,
        .Views = {ViewType::M3FlowersView},
        .Particles = {{"m3_flowers_fly_1", 3}, {"m3_flowers_fly_2", 3}, {"m3_flowers_fly_3", 3},
            {"m3_flowers_fly_4", 3}, {"m3_flowers_particles_1", 3}, {"m3_flowers_particles_2", 3},
            {"m3_flowers_particles_3", 3}, {"m3_flowers_particles_4", 3}, {"m3_flowers_particles_bg", 3}}});

void Flowers::Read(const ItemJson& json) {
    ItemX4Colored::Read(json);
    for (int i = 0; i < ColorsCount; i++) {
        int color = json.Color > 0 && json.Color <= ColorsCount ? json.Color : i + 1;
        if (json.Ints1.size() >= ColorsCount) color = json.Ints1[std::size_t(i)];
        SetColor(i, color);
    }
}

int Flowers::GetColorsCountLeft() const {
    return int(std::ranges::count_if(Colors, [](int color) { return color > 0; }));
}

M3View* Flowers::CreateView() { return flowersView = M3View::Create<FlowersView>(ViewType::M3FlowersView); }

void Flowers::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4Colored::DrawHead(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    Power = GetColorsCountLeft();
    DrawColors();
}

void Flowers::DrawColors() {
    if (Parent) static_cast<Flowers*>(Parent)->DrawColors();
    else if (flowersView) flowersView->DrawColors(Colors);
}

void Flowers::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (flowersView) flowersView->PlayTapEffect(Field->Settings.FlowerMinTapDelay, Field->Settings.FlowerMaxTapDelay);
}

void Flowers::HitReally(int position) {
    DecPower(1);
    Game::Sounds->Play("m3_flower_hit_sound");
    SetColor(position, 0);
    Task* task = Field->Tasks->FindDestroyItems(Type);
    if (task && task->Completed) task = nullptr;
    if (flowersView) flowersView->CollectColor(Field, task, position);
    else if (task) task->DecCount();
    if (ColorsAreEmpty()) Destroy();
}

void Flowers::Destroy() {
    const FieldSettings& settings = Field->Settings;
    const float delay = settings.FlowersDestroyDelay, duration = settings.FlowersDestroyDuration;
    activity.TryStart(Field);
    LockFalling(settings.FlowersLockFallingDuration);
    LockCells(CellLocks::Hitting | CellLocks::Creating);
    RemoveFromCellAll();
    CellsCancelHitting();
    if (!View) return KillAfterHit();

    const Engine::Vec2 middle = View->Pos().XY() + Engine::Vec2(Cell::SizeHalf, -Cell::SizeHalf);
    tween.Reset({this, &Flowers::TryKillAfterHit});
    tween->DoAfter(delay, [this, middle] {
        Field->View->PlayParticles("m3_flowers_particles_bg", Field->View->CalcPosGlobal({middle, 0}));
    });
    tween->DoAfter(duration, [this] { RefreshCells(); });
    tween->Scale(View->SceneTransform, 0.f, duration).SetEase(EaseType::BackIn).SetDelay(delay);
    tween->Move(View->SceneTransform, middle, duration).SetEase(EaseType::BackIn).SetDelay(delay);
    tween->Wait(settings.FlowersLockFallingDuration);
}

void Flowers::TryKillAfterHit() {
    if (!flowersView->HasFlying()) return KillAfterHitWithoutRefresh();
    tween.Reset({this, &Flowers::TryKillAfterHit});
    tween->Wait(.15f);
}

void Flowers::Clear() {
    activity.TryStop(Field);
    tween.Kill();
    flowersView = nullptr;
    ItemX4Colored::Clear();
}

}  // namespace Games
