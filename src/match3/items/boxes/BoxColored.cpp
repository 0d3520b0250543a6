/*
 * Breaks a box that yields only to hits of its own colour or of none. Colour and power are kept in
 * the item and passed on to the view when there is one; Draw passes both again, for values set
 * before the view was made. A hit on an upper layer is over within the call, while the last layer
 * leaves the cell and plays a clip before the box ends.
 */
#include "match3/items/boxes/BoxColored.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/boxes/BoxColoredView.h"
#include "match3/rules/ColorConverter.h"
#include "match3/rules/Task.h"

namespace Games {

static ItemKind<BoxColored> boxColored(ItemType::BoxColored,
    {.Task = TaskType::DestroyBoxColored,
        .Views = {ViewType::M3BoxColoredView},
        .Particles = {{"m3_box_blue_particles", 10}, {"m3_box_green_particles", 10}, {"m3_box_red_particles", 20},
            {"m3_box_yellow_particles", 10}, {"m3_box_purple_particles", 10}}});

BoxColoredView* BoxColored::ColoredView() const { return static_cast<BoxColoredView*>(View); }

M3View* BoxColored::CreateView() { return M3View::Create<BoxColoredView>(ViewType::M3BoxColoredView); }

void BoxColored::SetColor(int color) {
    Item::SetColor(color);
    if (View) ColoredView()->SetColor(color);
}

void BoxColored::SetPower(int power) {
    Item::SetPower(power);
    if (View) ColoredView()->SetPower(power);
}

void BoxColored::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    ColoredView()->SetPower(Power);
    ColoredView()->SetColor(Color);
}

void BoxColored::PlayTapEffect() {
    if (View) ColoredView()->PlayTap();
}

void BoxColored::Hit() {
    const int color = CellHitting->Hitting.Color;
    // Colour 0 fits each box. A hit of colour 2 on a box of colour 3 is cancelled before sound,
    // splinters or power are touched.
    if (color != 0 && color != Color) return CellHitting->CancelHit();

    activity.TryStart(Field);
    Game::Sounds->Play("m3_box_destroy_sound");
    PlayParticles(ShortName("m3_box_%s_particles", ColorConverter::GetColorName(Color)));
    if (Power > 1) {
        CellHitting->CancelHit();
        // Through SetPower, so the view follows: from 3 to 2, and then the tap effect shows on the
        // new layer.
        SetPower(Power - 1);
        activity.TryStop(Field);
        return PlayTapEffect();
    }
    // Set directly and not through SetPower, so the view isn't told of a power of 0 and goes from
    // its last layer into the kill clip.
    Power = 0;
    Task* task = LeaveCell();
    UnlockFalling(Field->Settings.BoxLockFallingDuration);
    if (task) task->DecCount();
    PlayClip(ShortName("m3_box_kill_%s", ColorConverter::GetColorName(Color)), {static_cast<Item*>(this), &Item::Kill});
}

}  // namespace Games
