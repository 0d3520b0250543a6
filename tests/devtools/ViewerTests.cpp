/*
 * Starts the viewer on a list of names, then changes what it shows through driver commands and
 * checks the scene objects themselves.
 */
#include "devtools/Viewer.h"
#include "engine/Driver.h"
#include "engine/Renderer.h"
#include "engine/Static.h"
#include "engine/Text.h"
#include <gtest/gtest.h>

TEST(ViewerTests, ShowsWhatIsNamedAndChangesIt) {
    // The options are shared and const to everyone else, so the test writes through a cast and
    // clears show at its end, lest later code find these names there.
    auto& options = const_cast<Engine::AppOptions&>(Engine::App::Options());
    options.show = "btn_green+SwitchScreenHelp1,M3BombExplosionEffectView";
    Games::Viewer viewer;
    const Engine::App::Game calls = viewer.Calls();
    calls.start();
    Engine::SceneObject* picture = Engine::Scene::Find("btn_green");
    ASSERT_TRUE(picture && Engine::Scene::Find("M3BombExplosionEffectView"));
    EXPECT_EQ(picture->Get<Engine::SpriteRenderer>()->GetSprite()->name, "btn_green");
    EXPECT_NE(Engine::Scene::Find("SwitchScreenHelp1/Text")->Get<Engine::Text>()->GetText(), "Help")
        << "the game's own words";
    // One command may set the object and its component together.
    Engine::Driver::Do(R"({"do":"set","on":"btn_green","active":false,"SpriteRenderer":{"Sprite":"btn_blue"}})");
    EXPECT_FALSE(picture->IsActive());
    EXPECT_EQ(picture->Get<Engine::SpriteRenderer>()->GetSprite()->name, "btn_blue");
    EXPECT_TRUE(Engine::Driver::Do(R"({"do":"set","on":"nobody","active":true})").Has("error"));
    calls.stop();
    options.show.clear();
}
