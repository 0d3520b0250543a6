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
    /// `onComplete` comes first, when all is there.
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
    void OnPreloadProgress(float) { UpdateProgress(); }

    void UpdateProgress();
    void RedrawButton();
    void ShowHints(bool on);
    void NextHint();

    std::string ResGroupName;
    Engine::Call<void()> OnDownloadComplete;
    ResPreloader* Loader = nullptr;
    Games::LoadingIcon* ManifestIcon = nullptr;
    OwnTween HintTween, patience;
    std::optional<HorizontalFillBar> Bar;
    std::vector<std::string> HintTexts;
    std::size_t HintTextId = 0;
    bool IsComplete = false, IsPaused = false, triesAgain = false;
};

}  // namespace Games
