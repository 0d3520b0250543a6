#pragma once
#include "engine/Text.h"
#include "match3/board/SwfView.h"

namespace Games {

/// A coloured crate's clip; a grey picture with its power when the colour has none.
class BoxColoredView final : public SwfView {
public:
    void SetColor(int color);
    void SetPower(int power);
    void PlayTap();

    void Clear() override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void ApplyLayer(Engine::SortingLayer layer) override;
    void SetMasked(bool masked) override;
    void SetAlpha(float alpha) override;

private:
    void Redraw();
    bool HasClips() const { return color >= 1 && color <= 4 && power <= 3; }

    int power = 0, color = 0;
    Engine::Ref<Engine::SpriteRenderer> icon;
    Engine::Ref<Engine::Text> text;
};

}  // namespace Games
