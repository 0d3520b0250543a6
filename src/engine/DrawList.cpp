/*
 * Sorts all renderers of a picture and draws them into one batch. Collect finds the scope above
 * each mask and renderer, turns renderers and nested groups into items, sorts these, and lets
 * DrawEntry walk them from entry 0, the root. Scopes are resolved when first asked for, and each
 * keeps its result for the picture whose number it bears. DrawItem then sets clipping, alpha and
 * masks for each renderer. The working lists are shared, so Collect must empty them before
 * anything is added.
 */
#include "engine/DrawList.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"

namespace Engine {

// A group that is sorted as one within its parent. Once the items are sorted, its own are the run
// of that many items from firstItem.
struct DrawList::Entry {
    int parent = -1;
    SortingLayer layer = SortingLayer::Default;
    int order = 0;
    bool byTree = false;  // a canvas: what stands higher in the tree lies lower
    int firstItem = 0, items = 0;
};

// Either a renderer or, with child set, a whole entry that is drawn at this place.
struct DrawList::Item {
    int entry;
    std::uint64_t key;
    int child;  // an entry, or -1
    Renderer* renderer;
    const DrawScope* scope;
};

struct DrawList::Mask {
    const SpriteMask* mask;
    int entry;
    Rect rect;
};

struct DrawList::Lists {
    std::vector<Renderer*> renderers;
    std::vector<SpriteMask*> spriteMasks;

    // Of the present picture; kept to use their memory again.
    unsigned picture = 0;
    std::vector<Entry> entries;
    std::vector<Item> items;
    std::vector<Mask> masks;
    // Both point into masks, which must therefore not grow once drawing has begun. Collect clears
    // inStencil, as its pointers belong to the last picture.
    std::vector<const Mask*> covering, inStencil;
    int stencil = 0;
    Batch batch;
};

namespace {
Static<DrawList::Lists> lists;
}

void DrawList::Add(Renderer* renderer) {
    renderer->listPlace = int(lists->renderers.size());
    lists->renderers.push_back(renderer);
}
void DrawList::Remove(Renderer* renderer) {
    int place = std::exchange(renderer->listPlace, -1);
    auto& all = lists->renderers;
    if (place < 0 || place >= int(all.size())) return;
    // The last renderer moves into the gap, so nothing is searched or shifted. If the removed one
    // is itself the last, the next line gives it a place again, which is why -1 is set once more
    // at the end.
    all[place] = all.back();
    all[place]->listPlace = place;
    all.pop_back();
    renderer->listPlace = -1;
}
void DrawList::Add(SpriteMask* mask) { lists->spriteMasks.push_back(mask); }
void DrawList::Remove(SpriteMask* mask) { std::erase(lists->spriteMasks, mask); }

// Packs the sorting rules into one number, the weightiest highest: layer from bit 61, order in 22
// bits, depth in 20, tree order in 19. The limits keep each within its bits: orders run from 0 to
// 4,000,000, below 2^22 = 4,194,304. Order 0 at z = 0 gives rank 2,000,000 and depth 512 * 1024 =
// 524,288. In a canvas only the tree order counts.
std::uint64_t DrawList::KeyOf(Lists& l, int entry, SortingLayer layer, int order, const SceneObject& object) {
    auto tree = std::uint64_t(object.GetTreeOrder()) & 0x7ffff;
    if (l.entries[entry].byTree) return tree;
    // Smaller z is nearer and comes later. Rounded, so that what was meant to be equal is.
    float z = std::clamp(512 - object.GetTransform().GetPosition().z, 0.f, 1023.f);
    auto depth = std::uint64_t(z * 1024 + .5f);
    auto rank = std::uint64_t(std::clamp(order, -2'000'000, 2'000'000) + 2'000'000);
    return std::uint64_t(layer) << 61 | rank << 39 | depth << 19 | tree;
}

/// The nearest scope at or above the object, with all that it hands down.
DrawScope* DrawList::FindScope(Lists& l, const SceneObject* object) {
    for (; object; object = object->parent) {
        if (!object->hasScope) continue;
        for (Component* c : object->components) {
            if (!c->kind->isScope || !c->working) continue;
            auto* first = static_cast<DrawScope*>(c);
            // Resolve asks for the scope above in turn, so this climbs until it meets one that is
            // done for this picture.
            if (first->picture != l.picture) Resolve(l, *object, *first);
            return first;
        }
    }
    return nullptr;
}

/// Once a picture: what all scopes of an object hand down together is kept by the first.
void DrawList::Resolve(Lists& l, const SceneObject& object, DrawScope& first) {
    const DrawScope* above = FindScope(l, object.parent);
    DrawScope::Effect effect = above ? above->effect : DrawScope::Effect();
    // Graphics go to entry, sprites to spriteEntry. A canvas that doesn't hold sprites changes
    // only the first: under one at the root, graphics land in its new entry while sprites stay in
    // 0.
    int entry = above ? above->entry : 0, spriteEntry = above ? above->spriteEntry : 0;
    for (Component* c : object.components) {
        if (!c->kind->isScope || !c->working) continue;
        auto* scope = static_cast<DrawScope*>(c);
        scope->Change(effect);
        Entry own;
        if (!scope->IsEntry(own.layer, own.order)) continue;
        own.parent = spriteEntry;
        own.byTree = !scope->HoldsSprites();
        // The entry's number is its place in the list, so it must be taken before the push.
        entry = int(l.entries.size());
        l.items.push_back({spriteEntry, KeyOf(l, spriteEntry, own.layer, own.order, object), entry, nullptr, nullptr});
        l.entries.push_back(own);
        if (scope->HoldsSprites()) spriteEntry = entry;
    }
    first.effect = effect;
    first.entry = entry, first.spriteEntry = spriteEntry;
    first.picture = l.picture;
}

const Batch& DrawList::Collect(const Rect& view, float pixelsPerUnit) {
    // Layout may move objects, and all places are read below.
    LayoutQueue::Run();
    Lists& l = *lists;
    l.picture++;
    l.entries.assign(1, {});
    l.items.clear();
    l.masks.clear();
    l.inStencil.clear();
    l.stencil = 0;
    l.batch.Begin(view, pixelsPerUnit);

    for (SpriteMask* mask : l.spriteMasks) {
        const DrawScope* scope = FindScope(l, mask->object);
        DrawScope::Effect place;
        Vec2 size = mask->size;
        place.Clip(mask->GetTransform().ToWorld(), {-size.x / 2, -size.y / 2, size.x, size.y});
        l.masks.push_back({mask, scope ? scope->spriteEntry : 0, place.clip});
    }
    for (Renderer* renderer : l.renderers) {
        if (renderer->color.a <= 0) continue;
        const SceneObject& object = *renderer->object;
        const DrawScope* scope = FindScope(l, &object);
        // Skips what a scope has faded out entirely.
        if (scope && scope->effect.alpha <= 0) continue;
        int entry = !scope ? 0 : renderer->IsGraphic() ? scope->entry : scope->spriteEntry;
        l.items.push_back({entry, KeyOf(l, entry, renderer->layer, renderer->order, object), -1, renderer, scope});
    }
    // Brings the items of an entry together, in drawing order. The renderer's address settles
    // equal keys, so that they don't swap from one picture to the next.
    std::ranges::sort(l.items, [](const Item& a, const Item& b) {
        return a.entry != b.entry ? a.entry < b.entry : a.key != b.key ? a.key < b.key : a.renderer < b.renderer;
    });
    for (std::size_t i = 0; i < l.items.size(); i++) {
        Entry& entry = l.entries[l.items[i].entry];
        if (!entry.items++) entry.firstItem = int(i);
    }
    DrawEntry(l, 0);
    return l.batch;
}

void DrawList::DrawEntry(Lists& l, int entry) {
    int first = l.entries[entry].firstItem, end = first + l.entries[entry].items;
    for (int i = first; i < end; i++)
        if (l.items[i].child >= 0) DrawEntry(l, l.items[i].child);
        else DrawItem(l, l.items[i]);
}

void DrawList::DrawItem(Lists& l, const Item& item) {
    static constexpr DrawScope::Effect plain;
    const DrawScope::Effect& effect = item.scope ? item.scope->effect : plain;
    l.batch.alpha = effect.alpha;
    l.batch.isClipped = effect.clips;
    l.batch.clips.clear();
    if (effect.clips) l.batch.clips.push_back(effect.clip);
    auto draw = [&] { Scene::Guard([&] { item.renderer->Draw(l.batch); }); };
    // cutOut goes before masked. Under masks the renderer is drawn twice, before and after the
    // masks make their holes; the three steps must keep this order. With no mask over it, it is
    // painted plainly.
    if (item.renderer->cutOut) {
        FindMasks(l, item);
        if (!l.covering.empty()) {
            l.batch.SetWay(Batch::Way::Veil);
            draw();
            l.batch.SetWay(Batch::Way::Hole);
            DrawMasks(l);
            l.batch.SetWay(Batch::Way::Holed);
            return draw();
        }
    } else if (item.renderer->masked) {
        FindMasks(l, item);
        if (ShowInMasks(l, effect)) draw();
        return;
    }
    l.batch.SetWay(Batch::Way::Paint);
    draw();
}

/// A mask works on its own entry; of a group in there the group's order counts.
bool DrawList::Covers(const Lists& l, const Mask& m, const Item& item) {
    SortingLayer layer = item.renderer->layer;
    int order = item.renderer->order, entry = item.entry;
    // Climbs from the item's entry to the mask's, taking on the layer and order of each group it
    // leaves. Past the root there is no match, so a mask inside a group doesn't reach what lies
    // outside it.
    for (; entry != m.entry; entry = l.entries[entry].parent) {
        if (entry <= 0) return false;
        layer = l.entries[entry].layer, order = l.entries[entry].order;
    }
    return layer == m.mask->layer && order >= m.mask->from && order <= m.mask->to;
}

/// Adds a rectangle without what others cover already.
static void AddApart(std::vector<Rect>& all, const Rect& r, std::size_t after = 0) {
    if (!(r.width > 0 && r.height > 0)) return;
    for (std::size_t i = after; i < all.size(); i++) {
        // Cuts r into strips below, above, left and right of the common part; empty ones are
        // dropped. With (0, 0, 2, 2) there, adding (1, 1, 2, 2) leaves (1, 2, 2, 1) and (2, 1, 1,
        // 1). The strips are clear of the rectangles up to i, so the search goes on at i + 1.
        Rect common = all[i].Intersect(r);
        if (!(common.width > 0 && common.height > 0)) continue;
        AddApart(all, {r.x, r.y, r.width, common.y - r.y}, i + 1);
        AddApart(all, {r.x, common.Top(), r.width, r.Top() - common.Top()}, i + 1);
        AddApart(all, {r.x, common.y, common.x - r.x, common.height}, i + 1);
        AddApart(all, {common.Right(), common.y, r.Right() - common.Right(), common.height}, i + 1);
        return;
    }
    all.push_back(r);
}

void DrawList::FindMasks(Lists& l, const Item& item) {
    l.covering.clear();
    for (const Mask& mask : l.masks)
        if (Covers(l, mask, item)) l.covering.push_back(&mask);
}

void DrawList::DrawMasks(Lists& l) {
    // The masks are drawn whole, without the item's alpha and clips, which are put back afterwards
    // for the item itself.
    float alpha = std::exchange(l.batch.alpha, 1);
    bool clipped = std::exchange(l.batch.isClipped, false);
    for (const Mask* mask : l.covering) {
        if (const Sprite* sprite = mask->mask->sprite)
            l.batch.Sprite(*sprite, mask->mask->GetTransform().ToWorld(), Color());
        else l.batch.Quad(nullptr, Affine(), mask->rect, Rect(), Color());
    }
    l.batch.alpha = alpha, l.batch.isClipped = clipped;
}

bool DrawList::ShowInMasks(Lists& l, const DrawScope::Effect& effect) {
    Batch& batch = l.batch;
    // Masks without sprites need no stencil: their rectangles become the clips. An item that no
    // mask covers also comes this way, ends with no clips, and isn't drawn.
    if (std::ranges::none_of(l.covering, [](const Mask* m) { return m->mask->sprite; })) {
        batch.SetWay(Batch::Way::Paint);
        batch.isClipped = true;
        batch.clips.clear();
        for (const Mask* mask : l.covering)
            AddApart(batch.clips, effect.clips ? mask->rect.Intersect(effect.clip) : mask->rect);
        return !batch.clips.empty();
    }
    // Neighbouring items under the same masks share one stencil.
    if (l.covering != l.inStencil) {
        // Each set of masks has a number of its own, so nothing needs to be wiped between them.
        l.inStencil = l.covering;
        // Runs from 1 to 255 and then starts at 1 again; 0 is never given to a set.
        l.stencil = l.stencil % 255 + 1;
        batch.SetWay(Batch::Way::Stencil, l.stencil);
        DrawMasks(l);
    }
    batch.SetWay(Batch::Way::Inside, l.stencil);
    return true;
}

}  // namespace Engine
