#include "match3/rules/FallingLockerCell.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldFaller.h"

namespace Games {

void FallingLockerCell::Start(Games::Cell* to) {
    if (cell) return;
    cell = to;
    cell->Field->Faller->LockCell(cell->Col, cell->Row);
}

void FallingLockerCell::Start(Games::Cell* to, float time) {
    Start(to);
    Stop(time);
}

void FallingLockerCell::Stop(float time) {
    if (!cell) return;
    tween = YarTween::Reset(tween, YarTweenGroup::Match3);
    tween->DoAfter(time, [this] { Stop(); });
}

void FallingLockerCell::Stop() {
    if (!cell) return;
    if (YarTween* timer = std::exchange(tween, nullptr)) timer->Kill();
    const Games::Cell* locked = std::exchange(cell, nullptr);
    locked->Field->Faller->UnlockCell(locked->Col, locked->Row);
}

}  // namespace Games
