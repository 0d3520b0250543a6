#pragma once
#include "engine/Canvas.h"
#include "engine/SceneObject.h"
#include "engine/Text.h"
#include <string>
#include <vector>

namespace Games {

/// The side of its target on which a tooltip stands. Auto: where the offset points.
enum class TooltipSide { Auto, Left, Right, Top, Bottom };

/// Base of the views of tooltips: a bubble beside an element of the interface.
class TooltipView {
public:
    explicit TooltipView(std::string_view prefabName) : PrefabName(prefabName) {}
    TooltipView(const TooltipView&) = delete;
    virtual ~TooltipView() = default;

    void SetTarget(const Engine::SceneObject* target) { Target = target; }
    /// From the target to the bubble's near edge, in units of the canvas.
    void SetOffset(Engine::Vec2 offset) { Offset = offset; }
    void SetArrowVisible(bool visible) { ArrowVisible = visible; }
    void SetSide(TooltipSide side) { Side = side; }
    bool IsTargetEqual(const Engine::SceneObject* target) const { return Target.Get() == target; }
    bool Showing() const { return showing; }
    /// After the target has moved.
    void UpdateView();

    virtual void Show();
    virtual void Hide();

    static TooltipSide GetSide(Engine::Vec2 offset);

protected:
    virtual void CreateSceneObject();
    virtual void Fill() {}

    const std::string PrefabName;
    float ScreenMargin = 20;
    Engine::Ref<Engine::SceneObject> sceneObject, Arrow;
    Engine::Ref<Engine::Image> Background;

private:
    Engine::Vec2 GetPosition() const;
    void PointArrow(Engine::Vec2 target);

    Engine::Ref<const Engine::SceneObject> Target;
    Engine::Vec2 Offset;
    TooltipSide Side = TooltipSide::Auto;
    bool ArrowVisible = false, showing = false;
};

/// A picture with a few words under it.
struct TooltipItem {
    std::string Icon, Text;
};

/// What a reward holds, or what something counts for; a text above it may say more.
class RewardTooltipView final : public TooltipView {
public:
    RewardTooltipView() : TooltipView("RewardTooltip") {}
    void Set(std::string_view text, std::vector<TooltipItem> items) { Text = text, Items = std::move(items); }
    void Hide() override;

private:
    void Fill() override;
    std::string Text;
    std::vector<TooltipItem> Items;
    std::vector<Engine::Ref<Engine::SceneObject>> views;
};

class TextTooltipView final : public TooltipView {
public:
    TextTooltipView() : TooltipView("Tooltip") { ScreenMargin = 130; }  // inside a popup's frame
    void SetText(std::string_view to) { Text = to; }

private:
    void Fill() override;
    std::string Text;
};

}  // namespace Games
