/*
 * Holds the state of one tool's button. The id is described and copied with the button, while the
 * settings and the free flag are worked out for a level in StartListeningBooster. A press only
 * announces the wish to take the tool; selecting it is left to a call of SetSelected.
 */
#pragma once
#include "interface/buttons/YarButton.h"
#include "locations/panels/BtnBoosterMark.h"
#include "wealth/BoosterId.h"
#include <optional>

namespace Games {

class BoosterSettings;

/// The button of one tool on the level's panel.
class BtnBooster : public YarButton {
public:
    Games::BoosterId BoosterId = Games::BoosterId::None;
    /// The player wants to use it.
    Engine::Event<const BoosterSettings*> OnClickToTakeListeners;

    void Init() override;
    void Clear() override;
    void SetMouseDown(bool to) override;

    /// From the panel's appearing to its disappearing.
    void StartListeningBooster(int levelNumber);
    void StopListeningBooster();
    void SetSelected(bool to);
    void OnClickToTake() { OnClickToTakeListeners(settings); }
    const BoosterSettings* Settings() const { return settings; }
    bool Selected() const { return selected; }
    bool Free() const { return free; }
    void Describe(Engine::Fields& f) override;

    BtnBooster() = default;
    // Of this class's own fields only the id is copied. The mark belongs to the original's object,
    // and the copy makes its own in Init.
    BtnBooster(const BtnBooster& o) : YarButton(o), BoosterId(o.BoosterId) {}

protected:
    void Destroyed() override;

private:
    void Redraw();
    void OnChange();
    void OnBtnClick();
    void OnBtnClickDisabled();

    std::optional<BtnBoosterMark> mark;
    // Null until StartListeningBooster has found it, and for an id without settings.
    const BoosterSettings* settings = nullptr;
    bool selected = false, free = false;
    int levelNumber = 0;
};

}  // namespace Games
