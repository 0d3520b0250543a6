#pragma once
#include "match3/board/SwfView.h"

namespace Games {

/// A simple chip's clip in its colour.
class SimpleChipView : public SwfView {
public:
    int Color = 0;

    /// Others than 1 … 5 show faintly.
    void SetColor(int color);
    void Match() { PlayAnim(FindClip(1)); }
    void Blink() { PlayAnim(FindClip(0)); }
    /// Without the shadow that it casts on the board.
    void ShowFlying() { SetAnim(FindClip(2)); }
    void Clear() override;

private:
    const Engine::Clip* FindClip(int string) const;
};

}  // namespace Games
