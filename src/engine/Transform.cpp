#include "engine/Transform.h"
#include "engine/SceneObject.h"

namespace Engine {

Transform* Transform::GetParent() const {
    SceneObject* parent = object->GetParent();
    return parent ? &parent->GetTransform() : nullptr;
}

void Transform::Moved() const {
    if (dirty) return;
    dirty = true;
    if (object->layout) LayoutQueue::Add(object->layout);
    for (SceneObject* child : object->GetChildren()) child->GetTransform().Moved();
}

const Affine& Transform::ToWorld() const {
    LayoutQueue::Run();
    if (!dirty) return world;
    Vec2 turned{scale.x, scale.y};
    if (angles.x) turned.y *= std::cos(Radians(angles.x));
    if (angles.y) turned.x *= std::cos(Radians(angles.y));
    world = Affine::Place(LocalXY(), angles.z, turned);
    worldZ = position.z;
    if (const Transform* parent = GetParent()) {
        world = parent->ToWorld() * world;
        worldZ += parent->worldZ;
    }
    dirty = false;
    return world;
}

Vec3 Transform::GetLocalPosition() const {
    LayoutQueue::Run();
    return Vec3(LocalXY(), position.z);
}

void Transform::SetLocalPosition(Vec3 to) {
    if (to == GetLocalPosition()) return;
    position.z = to.z;
    SetLocalXY({to.x, to.y});
    Moved();
}

Vec3 Transform::GetPosition() const {
    const Affine& m = ToWorld();
    return {m.tx, m.ty, worldZ};
}

void Transform::SetPosition(Vec3 to) {
    if (const Transform* parent = GetParent())
        SetLocalPosition(Vec3(parent->InverseTransformPoint(to.XY()), to.z - parent->GetPosition().z));
    else SetLocalPosition(to);
}

void Transform::SetLocalScale(Vec3 to) {
    if (scale == to) return;
    scale = to;
    Moved();
}

void Transform::SetLocalAngles(Vec3 degrees) {
    if (angles == degrees) return;
    angles = degrees;
    Moved();
}

Vec2 Transform::GetWorldScale() const {
    const Affine& m = ToWorld();
    float x = std::hypot(m.a, m.b), y = std::hypot(m.c, m.d);
    return {x, m.a * m.d - m.b * m.c < 0 ? -y : y};
}

float Transform::GetWorldRotation() const {
    const Affine& m = ToWorld();
    return Degrees(std::atan2(m.b, m.a));
}

Rect RectTransform::ParentRect() const {
    const Transform* parent = GetParent();
    const RectTransform* rect = parent ? parent->AsRect() : nullptr;
    if (!rect) return {};
    Vec2 size = rect->RawSize();
    return {-rect->pivot.x * size.x, -rect->pivot.y * size.y, size.x, size.y};
}

Vec2 RectTransform::RawSize() const {
    if (anchorMin == anchorMax) return sizeDelta;
    return (anchorMax - anchorMin) * ParentRect().Size() + sizeDelta;
}

Vec2 RectTransform::LocalXY() const {
    Rect outer = ParentRect();
    Vec2 anchor = anchorMin + (anchorMax - anchorMin) * pivot;
    return Vec2(outer.x, outer.y) + anchor * outer.Size() + anchored;
}

void RectTransform::SetLocalXY(Vec2 to) { anchored += to - LocalXY(); }

Vec2 RectTransform::GetAnchoredPosition() const {
    LayoutQueue::Run();
    return anchored;
}
Vec2 RectTransform::GetSizeDelta() const {
    LayoutQueue::Run();
    return sizeDelta;
}
Rect RectTransform::GetRect() const {
    LayoutQueue::Run();
    Vec2 size = RawSize();
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

void RectTransform::SetAnchors(Vec2 min, Vec2 max) {
    if (anchorMin == min && anchorMax == max) return;
    anchorMin = min, anchorMax = max;
    Moved();
}
void RectTransform::SetPivot(Vec2 to) {
    if (pivot == to) return;
    pivot = to;
    Moved();
}
void RectTransform::SetAnchoredPosition(Vec2 to) {
    if (anchored == to) return;
    anchored = to;
    Moved();
}
void RectTransform::SetSizeDelta(Vec2 to) {
    if (sizeDelta == to) return;
    sizeDelta = to;
    object->LayoutChanged();
    Moved();
}
void RectTransform::SetSize(Vec2 size) { SetSizeDelta(size - (anchorMax - anchorMin) * ParentRect().Size()); }

void RectTransform::SetOffsets(Vec2 min, Vec2 max) {
    SetSizeDelta(max - min);
    SetAnchoredPosition(min + (max - min) * pivot);
}

void RectTransform::PlaceFromTopLeft(Vec2 corner, Vec2 size) {
    SetAnchors({0, 1}, {0, 1});
    SetSizeDelta(size);
    SetAnchoredPosition({corner.x + size.x * pivot.x, -corner.y - size.y * (1 - pivot.y)});
}

}  // namespace Engine
