#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include "store/ads/IRewardedAdLayer.h"
#include <optional>
#include <string>
#include <vector>

namespace Games {

/// Stands in for an ad network: its video is a picture that comes a moment after it was asked for, and stays a few
/// seconds. Scripts and tests tell it how to behave.
class LocalAdLayer final : public IRewardedAdLayer {
public:
    static constexpr float ShowDelay = .7f, Duration = 3;
    enum class Ending { Watched, Closed, Failed, Silent };

    LocalAdLayer() = default;
    LocalAdLayer(const LocalAdLayer&) = delete;

    void Init() override;
    void SetPaused(bool paused) override { Told.push_back(paused ? "pause" : "resume"); }
    bool IsAdReady(std::string_view) const override { return loaded; }
    void LoadAd(std::string_view id) override;
    void ShowAd(std::string_view id) override;

    /// Whether the network has videos at all.
    void SetFilled(bool on);
    /// Ends every video at once, that way, and shows none. A silent one never ends.
    void SetEnding(std::optional<Ending> to) { ending = to; }
    std::vector<std::string> Told;

private:
    void Load();
    void Display();
    void End(Ending how);
    /// What the network knows of its ad, after what the event itself tells.
    Engine::Json Info(Engine::Json first = Engine::Json::Object()) const;
    Engine::Json Placement() const;

    bool filled = true, loaded = false;
    std::optional<Ending> ending;
    int auction = 0;  // each ad is bought in one
    std::string placement;
    Engine::Ref<Engine::SceneObject> screen;
    OwnTween tween;
};

}  // namespace Games
