#pragma once
#include "match3/board/SwfView.h"

namespace Games {

class Field;

/// A jar that shows how many candies are left.
class CandyGeneratorView final : public SwfView {
public:
    Games::Field* Field = nullptr;

    void UpdatePower(int power);
    void PlayTapEffect(Engine::Call<void()> onComplete);
    /// One candy goes.
    void PlayHit();
    /// Seconds from the start of a hit until the candy leaves.
    float DelayDissappear() const;
    void Destroy();

    void Clear() override;
    void CreateSceneObject() override;

private:
    void UpdateVisuals();
    int power = 6;
};

}  // namespace Games
