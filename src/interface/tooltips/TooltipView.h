#pragma once
#include "engine/Canvas.h"
#include "engine/SceneObject.h"
#include "engine/Text.h"
#include "foundation/tweens/OwnTween.h"
#include <string>
#include <vector>

namespace Games {

/// The side of its target on which a tooltip stands. Auto: where the offset points.
enum class TooltipSide { Auto, Left, Right, Top, Bottom };

/// Base of the views of tooltips: a bubble beside an element of the interface.
class TooltipView {
public:
    static constexpr float AppearDuration = .15f;

    explicit TooltipView(std::string_view prefabName) : prefabName(prefabName) {}
    TooltipView(const TooltipView&) = delete;
    virtual ~TooltipView() = default;

    void SetTarget(const Engine::SceneObject* target) { this->target = target; }
    /// From the target to the bubble's near edge, in units of the canvas.
    void SetOffset(Engine::Vec2 offset) { this->offset = offset; }
    void SetArrowVisible(bool visible) { arrowVisible = visible; }
    void SetSide(TooltipSide side) { this->side = side; }
    bool IsTargetEqual(const Engine::SceneObject* target) const { return this->target.Get() == target; }
    bool Showing() const { return showing; }
    /// After the target has moved.
    void UpdateView();

    virtual void Show();
    virtual void Hide();

    static TooltipSide GetSide(Engine::Vec2 offset);

protected:
    virtual void CreateSceneObject();
    virtual void Fill() {}

    const std::string prefabName;
    float screenMargin = 20;
    Engine::Ref<Engine::SceneObject> sceneObject, arrow;
    Engine::Ref<Engine::Image> background;

private:
    Engine::Vec2 GetPosition() const;
    void PointArrow(Engine::Vec2 target);

    Engine::Ref<const Engine::SceneObject> target;
    Engine::Vec2 offset;
    TooltipSide side = TooltipSide::Auto;
    bool arrowVisible = false, showing = false;
    OwnTween tween;
};

/// A picture with a few words under it.
struct TooltipItem {
    std::string Icon, Text;
};

/// What a reward holds, or what something counts for; a text above it may say more.
class RewardTooltipView final : public TooltipView {
public:
    RewardTooltipView() : TooltipView("RewardTooltip") {}
    void Set(std::string_view text, std::vector<TooltipItem> items) {
        this->text = text, this->items = std::move(items);
    }
    void Hide() override;

private:
    void Fill() override;
    std::string text;
    std::vector<TooltipItem> items;
    std::vector<Engine::Ref<Engine::SceneObject>> views;
};

class TextTooltipView final : public TooltipView {
public:
    TextTooltipView() : TooltipView("Tooltip") { screenMargin = 130; }  // inside a popup's frame
    void SetText(std::string_view to) { text = to; }

private:
    void Fill() override;
    std::string text;
};

}  // namespace Games
