#pragma once
#include "engine/Canvas.h"
#include "engine/Text.h"
#include "foundation/tweens/OwnTween.h"
#include <string_view>
#include <vector>

namespace Games {

class Reward;

/// Grey pictures in a row, as many as the bubble's view has places.
class RaccoonBubbleIcons {
public:
    void Init(Engine::SceneObject* places);
    void Clear();
    /// Nothing happens when all places are taken.
    void Add(std::string_view sprite);
    /// Takes a place without showing a picture in it.
    void AddHatReward(const Reward& reward);
    int Length() const { return length; }

private:
    Engine::Image* FindFreeIcon();
    std::vector<Engine::Ref<Engine::Image>> icons;
    int length = 0;
};

/// What the mascot says.
class RaccoonBubble {
public:
    static constexpr float AppearDuration = .25f, DisappearDuration = .1f;
    RaccoonBubbleIcons Icons;

    void Init(Engine::SceneObject* view);
    bool Showing() const { return view && view->IsActive(); }
    /// Only with something to show in it.
    bool TryAppear();
    void Appear();
    void Disappear();
    void DisappearFast();

private:
    Engine::Ref<Engine::SceneObject> view;
    OwnTween tween;
};

}  // namespace Games
