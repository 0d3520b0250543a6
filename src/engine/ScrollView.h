#pragma once
#include "engine/Input.h"
#include "engine/Transform.h"
#include <optional>

namespace Engine {

/// Moves its content by drags inside its rectangle, and lets it run on when the finger leaves. It follows a finger
/// beyond the end, and springs back. Put a RectMask beside it. Buttons inside pass their drags on to it.
class ScrollView : public Component {
public:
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
    struct Glide {
        Vec2 from, to;
        float duration, time = 0;
        Call<void()> onEnd;
    };
    Vec2 Beyond(Vec2 offset) const;
    float UnitsPerPixel() const;

    Ref<SceneObject> content;   // only its place tells how far it is
    std::optional<int> leader;  // the finger that it follows
    Vec2 moved;                 // by the finger in this frame
    Vec2 speed;
    std::optional<Glide> glide;
};

}  // namespace Engine
