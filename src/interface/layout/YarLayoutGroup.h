#pragma once
#include "engine/Layout.h"

namespace Games {

/// Children one after another in rows, or in columns; who doesn't fit begins the next. They keep the size they ask for.
/// Told a number of lines, it takes the size that splits the children into so many.
class YarLayoutGroup : public Engine::LayoutGroup {
public:
    enum class Axis { Horizontal, Vertical };

    int MaxLinesCount = 0;
    float SpacingX = 0, SpacingY = 0;
    bool ExpandHorizontalSpacing = false;  // spreads the free length of a line into its gaps, in columns too
    bool ChildForceExpandWidth = false, ChildForceExpandHeight = false;
    bool InvertOrder = false;

    Axis startAxis() const { return mainAxis; }
    void Describe(Engine::Fields& f) override;

protected:
    void QueryHorizontal() override;
    void QueryVertical() override;
    void PlaceHorizontal() override { SetLayout(0, false); }
    void PlaceVertical() override { SetLayout(1, false); }

private:
    bool Rows() const { return mainAxis == Axis::Horizontal; }
    /// Length of all lines across; with `layoutInput` it only measures.
    float SetLayout(int axis, bool layoutInput);
    void LayoutLine(float length, float thickness, float maxLength, float along, float across, int axis);
    /// Where a line lies across the group.
    float LineOffset(float groupSize, float offset, float thickness) const;
    float GreatestMinimum(int axis) const;

    float layoutHeight = 0, layoutWidth = 0;
    Axis mainAxis = Axis::Horizontal;
    std::vector<Engine::RectTransform*> itemList;
};

}  // namespace Games
