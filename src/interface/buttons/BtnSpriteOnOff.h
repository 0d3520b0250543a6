#pragma once
#include "interface/buttons/YarButton.h"

namespace Games {

/// A switch that changes its icon.
class BtnSpriteOnOff : public YarButton {
public:
    void SetIsOn(bool isOn);
    bool On() const { return on; }
    void Describe(Engine::Fields& f) override;

private:
    Engine::Ref<Engine::Image> icon;
    std::string onTextureNormal, offTextureNormal;
    bool on = false;
};

/// A switch of one of the managers that have a player's switch.
template <class Manager> class BtnAudio : public BtnSpriteOnOff {
public:
    /// Its owner listens: only then a click switches.
    void SetMouseListening(bool on) { mouseListening = on; }
    /// Follows the setting, also when it is changed elsewhere.
    void SetAutoRedrawing(bool on);
    void Click() override;
    void Redraw();

protected:
    void Destroyed() override {
        SetAutoRedrawing(false);
        BtnSpriteOnOff::Destroyed();
    }

private:
    bool mouseListening = false, follows = false;
};

class MusicManager;
class SoundsManager;
using BtnMusic = BtnAudio<MusicManager>;
using BtnSound = BtnAudio<SoundsManager>;

}  // namespace Games
