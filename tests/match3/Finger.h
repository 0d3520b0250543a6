#pragma once
#include "core/Game.h"
#include "core/Mouse.h"
#include "engine/Camera.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldSteps.h"

/// Where a finger touches that cell.
inline Engine::Vec2 FingerOn(const Games::Cell* cell) { return Engine::Camera::WorldToScreen(cell->PosGlobal().XY()); }

/// Drags a chip into the next cell. True when that was a move.
inline bool SwapsByFinger(const Games::Field& field, const Games::Cell* from, const Games::Cell* to) {
    const int moves = field.Steps->Left();
    const Games::Mouse& mouse = *Games::Game::Mouse;
    mouse.OnMouseDownListeners(FingerOn(from));
    mouse.OnMouseMoveListeners(FingerOn(to));
    mouse.OnMouseUpListeners(FingerOn(to));
    return field.Steps->Left() < moves;
}
/// The same with the two that the board hints at.
inline bool SwapsByFinger(const Games::Field& field) {
    const Games::Hint& hint = field.Hints->Current();
    return SwapsByFinger(field, hint.CellFrom(), hint.CellTo());
}

inline void TapsByFinger(const Games::Cell* cell) {
    Games::Game::Mouse->OnMouseDownListeners(FingerOn(cell));
    Games::Game::Mouse->OnMouseUpListeners(FingerOn(cell));
}
