#pragma once
#include "engine/Renderer.h"
#include "foundation/tweens/EaseFunctions.h"
#include "foundation/tweens/OwnTween.h"
#include "locations/Location.h"

namespace Games {

/// A picture with a bar that never stands still: between reports it creeps on.
class LoadScreen : public Location {
public:
    explicit LoadScreen(LocationId id) : Location(id, "LoadScreen") {}
    ~LoadScreen() override;

    /// Looks whether the start scene holds its view already.
    void CheckCreated();
    bool Created() const { return createdObject; }
    /// 0 … 1
    void GotoProgress(float to);
    float Progress() const { return progress; }

    void Load() override;
    void CreateSceneObject() override;
    void AddToScene() override;
    void RemoveFromScene() override;

protected:
    virtual bool CheckLoadingState() const { return progress >= 1; }
    virtual void OnShowLoadingComplete();
    void ShowBar(bool on);
    void FillFast();
    void FillSlowly();

private:
    void Fill(float to, float duration, EaseType ease);
    void SetBar(float to);
    void KillTween();
    void OnScreenChange();

    Engine::Ref<Engine::SceneObject> createdObject;
    Engine::Ref<Engine::SpriteRenderer> bg, bar, barBg;
    OwnTween tween;
    float progress = 0, shown = 0, barWidth = 0;
};

}  // namespace Games
