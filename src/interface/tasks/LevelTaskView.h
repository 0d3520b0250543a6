#pragma once
#include "engine/Canvas.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/effects/TmpCounterEffect.h"
#include <string_view>

namespace Games {

/// The icon gives way when its number changes.
class LevelTaskIconEffect {
public:
    static constexpr float Delay = 0, Duration = .35f, Scale = .9f;
    void Init(Engine::SceneObject* object);
    void Play();
    void Stop();

private:
    Engine::Ref<Engine::SceneObject> target;
    OwnTween tween;
    Engine::Vec3 normalScale{1, 1, 1};
};

/// The tick lands like a stamp.
class LevelTaskCompletingEffect {
public:
    static constexpr std::string_view Particles = "m3_goals_complete";
    static constexpr float Delay = 0, Duration = 1, ScaleFrom = 1.8f, ScaleBy = .5f;
    void Init(Engine::Image* image) { markCompleted = image; }
    void Play();
    void PlayParticles();
    void Stop();

private:
    Engine::Ref<Engine::Image> markCompleted;
    OwnTween tween;
};

/// One goal of a level: icon, the number still missing, and a tick when it is met.
class LevelTaskView : public Engine::Component {
public:
    static constexpr float IconSize = 90;

    void SetVisible(bool on) { GetObject().SetActive(on); }
    void SetTexture(std::string_view spriteId);
    void SetMarkAndCountVisible(bool on);
    void SetCount(int count, bool withEffect);
    void SetCompleted(bool on);
    void Redraw();
    bool Completed() const { return completed; }
    Engine::Image* Icon() const { return icon.Get(); }
    void Describe(Engine::Fields& f) override;

    LevelTaskView() = default;
    LevelTaskView(const LevelTaskView& o) : Component(o), iconSize(o.iconSize) {}

protected:
    void Created() override { Init(); }

private:
    /// Views are filled before they are first shown.
    void Init();

    Engine::Ref<Engine::Image> icon, markCompleted;
    Engine::Ref<Engine::Text> tmpCount;
    bool markAndCountVisible = true, completed = false, inited = false;
    float iconSize = IconSize;
    TmpCounterEffect counterEffect;
    LevelTaskIconEffect iconEffect;
    LevelTaskCompletingEffect completingEffect;
};

}  // namespace Games
