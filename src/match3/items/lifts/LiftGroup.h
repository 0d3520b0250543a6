#pragma once
#include "engine/Call.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldJson.h"
#include "match3/items/lifts/Lift.h"
#include <vector>

namespace Games {

class Field;
class LiftSwitch;

/// Lifts that move together: each to its step, or all as a snake behind the first.
class LiftGroup {
public:
    explicit LiftGroup(Field* field) : field(field) {}
    LiftGroup(const LiftGroup&) = delete;
    ~LiftGroup() { Clear(); }

    int Id = 0;
    bool Snake = false;
    bool Locked = false;  // its switch hasn't been used up
    std::vector<Lift*> Lifts;

    void Read(const LiftGroupJson& json);
    LiftGroupJson CreateJson() const { return {Id, Snake, steps}; }
    /// Why it can't move; none when it can.
    const char* FindFault() const;
    void RefillLifts();
    void SetSwitcher(LiftSwitch* to) { switcher = to; }
    bool Switchable() const { return switcher; }
    void SetLiftsColor(int color);

    void PrepareMoving();
    void FinaliseMoving();
    /// True when its switch starts to go off now.
    bool TryPlaySwitcherAnimOff(float duration);
    void Move(Engine::Call<void()> onComplete);
    bool Moving() const { return tween; }
    void DestroySwitcher();
    void Clear();

    /// In the editor: where the lifts and what they carry would be after that step. Only views move.
    void DrawLiftsEditorsWithOffset(int stepIndex);
    /// Of its number in the editor.
    Engine::Color GetColor() const;
    const std::vector<LiftStepJson>& Steps() const { return steps; }

private:
    bool StopsOnFloor() const;
    void MoveToNextStep();
    void DrawSnakeLiftsEditorsWithOffset(const LiftStepJson& step);
    void MoveNormal(const LiftStepJson& step);
    void ChooseNextCells(Lift::Place target);
    void MoveSnake(const LiftStepJson& step);
    void MoveToNextStepComplete();
    void CompleteMoving();

    Field* field;
    std::vector<LiftStepJson> steps;
    std::size_t stepIndex = 0;
    LiftSwitch* switcher = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    Engine::Call<void()> onCompleteMoving;
};

}  // namespace Games
