#pragma once
#include "match3/board/Item.h"

namespace Games {

class LiftSwitchView;
class ParticlesEffect;

/// A lever that holds groups of lifts until it has been hit often enough.
class LiftSwitch final : public Item {
public:
    std::vector<int> LiftGroupsIds;

    bool PlayingAnimOff() const { return playingAnimOff; }
    void PlayAnimOff(float duration);
    /// After its lifts have moved.
    void TryDestroy();
    void UpdateEditorView();

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;

private:
    void PreDestroy();
    void UnlockLifts();

    LiftSwitchView* liftSwitchView = nullptr;
    Engine::Life<ParticlesEffect> particles;  // while it waits for the board to rest
    bool playingAnimOff = false;
};

}  // namespace Games
