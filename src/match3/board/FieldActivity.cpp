/*
 * Turns repeated starts and stops into one matched pair of calls on the board, remembering which
 * kind was started.
 */
#include "match3/board/FieldActivity.h"
#include "match3/board/Field.h"

namespace Games {

void FieldActivity::TryStart(Field* field, bool delay) {
    if (active) return;
    active = true;
    delayed = delay;
    field->IncActivity(delay);
}

void FieldActivity::TryStop(Field* field) {
    if (!active) return;
    bool was = delayed;
    active = delayed = false;
    field->DecActivity(was);
}

}  // namespace Games
