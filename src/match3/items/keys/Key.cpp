/*
 * Draws a key on the view of the item that carries it and collects it when hit. Draw finds the
 * carrier's view and listens to its depth changes, so the key keeps its place in the drawing order
 * during falls and teleports. A timer that restarts itself plays idle particles at random
 * intervals. Hit reports to FieldKeys before the key is killed, and Clear ends both the timer and
 * the listening.
 */
#include "match3/items/keys/Key.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "match3/board/Cell.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/keys/FieldKeys.h"

namespace Games {

static ItemKind<Key> key(ItemType::Key, {.Views = {ViewType::M3KeyView}});

M3View* Key::CreateView() { return spriteView = M3View::Create<SpriteView>(ViewType::M3KeyView); }

static M3View* FindCarrier(const Field* field, const Cell* cell, const Engine::SceneObject* parent) {
    auto isIt = [parent](const Item* item) { return item && item->View && item->View->SceneObject == parent; };
    // The chip in the key's cell is tried first, which saves the search through all items. A key
    // hung straight on a chip by FieldKeys::TryShoot is found by that search. The result is null
    // when the parent is no item's view.
    if (cell && isIt(cell->Chip)) return cell->Chip->View;
    auto items = field->Items->GetAll();
    auto found = std::ranges::find_if(items, isIt);
    return found == items.end() ? nullptr : (*found)->View;
}

void Key::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    Power = 1;
    View->SetDepth(ViewDepth::Keys);
    Follow(FindCarrier(Field, Cell, parent));
    WaitAndPlayAnim();
}

void Key::Follow(M3View* carrier) {
    // The old carrier is let go first, so at most one view at a time tells the key of its depth.
    // Null just ends the listening.
    if (parentView) parentView->OnChangeDepth.Remove(this, &Key::ChangeDepth);
    parentView = carrier;
    if (parentView) parentView->OnChangeDepth.Add(this, &Key::ChangeDepth);
}

void Key::ChangeDepth() {
    const int carriers = parentView->Depth();
    // On a chip at its usual depth the key has a layer of its own; at another depth, as when the
    // chip teleports, it takes the carrier's number.
    View->SetDepth(carriers == ViewDepth::Chips ? int(ViewDepth::Keys) : carriers);
}

void Key::SetParentField() {
    Follow(nullptr);
    if (View) View->SetParent(Field->View->SceneObject);
}

void Key::WaitAndPlayAnim() {
    const FieldSettings& settings = Field->Settings;
    timer.Reset();
    // The interval is drawn once per start, so PlayAnim comes back here for a new one and the
    // pauses differ.
    timer->DoEvery(Engine::Random::Range(settings.KeyAnimsDelayMin, settings.KeyAnimsDelayMax), {this, &Key::PlayAnim});
}

void Key::PlayAnim() {
    Engine::SceneObject* icon = &spriteView->Icon->GetObject();
    const Engine::Vec3 place = icon->GetTransform().GetPosition();
    Field->View->PlayParticles("KeyIdleParticles", place, ViewDepth::KeysEffects, icon);
    // One effect goes over the key and this one just under it.
    Field->View->PlayParticles("KeyIdleParticlesUnder", place, ViewDepth::Keys - 1, icon);
    WaitAndPlayAnim();
}

void Key::StartTeleport(int depth) {
    View->SetDepth(depth);
    View->SetMasked(true);
}

void Key::StopTeleport() { View->SetMasked(false); }  // its depth has followed the chip's

void Key::Hit() {
    DecPower(1);
    Game::Sounds->Play("pick_loot_sound");
    // Comes before Kill, so the listeners get a key that still has its view.
    if (View) Field->Keys->Collect(this);
    else Engine::Log::Error("Key does NOT have View");
    Kill();
}

void Key::Clear() {
    // The timer must stop before spriteView is dropped, since PlayAnim uses it unchecked.
    timer.Kill();
    Follow(nullptr);
    spriteView = nullptr;
    Item::Clear();
}

}  // namespace Games
