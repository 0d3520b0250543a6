#pragma once
#include "foundation/clips/AnimSwf.h"
#include "tutorials/ITransparent.h"
#include "tutorials/TutorialSettings.h"
#include <memory>

namespace Games {

/// A clip that plays over and over at an area: a hand that shows what to do.
class TutorialAnimView final : public ITransparent {
public:
    ~TutorialAnimView() override;
    void Init(const TutorialAnimSettings& settings, Engine::SceneObject* parent, float scale);
    /// It goes at once.
    void Stop();
    void SetTransparency(float alpha) override;
    float GetTransparency() const override { return 1; }

private:
    void Play();

    TutorialAnimSettings settings;
    Engine::Ref<Engine::SceneObject> object;
    std::unique_ptr<AnimSwf> anim;
};

}  // namespace Games
