#pragma once
#include <string_view>
#include <vector>

namespace Games {

class Cell;
class Field;
class M3CollectView;
class YarTween;

/// Numbers that rise from the cells where something was collected, and fade.
class M3CollectViewEffects {
public:
    static constexpr float PlayMinDelay = 0, PlayMaxDelay = .1f, MoveDuration = .55f, MoveYJump = .6f,
                           AppearAlphaDuration = .15f;

    /// Shows nothing on a board without a view.
    void Play(Field* field, const Cell* cell, std::string_view icon, int amount);
    void Clear();

private:
    struct Effect {
        M3CollectView* view;
        YarTween* tween;
    };
    void Remove(M3CollectView* view);
    std::vector<Effect> effects;
};

}  // namespace Games
