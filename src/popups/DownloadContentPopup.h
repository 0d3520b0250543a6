#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/bars/HorizontalFillBar.h"
#include "interface/popups/InformationPopups.h"
#include <optional>

namespace Games {

class ResPreloader;

/// Fetches a group of the catalogue into the device's cache, so that it is there when the player needs it. A download
/// goes on while the popup is closed.
class DownloadContentPopup final : public InformationPopup {
public:
    static constexpr float HintShowDuration = 3, ManifestMaxWait = 20;
    /// `onComplete` comes when all is there and the popup closed; of the two calls it is the first, unless the download
    /// goes on after the popup.
    static DownloadContentPopup* Open(
        std::string_view group, Engine::Call<void()> onComplete, Engine::Call<void()> onClose);
    ~DownloadContentPopup() override;

    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;
    void Appear() override;
    void Hide(Engine::Call<void()> callback) override;

private:
    void OnButton(const std::string& name) override;
    void CreateLoader();
    void KillLoader();
    void StartLoad();
    bool CheckManifest();
    void LoadManifest();
    bool StopManifest();
    void OnManifestLoaded();
    void OnManifestFailed();
    void SetPaused(bool on);
    void OnPauseStateChange(bool paused);
    void OnPreloadComplete();
    void TellComplete();
    void OnPreloadProgress(float) { UpdateProgress(); }

    void UpdateProgress();
    void RedrawButton();
    void ShowHints(bool on);
    void NextHint();

    std::string resGroupName;
    Engine::Call<void()> onDownloadComplete;
    ResPreloader* loader = nullptr;
    MouseLocker waiting{"DownloadContentPopup"};  // for the catalogue
    LoadingIcon* manifestIcon = nullptr;
    OwnTween hintTween, patience;
    std::optional<HorizontalFillBar> bar;
    std::vector<std::string> hintTexts;
    std::size_t hintTextId = 0;
    bool isComplete = false, isPaused = false, triesAgain = false;
};

}  // namespace Games
