/*
 * Extends a sprite view with a counter text; the overrides pass depth and alpha on to it.
 */
#pragma once
#include "match3/board/SpriteView.h"

namespace Engine {
class Text;
}

namespace Games {

/// An icon with a "+3".
class M3CollectView : public SpriteView {
public:
    void SetCount(int count);
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;

private:
    Engine::Ref<Engine::Text> counter;
};

}  // namespace Games
