#include "core/GameTest.h"
#include "core/KeysManager.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Camera.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/Templates.h"
#include "foundation/tweens/YarTween.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include "interface/buttons/BtnOnOff.h"
#include "interface/buttons/YarButton.h"
#include "interface/controls/InputField.h"
#include "interface/effects/ShakeEffectMono.h"
#include "interface/effects/TmpCounterEffect.h"
#include "interface/layout/YarLayoutGroup.h"
#include "interface/panels/PanelsList.h"
#include "interface/popups/Popup.h"
#include "interface/tasks/LevelTasksViews.h"

using namespace Games;
using Engine::Templates;

namespace {

class InterfaceTests : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        InitInterface();
        Game::Interfaces->SafeArea.Update();
    }
    void Step() {
        Engine::App::Frame(1 / 60.f);
        Game::Update();
    }
    void Wait(float seconds) {
        for (int i = 0; i < std::lround(seconds * 60); i++) Step();
    }
    void Touch(Engine::TouchPhase phase, Engine::Vec2 at, int finger = 0) {
        Engine::Input::Push({finger, phase, at});
        Step();
    }
    static Engine::SceneObject* Load(const char* json) {
        EXPECT_TRUE(Templates::Load("Mine", json));
        return Templates::Instantiate("Mine", Game::Interfaces->Panels());
    }
};

constexpr Engine::Vec2 Middle{540, 960}, Away{540, 300};
using enum Engine::TouchPhase;

TEST_F(InterfaceTests, AButtonClicksByTheRules) {
    auto* button = Load(R"({"is": "Button"})")->Get<YarButton>();
    std::string heard;
    button->OnClickListenersWithName.Add([&heard](Engine::SceneObject* o) { heard += o->GetName() + " "; });
    button->OnClickListeners.Add([&heard] { heard += "click "; });
    button->OnClickDisabledListeners.Add([&heard] { heard += "disabled "; });
    auto scale = [button] { return button->GetImage()->GetTransform().GetLocalScale().x; };
    auto tap = [&] {
        heard.clear();
        Touch(Began, Middle);
        Touch(Ended, Middle);
        return heard;
    };
    EXPECT_EQ(tap(), "Mine click ");

    heard.clear();  // slides off, and back
    Touch(Began, Middle);
    Wait(.1f);
    EXPECT_FLOAT_EQ(scale(), .94f);
    EXPECT_GT(button->GetImage()->GetLook().highlight, 0);
    Touch(Moved, Away);
    Touch(Ended, Away);
    EXPECT_EQ(heard, "");
    Wait(.2f);
    EXPECT_FLOAT_EQ(scale(), 1);
    Touch(Began, Middle);
    Touch(Moved, Away);
    Touch(Moved, Middle);
    Touch(Ended, Middle);
    EXPECT_EQ(heard, "Mine click ");

    button->SetText("Pause");
    for (const char* caption : {"Pause", "Ok"}) {  // written while the finger is on it
        heard.clear();
        Touch(Began, Middle);
        button->SetText(caption);
        Touch(Ended, Middle);
        EXPECT_EQ(heard, caption == std::string("Ok") ? "" : "Mine click ") << caption;
        EXPECT_EQ(button->State(), YarButtonState::Normal);
    }

    heard.clear();  // a second finger means nothing
    Touch(Began, Away, 0);
    Touch(Began, Middle, 1);
    Touch(Ended, Middle, 1);
    Touch(Ended, Away, 0);
    EXPECT_EQ(heard, "");

    button->SetDisabled(true);
    EXPECT_EQ(tap(), "disabled ");
    EXPECT_EQ(button->GetImage()->GetLook().grayscale, 1);
    button->SetDisabled(false);
    button->SetFakeDisabled(true);
    EXPECT_EQ(tap(), "Mine click ");
    EXPECT_EQ(button->State(), YarButtonState::Disabled);

    MouseLocker locker("test");
    locker.Lock();
    EXPECT_EQ(tap(), "");
    locker.Unlock();
    EXPECT_EQ(tap(), "Mine click ");
}

TEST_F(InterfaceTests, AButtonInAListScrollsItInsteadOfClicking) {
    auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
        {"name": "Content", "size": [400, 2000], "children": [{"is": "Button", "name": "B"}]}]})")
                     ->Get<Engine::ScrollView>();
    auto* button = view->GetContent()->Find("B")->Get<YarButton>();
    button->SetScrollRect(view);
    int clicks = 0;
    button->OnClickListeners.Add([&clicks] { clicks++; });
    float before = view->GetOffset().y;
    Touch(Began, Middle);
    Touch(Moved, Middle + Engine::Vec2(0, 60));
    Touch(Ended, Middle + Engine::Vec2(0, 60));
    EXPECT_EQ(clicks, 0);
    EXPECT_GE(view->GetOffset().y, before + 59);
    EXPECT_EQ(button->State(), YarButtonState::Normal);
    for (bool runsOn : {true, false}) {
        EXPECT_EQ(view->RunsOn(), runsOn);
        Touch(Began, Middle);
        Touch(Ended, Middle);
        EXPECT_EQ(clicks, runsOn ? 0 : 1) << "a finger that stops the list presses nothing";
    }
}

TEST_F(InterfaceTests, AFlickedListGlidesAsFarAtAnyFrameRate) {
    for (int rate : {20, 30, 60, 90, 120})
        for (bool endMoves : {false, true}) {  // the last piece of the way may be told only as the finger leaves
            auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
                {"name": "Content", "size": [400, 9000]}]})")
                             ->Get<Engine::ScrollView>();
            Engine::Vec2 place = Middle;
            auto frame = [&](Engine::TouchPhase phase) {
                Engine::Input::Push({0, phase, place});
                Engine::App::Frame(1 / float(rate));
            };
            const float before = view->GetOffset().y;
            frame(Began);
            const int frames = rate / 10;  // a tenth of a second
            for (int i = 1; i <= frames; i++) {
                place.y += 300.f / float(frames);
                frame(endMoves && i == frames ? Ended : Moved);
            }
            if (!endMoves) frame(Ended);
            for (int i = 0; i < rate * 4; i++) Engine::App::Frame(1 / float(rate));
            EXPECT_NEAR(view->GetOffset().y - before, 1600, 60) << rate << endMoves;
            view->GetObject().Destroy();
        }
}

TEST_F(InterfaceTests, TwoThumbsTakeTurnsAtAList) {
    auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
        {"name": "Content", "size": [400, 2000]}]})")
                     ->Get<Engine::ScrollView>();
    const Engine::Vec2 way{0, 60};
    Touch(Began, Middle, 0);
    Touch(Moved, Middle + way, 0);
    Touch(Began, Middle, 1);
    Touch(Moved, Middle + way, 1);
    Touch(Ended, Middle + way, 0);
    const float before = view->GetOffset().y;
    Touch(Moved, Middle + way * 2, 1);
    EXPECT_NEAR(view->GetOffset().y, before + way.y, 1) << "the second goes on when the first leaves";
}

TEST_F(InterfaceTests, AFingerGoesOnFromWhereItsListIsPut) {
    auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
        {"name": "Content", "size": [400, 2000]}]})")
                     ->Get<Engine::ScrollView>();
    view->ScrollTo({0, 900}, 0);
    Touch(Began, Middle);
    Touch(Moved, Middle + Engine::Vec2(0, 60));
    view->ScrollTo({}, 0);  // another page comes
    Touch(Moved, Middle + Engine::Vec2(0, 70));
    EXPECT_NEAR(view->GetOffset().y, 10, 1);
    view->ScrollTo({0, 500}, .2f);
    Wait(.3f);
    EXPECT_NEAR(view->GetOffset().y, 500, 1) << "though the finger is still there";
    Touch(Ended, Middle);

    view->ScrollTo({}, 0);
    Touch(Began, Middle);
    for (int i = 1; i <= 10; i++) Touch(Moved, Middle - Engine::Vec2(0, 30.f * float(i)));
    Touch(Ended, Middle - Engine::Vec2(0, 300));
    const float caught = view->GetOffset().y;
    EXPECT_LT(caught, -50) << "beyond its end";
    Touch(Began, Middle);
    Touch(Moved, Middle - Engine::Vec2(0, 20));
    EXPECT_NEAR(view->GetOffset().y, caught, 20) << "caught while it springs back";
}

TEST_F(InterfaceTests, AButtonLetsGoWhateverBecomesOfItsFinger) {
    auto* view = Load(R"({"size": [400, 400], "ScrollView": {"Content": "Content"}, "children": [
        {"name": "Content", "size": [400, 2000], "children": [{"is": "Button", "name": "B"}]},
        {"name": "Cover", "active": false, "margins": 0, "Image": {}}]})")
                     ->Get<Engine::ScrollView>();
    auto* button = view->GetContent()->Find("B")->Get<YarButton>();
    Engine::SceneObject* cover = view->GetObject().Find("Cover");
    int clicks = 0;
    button->OnClickListeners.Add([&clicks] { clicks++; });
    MouseLocker locker("test");

    const Engine::Vec2 start = view->GetOffset();
    enum { Rests, Drags, Canceled };
    for (bool locksAtOnce : {false, true})
        for (int finger : {Rests, Drags, Canceled}) {
            if (finger == Drags) button->SetScrollRect(view);
            Touch(Began, Middle);
            if (finger == Drags) Touch(Moved, Middle + Engine::Vec2(0, 60));
            if (finger != Canceled) locker.Lock();
            if (!locksAtOnce) Wait(.1f);
            Touch(finger == Canceled ? Engine::TouchPhase::Canceled : Ended, Middle);
            locker.Unlock();
            EXPECT_EQ(button->State(), YarButtonState::Normal) << finger << locksAtOnce;
            EXPECT_EQ(clicks, 0) << finger << locksAtOnce;
            view->ScrollTo(start, 0);
            Wait(.2f);
            Touch(Began, Middle);
            Touch(Ended, Middle);
            EXPECT_EQ(std::exchange(clicks, 0), 1) << "it works as before";
        }

    // What comes over a finger that rests takes its release, also when nobody listened as it came.
    Touch(Began, Middle);
    cover->SetActive(true);
    locker.Lock();
    Engine::App::Frame(1 / 60.f);
    locker.Unlock();
    Touch(Ended, Middle);
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(button->State(), YarButtonState::Normal);
}

TEST_F(InterfaceTests, WhatWasTypedCountsBeforeTheNextTouchFindsItsTarget) {
    auto* field = Load(R"({"is": "DevField", "at": [0, 300]})")->Get<InputField>();
    YarButton* button = nullptr;
    int clicks = 0;
    auto fill = [&] {
        if (button) button->GetObject().Destroy();
        button = Templates::Instantiate("Button", Game::Interfaces->Panels())->Get<YarButton>();
        button->OnClickListeners.Add([&clicks] { clicks++; });
    };
    fill();
    int ends = 0;
    field->OnEndListeners.Add([&fill, &ends](const std::string&) { ends++, fill(); });
    field->Click();
    Touch(Began, Middle);
    Touch(Ended, Middle);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(clicks, 1) << "the button that the panel is given for the new text";
}

TEST_F(InterfaceTests, PanelsSlideInAndOutTogether) {
    ASSERT_TRUE(
        Templates::Load("TopPanel", R"({"anchor": "top", "pivot": "same", "at": [0, -20], "size": [100, 80]})"));
    ASSERT_TRUE(
        Templates::Load("LeftPanel", R"({"anchor": "left", "pivot": "same", "at": [10, 0], "size": [100, 80]})"));
    Panel top("TopPanel"), left("LeftPanel");
    top.SetHidingAlign(PanelHidingAlign::Top);
    int appeared = 0, disappeared = 0;
    {
        PanelsList list("List", false);
        list.Add(&top);
        list.Add(&left);
        list.OnAppearCompleteListeners.Add([&appeared] { appeared++; });
        list.OnDisappearCompleteListeners.Add([&disappeared] { disappeared++; });
        list.Open();
        EXPECT_TRUE(Game::Mouse->Locked());
        EXPECT_FLOAT_EQ(top.Transform()->GetAnchoredPosition().y, -20 + 80 + 40);
        EXPECT_FLOAT_EQ(left.Transform()->GetAnchoredPosition().x, 10 - 110);
        Wait(.3f);
        EXPECT_FALSE(Game::Mouse->Locked());
        EXPECT_EQ(appeared, 1);
        EXPECT_FLOAT_EQ(top.Transform()->GetAnchoredPosition().y, -20);

        Engine::Screen::SetSafeArea({0, 0, 1080, 1820});
        Step();
        EXPECT_FLOAT_EQ(list.SceneObject()->GetRect()->GetHeight(), 1820);
        Engine::Screen::SetSize({1536, 2048});
        Step();

        list.Close();
        Wait(.05f);
        list.Open();  // turns back from where it is
        Wait(.3f);
        EXPECT_EQ(appeared, 2);
        EXPECT_EQ(disappeared, 0);
        EXPECT_FLOAT_EQ(top.Transform()->GetAnchoredPosition().y, -20) << "it keeps to its edge";
        list.CloseFast();
        EXPECT_EQ(disappeared, 1);
        EXPECT_FALSE(top.SceneObject()->IsActive());
        EXPECT_FALSE(Game::Mouse->Locked());
    }
    EXPECT_TRUE(errors.empty()) << errors[0];
}

TEST_F(InterfaceTests, APanelChangesItsLookWhileItShows) {
    struct Changing : Panel {
        using Panel::Panel;
        using Panel::SetPrefab;
    } panel("Plain");
    ASSERT_TRUE(Templates::Load("Plain", R"({"anchor": "top", "at": [0, -20], "size": [100, 80]})"));
    ASSERT_TRUE(Templates::Load("Festive", R"({"anchor": "top", "at": [0, -50], "size": [100, 80]})"));
    panel.SetParent(Game::Interfaces->Panels());
    panel.Show(.1f);
    Wait(.3f);
    auto* above = Engine::SceneObject::Create("Above", Game::Interfaces->Panels());
    panel.SetPrefab("Festive");
    panel.Appear(.1f);
    Wait(.3f);
    EXPECT_FALSE(Engine::Scene::Find("Plain"));
    EXPECT_EQ(panel.SceneObject()->GetName(), "Festive");
    EXPECT_EQ(panel.Transform()->GetAnchoredPosition().y, -50);
    EXPECT_LT(panel.SceneObject()->GetSiblingIndex(), above->GetSiblingIndex());
}

TEST_F(InterfaceTests, APanelHidesByCanvasUnits) {
    Engine::Screen::SetSize({2160, 3840});
    Engine::Screen::SetSafeArea({0, 0, 2160, 3640});
    Step();
    ASSERT_TRUE(
        Templates::Load("TopPanel", R"({"anchor": "top", "pivot": "same", "at": [0, -20], "size": [100, 80]})"));
    Panel top("TopPanel");
    top.SetHidingAlign(PanelHidingAlign::Top);
    PanelsList list("List", false);
    list.Add(&top);
    list.Open();
    EXPECT_NEAR(top.Transform()->GetAnchoredPosition().y, -20 + 80 + 40 + 100, .1f) << "200 pixels are 100 units";
    Wait(.3f);
    list.CloseFast();
}

TEST_F(InterfaceTests, AnOpenListOpensOnceAndAClosedOneIgnoresPopups) {
    struct Counted : Panel {
        using Panel::Panel;
        int listening = 0;
        void Appear(float duration) override { listening++, Panel::Appear(duration); }
        void Disappear(float duration) override { listening--, Panel::Disappear(duration); }
    };
    ASSERT_TRUE(Templates::Load("TopPanel", R"({"anchor": "top", "size": [100, 80]})"));
    Counted panel("TopPanel");
    PanelsList list("List", false);
    int appeared = 0;
    list.OnAppearCompleteListeners.Add([&appeared] { appeared++; });
    list.Add(&panel);
    auto popup = [this] {
        Game::Popups->IncCountOpened();
        Wait(.3f);
        Game::Popups->DecCountOpened();
        Wait(.3f);
    };
    list.SetAutoHideByPopups(true);
    popup();
    EXPECT_FALSE(list.Appeared());
    list.Open();
    Wait(.3f);
    list.Open();
    Wait(.3f);
    EXPECT_EQ(appeared, 2);
    EXPECT_EQ(panel.listening, 1);
    popup();
    EXPECT_EQ(panel.listening, 1) << "it comes back";
    list.CloseFast();
    list.SetAutoHideByPopups(true);
    popup();
    EXPECT_FALSE(list.Appeared());
}

TEST_F(InterfaceTests, TheSafeAreaIsTheSameOnBothSides) {
    Engine::Screen::SetSize({1080, 2340});
    Engine::Screen::SetSafeArea({30, 0, 1040, 2240});
    SafeArea area;
    int changes = 0;
    area.OnChangeListeners.Add([&changes] { changes++; });
    area.Update();
    area.Update();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(area.CenterArea, (Engine::Rect{30, 100, 1020, 2140}));
    EXPECT_EQ(area.AnchorMin.y, 0);
    EXPECT_FLOAT_EQ(area.AnchorMax.y, 1 - 100 / 2340.f);
    EXPECT_TRUE(area.Contains({30, 100}));
    EXPECT_FALSE(area.Contains({1050, 500}));
}

TEST_F(InterfaceTests, CountersCountInTheirTime) {
    auto* text = Load(R"({"size": [100, 100], "Text": {}})")->Get<Engine::Text>();
    TmpCounterEffect counter;
    counter.Init(text);
    counter.SetCount(10);
    EXPECT_EQ(text->GetText(), "10");
    struct {
        int to;
        float after;
        const char* shown;
    } cases[] = {{20, .02f, "10"}, {30, .2f, "2"}, {40, .35f, "40"}, {39, .02f, "39"}, {37, .2f, "37"},
        {1234567, .35f, "1,234"}};
    for (auto& c : cases) {
        counter.ChangeCount(c.to);
        Wait(c.after);
        EXPECT_TRUE(text->GetText().starts_with(c.shown)) << c.to << ": " << text->GetText();
        Wait(.4f);
        EXPECT_EQ(counter.GetCount(), c.to);
    }
    counter.SetCount(10);
    counter.ChangeCount(20);
    Wait(.1f);
    counter.SetCount(20);
    EXPECT_LT(counter.GetCount(), 20) << "it is on its way there";
    counter.SetCount(5);
    Wait(.4f);
    EXPECT_EQ(text->GetText(), "5");
    TmpLimitedCounterEffect limited;
    limited.Init(text, "[num] of [limit]");
    limited.SetLimit(1500);
    limited.SetCount(3);
    EXPECT_EQ(text->GetText(), "3 of 1,500");
}

TEST_F(InterfaceTests, FlowingChildrenBeginNewRows) {
    auto place = [](Engine::SceneObject* group, int child) {
        const Engine::RectTransform& rect = *group->GetChild(child)->GetRect();
        Engine::Vec2 at = rect.GetAnchoredPosition() - rect.GetSize() * .5f;
        return Engine::Vec2(at.x, -at.y - rect.GetHeight());
    };
    Engine::SceneObject* group =
        Load(R"({"size": [250, 300], "YarLayoutGroup": {"SpacingX": 10, "SpacingY": 5}, "children": [
        {"name": "A", "size": [100, 40]}, {"name": "B", "size": [100, 40]}, {"name": "C", "size": [100, 40]}, {"name": "D", "size": [900, 40]}]})");
    EXPECT_EQ(place(group, 1), Engine::Vec2(110, 0));
    EXPECT_EQ(place(group, 2), Engine::Vec2(0, 45));
    EXPECT_FLOAT_EQ(group->GetChild(3)->GetRect()->GetWidth(), 250);
    EXPECT_EQ(place(group, 3), Engine::Vec2(0, 90));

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
        float right = views->GetTransform().InverseTransformPoint(last.TransformPoint({last.GetRect().Right(), 0})).x;
        EXPECT_LE(right, room.Right() + .01f) << count;
    }
    LevelTaskView* view = views->FindTaskView(0);
    EXPECT_EQ(views->FindTaskView(6), nullptr);
    Engine::SceneObject *tick = view->GetObject().Find("MarkCompleted"), *number = view->GetObject().Find("Count");
    view->SetCount(5, false);
    EXPECT_TRUE(number->IsActive() && !tick->IsActive());
    view->SetCompleted(true);
    EXPECT_TRUE(!number->IsActive() && tick->IsActive());
    EXPECT_FLOAT_EQ(tick->GetTransform().GetLocalScale().x, 1.8f);
    Wait(1.1f);
    EXPECT_FLOAT_EQ(tick->GetTransform().GetLocalScale().x, 1);
    view->SetMarkAndCountVisible(false);
    EXPECT_TRUE(!number->IsActive() && !tick->IsActive());
}

TEST_F(InterfaceTests, BlastsShakeLongerNotTwice) {
    auto* object = Engine::SceneObject::Create("Board");
    auto* shake = object->Add<ShakeEffectMono>();
    shake->TryPlay(.2f, .1f);
    Wait(.1f);
    EXPECT_NE(object->GetTransform().GetPosition(), Engine::Vec3());
    shake->TryPlay(.2f, .05f);
    Wait(.15f);
    EXPECT_TRUE(shake->Playing());
    Wait(.15f);
    EXPECT_FALSE(shake->Playing());
    EXPECT_EQ(object->GetTransform().GetPosition(), Engine::Vec3());
}

class TestPopup : public Popup {
public:
    std::string Heard;
    bool Late = false;  // it loads until somebody calls OnLoadComplete
    void Load() override {
        if (!Late) Popup::Load();
    }
    void OnBlackScreenClick() override { Heard += "aside "; }
    void OnKeyBackClick() override { Heard += "back "; }
};

TEST_F(InterfaceTests, PopupsLieOnOneAnother) {
    ASSERT_TRUE(Templates::Load(
        "TestPopup", R"({"margins": 0, "children": [{"name": "Window", "size": [400, 400], "Image": {}}]})"));
    Game::KeysManager->UnLock(Engine::Key::Back);
    std::string counts;
    Game::Popups->OnChangeListeners.Add([&counts] { counts += std::to_string(Game::Popups->CountOpened()); });
    Game::Popups->OnCloseAllListeners.Add([&counts] { counts += "."; });
    auto open = [this] {
        auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
        popup->LoadAndShow();
        EXPECT_TRUE(Game::Mouse->Locked());
        for (int i = 0; i < 100 && Game::Mouse->Locked(); i++) Step();
        return popup;
    };
    auto back = [this] {
        Engine::Input::PushKey(Engine::Key::Back, true), Step();
        Engine::Input::PushKey(Engine::Key::Back, false), Step();
    };
    TestPopup *first = open(), *second = open();
    EXPECT_FALSE(InterfaceLocker::Empty());
    EXPECT_GT(second->SceneObject()->GetSiblingIndex(), first->SceneObject()->GetSiblingIndex() + 1);
    back();
    Touch(Began, Away);
    Touch(Moved, Away + Engine::Vec2(60, 0));
    Touch(Ended, Away + Engine::Vec2(60, 0));
    EXPECT_EQ(second->Heard, "back ") << "a swipe isn't meant for the dark";
    Touch(Began, Away);
    Touch(Ended, Away);
    EXPECT_EQ(first->Heard, "");
    EXPECT_EQ(second->Heard, "back aside ");
    second->Hide([&counts] { counts += "gone"; });
    Wait(.2f);
    Touch(Began, Away);
    Touch(Ended, Away);
    EXPECT_EQ(first->Heard, "") << "a double tap closes one popup";
    Wait(.4f);
    back();
    EXPECT_EQ(first->Heard, "back ");
    EXPECT_EQ(open(), second);  // it waited
    TestPopup* third = open();
    for (TestPopup* popup : {second, third}) popup->Hide();
    Wait(.3f);
    EXPECT_EQ(first->SceneObject()->Get<Engine::CanvasGroup>()->GetAlpha(), 1) << "nothing covers it any more";
    first->Hide();
    Wait(.2f);
    EXPECT_EQ(counts, "121gone23210.");
    EXPECT_TRUE(InterfaceLocker::Empty());
}

TEST_F(InterfaceTests, AnImpatientTapDoesntPressAPopupThatLoadedSlowly) {
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
    popup->Late = true;
    popup->LoadAndShow();
    Wait(2);
    popup->OnLoadComplete();
    Wait(.3f);
    EXPECT_TRUE(Game::Mouse->Locked()) << "it has only just come";
    auto hammer = [this](int taps) {
        bool heard = false;
        for (int i = 0; i < taps; i++) {
            Touch(Began, Middle);
            Touch(Ended, Middle);
            Wait(.2f);
            heard |= !Game::Mouse->Locked();
        }
        return heard;
    };
    EXPECT_FALSE(hammer(3)) << "nor to a thumb that hammers";
    EXPECT_TRUE(hammer(5)) << "by now it means what it sees";
}

TEST_F(InterfaceTests, TheDarkStaysWhilePopupsFollowOneAnotherAndFadesWhenAllClose) {
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    auto darkness = [] {
        float light = 1;
        for (Engine::SceneObject* object : Game::Interfaces->Panels()->GetChildren()) {
            if (object->GetName() != "BlackScreen" || !object->IsActive()) continue;
            auto* group = object->Get<Engine::CanvasGroup>();
            light *= 1 - object->Need<Engine::Image>()->GetColor().a * (group ? group->GetAlpha() : 1);
        }
        return 1 - light;
    };
    auto open = [](bool late = false) {
        auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
        popup->Late = late;
        popup->LoadAndShow();
        return popup;
    };
    TestPopup* first = open();
    Wait(.5f);
    TestPopup* second = open();
    auto stays = [&] {
        for (int i = 0; i < 30; i++) {
            Step();
            EXPECT_NEAR(darkness(), PopupsSettings::Darkness, .01f) << i;
        }
    };
    first->Hide();
    stays();
    second->HideAndLeave({});
    Wait(PopupsSettings::DisappearDuration + .05f);
    second = open();
    stays();
    TestPopup* third = open();
    Wait(.5f);
    for (TestPopup* popup : {third, second}) popup->Hide();
    Wait(PopupsSettings::DisappearDuration * .7f);
    EXPECT_LT(darkness(), PopupsSettings::Darkness / 2);
    Wait(.2f);
    EXPECT_EQ(darkness(), 0);

    // The next one was asked for, and doesn't load yet.
    first = open();
    Wait(.5f);
    second = Popup::CreateToOpen<TestPopup>("TestPopup");
    first->Hide();
    second->LoadAndShow();
    stays();
    second->Hide();
    Wait(.3f);

    // Before the lower ones have loaded.
    TestPopup* all[]{open(true), open(true), open()};
    Wait(.5f);
    for (int late : {0, 1}) all[late]->OnLoadComplete();
    Wait(.5f);
    for (int top = 2; top >= 0; top--) {
        EXPECT_NEAR(darkness(), PopupsSettings::Darkness, .01f) << top;
        for (int i = 0; i <= top; i++)
            EXPECT_EQ(all[i]->SceneObject()->Get<Engine::CanvasGroup>()->GetAlpha(), i == top) << top << i;
        all[top]->Hide();
        Wait(.3f);
    }
    EXPECT_EQ(darkness(), 0);

    // The lowest goes while the topmost opens: that one still lies over the one between them.
    first = open(), second = open();
    Wait(.5f);
    third = open(true);
    first->Hide();
    third->OnLoadComplete();
    EXPECT_GT(third->SceneObject()->GetSiblingIndex(), second->SceneObject()->GetSiblingIndex());
}

TEST_F(InterfaceTests, OnePopupShowsHoweverTheyComeAndGo) {
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    // A letter asks for a popup, which has loaded when the letter comes again; "-" closes the next one.
    const struct {
        const char *steps, *shown;
    } cases[] = {{"aabb", "b"}, {"aabb-b", "a"}, {"aabb-a", "b"}, {"aab", "a"}, {"aabb", "b"}, {"abb", "b"},
        {"abba", "b"}, {"abba-b", "a"}, {"abb-ba", "a"}, {"aabbc", "b"}, {"aabbc-b", ""}, {"aabbc-b-c", "a"},
        {"aabbc-bc", "c"}, {"aabbcc-b-c", "a"}, {"aabbcc-c-b", "a"}, {"aabcbc", "c"}, {"aabcb", "b"}};
    for (const auto& [steps, shown] : cases)
        for (float pause : {0.f, .5f}) {
            std::map<char, TestPopup*> popups;
            bool closes = false;
            for (char step : std::string_view(steps)) {
                TestPopup*& popup = popups[step];
                if (step == '-') {
                    closes = true;
                    continue;
                }
                if (std::exchange(closes, false)) {
                    popup->Hide();
                } else if (popup) {
                    popup->OnLoadComplete();
                } else {
                    popup = Popup::CreateToOpen<TestPopup>("TestPopup");
                    popup->Late = true;
                    popup->LoadAndShow();
                }
                Wait(pause);
            }
            Wait(.5f);
            std::string seen;
            for (auto [name, popup] : popups) {
                const Engine::Ref<Engine::SceneObject> view = popup ? popup->SceneObject() : nullptr;
                if (view && view->IsActive() && view->Get<Engine::CanvasGroup>()->GetAlpha() > 0) seen += name;
            }
            EXPECT_EQ(seen, shown) << steps << " " << pause;
            for (auto [name, popup] : popups)
                if (popup) popup->Hide();
            Wait(.5f);
            EXPECT_EQ(Game::Popups->CountOpened(), 0) << steps;
        }
}

TEST_F(InterfaceTests, APopupWithoutAViewLetsThoseWhoWaitGoOn) {
    struct Closing : TestPopup {
        bool ByKey = false;
        int Gone = 0;
        void Close() {
            Hide([this] { Gone++; });
        }
        void OnBlackScreenClick() override { ByKey ? void() : Close(); }
        void OnKeyBackClick() override { Close(); }
    };
    for (bool byKey : {false, true}) {
        auto* popup = Popup::CreateToOpen<Closing>("Nowhere");
        popup->ByKey = byKey;
        popup->Gone = 0;
        popup->LoadAndShow();
        Wait(1);
        EXPECT_EQ(popup->Gone, 1);
        popup->Hide();
        EXPECT_EQ(Game::Popups->CountOpened(), 0) << "closing it once more counts for nothing";
        EXPECT_TRUE(InterfaceLocker::Empty());
        EXPECT_FALSE(Game::Mouse->Locked());
    }
    EXPECT_FALSE(errors.empty());
}

TEST_F(InterfaceTests, APopupHiddenWhileItComesStaysAwayAndFreesTheInput) {
    ASSERT_TRUE(Templates::Load(
        "TestPopup", R"({"margins": 0, "children": [{"name": "Window", "size": [400, 400], "Image": {}}]})"));
    for (float after : {0.f, .1f}) {
        auto* popup = Popup::CreateToOpen<TestPopup>("TestPopup");
        popup->LoadAndShow();
        if (after > 0) Wait(after);
        bool gone = false;
        popup->Hide([&gone] { gone = true; });
        popup->Hide();
        Wait(1);
        EXPECT_TRUE(gone);
        EXPECT_FALSE(Game::Mouse->Locked());
        EXPECT_EQ(Game::Popups->CountOpened(), 0);
        EXPECT_FALSE(popup->SceneObject() && popup->SceneObject()->IsActive());
    }
}

TEST_F(InterfaceTests, APopupThatBreaksOnceItStandsClosesAndFreesTheInput) {
    struct Breaking : TestPopup {
        void OnAppearComplete() override { SceneObject()->Need("NoSuchPart"); }
    };
    ASSERT_TRUE(Templates::Load("TestPopup", R"({"margins": 0, "Image": {}})"));
    Popup::CreateToOpen<Breaking>("TestPopup")->LoadAndShow();
    Wait(1);
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_TRUE(InterfaceLocker::Empty());
    EXPECT_FALSE(errors.empty());
}

TEST_F(InterfaceTests, ATemplatesTextIsTranslated) {
    Game::Texts->Read(R"({"List": [{"Id": "Greeting", "Text": "Привет"}]})");
    const auto* text = Load(R"({"Text": {"Text": "Hello"}, "LocalizedText": {"Id": "Greeting"}})");
    EXPECT_EQ(text->Get<Engine::Text>()->GetText(), "Привет");
}

// Whoever adds a template hears of its mistakes here.
TEST_F(InterfaceTests, AllShippedTemplatesAreSound) {
    for (const std::string& atlas : Engine::Files::ListShipped("atlases", ".json")) Engine::Sprites::LoadAtlas(atlas);
    int count = 0;
    for (const std::string& path : Engine::Files::ListShipped("templates", ".json")) {
        std::string id = path.substr(path.rfind('/') + 1);
        id.resize(id.size() - 5);
        Engine::SceneObject* original = Templates::Find(id);
        ASSERT_TRUE(original) << id;
        original->Each<Engine::Image>([&id](Engine::Image& image) {
            Engine::Fields f(Engine::Fields::Mode::Write, id);
            f.Written = Engine::Json::Object();
            image.Describe(f);
            const std::string& sprite = f.Written["Sprite"].Text();
            EXPECT_TRUE(sprite.empty() || image.GetSprite()) << id << ": there is no sprite " << sprite;
        });
        count++;
    }
    EXPECT_GT(count, 30);
    for (const std::string& error : errors) ADD_FAILURE() << error;
}

}  // namespace
