#pragma once
#include "locations/panels/GlintmereM3HandAnim.h"

namespace Games {

/// The raccoon on the goals panel. It greets the player, holds its thumb up, and cheers at the last blast.
class GlintmereM3Hand {
public:
    void CreateSceneObject(Engine::SceneObject* object) { Anim.Init(object); }
    void Appear() { Anim.Appear(); }
    void OnAppearComplete() { Anim.PlayPurchased(); }
    void Disappear() { Anim.Disappear(); }
    void StartLastBlast() { Anim.PlayHandState(GlintmereM3HandState::Yar); }

private:
    GlintmereM3HandAnim Anim;
};

}  // namespace Games
