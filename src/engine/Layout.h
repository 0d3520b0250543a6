#pragma once
#include "engine/Component.h"
#include "engine/Transform.h"

namespace Engine {

enum class Anchor : char {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};

/// What a rectangle asks of the group that places it, along one axis. A group may give it more or less.
struct LayoutWish {
    float min = 0, preferred = 0, flexible = 0;
};

/// Sets the wishes of its rectangle by hand; negative values are left to what the rectangle holds.
class LayoutSize : public Component {
public:
    Vec2 Min{-1, -1}, Preferred{-1, -1}, Flexible{-1, -1};
    bool Ignored = false;  // groups leave this rectangle alone
    void Describe(Fields& f) override;
};

/// Base of what places its active child rectangles. Children come, go and change size freely: they are placed anew
/// before the next rectangle is read. Passes run horizontally first, so that heights can depend on widths.
class LayoutGroup : public Component {
public:
    int Left = 0, Right = 0, Top = 0, Bottom = 0;  // inner margins
    Anchor Alignment = Anchor::UpperLeft;
    bool FitsWidth = false, FitsHeight = false;  // gives itself the size that its children need

    /// To be called after changing settings.
    void SetDirty();
    /// Places everything at once, also while switched off.
    void Rebuild();
    /// What a rectangle asks for: by its LayoutSize, its own group, its text, else its present size.
    static LayoutWish Ask(const RectTransform& rect, int axis);
    const LayoutWish& GetWish(int axis) const { return wishes[axis]; }
    void Describe(Fields& f) override;

protected:
    virtual void QueryHorizontal() { CollectChildren(); }
    virtual void QueryVertical() {}
    virtual void PlaceHorizontal() {}
    virtual void PlaceVertical() {}

    void CollectChildren();
    void SetWish(float min, float preferred, float flexible, int axis) { wishes[axis] = {min, preferred, flexible}; }
    /// `position` from the left or upper edge of the group.
    void PlaceChild(RectTransform& child, int axis, float position, float size);
    static float Side(const RectTransform& rect, int axis);
    void Resize(int axis, float size);
    /// 0 for left or upper, ½, 1 for right or lower.
    float AlignmentOn(int axis) const { return (axis ? int(Alignment) / 3 : int(Alignment) % 3) * .5f; }
    float MarginsOn(int axis) const { return float(axis ? Top + Bottom : Left + Right); }

    void Enabled() override;
    void Disabled() override;

    std::vector<RectTransform*> children;  // valid during a pass

private:
    friend class LayoutQueue;
    void Pass(void (LayoutGroup::*step)(), bool childrenFirst);
    void Settle();
    void Query0() { QueryHorizontal(); }
    void Query1() { QueryVertical(); }
    void Place0();
    void Place1();
    LayoutWish wishes[2];
    Vec2 settled{-1, -1};
    bool queued = false, dirty = true;
};

/// Children one after another; base of the two below.
class LineGroup : public LayoutGroup {
public:
    float Spacing = 0;
    bool ResizesWidth = false,
         ResizesHeight = false;  // gives children the size they ask for; otherwise they keep theirs
    bool ExpandsWidth = false, ExpandsHeight = false;  // spreads free space over them
    void Describe(Fields& f) override;

protected:
    explicit LineGroup(int axis) : main(axis) {}
    void QueryHorizontal() override;
    void QueryVertical() override { Query(1); }
    void PlaceHorizontal() override { Place(0); }
    void PlaceVertical() override { Place(1); }

private:
    void Query(int axis);
    void Place(int axis);
    void PlaceAcross(int axis);
    void PlaceAlong(int axis);
    LayoutWish Want(const RectTransform& child, int axis) const;
    int main;
};
class HorizontalGroup : public LineGroup {
public:
    HorizontalGroup() : LineGroup(0) {}
};
class VerticalGroup : public LineGroup {
public:
    VerticalGroup() : LineGroup(1) {}
};

/// Children in cells of one size.
class GridGroup : public LayoutGroup {
public:
    enum class Corner : char { UpperLeft, UpperRight, LowerLeft, LowerRight };
    enum class Axis : char { Horizontal, Vertical };
    enum class Constraint : char { Flexible, Columns, Rows };
    Vec2 CellSize{100, 100}, Spacing;
    Corner StartCorner = Corner::UpperLeft;
    Axis StartAxis = Axis::Horizontal;
    Constraint Constraint = Constraint::Flexible;
    int Count = 2;
    void Describe(Fields& f) override;

protected:
    void QueryHorizontal() override;
    void QueryVertical() override;
    void PlaceHorizontal() override { Place(0); }
    void PlaceVertical() override { Place(1); }

private:
    int Columns(float width) const;
    int Rows(float height) const;
    void Place(int axis);
};

}  // namespace Engine
