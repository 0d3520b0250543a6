#pragma once
#include "engine/Math.h"
#include "interface/tooltips/TooltipView.h"
#include <string_view>

namespace Games {

/// Short explanations beside elements of the interface, one at a time. The next touch anywhere closes it, the back key,
/// and a popup that opens.
class TooltipManager {
public:
    void Show(std::string_view text, const Engine::SceneObject* target, Engine::Vec2 offset, bool arrowVisible);
    /// With pictures, and the text above them when there is one.
    void Show(std::string_view text, std::vector<TooltipItem> items, const Engine::SceneObject* target,
        Engine::Vec2 offset, TooltipSide side = TooltipSide::Auto);
    void Hide();
    /// After what it points at has moved.
    void UpdateView() {
        if (CountOpened()) view->UpdateView();
    }
    int CountOpened() const { return view && view->Showing(); }
    /// Of the last one.
    bool IsTargetEqual(const Engine::SceneObject* target) const { return view && view->IsTargetEqual(target); }

private:
    void Open(TooltipView& view, const Engine::SceneObject* target, Engine::Vec2 offset, bool arrowVisible);

    TextTooltipView textView;
    RewardTooltipView rewardView;
    TooltipView* view = nullptr;  // the last one
    bool autoHide = false;        // touches are listened to
};

}  // namespace Games
