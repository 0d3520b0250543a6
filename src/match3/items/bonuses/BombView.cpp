/*
 * Animates the bomb: an optional appearance, an idle loop and the preparation before the blast.
 * PlayIdle names itself as its own completion, so the loop runs until another animation takes its
 * place or the view is cleared.
 */
#include "match3/items/bonuses/BombView.h"
#include "engine/Random.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"

namespace Games {

// The order has to match that of the strings in the item's view settings, since these values are
// passed as indices.
enum { AppearAnim, BlowAnim, IdleAnim };  // view strings

const std::string& BombView::Name(int string) const {
    return ItemsViewsSettings::Get(ItemType::Bomb).GetString(string);
}

void BombView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    if (Clip()) swing.Init(&Clip()->GetTransform());
}

void BombView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    swing.TryPlay();
    PlayIdle();
}

void BombView::PlayAppearEffect() {
    PlayAnim(
        std::string_view(Name(AppearAnim)), Field->Settings.BombAppearDuration, {this, &BombView::OnAppearComplete});
    particles = Field->View->PlayParticles("m3_bomb_appear", PosGlobal(), ViewDepth::Appearing, SceneObject);
}

void BombView::OnAppearComplete() {
    SetDepth(ViewDepth::Chips);
    PlayIdle();
}

void BombView::PlayIdle() {
    if (!Field) return;
    // Drawn anew for each round, so bombs side by side fall out of step.
    float duration = Engine::Random::Range(Field->Settings.BombIdleDurationMin, Field->Settings.BombIdleDurationMax);
    PlayAnim(std::string_view(Name(IdleAnim)), duration, {this, &BombView::PlayIdle});
}

void BombView::PlayPrepareBlowEffect(Engine::Call<void()> onComplete) {
    PlayAnim(std::string_view(Name(BlowAnim)), Field->Settings.BombPrepareBlowDuration, std::move(onComplete));
}

void BombView::Clear() {
    swing.Stop();
    // Stopped before the base class clears the view, as they were started with its SceneObject.
    if (particles) particles->StopHard();
    SwfView::Clear();
}

}  // namespace Games
