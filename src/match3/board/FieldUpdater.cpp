/*
 * Registers the component by name; FieldView adds it to the board's object.
 */
#include "match3/board/FieldUpdater.h"
#include "match3/board/Field.h"

namespace Games {

static Engine::Registered<FieldUpdater> registered("FieldUpdater");

void FieldUpdater::LateUpdate() {
    if (Field) Field->LateStep();
}

}  // namespace Games
