#pragma once
#include "interface/buttons/YarButton.h"
#include "locations/panels/BtnBoosterMark.h"
#include "wealth/BoosterId.h"
#include <optional>

namespace Games {

class PrestartBoosterSettings;

/// Chooses a booster that the player takes into the next level.
class BtnPrestartBooster : public YarButton {
public:
    Games::PrestartBoosterId PrestartBoosterId = Games::PrestartBoosterId::None;

    Games::PrestartBoosterId Id() const { return PrestartBoosterId; }
    void Init() override;
    void Clear() override;
    void SetMouseDown(bool to) override;
    void StartListeningBooster(int levelNumber);
    void StopListeningBooster();
    /// Right before the level begins.
    void RefreshInfin(int levelNumber);
    void OnClick();
    void SetSelected(bool to);
    bool Selected() const { return selected; }
    void Describe(Engine::Fields& f) override;

    BtnPrestartBooster() = default;
    BtnPrestartBooster(const BtnPrestartBooster& o) : YarButton(o), PrestartBoosterId(o.PrestartBoosterId) {}

protected:
    void Destroyed() override;

private:
    void Redraw();
    void UpdateInfin();
    void ListenServerTime(bool on);
    void OnTick();
    void OnClickLocked();
    void OnChange(Games::PrestartBoosterId id);

    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::SceneObject> bgCommon, bgSelected;
    std::optional<BtnBoosterMark> mark;
    const PrestartBoosterSettings* settings = nullptr;
    bool selected = false, free = false, infin = false;
};

}  // namespace Games
