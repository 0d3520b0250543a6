#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Input.h"
#include "engine/ScrollList.h"
#include "engine/Static.h"
#include "engine/Templates.h"
#include <gtest/gtest.h>

using namespace Engine;

namespace {

/// A list of 20 rows, 100 high and 10 apart, of which 450 units are seen; 40 are free below the last.
class ScrollTests : public testing::Test {
protected:
    struct Rows final : ScrollList::Source {
        int count = 20;
        int GetNumberOfCells() override { return count; }
        float GetCellViewSize(int) override { return 100; }
        SceneObject* GetCellView(ScrollList& list, int index) override {
            SceneObject* cell = list.TakeCell("Cell");
            cell->SetName(std::to_string(index));
            return cell;
        }
    } rows;
    SceneObject* object = nullptr;
    ScrollList* list = nullptr;
    ScrollView* view = nullptr;

    void SetUp() override {
        Screen::SetSize({1080, 1920});
        ASSERT_TRUE(Templates::Load("Cell", R"({"size": [400, 100]})"));
        ASSERT_TRUE(Templates::Load("List", R"({"size": [400, 450], "ScrollView": {"Content": "Content"},
            "ScrollList": {"Spacing": 10, "Top": 5, "Bottom": 40}, "children": [
                {"name": "Content", "anchor": [0, 1, 1, 1], "pivot": [0.5, 1], "at": [0, 0], "size": [0, 10]}]})"));
        SceneObject* canvas = SceneObject::Create("Canvas", nullptr, SceneObject::Kind::Rect);
        canvas->Add<Canvas>();
        object = Templates::Instantiate("List", canvas);
        list = object->Get<ScrollList>();
        view = list->GetView();
        list->SetSource(&rows);
        list->Reload();
    }
    void TearDown() override {
        Scene::Clear();
        StaticBase::ClearAll();
    }
    /// The rows that can be seen, from above.
    std::string Seen() const {
        std::map<float, std::string> byPlace;
        for (SceneObject* row : view->GetContent()->GetChildren())
            if (row->IsActive()) byPlace[-row->GetTransform().GetPosition().y] += row->GetName() + " ";
        std::string names;
        for (auto& [place, name] : byPlace) names += name;
        return names;
    }
    static void Touch(TouchPhase phase, float y, int finger = 0) {
        Input::Push({finger, phase, {Screen::GetSize().x / 2, y}});
        App::Frame(1 / 60.f);
    }
    static void Pass(float seconds) {
        for (int i = int(seconds * 60); i > 0; i--) App::Frame(1 / 60.f);
    }
};

TEST_F(ScrollTests, AListShowsTheRowsOfItsPlace) {
    EXPECT_EQ(Seen(), "0 1 2 3 4 ");
    list->JumpTo(10);
    EXPECT_EQ(Seen(), "10 11 12 13 14 ");
    EXPECT_FLOAT_EQ(view->GetOffset().y, 10 * 110) << "where the first row stood";
    list->Resize();
    EXPECT_EQ(Seen(), "10 11 12 13 14 ") << "what changes in a row moves no others away";
    object->GetRect()->SetHeight(650);
    App::Frame(1 / 60.f);
    EXPECT_EQ(Seen(), "10 11 12 13 14 15 ") << "a phone is unfolded";
    object->GetRect()->SetHeight(450);
    list->JumpTo(19);
    EXPECT_EQ(Seen(), "16 17 18 19 ");
    EXPECT_FLOAT_EQ(view->GetOffset().y, 5 + 20 * 110 - 10 + 40 - 450) << "no further than its end";
    rows.count = 3;
    list->Resize();
    EXPECT_EQ(Seen(), "0 1 2 ");
    rows.count = 20;
    list->Resize();
    list->JumpTo(10);
    list->Reload();
    EXPECT_EQ(Seen(), "0 1 2 3 4 ") << "another page begins at its start";
}

TEST_F(ScrollTests, AListOutlivesWhatFillsIt) {
    auto others = std::make_unique<Rows>();
    list->SetSource(others.get());
    list->Reload();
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
        EXPECT_NEAR(list->FindCell(6)->GetTransform().GetPosition().y - before, 1, .01f) << "100 canvas units";
        Touch(TouchPhase::Ended, 1000 * scale);
    }
}

TEST_F(ScrollTests, AFingerTakesAListThatGlides) {
    view->ScrollTo({0, 1000}, 1);
    Pass(.5f);
    const float halfway = view->GetOffset().y;
    EXPECT_NEAR(halfway, 500, 50);
    Touch(TouchPhase::Began, 900);
    Touch(TouchPhase::Moved, 930);
    Pass(.5f);
    Touch(TouchPhase::Ended, 930);
    Pass(2);
    EXPECT_NEAR(view->GetOffset().y, halfway, 100) << "and it stays where it was put";
}

TEST_F(ScrollTests, AListThatIsPulledBeyondItsEndSpringsBack) {
    const float last = view->GetRange().y;
    for (float end : {0.f, last}) {
        view->ScrollTo({0, end}, 0);
        const float way = end ? 200 : -200;
        Touch(TouchPhase::Began, 960);
        Touch(TouchPhase::Moved, 960 + way);
        Pass(.5f);
        EXPECT_GT(std::abs(view->GetOffset().y - end), 50) << "it follows the finger";
        Touch(TouchPhase::Ended, 960 + way);
        Pass(1);
        EXPECT_NEAR(view->GetOffset().y, end, .01f);
    }
}

TEST_F(ScrollTests, AListThatIsFlickedAgainstItsEndStopsThere) {
    const float last = view->GetRange().y;
    auto flick = [](float way) {
        Touch(TouchPhase::Began, 800);
        for (int i = 1; i <= 5; i++) Touch(TouchPhase::Moved, 800 + way * float(i) / 5);
        Touch(TouchPhase::Ended, 800 + way);
    };
    view->ScrollTo({0, last - 400}, 0);
    flick(300);
    float furthest = 0;
    for (int i = 0; i < 120; i++) {
        App::Frame(1 / 60.f);
        furthest = std::max(furthest, view->GetOffset().y);
    }
    EXPECT_GT(furthest, last);
    EXPECT_LT(furthest, last + 225) << "half of it would be empty";
    EXPECT_NEAR(view->GetOffset().y, last, .01f);

    view->ScrollTo({0, 500}, 0);
    flick(300);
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
    Touch(TouchPhase::Moved, 1100, 0);
    EXPECT_EQ(view->GetOffset().y, before);
    Touch(TouchPhase::Moved, 1100, 1);
    EXPECT_NEAR(view->GetOffset().y, before + 100, 1);
}

}  // namespace
