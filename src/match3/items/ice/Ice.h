#pragma once
#include "match3/board/FieldActivity.h"
#include "match3/board/Item.h"

namespace Games {

class IceView;

/// Layers over a cell. Each takes one hit and keeps it from what lies below.
class Ice final : public Item {
public:
    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void StartTeleport(int depth) override;
    void StopTeleport() override;
    void Hit() override;

private:
    void DrawPower(int power);
    void OnChangePowerComplete();

    IceView* iceView = nullptr;
    FieldActivity activity;
};

}  // namespace Games
