#pragma once
#include "match3/board/Chip.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class SwfView;

/// Falls like a chip and pours sand over the 3 × 3 cells around when it breaks.
class SandJar final : public Chip, public IHittableByCaterpillar {
public:
    static constexpr int MaxCountToCreate = 9;

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;
    void HitByCaterpillar(const Hitting& hitting) override;

private:
    void PlayIdle();
    void PlayHit(int power, Engine::Call<void()> onComplete);
    void Break();
    void PourSand();
    void Die();

    SwfView* jarView = nullptr;
    FieldActivity activity;
    FallingLockerCellsArea fallerCellLocker;
};

}  // namespace Games
