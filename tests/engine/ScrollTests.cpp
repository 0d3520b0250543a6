/*
 * Drives a ScrollList and its ScrollView through jumps, glides and fingers and checks which rows
 * are seen and where the list comes to rest. SetUp builds the list from templates and hooks it to
 * rows, which hands out a cell for each index the list asks for; Seen reads the result back from
 * the content's children. Touch and Pass run whole frames at 60 a second, so movement is tested in
 * the time a player would see. Tests that change rows.count call Resize or Reload afterwards to
 * let the list know.
 */
#include "engine/Camera.h"
#include "engine/SceneFixture.h"
#include "engine/ScrollList.h"
#include "engine/Templates.h"

using namespace Engine;

namespace {

/// A list of 20 rows, 100 high and 10 apart, of which 450 units are seen; 40 are free below the last.
class ScrollTests : public SceneFixture {
protected:
    struct Rows final : ScrollList::Source {
        int count = 20, left = -1;  // the row that is left out
        bool fails = false;
        int GetNumberOfCells() override { return count; }
        // A height of 0 means that the row is left out altogether.
        float GetCellViewSize(int index) override { return index == left ? 0 : 100; }
        SceneObject* GetCellView(ScrollList& list, int index) override {
            // Throws once only: the flag is cleared as it is read, and the next request gets its
            // cell.
            if (std::exchange(fails, false)) throw std::runtime_error("no row");
            SceneObject* cell = list.TakeCell("Cell");
            cell->SetName(std::to_string(index));
            return cell;
        }
    } rows;
    SceneObject* object = nullptr;
    ScrollList* list = nullptr;
    ScrollView* view = nullptr;

    void SetUp() override {
        ASSERT_TRUE(Templates::Load("Cell", R"({"size": [400, 100]})"));
        ASSERT_TRUE(Templates::Load("List", R"({"size": [400, 450], "ScrollView": {"Content": "Content"},
            "ScrollList": {"Spacing": 10, "Top": 5, "Bottom": 40}, "children": [
                {"name": "Content", "anchor": [0, 1, 1, 1], "pivot": [0.5, 1], "at": [0, 0], "size": [0, 10]}]})"));
        object = Templates::Instantiate("List", MakeCanvas());
        list = object->Get<ScrollList>();
        view = list->GetView();
        list->SetSource(&rows);
        list->Reload();
    }
    /// The rows that can be seen, from above.
    std::string Seen() const {
        // Sorted by the negated height, so that the topmost row comes first. Two rows at one place
        // would both be listed.
        std::map<float, std::string> byPlace;
        for (SceneObject* row : view->GetContent()->GetChildren())
            if (row->IsActive()) byPlace[-row->GetTransform().GetPosition().y] += row->GetName() + " ";
        std::string names;
        for (auto& [place, name] : byPlace) names += name;
        return names;
    }
    static void Touch(TouchPhase phase, float y, int finger = 0) {
        SceneFixture::Touch(phase, {Screen::GetSize().x / 2, y}, finger);
    }
};

TEST_F(ScrollTests, AListShowsTheRowsOfItsPlace) {
    // Row 4 begins at 5 + 4 * 110 = 445, just inside the 450 that are seen; row 5 at 555 is
    // outside.
    EXPECT_EQ(Seen(), "0 1 2 3 4 ");
    list->JumpTo(10);
    // At offset 1100 row 9 has ended at 1095, and row 14 begins at 1545, before the lower edge at
    // 1550.
    EXPECT_EQ(Seen(), "10 11 12 13 14 ");
    EXPECT_FLOAT_EQ(view->GetOffset().y, 10 * 110) << "where the first row stood";
    list->Resize();
    EXPECT_EQ(Seen(), "10 11 12 13 14 ") << "what changes in a row moves no others away";
    object->GetRect()->SetHeight(650);
    App::Frame(1 / 60.f);
    EXPECT_EQ(Seen(), "10 11 12 13 14 15 ") << "a phone is unfolded";
    object->GetRect()->SetHeight(450);
    // 19 is the last row and 99 is past it; both jumps stop at the same end.
    for (int row : {19, 99}) {
        list->JumpTo(row);
        EXPECT_EQ(Seen(), "16 17 18 19 ") << row;
    }
    EXPECT_FLOAT_EQ(view->GetOffset().y, 5 + 20 * 110 - 10 + 40 - 450) << "no further than its end";
    rows.count = 3;
    list->Resize();
    // Three rows come to 5 + 3 * 110 - 10 + 40 = 365, less than the height of 450, so the list has
    // to go back to its top to show them all.
    EXPECT_EQ(Seen(), "0 1 2 ");
    rows.count = 20;
    list->Resize();
    list->JumpTo(10);
    list->Reload();
    EXPECT_EQ(Seen(), "0 1 2 3 4 ") << "another page begins at its start";
}

TEST_F(ScrollTests, OfAThousandRowsOnlyThoseExistThatAreSeen) {
    rows.count = 1000, rows.left = 1, rows.fails = true;
    // The first cell asked for throws out of Reload; the second Reload must recover from whatever
    // the broken one left behind.
    EXPECT_THROW(list->Reload(), std::runtime_error);
    list->Reload();
    EXPECT_EQ(Seen(), "0 2 3 4 5 ");
    // 999 and not 1000: the row that is left out takes neither its height nor the spacing after
    // it.
    EXPECT_FLOAT_EQ(view->GetRange().y, 5 + 999 * 110 - 10 + 40 - 450);
    // Puts the middle of row 500 in the middle of the view. That middle is at 5 + 499 * 110 + 50 =
    // 54945, so 54720 to 55170 is seen, which touches rows 498 to 502.
    list->JumpTo(500, .5f, .5f);
    EXPECT_EQ(Seen(), "498 499 500 501 502 ");
    // Five rows are seen, which leaves room for no more than two spare cells.
    EXPECT_LE(view->GetContent()->GetChildCount(), 7);
}

TEST_F(ScrollTests, AListOutlivesWhatFillsIt) {
    auto others = std::make_unique<Rows>();
    list->SetSource(others.get());
    list->Reload();
    // The list was given a plain pointer to these rows; from here on it must count as having no
    // source and show nothing.
    others.reset();
    list->JumpTo(10);
    list->Reload();
    EXPECT_EQ(Seen(), "");
}

TEST_F(ScrollTests, AListKeepsToTheFingerOnEveryScreen) {
    for (float scale : {.5f, 1.f, 1.5f}) {
        Screen::SetSize(Vec2(1080, 1920) * scale);
        App::Frame(1 / 60.f);
        view->ScrollTo({0, 500}, 0);
        const float before = list->FindCell(6)->GetTransform().GetPosition().y;
        Touch(TouchPhase::Began, 900 * scale);
        Touch(TouchPhase::Moved, 1000 * scale);
        // The finger goes 100 * scale pixels, 50 on the smallest screen, which is 100 canvas units
        // each time. These are 1 in the units of GetPosition.
        EXPECT_NEAR(list->FindCell(6)->GetTransform().GetPosition().y - before, 1, .01f) << "100 canvas units";
        Touch(TouchPhase::Ended, 1000 * scale);
    }
}

TEST_F(ScrollTests, AListRunsOnWhenItIsFlicked) {
    rows.count = 1000;
    list->Reload();
    list->JumpTo(500);
    object->GetTransform().SetLocalPosition({17.3f, 0, 0});  // where its edges are no round numbers
    // rests is how long the finger lies still before it lifts and runs how long the list may glide
    // before the next touch, both in seconds; least and most bound the whole way.
    const struct {
        const char* what;
        float rests, runs, least, most;
    } flicks[] = {{"until it stands", 0, 5, 400, 2000}, {"not when the finger rested before", .5f, 5, 99, 110},
        {"until the next touch", 0, .1f, 120, 300}};
    for (const auto& f : flicks) {
        const float before = view->GetOffset().y;
        Touch(TouchPhase::Began, 960);
        // The finger itself drags 100, from 960 to 1060. The resting case therefore allows 99 to
        // 110, the drag without a glide.
        for (float y : {1000.f, 1060.f}) Touch(TouchPhase::Moved, y);
        Pass(f.rests);
        Touch(TouchPhase::Ended, 1060);
        Pass(f.runs);
        // A short tap stops the glide. The five seconds after it show that nothing sets off again.
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) Touch(phase, 960);
        Pass(5);
        EXPECT_GE(view->GetOffset().y, before + f.least) << f.what;
        EXPECT_LE(view->GetOffset().y, before + f.most) << f.what;
    }
}

TEST_F(ScrollTests, AListThatGlidesTellsWhenItIsThere) {
    bool isThere = false;
    list->JumpTo(10, 0, 0, .2f, [&isThere] { isThere = true; });
    Pass(.1f);
    EXPECT_FALSE(isThere);
    Pass(.2f);
    EXPECT_TRUE(isThere);
    EXPECT_EQ(Seen(), "10 11 12 13 14 ");
}

TEST_F(ScrollTests, AFingerTakesAListThatGlides) {
    view->ScrollTo({0, 1000}, 1);
    Pass(.5f);
    const float halfway = view->GetOffset().y;
    EXPECT_NEAR(halfway, 500, 50);
    Touch(TouchPhase::Began, 900);
    Touch(TouchPhase::Moved, 930);
    // The glide had half a second left and would have reached 1000 by now if the touch hadn't
    // ended it.
    Pass(.5f);
    Touch(TouchPhase::Ended, 930);
    Pass(2);
    EXPECT_NEAR(view->GetOffset().y, halfway, 100) << "and it stays where it was put";
}

TEST_F(ScrollTests, AListThatIsPulledBeyondItsEndSpringsBack) {
    const float last = view->GetRange().y;
    for (auto [end, closes] : {std::pair(0.f, false), {last, false}, {0, true}, {last, true}}) {
        view->ScrollTo({0, end}, 0);
        // The offset grows as the finger goes up, so a pull beyond the top goes down by 200 and
        // one beyond the end goes up by 200.
        const float way = end ? 200 : -200;
        Touch(TouchPhase::Began, 960);
        Touch(TouchPhase::Moved, 960 + way);
        Pass(.5f);
        EXPECT_GT(std::abs(view->GetOffset().y - end), 50) << "it follows the finger";
        Touch(TouchPhase::Ended, 960 + way);
        // When it closes, no time passes before the check: the list has to be back at once,
        // without springing.
        object->SetActive(!closes);  // then it is back when it opens
        if (!closes) Pass(1);
        EXPECT_NEAR(view->GetOffset().y, end, .01f) << closes;
        object->SetActive(true);
    }
    rows.count = 3;
    list->Reload();
    Touch(TouchPhase::Began, 960);
    for (TouchPhase phase : {TouchPhase::Moved, TouchPhase::Ended}) Touch(phase, 1160);
    Pass(2);
    EXPECT_NEAR(view->GetOffset().y, 0, .01f) << "a short one stays at its top";
}

TEST_F(ScrollTests, AListThatIsFlickedAgainstItsEndStopsThere) {
    const float last = view->GetRange().y;
    auto flick = [](float way) {
        Touch(TouchPhase::Began, 800);
        for (int i = 1; i <= 5; i++) Touch(TouchPhase::Moved, 800 + way * float(i) / 5);
        Touch(TouchPhase::Ended, 800 + way);
    };
    // The drag of 300 ends 100 before the end, so only the speed of the flick can carry the list
    // past it.
    view->ScrollTo({0, last - 400}, 0);
    flick(300);
    float furthest = 0;
    for (int i = 0; i < 120; i++) {
        App::Frame(1 / 60.f);
        // The list springs back before the loop is over, so the furthest point has to be caught
        // frame by frame.
        furthest = std::max(furthest, view->GetOffset().y);
    }
    EXPECT_GT(furthest, last);
    EXPECT_LT(furthest, last + 225) << "half of it would be empty";
    EXPECT_NEAR(view->GetOffset().y, last, .01f);

    view->ScrollTo({0, 500}, 0);
    flick(300);
    // Closing takes the speed of the flick away, so the list stands still when it opens again.
    object->SetActive(false);
    object->SetActive(true);
    const float before = view->GetOffset().y;
    Pass(1);
    EXPECT_EQ(view->GetOffset().y, before) << "one that was closed meanwhile rests";
}

TEST_F(ScrollTests, OfTwoFingersOnlyTheLaterLeadsAList) {
    Touch(TouchPhase::Began, 900, 0);
    Touch(TouchPhase::Moved, 1000, 0);
    Touch(TouchPhase::Began, 900, 1);
    Touch(TouchPhase::Moved, 1000, 1);
    const float before = view->GetOffset().y;
    // The first finger lost the list when the second one came down, so its moves count for
    // nothing.
    Touch(TouchPhase::Moved, 1100, 0);
    EXPECT_EQ(view->GetOffset().y, before);
    Touch(TouchPhase::Moved, 1100, 1);
    EXPECT_NEAR(view->GetOffset().y, before + 100, 1);
}

}  // namespace
