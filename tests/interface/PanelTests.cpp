/*
 * Checks how panels slide in and out, alone and gathered in a PanelsList, and how lists give way
 * to popups. Small templates with known anchors and sizes are loaded first, so that places on and
 * off the screen can be worked out by hand. Popups are often represented only by the count in
 * Game::Popups, which is what a list reacts to, so each raise of the count needs its lowering. Two
 * tests run in the real home screen and level instead, and the last one checks the safe area by
 * which interfaces are laid out.
 */
#include "core/KeysManager.h"
#include "core/Mouse.h"
#include "interface/InterfaceFixture.h"
#include "interface/PopupsManager.h"
#include "interface/panels/LootDropDisplay.h"
#include "interface/panels/PanelsList.h"
#include "locations/PlayedLevel.h"
#include "locations/home/BtnPlayPanel.h"
#include "popups/AboutGamePopup.h"
#include "popups/RewardPopup.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;
using Engine::Templates;

using PanelTests = InterfaceFixture;

TEST_F(PanelTests, PanelsSlideInAndOutTogether) {
    ASSERT_TRUE(
        Templates::Load("TopPanel", R"({"anchor": "top", "pivot": "same", "at": [0, -20], "size": [100, 80]})"));
    ASSERT_TRUE(
        Templates::Load("LeftPanel", R"({"anchor": "left", "pivot": "same", "at": [10, 0], "size": [100, 80]})"));
    Panel top("TopPanel"), left("LeftPanel");
    top.SetHidingAlign(PanelHidingAlign::Top);
    int appeared = 0, disappeared = 0;
    {
        // The list ends with this block: before the panels, to which it holds pointers, and before
        // the errors are read.
        PanelsList list("List", false);
        list.Add(&top);
        list.Add(&left);
        list.OnAppearCompleteListeners.Add([&appeared] { appeared++; });
        list.OnDisappearCompleteListeners.Add([&disappeared] { disappeared++; });
        const auto* popup = Engine::SceneObject::Create("Popup", Game::Interfaces->Panels());
        list.Open();
        EXPECT_GT(list.SceneObject()->GetSiblingIndex(), popup->GetSiblingIndex())
            << "coins show over what sells for them";
        EXPECT_TRUE(Game::Mouse->Locked());
        // From its place at -20 the panel goes up by its height of 80 and 40 more, to 100. Its
        // pivot is at the top, so its lower edge is 20 above the screen's.
        EXPECT_FLOAT_EQ(top.Transform()->GetAnchoredPosition().y, -20 + 80 + 40);
        // At -100 the panel, 100 wide and held by its left side, just touches the edge from
        // outside.
        EXPECT_FLOAT_EQ(left.Transform()->GetAnchoredPosition().x, 10 - 110);
        Pass(.3f);
        EXPECT_FALSE(Game::Mouse->Locked());
        EXPECT_EQ(appeared, 1);
        EXPECT_FLOAT_EQ(top.Transform()->GetAnchoredPosition().y, -20);

        // The area and the screen change while the list is open. It has to follow, and the panels
        // still have to find their places afterwards.
        Engine::Screen::SetSafeArea({0, 0, 1080, 1820});
        Frame();
        EXPECT_FLOAT_EQ(list.SceneObject()->GetRect()->GetHeight(), 1820);
        Engine::Screen::SetSize({1536, 2048});
        Frame();

        // Opening again before the closing is done counts as another appearance, but the
        // broken-off closing must not be reported as done.
        list.Close();
        Pass(.05f);
        list.Open();  // turns back from where it is
        Pass(.3f);
        EXPECT_EQ(appeared, 2);
        EXPECT_EQ(disappeared, 0);
        EXPECT_FLOAT_EQ(top.Transform()->GetAnchoredPosition().y, -20) << "it keeps to its edge";
        // No frame follows: listeners, visibility and the mouse lock all have to be settled when
        // the call returns.
        list.CloseFast();
        EXPECT_EQ(disappeared, 1);
        EXPECT_FALSE(top.SceneObject()->IsActive());
        EXPECT_FALSE(Game::Mouse->Locked());
        const auto* next = Engine::SceneObject::Create("Next popup", Game::Interfaces->Panels());
        list.Open();
        EXPECT_GT(list.SceneObject()->GetSiblingIndex(), next->GetSiblingIndex()) << "it hides behind what came";
        list.CloseFast();
    }
    EXPECT_TRUE(errors.empty()) << errors[0];
}

TEST_F(PanelTests, APanelComesFromBeyondItsOwnEdge) {
    struct {
        const char *edge, *at;
        PanelHidingAlign side;
    } cases[] = {{"top", "[0, -20]", PanelHidingAlign::Top}, {"left", "[10, 0]", PanelHidingAlign::Auto},
        {"right", "[-10, 0]", PanelHidingAlign::Auto}, {"bottom", "[0, 10]", PanelHidingAlign::Bottom}};
    for (auto& c : cases) {
        SCOPED_TRACE(c.edge);
        ASSERT_TRUE(Templates::Load(c.edge,
            Engine::Format(R"({"anchor": "{0}", "pivot": "same", "at": {1}, "size": [100, 80]})", c.edge, c.at)));
        Panel panel(c.edge);
        panel.SetHidingAlign(c.side);
        panel.SetParent(Game::Interfaces->Panels());
        // The panel measures 100 by 80 and the screen 1080 by 1920. Some of it is in sight while
        // its centre is less than 50 or 40 beyond an edge; one unit less is asked for, so that
        // merely touching the edge doesn't count.
        auto seen = [&panel] {
            const Engine::Vec2 at =
                Engine::Camera::WorldToScreen(panel.Transform()->TransformPoint(panel.Transform()->GetRect().Center()));
            return std::abs(at.x - 540) < 540 + 49 && std::abs(at.y - 960) < 960 + 39;
        };
        panel.Show(.1f);
        EXPECT_FALSE(seen());
        Pass(.2f);
        EXPECT_TRUE(seen());
        panel.Hide(.1f);
        Pass(.2f);
        EXPECT_FALSE(panel.SceneObject()->IsActive());
    }
}

TEST_F(PanelTests, APanelChangesItsLookWhileItShows) {
    // The using declaration makes SetPrefab callable from the test.
    struct Changing : Panel {
        using Panel::Panel;
        using Panel::SetPrefab;
    } panel("Plain");
    ASSERT_TRUE(Templates::Load("Plain", R"({"anchor": "top", "at": [0, -20], "size": [100, 80]})"));
    ASSERT_TRUE(Templates::Load("Festive", R"({"anchor": "top", "at": [0, -50], "size": [100, 80]})"));
    panel.SetParent(Game::Interfaces->Panels());
    // The offset is added to the template's own place: (0, -20) becomes (40, -20) and, with the
    // other look, (0, -50) becomes (40, -50).
    panel.SetShowedPositionOffset({40, 0});  // beside another one
    panel.Show(.1f);
    Pass(.3f);
    EXPECT_EQ(panel.Transform()->GetAnchoredPosition(), Engine::Vec2(40, -20));
    // Lies over the panel. The object with the new look has to take the old one's place among its
    // siblings, not the topmost.
    auto* above = Engine::SceneObject::Create("Above", Game::Interfaces->Panels());
    panel.SetPrefab("Festive");
    panel.Appear(.1f);
    Pass(.3f);
    EXPECT_FALSE(Engine::Scene::Find("Plain"));
    EXPECT_EQ(panel.SceneObject()->GetName(), "Festive");
    EXPECT_EQ(panel.Transform()->GetAnchoredPosition(), Engine::Vec2(40, -50));
    EXPECT_LT(panel.SceneObject()->GetSiblingIndex(), above->GetSiblingIndex());
}

TEST_F(PanelTests, APanelThatIsMovedWhileItComesListensOnceItStands) {
    // Opens the inner flag for listening to the test and counts the back key.
    struct Pressed : Panel {
        using Panel::Panel;
        bool Listens() const { return mouseListening; }
        int Backs = 0;
        void OnBackKeyClick() override { Backs++; }
    } panel("Plain");
    ASSERT_TRUE(Templates::Load("Plain", R"({"anchor": "top", "at": [0, -20], "size": [100, 80]})"));
    panel.SetParent(Game::Interfaces->Panels());
    panel.Show(.2f);
    Pass(.1f);
    // The move breaks into the slide at half its time. The panel must still begin to listen when
    // it arrives, at -20 - 60 = -80.
    panel.MoveTo({0, -60}, .2f);  // an event's sign comes above it
    Pass(.3f);
    EXPECT_EQ(panel.Transform()->GetAnchoredPosition().y, -80);
    EXPECT_TRUE(panel.Listens());
    Game::KeysManager->OnBackListeners();
    EXPECT_EQ(panel.Backs, 1);
    // Listening ends with the call itself, not with the end of the slide.
    panel.Hide(.2f);
    EXPECT_FALSE(panel.Listens()) << "a finger doesn't press what slides away";
    Game::KeysManager->OnBackListeners();
    EXPECT_EQ(panel.Backs, 1);
}

TEST_F(PanelTests, PanelsComeForWhatFliesToThemAndHideFromPopupsAgain) {
    ASSERT_TRUE(Templates::Load("TopPanel", R"({"anchor": "top", "size": [100, 80]})"));
    Panel panel("TopPanel");
    PanelsList list("List", false);
    list.Add(&panel);
    list.SetAutoHideByPopups(true);
    LootDropDisplay display;
    display.Open(&list);
    Pass(.3f);
    EXPECT_TRUE(list.Appeared());
    // No popup is made; the raised count is enough to send away a list that hides by itself. Here
    // the display still holds it open.
    Game::Popups->IncCountOpened();
    Pass(.3f);
    EXPECT_TRUE(list.Appeared()) << "coins still fly there";
    int hurried = 0;
    display.OnBackListeners.Add([&hurried] { hurried++; });
    // The back key has to be unlocked, or the press below would not be heard.
    Game::KeysManager->UnLock(Engine::Key::Back);
    // Press and release each get a frame of their own.
    for (bool down : {true, false}) {
        Engine::Input::PushKey(Engine::Key::Back, down);
        Frame();
    }
    EXPECT_EQ(hurried, 1);
    Game::Popups->DecCountOpened();
    display.Close();
    Pass(.3f);
    EXPECT_TRUE(list.Appeared());
    display.Open(&list);
    EXPECT_GT(list.SceneObject()->GetSiblingIndex(), Engine::Scene::Find("BlackScreen")->GetSiblingIndex())
        << "what coins fly to stays bright";
    display.Close();
    Pass(.5f);
    // With the display closed nothing holds the list any longer, so the same count that it
    // withstood before now hides it.
    Game::Popups->IncCountOpened();
    Pass(.3f);
    EXPECT_FALSE(list.Appeared());
    Game::Popups->DecCountOpened();
    list.CloseFast();
}

TEST_F(PanelTests, APanelHidesByCanvasUnits) {
    // Twice the canvas size in both directions, so one unit is two pixels. The panel has to clear
    // the strip of 200 pixels as well, and waits at -20 + 80 + 40 + 100 = 200.
    Engine::Screen::SetSize({2160, 3840});
    Engine::Screen::SetSafeArea({0, 0, 2160, 3640});
    Frame();
    ASSERT_TRUE(
        Templates::Load("TopPanel", R"({"anchor": "top", "pivot": "same", "at": [0, -20], "size": [100, 80]})"));
    Panel top("TopPanel");
    top.SetHidingAlign(PanelHidingAlign::Top);
    PanelsList list("List", false);
    list.Add(&top);
    list.Open();
    EXPECT_NEAR(top.Transform()->GetAnchoredPosition().y, -20 + 80 + 40 + 100, .1f) << "200 pixels are 100 units";
    Pass(.3f);
    list.CloseFast();
}

TEST_F(PanelTests, AnOpenListOpensOnceAndAClosedOneIgnoresPopups) {
    // Each Appear adds one and each Disappear takes one away. A shown panel must stand at exactly
    // 1; 2 would mean that it began to listen twice.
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
    // Plays a popup that comes and goes, with time for the list to hide and return.
    auto popup = [this] {
        Game::Popups->IncCountOpened();
        Pass(.3f);
        Game::Popups->DecCountOpened();
        Pass(.3f);
    };
    list.SetAutoHideByPopups(true);
    popup();
    EXPECT_FALSE(list.Appeared());
    list.Open();
    Pass(.3f);
    // The second Open reports its completion again, hence 2, but must not make the panel appear a
    // second time.
    list.Open();
    Pass(.3f);
    EXPECT_EQ(appeared, 2);
    EXPECT_EQ(panel.listening, 1);
    popup();
    EXPECT_EQ(panel.listening, 1) << "it comes back";
    list.CloseFast();
    // Hiding by popups is on, but the list was closed on purpose: a popup that goes must not bring
    // it back.
    list.SetAutoHideByPopups(true);
    popup();
    EXPECT_FALSE(list.Appeared());

    Game::Popups->IncCountOpened();
    list.Open();
    Pass(.3f);
    EXPECT_FALSE(list.Appeared()) << "it waits until the popup has gone";
    Game::Popups->DecCountOpened();
    // No frame has passed since the count fell, so the list has to return within that very call.
    EXPECT_TRUE(list.Appeared());
    list.CloseFast();
}

using HomePanelTests = LevelTest;

TEST_F(HomePanelTests, AGiftOverAnotherPopupLandsThoughItsCountersStayAway) {
    GoHome();
    AboutGamePopup::Open();
    Pass(1);
    Reward reward;
    reward.AddRewardItem(std::make_unique<RewardCoins>(5));
    RewardPopup* gift = RewardPopup::Create(reward);
    gift->Open();
    Pass(2);
    // Called directly, as the key would; the gift closes and its coins set out.
    gift->OnKeyBackClick();
    Pass(4);
    // The visible count follows the coins as they land. It has to include the five although the
    // popup below keeps the counters from showing.
    EXPECT_EQ(Game::Coins->CountVisible(), 1005);
    Tap("AboutGamePopup/BtnClose");
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "the other can be closed again";
}

TEST_F(HomePanelTests, InALevelGiftsNoLongerFlyToPlay) {
    GoHome();
    Pass(1);
    // The question is asked of all such panels at once, so one left over from the home screen
    // would show up in the level below.
    EXPECT_TRUE(BtnPlayPanel::AnyShowed());
    Game::Locations->Goto(LocationId::M3);
    Pass(2);
    Until([this] { return IsPlaying(); });
    EXPECT_FALSE(BtnPlayPanel::AnyShowed());
}

TEST_F(PanelTests, TheSafeAreaIsTheSameOnBothSides) {
    Engine::Screen::SetSize({1080, 2340});
    Engine::Screen::SetSafeArea({30, 0, 1040, 2240});
    SafeArea area;
    int changes = 0;
    area.OnChangeListeners.Add([&changes] { changes++; });
    area.Update();
    area.Update();
    EXPECT_EQ(changes, 1);
    // On the left 30 are cut off, on the right 1080 - 1070 = 10; the larger counts for both sides,
    // which leaves 1020. The 100 missing at the top are likewise taken off twice, which leaves
    // 2140.
    EXPECT_EQ(area.CenterArea, (Engine::Rect{30, 100, 1020, 2140}));
    // The anchors don't mirror the height: the notch takes its share at the top only.
    EXPECT_EQ(area.AnchorMin.y, 0);
    EXPECT_FLOAT_EQ(area.AnchorMax.y, 1 - 100 / 2340.f);
    EXPECT_TRUE(area.Contains({30, 100}));
    // The right edge, 30 + 1020 = 1050, no longer belongs to the area, while the left and lower
    // edges do.
    EXPECT_FALSE(area.Contains({1050, 500}));
}
