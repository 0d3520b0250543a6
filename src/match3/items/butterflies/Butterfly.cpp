/*
 * Frees a butterfly at a hit: the item dies at once, while its view flies on to the task. Hit
 * stirs the ground, hands the view to the field's butterflies, kills the item, then refreshes the
 * cell it left and marks the butterflies dirty.
 */
#include "match3/items/butterflies/Butterfly.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/butterflies/ButterflyView.h"
#include "match3/items/butterflies/FieldButterflies.h"

namespace Games {

static ItemKind<Butterfly> butterfly(ItemType::Butterfly,
    {.Views = {ViewType::M3ButterflyView},
        .Particles = {{"m3_butterfly_fly_particles", 3}, {"m3_butterfly_ground_hit_particles", 3}}});

M3View* Butterfly::CreateView() { return butterflyView = M3View::Create<ButterflyView>(ViewType::M3ButterflyView); }

void Butterfly::PlayTapEffect() {
    if (butterflyView) butterflyView->PlayTap();
    if (Item* ground = Cell ? Cell->Items.Get(ItemType::ButterflyGround) : nullptr) ground->PlayTapEffect();
}

void Butterfly::Hit() {
    UnlockHittingCell();
    if (Item* ground = CellHitting->Items.Get(ItemType::ButterflyGround)) ground->PlayTapEffect();
    Game::Sounds->Play("m3_loach_grow_sound");
    // The field is kept in a local, as is the cell below, so that nothing is read from the item
    // after Kill.
    Games::Field* field = Field;
    if (ButterflyView* flying = std::exchange(butterflyView, nullptr)) {
        field->View->PlayParticles("m3_butterfly_hit_particles", flying->HitPlace());
        // The view is let go without being killed; otherwise Kill would take away the butterfly
        // that is about to fly.
        ClearViewNoKilling();
        field->Butterflies->FlyToTaskAndDie(flying);
    }
    TrackCollect();
    Games::Cell* left = CellHitting;
    Kill();
    left->RefreshCans();
    field->SetDirtyButterflies();
}

void Butterfly::Clear() {
    butterflyView = nullptr;
    Item::Clear();
}

}  // namespace Games
