/*
 * Draws and breaks a box that loses one layer per hit. Hit lowers the power and plays the change
 * to the next layer. While layers are left, OnLayerBroken ends the activity and lets taps in
 * again; after the last one, the end of the clip kills the item.
 */
#include "match3/items/boxes/BoxSuper.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/Task.h"

namespace Games {

static ItemKind<BoxSuper> boxSuper(ItemType::BoxSuper,
    {.Views = {ViewType::M3BoxSuperView},
        .Particles = {
            {"m3_box_super_particles_1", 10}, {"m3_box_super_particles_2", 20}, {"m3_box_super_particles_3", 10}}});

M3View* BoxSuper::CreateView() { return M3View::Create<SwfView>(ViewType::M3BoxSuperView); }

void BoxSuper::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    ShowPower();
}

void BoxSuper::ShowPower() { Swf()->SetAnim(ShortName("m3_box_super_%d_click", std::clamp(Power, 1, 3))); }

void BoxSuper::PlayTapEffect() {
    if (View && !TapEffectLocked) Swf()->Play();
}

void BoxSuper::Hit() {
    // The name is made before DecPower, so the particles are those of the layer that breaks, not
    // of the one beneath.
    const ShortName particles("m3_box_super_particles_%d", Power);
    TapEffectLocked = true;
    DecPower(1);
    activity.TryStart(Field);
    if (View) View->SetScale(1);
    PlayParticles(particles);
    const int power = std::min(Power, 2);
    // The name holds the power before and after: 3 to 2 gives "32", 1 to 0 gives "10". A power
    // still above 2 also gives "32".
    const ShortName change("m3_box_super_%d%d", power + 1, power);
    if (Power > 0) {
        CellHitting->CancelHit();
        return PlayClip(change, {this, &BoxSuper::OnLayerBroken});
    }
    Game::Sounds->Play("m3_box_super_destroy_sound");
    // The task is counted at once, though the item lives on until its clip ends.
    if (Task* task = LeaveCell()) task->DecCount();
    PlayClip(change, {static_cast<Item*>(this), &Item::Kill});
}

void BoxSuper::OnLayerBroken() {
    activity.TryStop(Field);
    TapEffectLocked = false;
    if (!View) return;
    ShowPower();
    View->SetScale(1);
}

}  // namespace Games
