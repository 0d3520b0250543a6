#include "popups/DownloadContentPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "core/server/GameServerConnection.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResPreloader.h"
#include "interface/InterfacesManager.h"
#include "interface/effects/LoadingIcon.h"
#include "interface/popups/LostConnectionPopup.h"
#include <cmath>
#include <cstdio>

namespace Games {

static void Track(std::string_view what, std::string_view cause = "button_click") {
    Game::Statistics->TrackPreloadContent(what, "tablet", cause);
}

/// "1.5", with a point in every language.
static std::string ToTenths(double number) {
    char text[32];
    std::snprintf(text, sizeof text, "%.1f", std::nearbyint(number * 10) / 10);
    return text;
}

DownloadContentPopup* DownloadContentPopup::Open(
    std::string_view group, Engine::Call<void()> onComplete, Engine::Call<void()> onClose) {
    auto* popup = CreateToOpen<DownloadContentPopup>("DownloadContentPopup");
    popup->onDownloadComplete = std::move(onComplete);
    popup->callback = std::move(onClose);
    popup->isComplete = false;
    if (popup->resGroupName != group) popup->KillLoader();
    popup->resGroupName = group;
    if (!popup->loader) popup->CreateLoader();
    popup->SetTextFile("download_content_popup_texts");
    popup->LoadAndShow();
    return popup;
}
DownloadContentPopup::~DownloadContentPopup() {
    KillLoader();
    ShowHints(false);
}

std::vector<std::string> DownloadContentPopup::GetIdsToLoad() {
    auto ids = InformationPopup::GetIdsToLoad();
    ids.emplace_back("download_content_hint_texts");
    return ids;
}
void DownloadContentPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    bar.emplace(SceneObject()->Need("ProgressBar")->Find("Fill"));
    hintTexts.clear();
    for (const std::string& hint : Game::Texts->FindWithPrefixes("DownloadContentHint_")) hintTexts.push_back(hint);
}
void DownloadContentPopup::Appear() {
    SetText("Title", "DownloadContentPopup_Title");
    SetText("Description", "DownloadContentPopup_Description");
    UpdateProgress();
    RedrawButton();
    InformationPopup::Appear();
}
void DownloadContentPopup::Hide(Engine::Call<void()> callback) {
    if (isComplete) TellComplete();
    InformationPopup::Hide(std::move(callback));
}
void DownloadContentPopup::TellComplete() {
    if (auto complete = std::exchange(onDownloadComplete, {})) complete();
}

void DownloadContentPopup::OnButton(const std::string& name) {
    if (name != "BtnStart" || isComplete) return OnBlackScreenClick();
    if (!loader->Loading) StartLoad();
    else SetPaused(!isPaused);
    RedrawButton();
}

// ---- The download

void DownloadContentPopup::CreateLoader() {
    KillLoader();
    loader = ResPreloader::Create();
    loader->Add(Res::Assets->GetIdsByGroup(resGroupName));
}
void DownloadContentPopup::KillLoader() {
    if (loader) std::exchange(loader, nullptr)->Kill();
    isPaused = false;
}

void DownloadContentPopup::StartLoad() {
    if (!CheckManifest()) return;
    CreateLoader();  // the catalogue may know more of the group than when the popup opened
    UpdateProgress();
    Track("start");
    ShowHints(true);
    loader->OnPauseStatusChange.Add(this, &DownloadContentPopup::OnPauseStateChange);
    loader->Load({this, &DownloadContentPopup::OnPreloadComplete}, {this, &DownloadContentPopup::OnPreloadProgress});
}

bool DownloadContentPopup::CheckManifest() {
    if (!GameServerConnection::IsInternetReachable()) return LostConnectionPopup::Open(), false;
    if (Res::ExtAssets->ServerVersion && Res::ExtAssets->Loaded) return true;
    LoadManifest();
    return false;
}
void DownloadContentPopup::LoadManifest() {
    waiting.Lock();
    manifestIcon = LoadingIcon::CreateImage()->Show(
        &Game::Interfaces->Canvas()->GetObject(), {}, PopupsSettings::ShowLoadingIconDelay);
    patience.Reset({this, &DownloadContentPopup::OnManifestFailed});
    patience->Wait(ManifestMaxWait);
    Res::ExtAssets->LoadServer(
        {this, &DownloadContentPopup::OnManifestLoaded}, {this, &DownloadContentPopup::OnManifestFailed});
}
bool DownloadContentPopup::StopManifest() {
    patience.Kill();
    waiting.Unlock();
    LoadingIcon* icon = std::exchange(manifestIcon, nullptr);
    if (icon) icon->Kill();
    return icon;
}
void DownloadContentPopup::OnManifestLoaded() {
    if (!StopManifest()) return;  // nobody waits any more
    triesAgain = false;
    StartLoad();
    RedrawButton();
}
void DownloadContentPopup::OnManifestFailed() {
    if (!StopManifest()) return;
    // Once the notice has closed it tries again, but only once: a player without a server must be able to leave.
    if (std::exchange(triesAgain, false)) return;
    LostConnectionPopup::Open(nullptr, nullptr, [this] {
        if (Phase() != PopupPhase::Open) return;
        triesAgain = true;
        LoadManifest();
    });
}

void DownloadContentPopup::SetPaused(bool on) {
    isPaused = on;
    // What the button does isn't reported as done by itself.
    loader->OnPauseStatusChange.Remove(this, &DownloadContentPopup::OnPauseStateChange);
    loader->SetPaused(on);
    if (!on) loader->OnPauseStatusChange.Add(this, &DownloadContentPopup::OnPauseStateChange);
    ShowHints(!on);
    if (on) SetText("Description", "DownloadContentPopup_ResumeDescription");
    Track(on ? "pause" : "resume");
}
void DownloadContentPopup::OnPauseStateChange(bool paused) { Track(paused ? "pause" : "resume", "auto_continuation"); }

void DownloadContentPopup::OnPreloadComplete() {
    ShowHints(false);
    isComplete = !loader->Error;
    const bool hasNoRoom = loader->HasNoRoom;
    SetText("Description",
        isComplete      ? "DownloadContentPopup_CompleteDescription"
            : hasNoRoom ? "DownloadContentPopup_NoRoomDescription"
                        : "DownloadContentPopup_Description");
    CreateLoader();  // with what has arrived
    UpdateProgress();
    RedrawButton();
    if (isComplete && !Stays()) TellComplete();
    if (!isComplete && !hasNoRoom && Stays()) LostConnectionPopup::Open();
}

// ---- What is shown

void DownloadContentPopup::UpdateProgress() {
    auto counter = [this](const char* name, const char* textId, const std::string& progress, const std::string& total) {
        std::string text = Game::Texts->Get(textId, "[progress]", progress);
        TextsManager::Replace(text, "[total]", total);
        WriteText(name, text);
    };
    constexpr double megabyte = 1 << 20;
    int cached = loader->CachedCountFiles();
    counter("FilesCounter", "DownloadContentPopup_FilesCounter", std::to_string(cached),
        std::to_string(cached + loader->DownloadingCountFiles()));
    counter("SizeCounter", "DownloadContentPopup_SizeCounter",
        ToTenths(double(loader->DownloadedContentSize) / megabyte),
        ToTenths(double(loader->TotalContentSize) / megabyte));
    counter("PercentCounter", "DownloadContentPopup_PercentProgress", ToTenths(loader->LoadProgress * 100.), "");
    bar->SetProgress(loader->LoadProgress);
}
void DownloadContentPopup::RedrawButton() {
    const char* text = isComplete ? "Ok" : !loader->Loading ? "Start" : isPaused ? "Resume" : "Pause";
    SetButton("BtnStart", std::string("DownloadContentPopup_Btn") + text);
}

void DownloadContentPopup::ShowHints(bool on) {
    hintTween.Kill();
    if (!on) return;
    hintTween.Reset();
    hintTween->DoEvery(HintShowDuration, {this, &DownloadContentPopup::NextHint});
    NextHint();
}
void DownloadContentPopup::NextHint() {
    if (hintTexts.empty()) return;
    hintTextId = (hintTextId + 1) % hintTexts.size();
    WriteText("Description", hintTexts[hintTextId]);
}

}  // namespace Games
