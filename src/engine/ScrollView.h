#pragma once
#include "engine/Input.h"
#include "engine/Transform.h"

namespace Engine {

/// Moves its content by drags inside its rectangle, and lets it run on when the finger leaves. Put a RectMask beside
/// it. Buttons inside pass their drags on to it.
class ScrollView : public Component {
public:
    /// Elastic ones follow a finger beyond the end and spring back.
    enum class Movement : char { Elastic, Clamped };
    Movement Movement = Movement::Elastic;
    bool Vertical = true, Horizontal = false;
    Event<> OnScroll;

    SceneObject* GetContent() const { return content.Get(); }
    /// How far the content has been moved from its start (upper left corner), in pixels; grows to the right and
    /// downwards.
    Vec2 GetOffset() const;
    void SetOffset(Vec2 to);
    /// The largest offset; 0 when all fits.
    Vec2 GetRange() const;
    /// Glides there, or stands there at once for 0 seconds.
    void ScrollTo(Vec2 offset, float seconds, Call<void()> onEnd = {});
    /// Ends any running on.
    void StopMoving();
    /// So fast that a finger which comes down wants to stop it.
    bool RunsOn() const { return speed.SquareLength() > 300 * 300; }

    void BeginDrag(const PointerEvent& event);
    void Drag(const PointerEvent& event);
    void EndDrag(const PointerEvent& event);
    void Describe(Fields& f) override;

protected:
    void Created() override;
    void Disabled() override;
    void LateUpdate() override;

private:
    Vec2 Beyond(Vec2 offset) const;
    float UnitsPerPixel() const;
    Ref<SceneObject> content;
    Vec2 speed, wanted, from, to;
    Vec2 moved;  // by the finger in this frame
    float time = 0, duration = 0;
    Call<void()> onEnd;
    bool dragged = false;
    int leader = 0;  // the finger that it follows
};

}  // namespace Engine
