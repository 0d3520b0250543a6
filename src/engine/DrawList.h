#pragma once
#include "engine/Batch.h"
#include "engine/Renderer.h"

namespace Engine {

/// All renderers that are switched on, brought into their order for each picture.
class DrawList {
public:
    static void Add(Renderer* renderer);
    static void Remove(Renderer* renderer);
    static void Add(SpriteMask* mask);
    static void Remove(SpriteMask* mask);
    /// Draws all that is seen in that part of the world.
    static const Batch& Collect(const Rect& view, float pixelsPerUnit);

    struct Lists;

private:
    struct Entry;  // the scene, a canvas or a group: what is sorted by itself
    struct Item;   // stands in an entry: a renderer or an entry
    struct Mask;
    static DrawScope* FindScope(Lists& l, const SceneObject* object);
    static void Resolve(Lists& l, const SceneObject& object, DrawScope& first);
    static std::uint64_t KeyOf(Lists& l, int entry, SortingLayer layer, int order, const SceneObject& object);
    static void DrawEntry(Lists& l, int entry);
    static void DrawItem(Lists& l, const Item& item);
    static void FindMasks(Lists& l, const Item& item);
    static void DrawMasks(Lists& l);
    /// False when they leave nothing to see.
    static bool ShowInMasks(Lists& l, const DrawScope::Effect& effect);
    static bool Covers(const Lists& l, const Mask& mask, const Item& item);
};

}  // namespace Engine
