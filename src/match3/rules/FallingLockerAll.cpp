/*
 * Each token adds at most one lock to the faller and gives back only what it took.
 */
#include "match3/rules/FallingLockerAll.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldFaller.h"

namespace Games {

void FallingLockerAll::TryStart(Field* field) {
    if (active) return;
    active = true;
    field->Faller->Lock();
}

void FallingLockerAll::TryStop(Field* field) {
    if (!active) return;
    active = false;
    field->Faller->Unlock();
}

}  // namespace Games
