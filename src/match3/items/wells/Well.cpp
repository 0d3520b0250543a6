/*
 * Turns hits on a well into requests to the board's FieldWells, which decides whether a chip is
 * thrown and when all wells close. The Closed flag selects the sprite and silences later hits.
 */
#include "match3/items/wells/Well.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/wells/FieldWells.h"

namespace Games {

static ItemKind<Well> well(ItemType::Well, {.Views = {ViewType::M3SpriteView}});

M3View* Well::CreateView() { return spriteView = M3View::Create<SpriteView>(ViewType::M3SpriteView); }

void Well::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    Redraw();
}

void Well::Redraw() {
    if (spriteView) spriteView->SetSprite(Closed ? "m3_well_closed" : "m3_well");
}

void Well::Hit() {
    // Cancelled before the test, so a closed well cancels the hit too.
    CellHitting->CancelHit();
    if (Closed) return;
    Game::Sounds->Play("m3_water_hit_sound");
    if (View) Field->View->PlayParticles("m3_water_hit_particles", View->PosGlobal());
    // This call may close this very well before it returns.
    Field->Wells->OnGeneratorHit(this);
}

void Well::Close() {
    Closed = true;
    if (Cell) Cell->AddHardLock(CellHardLocks::Showel);
    // Without a view this does nothing; Draw redraws from the flag later.
    Redraw();
}

void Well::Clear() {
    Closed = false;
    spriteView = nullptr;
    Item::Clear();
}

}  // namespace Games
