/*
 * Breaks a crate layer by layer. Each hit takes one power and plays sound, splinters and a clip;
 * while layers are left, the activity lasts until the clip is over. The last hit frees the cell at
 * once, but the crate lives on until its final clip ends.
 */
#include "match3/items/boxes/Box.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/Task.h"

namespace Games {

static ItemKind<Box> box(ItemType::Box,
    {.Views = {ViewType::M3BoxView},
        .Particles = {{"m3_box_particles_1", 10}, {"m3_box_particles_2", 10}, {"m3_box_particles_3", 20},
            {"m3_box_particles_4", 10}, {"m3_box_particles_5", 10}}});

static ShortName StillClip(int power) { return ShortName("m3_box_click_%d", power); }

M3View* Box::CreateView() { return M3View::Create<SwfView>(ViewType::M3BoxView); }

void Box::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    Swf()->SetAnim(StillClip(Power));
}

void Box::PlayTapEffect() {
    // Another clip in place of one that breaks a layer would leave the board busy for good.
    if (View && !activity.Active()) Swf()->PlayAnim<std::string_view>(StillClip(Power));
}

void Box::Hit() {
    // Named before the power drops, so the splinters are those of the layer that breaks: a crate
    // at 5 uses number 5.
    const ShortName particles("m3_box_particles_%d", Power);
    DecPower(1);
    activity.TryStart(Field);
    Game::Sounds->Play("m3_box_destroy_sound");
    PlayParticles(particles);
    if (Power > 0) {
        CellHitting->CancelHit();
        // Breaking from 4 to 3 has a clip of its own; the other steps play the click clip of the
        // layer left, such as m3_box_click_2 after a hit at 3.
        PlayClip(Power == 3 ? ShortName("m3_box_4_3") : StillClip(Power), {this, &Box::OnLayerBroken});
        return;
    }
    Task* task = LeaveCell();
    // Falling is released by its own timer, independent of the clip's length.
    UnlockFalling(Field->Settings.BoxLockFallingDuration);
    if (task) task->DecCount();
    PlayClip("m3_box_1_0", {static_cast<Item*>(this), &Item::Kill});
}

void Box::OnLayerBroken() {
    activity.TryStop(Field);
    if (View) Swf()->SetAnim(StillClip(Power));
}

}  // namespace Games
