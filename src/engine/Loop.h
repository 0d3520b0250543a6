#pragma once
#include "engine/Component.h"

namespace Engine {

/// Plays the clip or the animator's state of its object round and round, so that scenery needs no code.
class Loop : public Component {
public:
    void Describe(Fields& f) override;

protected:
    void Enabled() override;
    void Update() override;

private:
    Ref<class Animator> animator;
    Ref<class ClipRenderer> clip;
    float speed = 1, progress = 0;
};

}  // namespace Engine
