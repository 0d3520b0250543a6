#include "match3/items/soapbubbles/FieldSoapBubbles.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/soapbubbles/SoapBubble.h"

namespace Games {

static ItemsOf<SoapBubble> All(const Field* field) { return field->Items->Find<SoapBubble>(ItemType::SoapBubble); }

void FieldSoapBubbles::OnStep() {
    if (All(Field).IsEmpty() || !Field->UserPlaying()) return;
    for (SoapBubble* bubble : All(Field)) bubble->ReadyToMove = true;
    activity.TryStart(Field, true);
    MoveAfter(Field->Settings.SoapBubbleMovingDelay);
}

void FieldSoapBubbles::Move() {
    TryMoveBubbles();
    if (HasReadyToMove()) MoveAfter(Field->Settings.SoapBubbleMovingDelay * .5f);
    else StopWaitingToMove();
}

void FieldSoapBubbles::MoveAfter(float delay) {
    timer.Reset({this, &FieldSoapBubbles::Move});
    timer->Wait(delay);
}

void FieldSoapBubbles::TryMoveBubbles() {
    for (SoapBubble* bubble : All(Field)) bubble->TryMove();
}

bool FieldSoapBubbles::HasReadyToMove() const {
    for (const SoapBubble* bubble : All(Field))
        if (bubble->ReadyToMove) return true;
    return false;
}

void FieldSoapBubbles::StopWaitingToMove() {
    timer.Kill();
    activity.TryStop(Field);
}

}  // namespace Games
