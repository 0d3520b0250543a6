#pragma once
#include "engine/Math.h"
#include "tutorials/TooltipView.h"
#include <string_view>

namespace Games {

/// Short explanations beside elements of the interface, one at a time. The next touch anywhere closes it, and the back key.
class TooltipManager {
public:
    void Show(std::string_view text, const Engine::SceneObject* target, Engine::Vec2 offset, bool arrowVisible);
    void Hide();
    int CountOpened() const { return textView.Showing(); }
    /// Of the last one.
    bool IsTargetEqual(const Engine::SceneObject* target) const { return textView.IsTargetEqual(target); }

private:
    TextTooltipView textView;
    bool autoHide = false;  // touches are listened to
};

}  // namespace Games
