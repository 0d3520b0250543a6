/*
 * Draws an icon with two states, and ties two such buttons to the music and sound settings.
 * BtnAudio finds its manager through ManagerOf, so one body serves both. Click changes the setting
 * in the manager; the icon is changed by Redraw, which reads the setting back.
 */
#include "interface/buttons/BtnSpriteOnOff.h"
#include "core/Game.h"
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "engine/Fields.h"

namespace Games {

static Engine::Registered<BtnSpriteOnOff> registered("BtnSpriteOnOff");
static Engine::Registered<BtnMusic> music("BtnMusic");
static Engine::Registered<BtnSound> sound("BtnSound");

void BtnSpriteOnOff::Describe(Engine::Fields& f) {
    YarButton::Describe(f);
    f("Icon", icon)("OnTextureNormal", onTextureNormal)("OffTextureNormal", offTextureNormal);
}

void BtnSpriteOnOff::SetIsOn(bool isOn) {
    on = isOn;
    if (!icon) return;
    icon->SetSprite(on ? onTextureNormal : offTextureNormal);
    icon->SetNativeSize();
}

template <class Manager> static Manager* ManagerOf();
template <> MusicManager* ManagerOf() { return Game::Music; }
template <> SoundsManager* ManagerOf() { return Game::Sounds; }

template <class Manager> void BtnAudio<Manager>::SetAutoRedrawing(bool on) {
    // A repeated call changes nothing, so Redraw isn't subscribed twice.
    if (on == follows) return;
    follows = on;
    Manager* manager = ManagerOf<Manager>();
    if (!manager) return;
    if (on) {
        // The setting may have changed while the button didn't follow it.
        Redraw();
        manager->OnChangeListeners.Add(this, &BtnAudio::Redraw);
    } else {
        manager->OnChangeListeners.Remove(this, &BtnAudio::Redraw);
    }
}
template <class Manager> void BtnAudio<Manager>::Redraw() { SetIsOn(ManagerOf<Manager>()->Enabled()); }
template <class Manager> void BtnAudio<Manager>::Click() {
    if (!mouseListening) return;
    Manager* manager = ManagerOf<Manager>();
    manager->SetEnabled(!manager->Enabled());
    // Comes after the switch, so the click sound is asked for under the new setting.
    BtnSpriteOnOff::Click();
}

// The bodies above are visible only in this file, so others that use these kinds need them
// instantiated here.
template class BtnAudio<MusicManager>;
template class BtnAudio<SoundsManager>;

}  // namespace Games
