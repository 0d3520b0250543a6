#pragma once
#include "foundation/clips/AnimSwf.h"
#include "interface/mascot/RaccoonBubble.h"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

enum class RaccoonType { Happy, Sad, Boosters, BoostersHold };

/// The mascot beside a popup: it comes, idles, and goes when it is told to. Pooled, view and all:
///     raccoon = RaccoonPanel::Create(RaccoonType::Happy);
///     raccoon->Appear(popup);   …   raccoon->DisappearAndKill();
class RaccoonPanel {
public:
    static constexpr Engine::Vec2 PositionDefault{441, 46}, PositionLeft{315, 46}, PositionMiddle{561, 46};
    RaccoonBubble Bubble;

    static RaccoonPanel* Create(RaccoonType type);
    static std::vector<std::string> GetIdsToLoad(RaccoonType type);

    void SetPosition(Engine::Vec2 to);
    /// Stands for "[id]" in the names of clips: which booster it holds, for one.
    void SetAnimSubType(std::string_view to) { animSubType = to; }
    /// In front of the popup, or of all panels when there is none.
    void Appear(Engine::SceneObject* popup = nullptr);
    /// Over that many seconds, or the clip's own. Throws when it isn't shown.
    void DisappearAndKill(float duration, Engine::Call<void()> callback);
    void DisappearAndKill(Engine::Call<void()> callback = {}) { DisappearAndKill(0, std::move(callback)); }
    /// At once.
    void Kill();

    int CurrentFrame() const;
    void UpdateSortingOrder();
    Engine::SceneObject* FindTransform(std::string_view name) const;

private:
    void CreateSceneObject();
    void PlayAnim(std::string_view state, bool loop, float duration, Engine::Call<void()> onComplete);
    void Clear();

    RaccoonType type = RaccoonType::Happy;
    Engine::Ref<Engine::SceneObject> sceneObject;
    std::unique_ptr<AnimSwf> anim;
    bool showing = false;
    Engine::Vec2 position = PositionDefault;
    std::string animSubType;
    Engine::Call<void()> onDisappearCompleteCallback;
};

}  // namespace Games
