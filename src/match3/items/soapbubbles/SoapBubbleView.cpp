#include "match3/items/soapbubbles/SoapBubbleView.h"
#include "engine/Random.h"
#include "match3/board/Field.h"

namespace Games {

void SoapBubbleView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    swfTransform = &Clip()->GetTransform();
    swfTransformPos = swfTransform->GetLocalPosition().XY();
}

void SoapBubbleView::StartIdleMoving() {
    const FieldSettings& settings = Field->Settings;
    const float aside = Engine::Random::Range(-.0512f, .0512f), offset = Engine::Random::Range(.0512f, .1024f);
    const bool below = swfTransform->GetLocalPosition().y < swfTransformPos.y;
    tween.Reset({this, &SoapBubbleView::StartIdleMoving});
    tween
        ->Move(swfTransform, swfTransformPos + Engine::Vec2(aside, below ? offset : -offset),
            Engine::Random::Range(settings.SoapBubbleIdleDurationMin, settings.SoapBubbleIdleDurationMax))
        .SetEase(EaseType::SineInOut);
}

void SoapBubbleView::OnHit() { tween.Kill(); }

void SoapBubbleView::Clear() {
    OnHit();
    if (swfTransform) swfTransform->SetLocalPosition(swfTransformPos);
    SwfView::Clear();
}

}  // namespace Games
