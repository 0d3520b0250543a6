#pragma once
#include "match3/items/covers/ChipCover.h"

namespace Games {

class SoapBubbleView;

/// Lies about a chip and drifts to a neighbour after every move.
class SoapBubble final : public ChipCover {
public:
    bool ReadyToMove = false;

    void TryMove();

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;

protected:
    void PlayBurst(Engine::Call<void()> onComplete) override;

private:
    Games::Cell* FindEnabledCell() const;
    void Move(Games::Cell* cell);
    void OnMoveComplete();

    SoapBubbleView* soapBubbleView = nullptr;
};

}  // namespace Games
