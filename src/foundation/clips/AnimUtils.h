#pragma once
#include "engine/Clip.h"

namespace Games {

class AnimUtils {
public:
    /// Keeps the clip's colour.
    static void SetAlpha(Engine::ClipRenderer* clip, float value) { clip->SetAlpha(value); }
};

}  // namespace Games
