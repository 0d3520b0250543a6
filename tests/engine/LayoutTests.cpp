/*
 * Builds small trees of rectangles from JSON templates and compares where the layout groups put
 * the children. Places turns a whole group into one line of text, so that a wrong position shows
 * up beside its neighbours. Later tests change texts, sizes, order or activity and read the
 * positions at once, without running a frame, because layout has to be up to date whenever it is
 * asked for. The last three cover how canvases and the safe area follow screen and camera.
 */
#include "engine/Camera.h"
#include "engine/Layout.h"
#include "engine/SceneFixture.h"
#include "engine/Templates.h"
#include "engine/Text.h"

using namespace Engine;

namespace {

class LayoutTests : public SceneFixture {
protected:
    // Each call loads its JSON under the same name "Group" and makes an instance of it, so the
    // template just loaded is the one used.
    static SceneObject* Build(const char* json) {
        Templates::Load("Group", json);
        return Templates::Instantiate("Group");
    }
    /// From the group's upper left corner: "left,top,width,height" of each child.
    static std::string Places(const SceneObject& group) {
        std::string all;
        const RectTransform& outer = *group.GetRect();
        for (const SceneObject* child : group.GetChildren()) {
            const RectTransform& rect = *child->GetRect();
            const Rect r = rect.GetRect(), whole = outer.GetRect();
            // The child's corner goes through world space into the group's own space, which makes
            // the result independent of the child's anchors and pivot.
            const Vec2 corner = outer.InverseTransformPoint(rect.TransformPoint({r.x, r.Top()}));
            // Heights grow upwards in a rectangle, so the distance from the top is the group's top
            // minus the corner. Rounding keeps small float errors out of the text.
            for (float v : {corner.x - whole.x, whole.Top() - corner.y, r.width, r.height})
                all += std::to_string(std::lround(v)) + ",";
            // The last number's comma becomes the space that divides this child from what follows.
            all.back() = ' ';
        }
        return all + "in " + std::to_string(std::lround(outer.GetWidth())) + "," +
            std::to_string(std::lround(outer.GetHeight()));
    }
};

TEST_F(LayoutTests, GroupsDivideTheirRoom) {
    // In the first case, 50 + 10 + 50 = 110 of 300 are used, so the row starts at (300 - 110) / 2
    // = 95. In the second, the flexible child gets 300 - 50 - 10 = 240. In the third, the free 190
    // are halved: 50 + 95 = 145 each. In the fourth, two children want 100 each, but 110 - 10
    // leaves 100 for both, so each gets 50.
    const struct {
        // The places are written in the form that Places returns, child by child in their order in
        // the tree.
        const char *what, *group, *places;
    } cases[] = {
        {"keeps sizes, in the middle", R"({"size": [300, 100],
            "HorizontalGroup": {"Spacing": 10, "Alignment": "MiddleCenter"},
            "children": [{"size": [50, 40]}, {"size": [50, 20]}]})",
            "95,30,50,40 155,40,50,20 in 300,100"},
        {"free room goes to who likes it",
            R"({"size": [300, 100], "HorizontalGroup": {"Spacing": 10, "ResizesWidth": true},
            "children": [{"size": [50, 40]}, {"size": [50, 40], "LayoutSize": {"Flexible": [1, -1]}}]})",
            "0,0,50,40 60,0,240,40 in 300,100"},
        {"free room goes to all", R"({"size": [300, 100],
            "HorizontalGroup": {"Spacing": 10, "ResizesWidth": true, "ExpandsWidth": true},
            "children": [{"size": [50, 40]}, {"size": [50, 40]}]})",
            "0,0,145,40 155,0,145,40 in 300,100"},
        {"what is missing is taken from all",
            R"({"size": [110, 100], "HorizontalGroup": {"Spacing": 10, "ResizesWidth": true},
            "children": [{"size": [1, 40], "LayoutSize": {"Min": [10, -1], "Preferred": [100, -1]}},
                {"size": [1, 40], "LayoutSize": {"Min": [10, -1], "Preferred": [100, -1]}}]})",
            "0,0,50,40 60,0,50,40 in 110,100"},
        {"what is too wide is narrowed", R"({"size": [50, 100], "VerticalGroup": {"ResizesWidth": true},
            "children": [{"size": [80, 40]}, {"size": [30, 40]}]})",
            "0,0,50,40 0,40,30,40 in 50,100"},
        {"one that is ignored stays",
            R"({"size": [50, 100], "VerticalGroup": {"Top": 5, "Bottom": 5, "FitsHeight": true},
            "children": [{"size": [50, 40]}, {"size": [20, 20], "LayoutSize": {"Ignored": true}}, {"size": [50, 50]}]})",
            "0,5,50,40 15,40,20,20 0,45,50,50 in 50,100"},
        {"a group in a group asks for its own",
            R"({"size": [300, 50], "HorizontalGroup": {"ResizesWidth": true}, "children": [
                {"size": [1, 50], "HorizontalGroup": {}, "children": [{"size": [50, 50]}, {"size": [30, 50]}]},
                {"size": [40, 50], "pivot": [0, 0]}]})",
            "0,0,80,50 80,0,40,50 in 300,50"},
        {"a grid fills its lines", R"({"size": [230, 10],
            "GridGroup": {"CellSize": [100, 50], "Spacing": [10, 10], "Alignment": "UpperCenter", "FitsHeight": true},
            "children": [{}, {}, {}]})",
            "10,0,100,50 120,0,100,50 10,60,100,50 in 230,110"},
        {"a grid of one column", R"({"size": [230, 10],
            "GridGroup": {"CellSize": [100, 50], "Spacing": [10, 10], "Constraint": "Columns", "Count": 1, "FitsHeight": true},
            "children": [{}, {}]})",
            "0,0,100,50 0,60,100,50 in 230,110"},
        {"a grid of two rows from below", R"({"size": [230, 110],
            "GridGroup": {"CellSize": [100, 50], "Spacing": [10, 10], "StartCorner": "LowerRight", "StartAxis": "Vertical",
                "Constraint": "Rows", "Count": 2},
            "children": [{}, {}, {}]})",
            "110,60,100,50 110,0,100,50 0,60,100,50 in 230,110"},
    };
    // In the first grid, two cells and a gap take 210 of 230 and a third would need 320, so the
    // third cell starts a new line, the block begins at 10, and the height fits to 50 + 10 + 50 =
    // 110. The grid from the lower right fills its right column upwards before it goes on to the
    // left.
    for (const auto& c : cases) EXPECT_EQ(Places(*Build(c.group)), c.places) << c.what;
}

TEST_F(LayoutTests, GroupsFollowWhateverChanges) {
    SceneObject* outer = Build(R"({"size": [100, 10], "VerticalGroup": {"FitsHeight": true}, "children": [
        {"name": "Row", "size": [100, 20], "VerticalGroup": {"FitsHeight": true}, "children": [
            {"name": "A", "size": [100, 20]}, {"name": "B", "size": [100, 30]}]},
        {"name": "Below", "size": [100, 10]}]})");
    SceneObject *row = outer->Find("Row"), *a = row->Find("A"), *b = row->Find("B");
    EXPECT_EQ(Places(*row), "0,0,100,20 0,20,100,30 in 100,50");
    EXPECT_EQ(Places(*outer), "0,0,100,50 0,50,100,10 in 100,60");
    // Setting the order alone must be enough to have the row laid out again.
    b->SetAsFirstSibling();
    EXPECT_EQ(Places(*row), "0,0,100,30 0,30,100,20 in 100,50");
    // The clone comes beside its original and not at the end, so A moves down to 60. The row grows
    // from 50 to 80 and pushes Below along in the outer group.
    b->Clone();
    EXPECT_EQ(Places(*row), "0,0,100,30 0,30,100,30 0,60,100,20 in 100,80");
    EXPECT_EQ(Places(*outer), "0,0,100,80 0,80,100,10 in 100,90") << "the outer one, too";
    // The pointer b is dead from here on; the clone remains as the first child.
    b->Destroy();
    EXPECT_EQ(Places(*row), "0,0,100,30 0,30,100,20 in 100,50");

    // A rectangle made without a size is 100 by 100, which takes the row to 150.
    SceneObject::Create("C", row, SceneObject::Kind::Rect);
    EXPECT_EQ(Places(*row), "0,0,100,30 0,30,100,20 0,50,100,100 in 100,150");
    row->Find("C")->Destroy();
    outer->Get<LayoutGroup>()->Alignment = Anchor::UpperRight;
    outer->GetRect()->SetWidth(150);
    EXPECT_EQ(Places(*outer), "50,0,100,50 50,50,100,10 in 150,60") << "a new size alone places them anew";

    auto* group = row->Get<LayoutGroup>();
    // The row no longer fits its height, so with 50 used of 70 its children sit at the bottom and
    // leave 20 free above.
    group->FitsHeight = false;
    group->Alignment = Anchor::LowerLeft;
    row->GetRect()->SetHeight(70);
    EXPECT_EQ(Places(*row), "0,20,100,30 0,50,100,20 in 100,70");
    a->GetRect()->SetHeight(10);
    // The group is switched off before anyone asks for the places. Had it still laid out the new
    // heights of 30 and 10, the first child would start at 70 - 40 = 30. The first 11 characters
    // are exactly that child's four numbers.
    group->SetEnabled(false);
    EXPECT_EQ(Places(*row).substr(0, 11), "0,20,100,30") << "switched off it leaves them alone";
}

TEST_F(LayoutTests, PlacesAreRightAsSoonAsAnyoneAsks) {
    // The row's width of 10 is replaced by what its content needs: 5 + 100 + 10 + 50 + 10 + 5 =
    // 180, plus the width of the words.
    const SceneObject* row = Build(
        R"({"size": [10, 50], "HorizontalGroup": {"Left": 5, "Right": 5, "Spacing": 10, "FitsWidth": true, "ResizesWidth": true}, "children": [
        {"name": "A", "size": [100, 40]}, {"name": "B", "size": [50, 40]}, {"name": "Words", "size": [1, 40], "Text": {"Text": "x", "Wraps": false}}]})");
    RectTransform& b = *row->Find("B")->GetRect();
    auto* text = row->Find("Words")->Get<Text>();
    // The group gives a text its preferred width rounded up to a whole unit, so the test rounds
    // the same way.
    float words = std::ceil(text->GetPreferredSize().x);
    EXPECT_GT(words, 10);
    // The anchored position is that of B's middle: left edge 115 plus half of 50.
    EXPECT_FLOAT_EQ(b.GetAnchoredPosition().x, 5 + 100 + 10 + 25);
    EXPECT_FLOAT_EQ(row->GetRect()->GetWidth(), 180 + words);
    text->SetText("many more words");
    EXPECT_GT(row->GetRect()->GetWidth(), 180 + 3 * words);
    // An inactive child gives up both its width and the gap beside it, so B moves to the left
    // padding of 5.
    row->Find("A")->SetActive(false);
    EXPECT_FLOAT_EQ(b.GetAnchoredPosition().x, 5 + 25);
    row->Find("B")->GetRect()->SetWidth(80);
    EXPECT_FLOAT_EQ(b.GetAnchoredPosition().x, 5 + 40);
}

TEST_F(LayoutTests, WhatStandsBelowATextMakesRoomForItsLines) {
    SceneObject* group = Build(R"({"size": [300, 10],
        "VerticalGroup": {"ResizesWidth": true, "ResizesHeight": true, "ExpandsWidth": true, "FitsHeight": true},
        "children": [{"name": "Words", "Text": {"Text": "short", "Size": 40}}, {"name": "Below", "size": [300, 50]}]})");
    // All but the 50 units of the lower child belongs to the text, which is the height of one line
    // here.
    const float line = group->GetRect()->GetHeight() - 50;
    EXPECT_GT(line, 40);
    group->Need<Text>("Words")->SetText("so many words that they need two lines");
    // Two lines may come out slightly less than twice one line, so 2 units are allowed for.
    EXPECT_GE(group->GetRect()->GetHeight(), 50 + 2 * line - 2);
    // The position is measured from the group's top to the child's middle, and the child ends at
    // the bottom edge: 25 units above the full height.
    EXPECT_NEAR(group->Find("Below")->GetRect()->GetAnchoredPosition().y, 25 - group->GetRect()->GetHeight(), .1f);
}

TEST_F(LayoutTests, ACanvasFillsEveryScreen) {
    auto* canvas = MakeCanvas()->Get<Canvas>();
    struct {
        Vec2 screen;
        float camera;
        Vec2 size;
    } cases[] = {{{1080, 1920}, 9.6f, {1080, 1920}}, {{1080, 2400}, 13.5f, {1080, 2400}},
        {{1536, 2048}, 9.6f, {1440, 1920}}, {{540, 960}, 10.8f, {1080, 1920}}};
    // The canvas shows at least 1080 by 1920 units and extends the side that has room to spare. A
    // screen of 1536 by 2048 is scaled by its height, 2048 / 1920, which makes it 1440 units wide.
    for (auto& c : cases) {
        Screen::SetSize(c.screen);
        Camera::SetSize(c.camera);
        Vec2 size = canvas->GetObject().GetRect()->GetSize();
        EXPECT_FLOAT_EQ(size.x, c.size.x);
        EXPECT_FLOAT_EQ(size.y, c.size.y);
        // The camera's size is half the height it sees, so 9.6 gives 19.2 world units over 1920
        // canvas units, a scale of 0.01.
        EXPECT_FLOAT_EQ(canvas->GetScale(), 2 * c.camera / c.size.y);
    }
}

TEST_F(LayoutTests, CanvasesStayBeforeTheCameraUnlessTheyBelongToTheWorld) {
    SceneObject* object = MakeCanvas();
    auto* canvas = object->Get<Canvas>();
    Camera::SetPosition({3, 4});
    EXPECT_EQ(object->GetTransform().GetPosition().XY(), Vec2(3, 4));
    EXPECT_EQ(Camera::ScreenToWorld(Screen::GetSize() / 2), Vec2(3, 4));
    EXPECT_EQ(Camera::WorldToScreen({3, 4}), Screen::GetSize() / 2);

    // In the world, the canvas stays at 3, 4 while the camera leaves. Switching back must move it
    // to the camera at once, without waiting for the camera's next move.
    canvas->SetWorldSpace(true);
    Camera::SetPosition({0, 0});
    EXPECT_EQ(object->GetTransform().GetPosition().XY(), Vec2(3, 4));
    canvas->SetWorldSpace(false);
    EXPECT_EQ(object->GetTransform().GetPosition().XY(), Vec2());

    // The screen changes while the canvas is inactive, so it has to take on the new size when it
    // is activated.
    object->SetActive(false);
    Screen::SetSize({1080, 2400});
    object->SetActive(true);
    EXPECT_FLOAT_EQ(object->GetRect()->GetHeight(), 2400) << "turned while it was hidden";
}

TEST_F(LayoutTests, WhoKeepsClearOfNotchesHearsOfThem) {
    struct Listener {
        std::vector<Rect> heard;
        void Hear() { heard.push_back(Screen::GetSafeArea()); }
    } listener;
    Screen::OnChange().Add(&listener, &Listener::Hear);
    Screen::SetSafeArea({0, 0, 1080, 1800});
    // The same area again must not be announced, so the list holds three entries after four calls.
    Screen::SetSafeArea({0, 0, 1080, 1800});
    // A new screen size makes the whole screen safe until another area is set.
    Screen::SetSize({1920, 1080});
    // The area is cut to the screen: from -100 to 1820 leaves 0 to 1820, and the height of 2000
    // becomes 1080.
    Screen::SetSafeArea({-100, 0, 1920, 2000});
    EXPECT_EQ(listener.heard, (std::vector<Rect>{{0, 0, 1080, 1800}, {0, 0, 1920, 1080}, {0, 0, 1820, 1080}}));
}

}  // namespace
