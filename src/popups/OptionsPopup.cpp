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
    BtnMusic = GameObjectUtils::Find<BtnOnOff>(SceneObject(), "BtnMusic");
    BtnSound = GameObjectUtils::Find<BtnOnOff>(SceneObject(), "BtnSound");
    TapToCopyArea = GameObjectUtils::Find<InteractiveObject>(SceneObject(), "TapToCopyArea");
    UidText = GameObjectUtils::Find<Engine::Text>(SceneObject(), "UidTextField");
    Copied = GameObjectUtils::Find<Engine::Text>(SceneObject(), "AppearingTextField");
    notePlace = Copied->GetTransform().GetLocalPosition();
}

void OptionsPopup::Appear() {
    SetText("Title", "OptionsPopup_Title");
    SetText("MusicTextField", "OptionsPopup_Music");
    SetText("SoundTextField", "OptionsPopup_Sound");
    SetText("UidDescTextField", "OptionsPopup_Uid_Desc");
    SetText("TapToCopyTextField", "OptionsPopup_TapToCopy");
    BtnMusic->SetOnWithoutNotice(Game::Music->Enabled());
    BtnSound->SetOnWithoutNotice(Game::Sounds->Enabled());
    std::string uid = Game::Texts->Get("OptionsPopup_Uid", "[VER]", Game::BundleVersion);
    TextsManager::Replace(uid, "[ID]", Engine::App::GetDeviceId());
    UidText->SetText(uid);
    HideNote();
    InformationPopup::Appear();
}

void OptionsPopup::SetMouseListening(bool on) {
    InformationPopup::SetMouseListening(on);
    BtnMusic->OnChangeListeners.Clear();
    BtnSound->OnChangeListeners.Clear();
    TapToCopyArea->OnClickListeners.Clear();
    if (!on) return;
    BtnMusic->OnChangeListeners.Add(this, &OptionsPopup::OnMusicClick);
    BtnSound->OnChangeListeners.Add(this, &OptionsPopup::OnSoundClick);
    TapToCopyArea->OnClickListeners.Add(this, &OptionsPopup::OnTapToCopyClick);
}
void OptionsPopup::OnMusicClick() { Game::Music->SetEnabled(BtnMusic->On()); }
void OptionsPopup::OnSoundClick() { Game::Sounds->SetEnabled(BtnSound->On()); }

void OptionsPopup::OnTapToCopyClick() {
    Engine::App::CopyToClipboard(UidText->GetText());
    Copied->SetText(Game::Texts->Get("OptionsPopup_Copied"));
    Copied->GetObject().SetActive(true);
    Copied->SetAlpha(0);
    noteTween.Reset({this, &OptionsPopup::HideNote});
    noteTween->Alpha(Copied, 0, 1, .4f).SetEase(EaseType::SineIn);
    noteTween->Alpha(Copied, 1, 0, .4f).SetDelay(1).SetEase(EaseType::SineOut);
    noteTween->Move(&Copied->GetObject(), Engine::Vec2(notePlace), Engine::Vec2(notePlace) + Engine::Vec2(0, 30), 1.4f)
        .SetEase(EaseType::SineIn);
}
void OptionsPopup::HideNote() {
    noteTween.Kill();
    Copied->GetObject().SetActive(false);
}

void OptionsPopup::OnBlackScreenClick() { OptionsPopupController::HidePopup(); }
void OptionsPopup::Clear() {
    if (Copied) HideNote();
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
