#include "match3/items/soapbubbles/SoapBubble.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/items/soapbubbles/FieldSoapBubbles.h"
#include "match3/items/soapbubbles/SoapBubbleView.h"
#include "match3/rules/FieldFaller.h"

namespace Games {

static ItemKind<SoapBubble> soapBubble(ItemType::SoapBubble, {.Views = {ViewType::M3SoapBubbleView}});

M3View* SoapBubble::CreateView() {
    soapBubbleView = M3View::Create<SoapBubbleView>(ViewType::M3SoapBubbleView);
    soapBubbleView->Field = Field;
    return soapBubbleView;
}

void SoapBubble::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    ChipCover::Draw(parent, position);
    soapBubbleView->SetAnim("m3_soap_bubble_idle");
    soapBubbleView->StartIdleMoving();
}

void SoapBubble::Hit() {
    ReadyToMove = false;
    ChipCover::Hit();
}

void SoapBubble::PlayBurst(Engine::Call<void()> onComplete) {
    Game::Sounds->Play(ShortName("m3_soap_bubble_sound_%d", Engine::Random::Range(1, 6)));
    Field->View->PlayParticles("m3_soap_bubble_particles", soapBubbleView->PosGlobal());
    soapBubbleView->OnHit();
    soapBubbleView->PlayAnim(
        "m3_soap_bubble_destroy", Field->Settings.SoapBubbleDestroyDuration, std::move(onComplete));
}

void SoapBubble::TryMove() {
    if (!ReadyToMove || !Cell || Cell->Locked() || Field->Faller->Locked() || tween) return;
    if (Games::Cell* to = FindEnabledCell()) Move(to);
}

Cell* SoapBubble::FindEnabledCell() const {
    for (Games::Cell* neighbor : Cell->GetNeighborsShuffled())
        if (neighbor && !neighbor->Locked() && neighbor->Cans().CreateSoapBubble()) return neighbor;
    return nullptr;
}

void SoapBubble::Move(Games::Cell* to) {
    ReadyToMove = false;
    Games::Cell* from = Cell;
    RemoveFromCell();
    AddToCell(to);
    from->Refresh();
    to->Refresh();
    from->RefreshCamouflagedCell();  // it may come from under a pool
    if (View) {
        const FieldSettings& settings = Field->Settings;
        View->SetParent(to->Chip->View->SceneObject);
        activity.TryStart(Field);
        tween.Reset({this, &SoapBubble::OnMoveComplete});
        tween->Move(View->SceneTransform, Engine::Vec2(), settings.SoapBubbleMovingDuration)
            .SetEase(EaseType::SineInOut);
        // It stays a little smaller.
        tween->Scale(View->SceneTransform, 1, .9f, settings.SoapBubbleMovingDuration * .5f)
            .SetEase(EaseType::QuadInOut);
    }
    // One of the others may have waited for the place that is free now.
    Field->SoapBubbles->TryMoveBubbles();
}

void SoapBubble::OnMoveComplete() {
    activity.TryStop(Field);
    KillTween();
}

void SoapBubble::Clear() {
    ReadyToMove = false;
    soapBubbleView = nullptr;
    ChipCover::Clear();
}

}  // namespace Games
