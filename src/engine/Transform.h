#pragma once
#include "engine/Math.h"

namespace Engine {

class SceneObject;
class RectTransform;

/// Where a scene object stands: a 2D placement and a separate z that only says what is nearer.
/// Rotation is in degrees and reads back as it was set; turning about x or y narrows the picture, as a flipped card.
class Transform {
public:
    virtual ~Transform() = default;

    Vec3 GetLocalPosition() const;
    void SetLocalPosition(Vec3 position);
    /// Keeps z.
    void SetLocalPosition(Vec2 position) { SetLocalPosition(Vec3(position, GetLocalPosition().z)); }
    Vec3 GetPosition() const;
    void SetPosition(Vec3 position);
    /// Keeps the world z.
    void SetPosition(Vec2 position) { SetPosition(Vec3(position, GetPosition().z)); }

    Vec3 GetLocalScale() const { return scale; }
    void SetLocalScale(Vec3 to);
    void SetLocalScale(float to) { SetLocalScale(Vec3(to, to, to)); }
    /// Lengths of the axes in the world.
    Vec2 GetWorldScale() const;

    Vec3 GetLocalAngles() const { return angles; }
    void SetLocalAngles(Vec3 degrees);
    float GetLocalRotation() const { return angles.z; }
    void SetLocalRotation(float degrees) { SetLocalAngles({angles.x, angles.y, degrees}); }
    float GetWorldRotation() const;

    const Affine& ToWorld() const;
    Vec2 TransformPoint(Vec2 local) const { return ToWorld() * local; }
    Vec2 InverseTransformPoint(Vec2 world) const { return ToWorld().Inverse() * world; }

    SceneObject& GetObject() const { return *object; }
    Transform* GetParent() const;
    /// None when it is a plain transform.
    virtual RectTransform* AsRect() { return nullptr; }
    const RectTransform* AsRect() const { return const_cast<Transform*>(this)->AsRect(); }

protected:
    friend class SceneObject;
    explicit Transform(SceneObject* object) : object(object) {}
    /// Marks it and all below it as moved.
    void Moved() const;
    virtual Vec2 LocalXY() const { return {position.x, position.y}; }
    virtual void SetLocalXY(Vec2 to) { position.x = to.x, position.y = to.y; }

    SceneObject* object;
    Vec3 position, scale{1, 1, 1}, angles;
    mutable Affine world;
    mutable float worldZ = 0;
    mutable bool dirty = true;
};

/// A rectangle that holds to its parent's rectangle: the anchors are fractions of the parent (0,0 lower left),
/// the size is what the anchors span plus sizeDelta, and anchoredPosition leads from the anchors to the pivot.
/// Local coordinates start at the pivot. Under a parent without a rectangle the anchors are its origin.
/// All readings are up to date in the same call, also after layout groups have changed.
class RectTransform final : public Transform {
public:
    RectTransform* AsRect() override { return this; }

    Vec2 GetAnchorMin() const { return anchorMin; }
    Vec2 GetAnchorMax() const { return anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 GetPivot() const { return pivot; }
    void SetPivot(Vec2 to);
    Vec2 GetAnchoredPosition() const;
    void SetAnchoredPosition(Vec2 to);
    Vec2 GetSizeDelta() const;
    void SetSizeDelta(Vec2 to);
    /// Distances of the lower left and upper right corners from the anchors.
    void SetOffsets(Vec2 min, Vec2 max);

    /// In local coordinates.
    Rect GetRect() const;
    Vec2 GetSize() const { return GetRect().Size(); }
    float GetWidth() const { return GetSize().x; }
    float GetHeight() const { return GetSize().y; }
    /// Gives it that size whatever its anchors are; the pivot stays in place.
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, GetSize().y}); }
    void SetHeight(float height) { SetSize({GetSize().x, height}); }
    /// Places the lower left corner and size inside the parent's rectangle, measured from its upper left corner, y
    /// down.
    void PlaceFromTopLeft(Vec2 corner, Vec2 size);

private:
    friend class SceneObject;
    friend class LayoutGroup;
    explicit RectTransform(SceneObject* object) : Transform(object) {}
    Rect ParentRect() const;
    Vec2 RawSize() const;
    Vec2 LocalXY() const override;
    void SetLocalXY(Vec2 to) override;

    Vec2 anchorMin{.5f, .5f}, anchorMax{.5f, .5f}, pivot{.5f, .5f}, anchored, sizeDelta{100, 100};
};

/// Layout groups that have to place their children anew. Reading any rectangle works the queue off first.
class LayoutQueue {
public:
    /// `layout` is called once before the next rectangle is read, and at the latest when the frame is drawn.
    static void Add(class LayoutGroup* layout);
    static void Remove(class LayoutGroup* layout);
    static void Run() {
        if (waiting && !working) Work();
    }

private:
    static void Work();
    static bool waiting, working;
};

}  // namespace Engine
