/*
 * Keeps how many buttons are left at each position and answers Has from that count, so a position
 * stops being present once its number falls to zero.
 */
#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/items/parts/ItemX4Colored.h"

namespace Games {

class AltarView;

/// Has two buttons of each colour. The last one sends a wave over the whole board.
class Altar final : public ItemX4Colored {
public:
    static constexpr int ButtonsOfColor = 2, ViewsCount = 8;

    void Clear() override;
    void Read(const ItemJson& json) override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    int GetSpinnersTotal() const override;

protected:
    bool Has(int position) const override { return buttons[std::size_t(position)] > 0; }
    void HitReally(int position) override;

private:
    void TryHitField();
    void HitField();
    void HitCell(Games::Cell* cell);
    void OnWaveComplete();
    void TryKillAfterHit();
    // The step is a bare member pointer and takes no arguments, so whatever a delayed step needs
    // has to be kept in a field.
    void After(float seconds, void (Altar::*step)());

    AltarView* altarView = nullptr;
    // Starts at zero, so Has is false everywhere until the counts are filled.
    std::array<int, ColorsCount> buttons{};  // left, by position
    OwnTween tween{YarTweenGroup::Match3};
    Hitting wave;
    bool fixedLoaches = false;
    FieldActivity activity;
};

}  // namespace Games
