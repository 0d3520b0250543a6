/*
 * Drives the switching of locations and the screens that cover it. Stub places write their calls
 * into one shared string, so the order of calls across places can be read as text. A test asks
 * with Goto, lets time go by with Pass, then reads the string and the mouse lock. The guide and
 * the load screens are driven by their own calls instead, and judged by the objects they put into
 * the scene.
 */
#include "core/GameTest.h"
#include "core/Mouse.h"
#include "engine/Renderer.h"
#include "engine/Templates.h"
#include "locations/FirstLoadScreen.h"
#include "locations/LoadScreen.h"
#include "locations/LocationsManager.h"
#include "locations/effects/SwitchScreenGuide.h"

using namespace Games;

class LocationsManagerTest : public GameTest {
protected:
    // Four of the calls add the letter of the place and a sign: + added, - removed, ! started, .
    // stopped. Leaving S for H thus reads "S.S-H+H!". Load completes at once, so waiting comes
    // from the switch itself.
    struct Place : Location {
        Place(LocationId id, char name, std::string& told) : Location(id, ""), name(name), told(told) {}
        void Load() override { OnLoadComplete(); }
        void AddToScene() override { Tell('+'); }
        void RemoveFromScene() override { Tell('-'); }
        void Start() override { Tell('!'); }
        void Stop() override { Tell('.'); }
        void Tell(char what) { (told += name) += what; }
        char name;
        std::string& told;
    };
    std::string told;
    Place home{LocationId::Homescreen, 'H', told}, level{LocationId::M3, 'L', told},
        screen{LocationId::LoadScreen, 'S', told};

    void SetUp() override {
        GameTest::SetUp();
        InitInterface();
    }
};

// Level, screen and level are asked for while home is still on its way. A later request replaces
// the waiting one, so S never comes back and a single switch to L follows.
TEST_F(LocationsManagerTest, OneSwitchAtATimeAndTheLastRequestWins) {
    LocationsManager manager;
    manager.Goto(&screen);
    EXPECT_EQ(told, "S+S!") << "the first comes at once";
    told.clear();
    manager.Goto(&home);
    EXPECT_EQ(told, "S.") << "it goes when the screen is dark";
    manager.Goto(&level);
    manager.Goto(&screen);
    manager.Goto(&level);
    EXPECT_TRUE(Game::Mouse->Locked());
    // Long enough for home to come and for the waiting switch to stop it, too short for L: the
    // string ends with "H.".
    Pass(.6f);
    EXPECT_EQ(told, "S.S-H+H!H.") << "and the next switch has begun";
    Pass(2);
    EXPECT_EQ(told, "S.S-H+H!H.H-L+L!");
    EXPECT_FALSE(Game::Mouse->Locked());
}

TEST_F(LocationsManagerTest, WhatCannotBeLoadedCanBeLeft) {
    struct Damaged : Place {
        using Place::Place;
        // Throws before OnLoadComplete, so the manager is never told that the place is loaded and
        // must still end the switch and unlock the mouse.
        void Load() override { throw std::runtime_error("damaged"); }
    } damaged{LocationId::Homescreen, 'D', told};
    LocationsManager manager;
    manager.Goto(&screen);
    manager.Goto(&damaged);
    Pass(2);
    EXPECT_FALSE(Game::Mouse->Locked());
    manager.Goto(&level);
    Pass(2);
    EXPECT_EQ(manager.Current(), &level);
    // A place whose load failed is still taken out of the scene before the next one comes in.
    EXPECT_TRUE(told.ends_with("D-L+L!")) << told;
    errors.clear();
}

TEST_F(LocationsManagerTest, Effects) {
    using Type = LocationSwitchEffectType;
    // With nothing to leave there is nothing to cover, hence Empty. The cases that enter or leave
    // the level get the guide, even when the level follows itself.
    struct {
        Location *from, *to;
        Type type;
    } cases[] = {{nullptr, &screen, Type::Empty}, {&screen, &home, Type::BlackScreen}, {&home, &level, Type::Guide},
        {&level, &level, Type::Guide}, {&level, &home, Type::Guide}};
    for (auto& c : cases) EXPECT_EQ(LocationSwitchEffectsManager::ChooseType(c.from, c.to), c.type);
}

TEST_F(LocationsManagerTest, TheGuideScreenComesWithoutItsPictureToo) {
    for (char id : {'1', '2', '3', '4'}) Engine::Templates::Load(std::string("SwitchScreenHelp") + id, "[]");
    SwitchScreenGuide guide;
    bool covered = false;
    guide.OnCompleteListeners.Add([&covered] { covered = true; });
    guide.Appear(&level);
    Pass(1);
    EXPECT_TRUE(covered);
    for (char id : {'1', '2', '3', '4'}) Engine::Templates::Unload(std::string("SwitchScreenHelp") + id);
}

TEST_F(LocationsManagerTest, TheGuideScreenAlwaysExplainsOneBonus) {
    SwitchScreenGuide guide;
    // If the four are equally likely, twelve visits miss a given one in about 3 runs of 100, as
    // .75 to the 12th is .032.
    for (int visit = 1; visit <= 12; visit++) {  // luck chooses one of four
        SCOPED_TRACE(visit);
        guide.Appear(&level);
        Pass(1);
        // This pointer is read once more after Clear, so Clear may hide the object but must not
        // destroy it.
        const Engine::SceneObject *screen = Engine::Scene::Find("SwitchScreenGuide"), *shown = nullptr;
        ASSERT_TRUE(screen && screen->IsActiveInScene());
        for (const Engine::SceneObject* help : screen->Need("Help")->GetChildren()) {
            if (!help->IsActive()) continue;
            EXPECT_FALSE(shown) << "two lie upon one another";
            shown = help;
        }
        ASSERT_TRUE(shown);
        for (const Engine::SceneObject* fruit : shown->Need("Chips")->GetChildren())
            EXPECT_EQ(fruit->GetTransform().GetLocalScale().x, 1) << "all have come";
        guide.Disappear();
        Pass(1.5f);
        guide.Clear();
        EXPECT_FALSE(screen->IsActive());
    }
}

TEST_F(LocationsManagerTest, TheGuideScreenCoversAllAndItsBarNeverStandsStill) {
    struct Slow : Place {
        using Place::Place;
        float GetLoadingProgress() const override { return progress; }
        float progress = 0;
    } slow{LocationId::M3, 'L', told};
    Engine::Screen::SetSize({1080, 2640});
    SwitchScreenGuide guide;
    int completed = 0;
    guide.OnCompleteListeners.Add([&completed] { completed++; });
    for (int visit = 1; visit <= 2; visit++) {
        SCOPED_TRACE(visit);
        slow.progress = 0;
        guide.Appear(&slow);
        Pass(1);
        const Engine::SceneObject* screen = Engine::Scene::Find("SwitchScreenGuide");
        EXPECT_GE(screen->Need<Engine::Image>("Background")->GetBounds().height, Engine::Camera::GetView().height);
        const Engine::RectTransform& bar = *screen->Need("BarBg/Bar")->GetRect();
        float width = 0;
        // Progress stays at .2 for three waits, 4.5 seconds in all, and the bar must still grow in
        // each. At .6 it must pass half of its background.
        for (float loaded : {.2f, .2f, .2f, .6f}) {
            slow.progress = loaded;
            Pass(1.5f);
            EXPECT_GT(bar.GetWidth(), width);
            width = bar.GetWidth();
        }
        EXPECT_GT(width, screen->Need("BarBg")->GetRect()->GetWidth() / 2) << "it tells how much is loaded";
        guide.Disappear();
        Pass(1.5f);
        // The listener hears both the covering and the uncovering: 2 calls after the first visit,
        // 4 after the second.
        EXPECT_EQ(completed, 2 * visit) << "it has come and gone";
        guide.Clear();
    }
}

TEST_F(LocationsManagerTest, TheLoadScreenLeavesNoEdgeBare) {
    LoadPictures();
    Game::Locations->Init(Engine::SceneObject::Create("Entry"));
    LoadScreen loading(LocationId::LoadScreen);
    Engine::Screen::SetSize({2000, 2000});
    loading.AddToScene();
    const auto* picture = Engine::Scene::Find("LoadScreen")->Need<Engine::SpriteRenderer>("Background");
    EXPECT_GE(picture->GetBounds().width, Engine::Camera::GetView().width);
    // The shape goes from 1:1 to 3:2 with the screen already in the scene, so fitting the picture
    // in AddToScene alone is not enough.
    Engine::Screen::SetSize({2400, 1600});
    Frame();
    EXPECT_GE(picture->GetBounds().width, Engine::Camera::GetView().width) << "nor after the phone is unfolded";
}

TEST_F(LocationsManagerTest, TheLoadScreensBarNeverStandsStill) {
    Game::Locations->Init(Engine::SceneObject::Create("Entry"));
    LoadScreen loading(LocationId::LoadScreen);
    loading.AddToScene();
    auto* bar = Engine::Scene::Find("LoadScreen")->Need<Engine::SpriteRenderer>("Bar");
    float width = bar->GetSize().x;
    for (float told : {0.f, .3f, .3f, .3f}) {  // the last ones take long
        // Told values go on only when above Progress, so a repeated .3 need not reach the screen
        // again and the bar must creep on by itself.
        if (told > loading.Progress()) loading.GotoProgress(told);
        Pass(3);
        EXPECT_GT(bar->GetSize().x, width);
        width = bar->GetSize().x;
    }
}

TEST_F(LocationsManagerTest, TheGameBeginsOnceAllIsLoaded) {
    Game::Locations->Init(Engine::SceneObject::Create("Entry"));
    FirstLoadScreen loading(LocationId::FirstLoadScreen);
    int begins = 0;
    loading.OnPlayClickListeners.Add([&begins] { begins++; });
    loading.AddToScene();
    for (float told : {.3f, 1.f}) {
        loading.GotoProgress(told);
        Pass(5);
        // The bool compares as 0 or 1: no begin at .3, exactly one at 1.
        EXPECT_EQ(begins, told == 1);
    }
}
