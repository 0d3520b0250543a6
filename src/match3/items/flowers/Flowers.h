#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/items/parts/ItemX4Colored.h"

namespace Games {

class FlowersView;

/// A bed with up to four flowers. Each blast tears one off; an empty bed goes.
class Flowers final : public ItemX4Colored {
public:
    int GetColorsCountLeft() const;
    /// In the editor, after a change of colours.
    void DrawColors();

    void Clear() override;
    void Read(const ItemJson& json) override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;

protected:
    void HitReally(int position) override;

private:
    void Destroy();
    void TryKillAfterHit();

    FlowersView* flowersView = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    FieldActivity activity;
};

}  // namespace Games
