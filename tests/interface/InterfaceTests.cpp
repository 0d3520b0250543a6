/*
 * Checks separate parts of the interface by what they show after a given time, among them
 * counters, rows of children, level goals, a shake and the circle for those who wait. A test
 * usually makes an object from a template, either written in place as JSON and loaded by the
 * fixture or shipped with the game, changes it, lets time run with Pass and reads the object
 * again. The numbers expected follow from the sizes in the JSON. The last test walks through the
 * shipped templates and reports what is wrong with them by name.
 */
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "foundation/resources/Res.h"
#include "interface/InterfaceFixture.h"
#include "interface/WaitingLocker.h"
#include "interface/effects/ShakeEffectMono.h"
#include "interface/effects/TmpCounterEffect.h"
#include "interface/layout/YarLayoutGroup.h"
#include "interface/tasks/LevelTasksViews.h"

using namespace Games;
using Engine::Templates;

using InterfaceTests = InterfaceFixture;

TEST_F(InterfaceTests, CountersCountInTheirTime) {
    auto* text = Load(R"({"size": [100, 100], "Text": {}})")->Get<Engine::Text>();
    TmpCounterEffect counter;
    counter.Init(text);
    counter.SetCount(10);
    EXPECT_EQ(text->GetText(), "10");
    struct {
        // Each case counts on from where the one before ended. The text need only begin with
        // shown, so 20 to 30 may read anything from 20 to 29 after .2 seconds. A step of one is
        // there within .02 seconds and one of two within .2, while ten take longer.
        int to;
        float after;
        const char* shown;
    } cases[] = {{20, .02f, "10"}, {30, .2f, "2"}, {40, .35f, "40"}, {39, .02f, "39"}, {37, .2f, "37"},
        {1234567, .35f, "1,234"}};
    for (auto& c : cases) {
        counter.ChangeCount(c.to);
        Pass(c.after);
        EXPECT_TRUE(text->GetText().starts_with(c.shown)) << c.to << ": " << text->GetText();
        Pass(.4f);
        EXPECT_EQ(counter.GetCount(), c.to);
    }
    counter.SetCount(10);
    counter.ChangeCount(20);
    Pass(.1f);
    // Setting the number it is already counting to doesn't cut the way short.
    counter.SetCount(20);
    EXPECT_LT(counter.GetCount(), 20) << "it is on its way there";
    // Any other number does: the running count must stop, or it would write over the 5 within the
    // next .4 seconds.
    counter.SetCount(5);
    Pass(.4f);
    EXPECT_EQ(text->GetText(), "5");
    TmpLimitedCounterEffect limited;
    limited.Init(text, "[num] of [limit]");
    limited.SetLimit(1500);
    limited.SetCount(3);
    EXPECT_EQ(text->GetText(), "3 of 1,500");
}

TEST_F(InterfaceTests, FlowingChildrenBeginNewRows) {
    // Gives the child's left and upper edge, measured from the group's upper left corner with y
    // pointing down. B has its centre at (160, -20) and a size of 100 by 40, so at is (110, -40)
    // and the result (110, 0).
    auto place = [](Engine::SceneObject* group, int child) {
        const Engine::RectTransform& rect = *group->GetChild(child)->GetRect();
        Engine::Vec2 at = rect.GetAnchoredPosition() - rect.GetSize() * .5f;
        return Engine::Vec2(at.x, -at.y - rect.GetHeight());
    };
    // A and B fill 210 of 250. C would end at 320, so it begins a row at 40 + 5 = 45. D is wider
    // than the group, is cut to 250 and has the row at 90 to itself.
    Engine::SceneObject* group =
        Load(R"({"size": [250, 300], "YarLayoutGroup": {"SpacingX": 10, "SpacingY": 5}, "children": [
        {"name": "A", "size": [100, 40]}, {"name": "B", "size": [100, 40]}, {"name": "C", "size": [100, 40]}, {"name": "D", "size": [900, 40]}]})");
    EXPECT_EQ(place(group, 1), Engine::Vec2(110, 0));
    EXPECT_EQ(place(group, 2), Engine::Vec2(0, 45));
    EXPECT_FLOAT_EQ(group->GetChild(3)->GetRect()->GetWidth(), 250);
    EXPECT_EQ(place(group, 3), Engine::Vec2(0, 90));

    // A row of 250 takes two of these children, as a third would end at 270, so five would need
    // three rows. Only two are allowed, and the width the group ends with is its own, not the 250
    // of the template.
    group = Load(R"({"size": [250, 300], "YarLayoutGroup": {"SpacingX": 120, "MaxLinesCount": 2}, "children": [
        {"name": "1", "size": [10, 10]}, {"name": "2", "size": [10, 10]}, {"name": "3", "size": [10, 10]}, {"name": "4", "size": [10, 10]}, {"name": "5", "size": [10, 10]}]})");
    EXPECT_FLOAT_EQ(group->GetRect()->GetWidth(), 240);
}

TEST_F(InterfaceTests, GoalsShowWhatIsMissingOrATick) {
    Engine::SceneObject* panel = Templates::Instantiate("GlintmereM3TasksPanel", Game::Interfaces->Panels());
    auto* views = panel->GetBelow<LevelTasksViews>();
    Engine::SceneObject* grid = views->GetObject().Find("Grid");
    for (int count : {1, 3, 6}) {
        views->SetCountVisible(count);
        int shown = 0;
        for (Engine::SceneObject* child : grid->GetChildren()) shown += child->IsActive();
        EXPECT_EQ(shown, count);
        // All fit between the moves and the raccoon.
        Engine::Rect room = views->GetObject().GetRect()->GetRect();
        Engine::RectTransform& last = *grid->GetChild(count - 1)->GetRect();
        // The right edge of the last visible goal is taken into the coordinates of the whole view,
        // so that a scale of the grid or of the goal counts as well.
        float right = views->GetTransform().InverseTransformPoint(last.TransformPoint({last.GetRect().Right(), 0})).x;
        EXPECT_LE(right, room.Right() + .01f) << count;
    }
    LevelTaskView* view = views->FindTaskView(0);
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    for (const char* picture : {"icon_coin", "mascot_raccoon"}) {
        view->SetTexture(picture);
        const Engine::RectTransform& icon = *view->GetObject().Find("Icon")->GetRect();
        // Size and scale count only together, as pictures of different shapes are brought to one
        // visible height of 112.
        EXPECT_NEAR(icon.GetHeight() * icon.GetLocalScale().y, 112, .1f) << picture << " is as high as others";
    }
    // Six goals have the indexes 0 to 5; one past them gives null and no error.
    EXPECT_EQ(views->FindTaskView(6), nullptr);
    Engine::SceneObject *tick = view->GetObject().Find("MarkCompleted"), *number = view->GetObject().Find("Count");
    view->SetCount(5, false);
    EXPECT_TRUE(number->IsActive() && !tick->IsActive());
    // The bounce moves the scale away from this value and has to bring it back, or the goal would
    // grow or shrink with every hit.
    const float usual = view->GetTransform().GetLocalScale().x;
    view->SetCount(4, true);
    Pass(.1f);
    EXPECT_NE(view->GetTransform().GetLocalScale().x, usual) << "it gives when something lands on it";
    Pass(1);
    EXPECT_FLOAT_EQ(view->GetTransform().GetLocalScale().x, usual);
    view->SetCompleted(true);
    EXPECT_TRUE(!number->IsActive() && tick->IsActive());
    // The tick comes in at 1.8 times its size and shrinks to 1 within the time passed below.
    EXPECT_FLOAT_EQ(tick->GetTransform().GetLocalScale().x, 1.8f);
    Pass(.2f);
    const Engine::SceneObject* sparks = Engine::Scene::Find("m3_goals_complete");
    ASSERT_TRUE(sparks);
    // Depth is left out: only the place on the screen has to agree.
    EXPECT_LT((sparks->GetTransform().GetPosition() - tick->GetTransform().GetPosition()).XY().Length(), .5f);
    Pass(1);
    EXPECT_FLOAT_EQ(tick->GetTransform().GetLocalScale().x, 1);
    EXPECT_EQ(tick->Get<Engine::Image>()->GetAlpha(), 1);
    view->SetMarkAndCountVisible(false);
    EXPECT_TRUE(!number->IsActive() && !tick->IsActive());
}

TEST_F(InterfaceTests, BlastsShakeLongerNotTwice) {
    auto* object = Engine::SceneObject::Create("Board");
    auto* shake = object->Add<ShakeEffectMono>();
    shake->TryPlay(.2f, .1f);
    Pass(.1f);
    EXPECT_NE(object->GetTransform().GetPosition(), Engine::Vec3());
    // This one starts at .1 and lasts .2 seconds, so the shake has to go on until .3. It still
    // plays at .25, when the first alone would be over, and has ended at .4.
    shake->TryPlay(.2f, .05f);
    Pass(.15f);
    EXPECT_TRUE(shake->Playing());
    Pass(.15f);
    EXPECT_FALSE(shake->Playing());
    // The place must be exactly the old one. A second shake that took the shaken place for the
    // place of rest would leave the board askew.
    EXPECT_EQ(object->GetTransform().GetPosition(), Engine::Vec3());
}

TEST_F(InterfaceTests, WhoWaitsLongSeesACircleUntilTheWaitIsOver) {
    Res::Require("");  // the catalogue
    WaitingLocker waiting("test");
    auto turns = [] { return Game::Interfaces->Panels()->Find("LoadingIcon") != nullptr; };
    auto isDark = [] {
        const Engine::SceneObject* dark = Game::Interfaces->Panels()->Find("BlackBottom");
        if (!dark || !dark->IsActive()) return false;
        const Engine::Color color = dark->Get<Engine::Image>()->GetColor();
        // The dark counts only if it is both nearly black and opaque enough to be seen.
        return color.a > .3f && color.r + color.g + color.b < .5f;
    };
    // Half a second locks the input but shows nothing; two seconds bring the circle and the dark.
    // The third round shows that they come again after having gone once.
    for (float seconds : {.5f, 2.f, 2.f}) {
        waiting.Lock();
        Pass(seconds);
        EXPECT_TRUE(Game::Mouse->Locked());
        EXPECT_EQ(turns(), seconds > 1);
        EXPECT_EQ(isDark(), seconds > 1);
        // Locks don't add up: the single Unlock below ends both.
        if (turns()) waiting.Lock(), Pass(2);  // one more thing to wait for
        waiting.Unlock();
        Pass(2);
        EXPECT_FALSE(Game::Mouse->Locked());
        EXPECT_FALSE(turns() || isDark()) << "after " << seconds;
    }
}

TEST_F(InterfaceTests, TheHomeScreensPhotoFitsTheScreenAlsoWhenAPhoneIsFolded) {
    LoadPictures();
    Engine::SceneObject* photo = Templates::Instantiate("HomeScreenSectionPhoto");
    // The first photo stands through all three sizes and has to adapt to each, while a fresh one
    // is made at every size to compare with.
    for (Engine::Vec2 screen : {Engine::Vec2(1536, 2048), Engine::Vec2(1080, 2640), Engine::Vec2(1080, 1920)}) {
        Engine::Screen::SetSize(screen);
        Pass(1);
        const Engine::Rect frame = photo->Need<Engine::SpriteRenderer>("Border")->GetBounds();
        Engine::SceneObject* next = Templates::Instantiate("HomeScreenSectionPhoto");
        EXPECT_NEAR(next->Need<Engine::SpriteRenderer>("Border")->GetBounds().width, frame.width, .2f)
            << "the next one comes as large";
        next->Destroy();
        EXPECT_GT(frame.x, Engine::Camera::GetView().x) << screen.y;
        EXPECT_LT(frame.Right(), Engine::Camera::GetView().Right()) << screen.y;
        EXPECT_GT(frame.width, Engine::Camera::GetView().width * .6f) << screen.y;
    }
}

TEST_F(InterfaceTests, EachLayerLiesOverWhatItMustntHideBehind) {
    const InterfacesManager& all = *Game::Interfaces;
    int below = 0;  // the board
    // Listed from the lowest to the highest. Two equal layers fail as well, since the order
    // between them would be left open.
    for (const Engine::Canvas* canvas :
        {all.CanvasM3Panels(), all.Canvas(), all.CanvasNavigationPanels(), all.CanvasTooltips(), all.CanvasLoot()}) {
        EXPECT_GT(int(canvas->GetLayer()), below) << canvas->GetObject().GetName();
        below = int(canvas->GetLayer());
    }
}

TEST_F(InterfaceTests, ATemplatesTextIsTranslated) {
    Game::Texts->Read(R"({"List": [{"Id": "Greeting", "Text": "Привет"}]})");
    // The translation has to be in place as soon as the object is made; no time passes before the
    // text is read.
    const auto* text = Load(R"({"Text": {"Text": "Hello"}, "LocalizedText": {"Id": "Greeting"}})");
    EXPECT_EQ(text->Get<Engine::Text>()->GetText(), "Привет");
}

// Whoever adds a template hears of its mistakes here.
TEST_F(InterfaceTests, AllShippedTemplatesAreSound) {
    LoadPictures();
    int count = 0;
    for (const std::string& path : Engine::Files::ListShipped("templates", ".json")) {
        // Turns a path such as templates/Plain.json into the id Plain: cut after the last slash,
        // then take off the five characters of .json.
        std::string id = path.substr(path.rfind('/') + 1);
        id.resize(id.size() - 5);
        Engine::SceneObject* original = Templates::Find(id);
        ASSERT_TRUE(original) << id;
        original->Each<Engine::Image>([&id](Engine::Image& image) {
            // The image writes out its fields, and so gives the sprite name it was told. A name
            // without a sprite behind it is a mistake; an empty one is allowed.
            Engine::Fields f(Engine::Fields::Mode::Write, id);
            f.Written = Engine::Json::Object();
            image.Describe(f);
            const std::string& sprite = f.Written["Sprite"].Text();
            EXPECT_TRUE(sprite.empty() || image.GetSprite()) << id << ": there is no sprite " << sprite;
        });
        count++;
    }
    // If the listing came back empty, the loop would check nothing and still pass.
    EXPECT_GT(count, 30);
    for (const std::string& error : errors) ADD_FAILURE() << error;
}
