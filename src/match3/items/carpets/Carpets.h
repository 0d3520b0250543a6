#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/ICamouflaged.h"
#include "match3/board/ICollector.h"
#include "match3/board/ItemXN.h"

namespace Games {

class CarpetsView;

/// A pool with a boat that tells how many chips of its colour it still wants. Destroyed chips fly into it, wherever
/// they were; hits count too. Until it is full it hides what lies below.
class Carpets final : public ItemXN, public ICollector, public ICamouflaged {
public:
    int GroupId = 0;  // pools of one group collect together

    void ChangeCount(int count);
    /// In the editor: marks it as chosen.
    void ActivateEffect(bool show);
    bool TryCollect(Item* item) override;
    /// Something fell in.
    void Splash();

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void SetColor(int color) override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override;

protected:
    void OnAllDrawComplete() override;
    void OnKillAfterHitComplete() override;

private:
    const char* ChooseSprite() const;
    void Destroy();
    void OnDestroyed();

    CarpetsView* carpetsView = nullptr;  // the head's
    FieldActivity activity;
    OwnTween killTween{YarTweenGroup::Match3};
    std::vector<Games::Cell*> usedCells;
};

}  // namespace Games
