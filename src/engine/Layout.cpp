#include "engine/Layout.h"
#include "engine/Fields.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "engine/Text.h"

namespace Engine {

static Registered<LayoutSize> layoutSize("LayoutSize");
static Registered<HorizontalGroup> horizontalGroup("HorizontalGroup");
static Registered<VerticalGroup> verticalGroup("VerticalGroup");
static Registered<GridGroup> gridGroup("GridGroup");

// ---------------------------------------------------------------- queue

constinit bool LayoutQueue::waiting = false;
constinit bool LayoutQueue::working = false;

static Static<std::vector<LayoutGroup*>> queue;

void LayoutQueue::Add(LayoutGroup* group) {
    if (group->queued) return;
    group->queued = true;
    queue->push_back(group);
    waiting = true;
}

void LayoutQueue::Remove(LayoutGroup* group) {
    if (!group->queued) return;
    group->queued = false;
    std::erase(*queue, group);
}

void LayoutQueue::Work() {
    working = true;
    // A placed group may hold others further below, whose size has changed by it: they come in the next round.
    for (int left = 1000; !queue->empty() && left; left--) {
        LayoutGroup* group = queue->back();
        queue->pop_back();
        group->queued = false;
        group->Settle();
    }
    working = false;
    waiting = !queue->empty();
}

// ---------------------------------------------------------------- base

void LayoutSize::Describe(Fields& f) {
    f("Min", Min)("Preferred", Preferred)("Flexible", Flexible)("Ignored", Ignored);
}

void LayoutGroup::Describe(Fields& f) {
    f("Left", Left)("Right", Right)("Top", Top)("Bottom", Bottom)("Alignment", Alignment)("FitsWidth", FitsWidth)(
        "FitsHeight", FitsHeight);
}

void LayoutGroup::Enabled() {
    GetObject().layout = this;
    SetDirty();
}
void LayoutGroup::Disabled() {
    LayoutQueue::Remove(this);
    if (GetObject().layout == this) GetObject().layout = nullptr;
}

void LayoutGroup::SetDirty() {
    dirty = true;
    if (GetObject().layout == this) LayoutQueue::Add(this);
}

void LayoutGroup::CollectChildren() {
    children.clear();
    for (SceneObject* child : GetObject().GetChildren()) {
        RectTransform* rect = child->GetRect();
        if (!rect || !child->IsActive()) continue;
        auto* size = child->Get<LayoutSize>();
        if (!size || !size->Ignored) children.push_back(rect);
    }
}

float LayoutGroup::Side(const RectTransform& rect, int axis) {
    Vec2 size = rect.RawSize();
    return axis ? size.y : size.x;
}

LayoutWish LayoutGroup::Ask(const RectTransform& rect, int axis) {
    const SceneObject& object = rect.GetObject();
    LayoutWish wish;
    if (auto* group = object.Get<LayoutGroup>()) {
        wish = group->wishes[axis];
        if (wish.preferred < wish.min) wish.preferred = wish.min;
    } else if (auto* text = object.Get<Text>()) {
        Vec2 size = text->GetPreferredSize(axis ? rect.RawSize().x : 0);
        wish.preferred = std::ceil(axis ? size.y : size.x);
    } else {
        wish.min = wish.preferred = Side(rect, axis);
    }
    if (auto* set = object.Get<LayoutSize>()) {
        auto pick = [axis](float& to, Vec2 from) {
            float v = axis ? from.y : from.x;
            if (v >= 0) to = v;
        };
        pick(wish.preferred, set->Preferred);
        pick(wish.flexible, set->Flexible);
        if ((axis ? set->Min.y : set->Min.x) >= 0) pick(wish.min, set->Min);
        else wish.min = std::min(wish.min, wish.preferred);
        wish.preferred = std::max(wish.preferred, wish.min);
    }
    return wish;
}

void LayoutGroup::PlaceChild(RectTransform& child, int axis, float position, float size) {
    Vec2 min = child.anchorMin, max = child.anchorMax, delta = child.sizeDelta, at = child.anchored;
    if (axis == 0) {
        min.x = max.x = 0;
        delta.x = size;
        at.x = position + size * child.pivot.x;
    } else {
        min.y = max.y = 1;
        delta.y = size;
        at.y = -position - size * (1 - child.pivot.y);
    }
    child.SetAnchors(min, max);
    child.SetSizeDelta(delta);
    child.SetAnchoredPosition(at);
}

void LayoutGroup::Resize(int axis, float size) {
    RectTransform& rect = *GetObject().GetRect();
    Vec2 now = rect.RawSize();
    (axis ? now.y : now.x) = size;
    rect.SetSize(now);
}

void LayoutGroup::Place0() {
    if (FitsWidth) Resize(0, wishes[0].preferred);
    PlaceHorizontal();
}
void LayoutGroup::Place1() {
    if (FitsHeight) Resize(1, wishes[1].preferred);
    PlaceVertical();
}

void LayoutGroup::Pass(void (LayoutGroup::*step)(), bool childrenFirst) {
    if (!childrenFirst) (this->*step)();
    for (SceneObject* child : GetObject().GetChildren())
        if (child->IsActive())
            if (auto* group = child->Get<LayoutGroup>()) group->Pass(step, childrenFirst);
    if (childrenFirst) (this->*step)();
}

void LayoutGroup::Rebuild() {
    if (!GetObject().GetRect()) return;
    Pass(&LayoutGroup::Query0, true);
    Pass(&LayoutGroup::Place0, false);
    Pass(&LayoutGroup::Query1, true);
    Pass(&LayoutGroup::Place1, false);
    settled = GetObject().GetRect()->RawSize();
    dirty = false;
}

void LayoutGroup::Settle() {
    // The outermost group that this one's size matters to does the work.
    LayoutGroup* outermost = this;
    while (SceneObject* parent = outermost->GetObject().GetParent()) {
        if (!parent->layout) break;
        outermost = parent->layout;
    }
    outermost->Rebuild();
    // Being clean, it hears of the next move.
    GetTransform().ToWorld();
}

// ---------------------------------------------------------------- lines

void LineGroup::Describe(Fields& f) {
    LayoutGroup::Describe(f);
    f("Spacing", Spacing)("ResizesWidth", ResizesWidth)("ResizesHeight", ResizesHeight)("ExpandsWidth", ExpandsWidth)(
        "ExpandsHeight", ExpandsHeight);
}

LayoutWish LineGroup::Want(const RectTransform& child, int axis) const {
    LayoutWish wish = Ask(child, axis);
    if (!(axis ? ResizesHeight : ResizesWidth)) wish.min = wish.preferred = Side(child, axis), wish.flexible = 0;
    return wish;
}

void LineGroup::QueryHorizontal() {
    CollectChildren();
    Query(0);
}

void LineGroup::Query(int axis) {
    LayoutWish all;
    for (RectTransform* child : children) {
        LayoutWish one = Want(*child, axis);
        if (axis == main) {
            all.min += one.min + Spacing;
            all.preferred += one.preferred + Spacing;
            all.flexible += one.flexible;
        } else {
            all = {std::max(all.min, one.min), std::max(all.preferred, one.preferred),
                std::max(all.flexible, one.flexible)};
        }
    }
    float rest = MarginsOn(axis) - (axis == main && !children.empty() ? Spacing : 0);
    SetWish(all.min + rest, all.preferred + rest, all.flexible, axis);
}

void LineGroup::Place(int axis) {
    if (axis == main) PlaceAlong(axis);
    else PlaceAcross(axis);
}

void LineGroup::PlaceAcross(int axis) {
    const bool resizes = axis ? ResizesHeight : ResizesWidth, expands = axis ? ExpandsHeight : ExpandsWidth;
    const float inner = Side(*GetObject().GetRect(), axis) - MarginsOn(axis);
    for (RectTransform* child : children) {
        LayoutWish wish = Want(*child, axis);
        float size = wish.preferred;
        if (resizes) size = expands || wish.flexible > 0 ? inner : std::min(inner, wish.preferred);
        PlaceChild(*child, axis, float(axis ? Top : Left) + (inner - size) * AlignmentOn(axis), size);
    }
}

void LineGroup::PlaceAlong(int axis) {
    const bool resizes = axis ? ResizesHeight : ResizesWidth, expands = axis ? ExpandsHeight : ExpandsWidth;
    const float side = Side(*GetObject().GetRect(), axis), align = AlignmentOn(axis);
    const LayoutWish& all = GetWish(axis);
    const float free = side - all.preferred;
    // Room that is left goes to those who like it, or to all alike; what is missing is taken from all.
    float squeeze = 0, share = 0, perFlexible = 0;
    if (free < 0 && resizes && all.preferred > all.min) squeeze = std::min(1.f, -free / (all.preferred - all.min));
    if (free > 0 && resizes && all.flexible > 0) perFlexible = free / all.flexible;
    else if (free > 0 && expands && !children.empty()) share = free / float(children.size());
    float at = float(axis ? Top : Left);
    if (squeeze) at += std::min(0.f, side - all.min) * align;
    else if (!perFlexible && !share) at += free * align;
    for (RectTransform* child : children) {
        LayoutWish wish = Want(*child, axis);
        const float size = Lerp(wish.preferred, wish.min, squeeze) + wish.flexible * perFlexible;
        if (resizes) PlaceChild(*child, axis, at, size + share);
        else PlaceChild(*child, axis, at + share * align, size);
        at += size + share + Spacing;
    }
}

// ---------------------------------------------------------------- grid

void GridGroup::Describe(Fields& f) {
    LayoutGroup::Describe(f);
    f("CellSize", CellSize)("Spacing", Spacing)("StartCorner", StartCorner)("StartAxis", StartAxis)(
        "Constraint", Constraint)("Count", Count);
}

int GridGroup::Columns(float width) const {
    int all = int(children.size()), given = std::max(1, Count);
    if (Constraint == Constraint::Columns) return given;
    if (Constraint == Constraint::Rows) return (all + given - 1) / given;
    return std::max(1, int((width - MarginsOn(0) + Spacing.x + .001f) / std::max(1.f, CellSize.x + Spacing.x)));
}
int GridGroup::Rows(float height) const {
    int all = int(children.size()), given = std::max(1, Count);
    if (Constraint == Constraint::Rows) return given;
    if (Constraint == Constraint::Columns) return (all + given - 1) / given;
    return std::max(1, int((height - MarginsOn(1) + Spacing.y + .001f) / std::max(1.f, CellSize.y + Spacing.y)));
}

void GridGroup::QueryHorizontal() {
    CollectChildren();
    int all = int(children.size()), least = 1, liked = int(std::ceil(std::sqrt(float(all))));
    if (Constraint != Constraint::Flexible) least = liked = Columns(0);
    auto width = [&](int n) { return MarginsOn(0) + std::max(0.f, (CellSize.x + Spacing.x) * float(n) - Spacing.x); };
    SetWish(width(least), width(liked), 0, 0);
}
void GridGroup::QueryVertical() {
    int all = int(children.size());
    int columns = std::max(1, Columns(Side(*GetObject().GetRect(), 0)));
    int rows = Constraint == Constraint::Flexible ? (all + columns - 1) / columns : Rows(0);
    float height = MarginsOn(1) + std::max(0.f, (CellSize.y + Spacing.y) * float(rows) - Spacing.y);
    SetWish(height, height, 0, 1);
}

void GridGroup::Place(int axis) {
    int all = int(children.size());
    if (!all) return;
    Vec2 size = {Side(*GetObject().GetRect(), 0), Side(*GetObject().GetRect(), 1)};
    bool across = StartAxis == Axis::Horizontal;
    int perLine = std::max(1, across ? Columns(size.x) : Rows(size.y)), lines = (all + perLine - 1) / perLine;
    int used = std::min(perLine, all);
    int columns = across ? used : lines, rows = across ? lines : used;
    int cells = axis ? rows : columns;
    float side = axis ? CellSize.y : CellSize.x, gap = axis ? Spacing.y : Spacing.x;
    float needed = (side + gap) * float(cells) - gap;
    float start = float(axis ? Top : Left) + ((axis ? size.y : size.x) - MarginsOn(axis) - needed) * AlignmentOn(axis);
    bool backwards = axis ? StartCorner >= Corner::LowerLeft
                          : StartCorner == Corner::UpperRight || StartCorner == Corner::LowerRight;
    for (int i = 0; i < all; i++) {
        int place = across == (axis == 0) ? i % perLine : i / perLine;
        if (backwards) place = cells - 1 - place;
        PlaceChild(*children[i], axis, start + (side + gap) * float(place), side);
    }
}

}  // namespace Engine
