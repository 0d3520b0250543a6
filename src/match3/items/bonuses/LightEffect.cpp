/*
 * Shows the beams of a firing light; the hits themselves are timed in Light::HitCells. Play sends
 * two opposite beams per line, and Fly draws each one, gives it a particle trail and moves it
 * until its tween kills it. Each beam enters itself in a shared list, by which StopAll finds those
 * of one board.
 */
#include "match3/items/bonuses/LightEffect.h"
#include "engine/Static.h"
#include "interface/particles/ParticlesManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"

namespace Games {

// Plain pointers, so each beam has to take itself out in Clear.
static Engine::Static<std::vector<LightEffect*>> linesActive;

void LightEffect::Play(Field* field, const Cell* cell, ItemType lightType, int additionalHalfWidth) {
    if (!field->View->SceneObject) return;
    const bool horizontal = lightType != ItemType::LightV, vertical = lightType != ItemType::LightH;
    auto fly = [&](int colStep, int rowStep) {
        for (int side = -additionalHalfWidth; side <= additionalHalfWidth; side++)
            M3View::Create<LightEffect>(ViewType::M3LightEffectView)
                ->Fly(field, lightType, cell->Col + side * rowStep, cell->Row + side * colStep, colStep, rowStep);
    };
    if (horizontal) fly(-1, 0), fly(1, 0);
    if (vertical) fly(0, 1), fly(0, -1);
}

void LightEffect::Fly(Field* over, ItemType lightType, int col, int row, int colStep, int rowStep) {
    // The same way for each beam, wherever it starts. At LightFlyCellDuration per cell it keeps
    // pace with the hits.
    constexpr int cells = 12;
    const ItemViewSettings& settings = ItemsViewsSettings::Get(lightType);
    const float turn = rowStep < 0 ? 0 : rowStep > 0 ? 180 : colStep < 0 ? 90 : -90;

    field = over;
    linesActive->push_back(this);
    Draw(field->View->SceneObject, FieldView::CalcPos(col, row));
    SetSprite(settings.GetString(1));
    SetDepth(ViewDepth::Caterpillar + 2);
    SceneTransform->SetLocalRotation(turn);
    particles = field->View->PlayParticles(settings.GetString(0), PosGlobal(), ViewDepth::Caterpillar + 1, SceneObject);
    if (particles) particles->SetRotation(turn);
    tween.Reset({static_cast<M3View*>(this), &M3View::Kill});
    // On the board: an earlier blast may still shake it.
    tween->Move(SceneTransform, FieldView::CalcPos(col + cells * colStep, row + cells * rowStep).XY(),
        field->Settings.LightFlyCellDuration * cells);
}

void LightEffect::StopAll(const Field* field) {
    // A copy, because a killed beam erases itself from the list during the loop.
    const std::vector<LightEffect*> running = *linesActive;
    for (LightEffect* beam : running)
        if (beam->field == field) beam->Kill();
}

void LightEffect::Clear() {
    tween.Kill();
    // The trail fades out where it is.
    if (particles) {
        // Must come before the base is cleared, while the beam's object can still give its parent.
        particles->SetParent(SceneObject->GetParent());
        particles->TryStopSoft();
    }
    particles = {};
    field = nullptr;
    std::erase(*linesActive, this);
    SpriteView::Clear();
}

}  // namespace Games
