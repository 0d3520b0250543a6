#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Material.h"
#include "engine/ScrollList.h"
#include "engine/Static.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include <filesystem>
#include <fstream>
#include <unistd.h>

using namespace Engine;

namespace {

class Panel : public Component {
public:
    Align Side = Align::Center;
    Ref<SceneObject> Icon;
    Ref<Text> Label;
    std::vector<Ref<Image>> Marks;
    void Describe(Fields& f) override { f("Side", Side)("Icon", Icon)("Label", Label)("Marks", Marks); }
};
Registered<Panel> panel("TestPanel");

class TemplatesTests : public testing::Test {
protected:
    std::vector<std::string> errors;
    TemplatesTests() {
        Log::Listen([this](LogLevel level, const std::string& line) {
            if (level <= LogLevel::Warning) errors.push_back(line);
        });
    }
    ~TemplatesTests() override {
        Log::Listen({});
        Scene::Clear();
        StaticBase::ClearAll();
    }
    static SceneObject* MakeCanvas() {
        SceneObject* canvas = SceneObject::Create("Canvas", nullptr, SceneObject::Kind::Rect);
        canvas->Add<Canvas>();
        return canvas;
    }
};

TEST_F(TemplatesTests, CopiesIncludeOthersAndKeepTheirOwnReferences) {
    ASSERT_TRUE(Templates::Load("Base", R"({"size": [200, 100], "children": [
        {"name": "Text", "margins": 10, "Text": {"Text": "base"}}, {"name": "Mark", "size": [20, 20], "Image": {}}]})"));
    ASSERT_TRUE(Templates::Load("Whole", R"({"is": "Base", "size": [300, 100],
        "TestPanel": {"Icon": "Mark", "Label": "Text", "Marks": ["Mark", "Row/Second"]},
        "children": [{"name": "Text", "Text": {"Size": 30}}, {"name": "Row", "children": [{"name": "Second", "Image": {}}]}]})"));
    SceneObject* canvas = MakeCanvas();
    auto* one = Templates::Instantiate<Panel>("Whole", canvas);
    auto* two = Templates::Instantiate<Panel>("Whole", canvas);
    ASSERT_TRUE(one && two);
    EXPECT_EQ(one->Icon.Get(), one->GetObject().Find("Mark"));
    EXPECT_EQ(two->Icon.Get(), two->GetObject().Find("Mark"));
    EXPECT_EQ(two->Marks[1].Get(), two->GetObject().Find("Row/Second")->Get<Image>());
    EXPECT_EQ(one->Label->GetText(), "base");
    EXPECT_EQ(one->Label->GetSize(), 30);
    EXPECT_EQ(one->Label->GetObject().GetRect()->GetWidth(), 280);
    EXPECT_TRUE(errors.empty()) << errors[0];
}

TEST_F(TemplatesTests, PlacesAreReadAsTheGuideSays) {
    const struct {
        const char* words;
        Rect place;  // from the parent's lower left corner
    } cases[] = {{R"("size": [20, 10])", {40, 20, 20, 10}},
        {R"("size": [20, 10], "anchor": "top right", "at": [-3, -2])", {87, 43, 20, 10}},
        {R"("size": [20, 10], "anchor": "top right", "pivot": "same", "at": [-3, -2])", {77, 38, 20, 10}},
        {R"("margins": [1, 2, 3, 4])", {1, 4, 96, 44}}, {R"("margins": 5)", {5, 5, 90, 40}},
        {R"("corner": [5, 6], "size": [20, 10])", {5, 34, 20, 10}},
        {R"("anchor": [0, 0, 0.5, 1], "size": [0, 0])", {0, 0, 50, 50}}};
    for (const auto& c : cases) {
        ASSERT_TRUE(Templates::Load("Placed",
            Format(R"({"size": [100, 50], "pivot": [0, 0], "children": [{"name": "A", {0}}]})",
                std::string_view(c.words))));
        const RectTransform& rect = *Templates::Instantiate("Placed")->Find("A")->GetRect();
        const Rect own = rect.GetRect();
        const Vec2 corner = rect.TransformPoint({own.x, own.y});
        EXPECT_EQ(Rect(corner.x, corner.y, own.width, own.height), c.place) << c.words;
    }
}

TEST_F(TemplatesTests, WhatIncludesAnotherChangesItAsItSays) {
    ASSERT_TRUE(Templates::Load("Base", R"({"size": [9, 9], "Image": {"Fill": 0.5}, "PointerTarget": {}, "children": [
        {"name": "Bg", "children": [{"name": "Title"}, {"name": "Mark"}]}, {"name": "Button"}]})"));
    const Material* golden = Material::Load("golden", "{}");
    ASSERT_TRUE(Templates::Load("Whole", R"({"is": "Base", "remove": ["Bg/Mark", ".PointerTarget"],
        "Image 2": {"Color": "#FF000080", "Material": "golden"}, "children": [
        {"name": "Bg/Title", "active": false}, {"name": "Shadow", "first": true, "angle": 30, "Image": {"Enabled": false}}]})"));
    SceneObject* whole = Templates::Instantiate("Whole");
    EXPECT_EQ(whole->GetChild(0)->GetName(), "Shadow");
    EXPECT_EQ(whole->GetChildCount(), 3);
    EXPECT_FALSE(whole->Find("Shadow")->Get<Image>()->IsWorking());
    EXPECT_EQ(whole->Find("Shadow")->GetTransform().GetLocalRotation(), 30);
    EXPECT_FALSE(whole->Find("Bg/Title")->IsActive());
    EXPECT_FALSE(whole->Find("Bg/Mark"));
    ASSERT_EQ(whole->GetComponents().size(), 2u);
    EXPECT_EQ(static_cast<Image*>(whole->GetComponents()[0])->GetColor(), Color());
    EXPECT_EQ(static_cast<Image*>(whole->GetComponents()[1])->GetLook().material, golden);
    EXPECT_EQ(static_cast<Image*>(whole->GetComponents()[1])->GetColor(), (Color{1, 0, 0, 128 / 255.f}));
    EXPECT_TRUE(errors.empty()) << errors[0];
}

TEST_F(TemplatesTests, TellsWhereATemplateIsWrong) {
    struct {
        const char *text, *told;
    } cases[] = {
        {R"({"children": [{"name": "A", "Imagee": {}}]})", "/A: unknown component \"Imagee\""},
        {R"({"size": [1, 1], "Image": {"Sprit": "x"}})", "unknown field \"Sprit\""},
        {R"({"TestPanel": {"Icon": "Nowhere"}})", "nothing stands at \"Nowhere\""},
        {R"({"is": "Missing"})", "there is no template \"Missing\""},
        {R"({"sise": 1})", "unknown word \"sise\""},
        {R"({"size": [1]})", "wrong \"size\""},
        {R"({"size": [1, 1], "anchor": "up left"})", "unknown anchor \"up left\""},
        {R"({"remove": ["Nothing"]})", "nothing to remove at \"Nothing\""},
        {R"({"is": "Plain", "children": [{"name": "Bg/Title"}]})", "the included template has no such child"},
        {R"({"is": "Wrong"})", "templates include one another in a circle"},
        {R"({"SpriteRenderer": {"Sprite": "lost_1"}})", "lost_1"},
        {R"({"SpriteMask": {"Sprite": "lost_2"}})", "lost_2"},
        {"{", ""},
    };
    ASSERT_TRUE(Templates::Load("Plain", "{}"));
    for (auto& c : cases) {
        errors.clear();
        const bool isSound = Templates::Load("Wrong", c.text);
        EXPECT_EQ(isSound, std::string_view(c.told).starts_with("lost")) << c.text;  // pictures may come later
        ASSERT_FALSE(errors.empty()) << c.text;
        EXPECT_NE(errors[0].find(c.told), std::string::npos) << errors[0];
    }
    EXPECT_EQ(Templates::Instantiate("NoSuchTemplate"), nullptr);
}

TEST_F(TemplatesTests, TellsOfTwoFilesWithOneName) {
    const std::string folder = testing::TempDir() + "twice-" + std::to_string(getpid());
    for (const char* inner : {"/templates/popups", "/templates/shop"}) {
        std::filesystem::create_directories(folder + inner);
        std::ofstream(folder + inner + "/Twin.json") << "{}";
    }
    Files::SetFolders(folder, "");
    EXPECT_TRUE(Templates::Has("Twin"));
    Files::SetFolders("", "");
    std::filesystem::remove_all(folder);
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("Template Twin stands twice"), std::string::npos) << errors[0];
}

TEST_F(TemplatesTests, AnEnumerationTakesNamesAndTheirNumbers) {
    struct {
        const char* text;
        Align side;
        bool told;
    } cases[] = {{R"("Left")", Align::Left, false}, {"2", Align::Right, false}, {"3", Align::Center, true},
        {"-2147483648", Align::Center, true}, {R"("Up")", Align::Center, true}};
    for (auto& c : cases) {
        errors.clear();
        Templates::Load("Sided", Format(R"({"TestPanel": {"Side": {0}}})", c.text));
        EXPECT_EQ(Templates::Instantiate<Panel>("Sided")->Side, c.side) << c.text;
        EXPECT_EQ(!errors.empty(), c.told) << c.text;
    }
}

TEST_F(TemplatesTests, CanvasFillsTheView) {
    auto* canvas = MakeCanvas()->Get<Canvas>();
    struct {
        Vec2 screen;
        float camera;
        Vec2 size;
    } cases[] = {{{1080, 1920}, 9.6f, {1080, 1920}}, {{1080, 2400}, 13.5f, {1080, 2400}},
        {{1536, 2048}, 9.6f, {1440, 1920}}, {{540, 960}, 10.8f, {1080, 1920}}};
    for (auto& c : cases) {
        Screen::SetSize(c.screen);
        Camera::SetSize(c.camera);
        Vec2 size = canvas->GetObject().GetRect()->GetSize();
        EXPECT_FLOAT_EQ(size.x, c.size.x);
        EXPECT_FLOAT_EQ(size.y, c.size.y);
        EXPECT_FLOAT_EQ(canvas->GetScale(), 2 * c.camera / c.size.y);
    }
}

TEST_F(TemplatesTests, GroupsPlaceChildrenBeforeAnyoneReads) {
    SceneObject* canvas = MakeCanvas();
    ASSERT_TRUE(Templates::Load("Row",
        R"({"size": [10, 50], "HorizontalGroup": {"Left": 5, "Right": 5, "Spacing": 10, "FitsWidth": true, "ResizesWidth": true}, "children": [
        {"name": "A", "size": [100, 40]}, {"name": "B", "size": [50, 40]}, {"name": "Words", "size": [1, 40], "Text": {"Text": "x", "Wraps": false}}]})"));
    SceneObject* row = Templates::Instantiate("Row", canvas);
    RectTransform& b = *row->Find("B")->GetRect();
    auto* text = row->Find("Words")->Get<Text>();
    float words = std::ceil(text->GetPreferredSize().x);
    EXPECT_GT(words, 10);
    EXPECT_FLOAT_EQ(b.GetAnchoredPosition().x, 5 + 100 + 10 + 25);
    EXPECT_FLOAT_EQ(row->GetRect()->GetWidth(), 180 + words);
    text->SetText("many more words");
    EXPECT_GT(row->GetRect()->GetWidth(), 180 + 3 * words);
    row->Find("A")->SetActive(false);
    EXPECT_FLOAT_EQ(b.GetAnchoredPosition().x, 5 + 25);
    row->Find("B")->GetRect()->SetWidth(80);
    EXPECT_FLOAT_EQ(b.GetAnchoredPosition().x, 5 + 40);
}

TEST_F(TemplatesTests, TextsAreMeasuredAtOnce) {
    auto* text = SceneObject::Create("T", MakeCanvas(), SceneObject::Kind::Rect)->Add<Text>();
    text->SetSize(40);
    text->SetText("Возьмите с собой");
    Vec2 one = text->GetPreferredSize(), two = text->GetPreferredSize(one.x * .7f);
    EXPECT_NEAR(one.x, 340, 60);
    EXPECT_FLOAT_EQ(two.y, one.y * 2);
    EXPECT_LT(two.x, one.x * .7f);
    text->SetText("Возьмите <size=50%>с собой</size>");
    EXPECT_LT(text->GetPreferredSize().x, one.x);
    text->SetText("a < b\nc");
    EXPECT_EQ(text->GetLines().size(), 2u);
}

TEST_F(TemplatesTests, PointersReachTheTopmostTarget) {
    SceneObject* canvas = MakeCanvas();
    std::string heard;
    auto make = [&](const char* name, Vec2 at, SceneObject* parent) {
        SceneObject* o = SceneObject::Create(name, parent, SceneObject::Kind::Rect);
        o->GetRect()->SetAnchoredPosition(at);
        auto* t = o->Add<PointerTarget>();
        auto tell = [&heard, name](const char* what) {
            return [&heard, name, what](const PointerEvent&) { heard += std::string(name) + what + " "; };
        };
        t->OnEnter.Add(tell("+")), t->OnLeave.Add(tell("-")), t->OnPress.Add(tell("p")), t->OnRelease.Add(tell("r"));
        t->OnDragBegin.Add(tell("b")), t->OnDragEnd.Add(tell("e"));
        return o;
    };
    SceneObject* a = make("A", {0, 0}, canvas);
    SceneObject* cover = SceneObject::Create("Cover", a, SceneObject::Kind::Rect);
    cover->Add<Image>();
    make("B", {200, 0}, canvas);
    auto touch = [](TouchPhase phase, float x) {
        Input::Push({0, phase, {540 + x, 960}});
        App::Frame(1 / 60.f);
    };
    touch(TouchPhase::Began, 0);
    touch(TouchPhase::Ended, 0);
    EXPECT_EQ(heard, "A+ Ap Ar A- ");
    heard.clear();
    touch(TouchPhase::Began, 0);
    touch(TouchPhase::Moved, 200);
    touch(TouchPhase::Ended, 200);
    EXPECT_EQ(heard, "A+ Ap A- B+ Ab A- Ar B- Ae ");
    a->GetTransform().SetLocalScale(0);
    EXPECT_EQ(PointerTarget::At({540, 960}), nullptr);
}

TEST_F(TemplatesTests, AListKeepsOnlyWhatIsSeen) {
    ASSERT_TRUE(Templates::Load("Cell", R"({"size": [400, 100]})"));
    ASSERT_TRUE(Templates::Load("List",
        R"({"size": [400, 450], "RectMask": {}, "ScrollView": {"Content": "Container"}, "ScrollList": {"Spacing": 10},
        "children": [{"name": "Container", "anchor": [0, 1, 1, 1], "pivot": [0.5, 1], "at": [0, 0], "size": [0, 10]}]})"));
    struct Rows final : ScrollList::Source {
        int GetNumberOfCells() override { return 1000; }
        float GetCellViewSize(int index) override { return index == 1 ? 0 : 100; }
        SceneObject* GetCellView(ScrollList& list, int index) override {
            if (std::exchange(fails, false)) throw std::runtime_error("no row");
            return list.TakeCell("Cell");
        }
        bool fails = true;
    } source;
    SceneObject* object = Templates::Instantiate("List", MakeCanvas());
    auto* list = object->Get<ScrollList>();
    list->SetSource(&source);
    EXPECT_THROW(list->Reload(), std::runtime_error);
    list->Reload();
    SceneObject* content = object->Find("Container");
    EXPECT_EQ(content->GetChildCount(), 5);
    EXPECT_FLOAT_EQ(content->GetRect()->GetHeight(), 999 * 110 - 10);
    EXPECT_FLOAT_EQ(list->FindCell(2)->GetRect()->GetAnchoredPosition().y, -160);

    list->JumpTo(500, .5f, .5f);
    ASSERT_TRUE(list->FindCell(500));
    EXPECT_NEAR(list->FindCell(500)->GetTransform().GetPosition().y, 0, .001f);
    EXPECT_LE(content->GetChildCount(), 7);

    // A drag moves it by as much as the finger, and it runs on when let go; but not when the finger rested before, and
    // only until the next touch.
    auto touch = [](TouchPhase phase, float y) {
        Input::Push({0, phase, {540, y}});
        App::Frame(1 / 60.f);
    };
    auto pass = [](int frames) {
        while (frames-- > 0) App::Frame(1 / 60.f);
    };
    object->GetTransform().SetLocalPosition({17.3f, 0, 0});  // where its edges are no round numbers
    struct {
        int rests, runs;
        float least, most;
    } drags[] = {{0, 300, 400, 2000}, {30, 300, 99, 110}, {0, 6, 120, 300}};
    for (auto [rests, runs, least, most] : drags) {
        const float before = list->GetView()->GetOffset().y;
        touch(TouchPhase::Began, 960);
        touch(TouchPhase::Moved, 1000);
        touch(TouchPhase::Moved, 1060);
        pass(rests);
        touch(TouchPhase::Ended, 1060);
        pass(runs);
        touch(TouchPhase::Began, 960);
        touch(TouchPhase::Ended, 960);
        pass(300);
        EXPECT_GE(list->GetView()->GetOffset().y, before + least) << rests << " " << runs;
        EXPECT_LE(list->GetView()->GetOffset().y, before + most) << rests << " " << runs;
    }
    EXPECT_LE(content->GetChildCount(), 7);

    // Glides to a place, tells when it is there, and keeps it when rows change; a larger view shows more at once.
    bool isThere = false;
    list->JumpTo(300, .5f, .5f, .2f, [&isThere] { isThere = true; });
    pass(5);
    EXPECT_FALSE(isThere);
    pass(10);
    EXPECT_TRUE(isThere && list->FindCell(300));
    list->Resize();
    EXPECT_TRUE(list->FindCell(300));
    object->GetRect()->SetHeight(1400);
    pass(1);
    EXPECT_TRUE(list->FindCell(306));

    // What is pulled beyond the end comes back, also when the list is closed meanwhile.
    for (bool closes : {false, true}) {
        list->Reload();
        EXPECT_TRUE(list->FindCell(0));
        touch(TouchPhase::Began, 1200);
        touch(TouchPhase::Moved, 1100);
        touch(TouchPhase::Moved, 900);
        EXPECT_LT(list->GetView()->GetOffset().y, -30);
        touch(TouchPhase::Ended, 900);
        if (closes) object->SetActive(false);
        else pass(120);
        EXPECT_NEAR(list->GetView()->GetOffset().y, 0, .1f) << closes;
    }
}

}  // namespace
