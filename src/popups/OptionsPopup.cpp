#include "popups/OptionsPopup.h"
#include "core/Game.h"
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/App.h"
#include "foundation/display/GameObjectUtils.h"
#include "interface/popups/OnePopup.h"

namespace Games {

void OptionsPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    btnMusic = GameObjectUtils::Find<BtnOnOff>(SceneObject(), "BtnMusic");
    btnSound = GameObjectUtils::Find<BtnOnOff>(SceneObject(), "BtnSound");
    tapToCopyArea = GameObjectUtils::Find<InteractiveObject>(SceneObject(), "TapToCopyArea");
    uidText = GameObjectUtils::Find<Engine::Text>(SceneObject(), "UidTextField");
    copied = GameObjectUtils::Find<Engine::Text>(SceneObject(), "AppearingTextField");
    notePlace = copied->GetTransform().GetLocalPosition();
}

void OptionsPopup::Appear() {
    SetText("Title", "OptionsPopup_Title");
    SetText("MusicTextField", "OptionsPopup_Music");
    SetText("SoundTextField", "OptionsPopup_Sound");
    SetText("UidDescTextField", "OptionsPopup_Uid_Desc");
    SetText("TapToCopyTextField", "OptionsPopup_TapToCopy");
    btnMusic->SetOnWithoutNotice(Game::Music->Enabled());
    btnSound->SetOnWithoutNotice(Game::Sounds->Enabled());
    std::string uid = Game::Texts->Get("OptionsPopup_Uid", "[VER]", Game::BundleVersion);
    TextsManager::Replace(uid, "[ID]", Engine::App::GetDeviceId());
    uidText->SetText(uid);
    HideNote();
    InformationPopup::Appear();
}

void OptionsPopup::SetMouseListening(bool on) {
    InformationPopup::SetMouseListening(on);
    btnMusic->OnChangeListeners.Clear();
    btnSound->OnChangeListeners.Clear();
    tapToCopyArea->OnClickListeners.Clear();
    if (!on) return;
    btnMusic->OnChangeListeners.Add(this, &OptionsPopup::OnMusicClick);
    btnSound->OnChangeListeners.Add(this, &OptionsPopup::OnSoundClick);
    tapToCopyArea->OnClickListeners.Add(this, &OptionsPopup::OnTapToCopyClick);
}
void OptionsPopup::OnMusicClick() { Game::Music->SetEnabled(btnMusic->On()); }
void OptionsPopup::OnSoundClick() { Game::Sounds->SetEnabled(btnSound->On()); }

void OptionsPopup::OnTapToCopyClick() {
    Game::Sounds->Play("click_sound");
    Engine::App::CopyToClipboard(uidText->GetText());
    copied->SetText(Game::Texts->Get("OptionsPopup_Copied"));
    copied->GetObject().SetActive(true);
    copied->SetAlpha(0);
    noteTween.Reset({this, &OptionsPopup::HideNote});
    noteTween->Alpha(copied, 0, 1, .4f).SetEase(EaseType::SineIn);
    noteTween->Alpha(copied, 1, 0, .4f).SetDelay(1).SetEase(EaseType::SineOut);
    noteTween->Move(&copied->GetObject(), Engine::Vec2(notePlace), Engine::Vec2(notePlace) + Engine::Vec2(0, 30), 1.4f)
        .SetEase(EaseType::SineIn);
}
void OptionsPopup::HideNote() {
    noteTween.Kill();
    copied->GetObject().SetActive(false);
}

void OptionsPopup::OnBlackScreenClick() { OptionsPopupController::HidePopup(); }
void OptionsPopup::Clear() {
    if (copied) HideNote();
    InformationPopup::Clear();
}

// ---- Controller

void OptionsPopupController::Open() {
    HidePopup();
    auto* popup = OnePopup<OptionsPopup>::Create("OptionsPopup");
    popup->SetTextFile("options_popup_texts");
    popup->LoadAndShow();
}
void OptionsPopupController::HidePopup() {
    if (auto* popup = OnePopup<OptionsPopup>::Take()) popup->Hide();
}

}  // namespace Games
