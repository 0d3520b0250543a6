/*
 * Lays children out in lines that wrap, as rows or as columns depending on the main axis.
 * SetLayout breaks the children into lines; it either only measures them for the wish or hands
 * each line to LayoutLine, which places children on one axis at a time. The queries must come
 * first: the horizontal one collects the children, and centred lines need the measured total.
 */
#include "interface/layout/YarLayoutGroup.h"
#include "engine/Fields.h"
#include "engine/SceneObject.h"

namespace Games {

static Engine::Registered<YarLayoutGroup> registered("YarLayoutGroup");

void YarLayoutGroup::Describe(Engine::Fields& f) {
    LayoutGroup::Describe(f);
    f("MaxLinesCount", MaxLinesCount)("SpacingX", SpacingX)("SpacingY", SpacingY)(
        "ExpandHorizontalSpacing", ExpandHorizontalSpacing);
    f("ChildForceExpandWidth", ChildForceExpandWidth)("ChildForceExpandHeight", ChildForceExpandHeight)(
        "InvertOrder", InvertOrder)("StartAxis", mainAxis);
}

float YarLayoutGroup::GreatestMinimum(int axis) const {
    float greatest = 0;
    for (auto* child : children) greatest = std::max(greatest, Ask(*child, axis).min);
    return greatest;
}

void YarLayoutGroup::QueryHorizontal() {
    CollectChildren();
    // Along the lines the group asks only for room for its most demanding child, since the rest
    // can wrap.
    if (Rows()) SetWish(GreatestMinimum(0) + MarginsOn(0), -1, -1, 0);
    else layoutWidth = SetLayout(0, true);
}
void YarLayoutGroup::QueryVertical() {
    if (Rows()) layoutHeight = SetLayout(1, true);
    else SetWish(GreatestMinimum(1) + MarginsOn(1), -1, -1, 1);
}

float YarLayoutGroup::SetLayout(int axis, bool layoutInput) {
    const Engine::RectTransform& rect = *GetObject().GetRect();
    int main = Rows() ? 0 : 1, count = int(children.size());
    float gap = Rows() ? SpacingX : SpacingY, lineGap = Rows() ? SpacingY : SpacingX;
    if (MaxLinesCount > 0 && count >= MaxLinesCount) {
        // Rounded up: 7 children in at most 3 lines are (7 + 2) / 3 = 3 to a line.
        int perLine = (count + MaxLinesCount - 1) / MaxLinesCount;
        float length = gap * float(perLine) + MarginsOn(main);
        if (length > 2 * gap) length -= gap;
        Resize(main, length);
    }
    float inner = Side(rect, main) - MarginsOn(main), across = Side(rect, 1 - main);
    bool atEnd = AlignmentOn(1 - main) == 1;
    float before = float(Rows() ? Top : Left), after = float(Rows() ? Bottom : Right);
    // Lines aligned to the far edge are stacked from there, so the margins change roles.
    float offset = atEnd ? after : before, counter = atEnd ? before : after;
    float start = float(Rows() ? Left : Top);

    float length = 0, thickness = 0;
    for (int i = 0; i < count; i++) {
        // With five children, three to a line, the inverted order puts 5, 4, 3 in the line nearest
        // the far edge. LayoutLine turns them round to 3, 4, 5, and the next line holds 1, 2.
        auto* child = children[InvertOrder && atEnd ? count - 1 - i : i];
        float size = std::min(Ask(*child, main).preferred, inner),
              other = std::min(Ask(*child, 1 - main).preferred, inner);
        // The small allowance keeps rounding from breaking a line that fits exactly. A line's
        // first child is always taken, however large.
        if (!itemList.empty() && length + size > inner + .001f) {
            if (!layoutInput)
                LayoutLine(length - gap, thickness, inner, start, LineOffset(across, offset, thickness), axis);
            itemList.clear();
            offset += thickness + lineGap;
            thickness = length = 0;
        }
        // A broken line ends with a gap too many, taken off when it is placed; the last one
        // doesn't. With 100 of room, gaps of 10 and children of 40, two children reach 100, the
        // third breaks, and the line is 90 long.
        length += size + (i < count - 1 ? gap : 0);
        itemList.push_back(child);
        thickness = std::max(thickness, other);
    }
    // The loop places a line only when the next child breaks it, so the last one is left for here.
    if (!layoutInput) LayoutLine(length, thickness, inner, start, LineOffset(across, offset, thickness), axis);
    itemList.clear();
    // Two lines of 20 with a gap of 5 and margins of 10 make 10 + 20 + 5 + 20 + 10 = 65.
    float total = offset + thickness + counter;
    if (layoutInput) SetWish(total, total, -1, axis);
    return total;
}

float YarLayoutGroup::LineOffset(float groupSize, float offset, float thickness) const {
    float align = AlignmentOn(Rows() ? 1 : 0);
    // The offset counts from the far edge here: in 300, offset 10 and thickness 50 give 240.
    if (align == 1) return groupSize - offset - thickness;
    if (align == 0) return offset;
    // Centres the whole block, margins included: a total of 65 in 200 begins at 67.5, and its
    // first line at 77.5 with a margin of 10.
    return groupSize / 2 - (Rows() ? layoutHeight : layoutWidth) / 2 + offset;
}

void YarLayoutGroup::LayoutLine(float length, float thickness, float maxLength, float along, float acrossAt, int axis) {
    int main = Rows() ? 0 : 1, count = int(itemList.size());
    if (!count) return;
    bool expands = Rows() ? ChildForceExpandWidth : ChildForceExpandHeight,
         fills = Rows() ? ChildForceExpandHeight : ChildForceExpandWidth;
    float alignMain = AlignmentOn(main), alignAcross = AlignmentOn(1 - main), free = maxLength - length, extra = 0,
          extraGap = 0;
    if (!expands) along += free * alignMain;
    if (expands) {
        // Expanding children share the free room equally as extra size, so the line needs no
        // alignment.
        extra = free / float(count);
    } else if (ExpandHorizontalSpacing && count >= 2) {
        extraGap = free / float(count - 1);
        // Takes back the alignment shift made above, as the widened gaps fill the line from its
        // start: 30 free among four children adds 10 to each gap. A single child has no gap and
        // stays aligned.
        along -= extraGap * float(count - 1) * alignMain;
    }
    for (int i = 0; i < count; i++) {
        // Undoes the reversed order that stacking from the far edge brings with InvertOrder.
        auto* child = itemList[alignAcross == 1 ? count - 1 - i : i];
        float size = std::min(Ask(*child, main).preferred + extra, maxLength);
        float other = fills ? thickness : Ask(*child, 1 - main).preferred;
        if (i > 0) along += extraGap;
        // Each pass sets one axis only, but along still advances in both, so the two passes run
        // through the same line.
        if (axis == main) PlaceChild(*child, axis, along, size);
        else PlaceChild(*child, axis, acrossAt + (thickness - other) * alignAcross, other);
        along += size + (Rows() ? SpacingX : SpacingY);
    }
}

}  // namespace Games
