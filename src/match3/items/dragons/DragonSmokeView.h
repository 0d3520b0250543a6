#pragma once
#include "engine/Renderer.h"
#include "foundation/tweens/OwnTween.h"
#include <array>

namespace Engine {
class SceneObject;
}

namespace Games {

/// The body: a line of smoke that the head draws in as it gets shorter. What is behind its "Limit" is cut off.
class DragonSmokeView {
public:
    DragonSmokeView() = default;
    DragonSmokeView(const DragonSmokeView&) = delete;

    void Init(Engine::SceneObject* object);
    /// In cells, at once.
    void SetLength(float length);
    int Length() const { return int(length); }
    /// Stretches a little, then shrinks.
    void PlayEffect(int to, float duration, float delay);
    void SetDepth(int depth);
    void SetAlpha(float alpha);
    void Stop();

private:
    enum { Start, Mid, End, Single, PiecesCount };
    struct Piece {
        Engine::Ref<Engine::SpriteRenderer> renderer;
        float width = 0, x = 0;  // of a body of three cells
        float shownWidth = 0;
    };
    void Redraw(float length);
    bool IsUsed(int piece) const { return (piece == Single) == isSingle; }

    std::array<Piece, PiecesCount> pieces;
    Engine::Ref<Engine::SceneObject> line;
    float lineX = 0, limitX = 0;  // of no length; where it comes out of the head
    float length = 3;
    bool isSingle = false;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
