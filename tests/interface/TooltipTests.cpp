/*
 * Checks where a tooltip stands, what it holds and when it goes. An offset from the target picks a
 * side, the manager puts up a bubble there, and the tests find that bubble in the scene by its
 * name "Bg" and measure it in world or bubble coordinates. Showing another tooltip, a touch, the
 * back key and a popup that opens or hides each end the current one. The fixture's error list has
 * to stay empty in the tests that go through the manager.
 */
#include "core/KeysManager.h"
#include "engine/Assets.h"
#include "interface/InterfaceFixture.h"
#include "interface/PopupsManager.h"
#include "interface/popups/Popup.h"
#include "interface/tooltips/TooltipCustom.h"
#include "interface/tooltips/TooltipManager.h"
#include "popups/AboutGamePopup.h"

using namespace Games;

TEST(TooltipSideTests, StandsWhereItsOffsetPoints) {
    struct Case {
        Engine::Vec2 offset;
        TooltipSide side;
    };
    using enum TooltipSide;
    // The longer axis decides: {50, -80} gives Bottom as 80 > 50. On a tie a positive or zero x
    // gives Right, while a negative x leaves it to the sign of y, so {-5, 5} gives Top.
    for (auto [offset, side] : {Case{{0, 0}, Right}, Case{{0, 70}, Top}, Case{{0, -70}, Bottom}, Case{{-100, 20}, Left},
             Case{{50, -80}, Bottom}, Case{{5, 5}, Right}, Case{{5, -5}, Right}, Case{{-5, 5}, Top},
             Case{{-5, -5}, Bottom}})
        EXPECT_EQ(TooltipView::GetSide(offset), side) << offset.x << " " << offset.y;
}

using TooltipTests = InterfaceFixture;

TEST_F(TooltipTests, ATooltipStandsBesideItsTargetAndPointsAtIt) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    using Engine::Vec2;
    auto* target = Engine::SceneObject::Create("Target", Game::Interfaces->Panels());
    const Vec2 goal = target->GetTransform().GetPosition().XY();
    // Top comes twice, the second time after Left, so that nothing may remain from the sides shown
    // in between.
    for (Vec2 side : {Vec2(0, 1), Vec2(0, -1), Vec2(1, 0), Vec2(-1, 0), Vec2(0, 1)}) {
        SCOPED_TRACE(std::to_string(side.x) + " " + std::to_string(side.y));
        Game::Tooltip->Show("Inside", {{"icon_gem", "5"}}, target, side * 70);
        Pass(.5f);
        const Engine::RectTransform& bubble = *Engine::Scene::Find("Bg")->GetRect();
        const Vec2 way = bubble.GetPosition().XY() - goal;
        // A positive dot product means the bubble's centre lies on the asked side of the target.
        // For side {-1, 0} it demands way.x < 0.
        EXPECT_GT(way.x * side.x + way.y * side.y, 0);
        // The goal is a world point, but the bubble's rectangle is in its own coordinates, so the
        // point has to be converted before the test.
        EXPECT_FALSE(bubble.GetRect().Contains(bubble.InverseTransformPoint(goal))) << "it covers what it tells of";
        // The arrow's picture points down.
        const Engine::Transform& arrow = bubble.GetObject().Find("Arrow")->GetTransform();
        // Local {0, -1} is a step from the arrow's origin towards its tip, carried through its
        // rotation. If the arrow is turned correctly, that step ends nearer to the target than the
        // origin does.
        const float toRoot = (arrow.GetPosition().XY() - goal).Length(),
                    toTip = (arrow.TransformPoint({0, -1}) - goal).Length();
        EXPECT_LT(toRoot, way.Length()) << "the arrow lies between both";
        EXPECT_LT(toTip, toRoot) << "it points away";
    }
    // By its offset alone {50, -80} would stand at the Bottom. The side given last wins over that.
    Game::Tooltip->Show({}, {{"icon_gem", "5"}}, target, {50, -80}, TooltipSide::Right);
    EXPECT_GT(Engine::Scene::Find("Bg")->GetTransform().GetPosition().x, goal.x + 1)
        << "its owner knows where there is room";
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(TooltipTests, ATooltipHasRoomForItsWordsAndPictures) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    auto* target = Engine::SceneObject::Create("Target", Game::Interfaces->Panels());
    // Five and then one: the shorter list must not keep items of the longer one, which the exact
    // child count below shows.
    for (std::size_t count : {5u, 1u}) {
        SCOPED_TRACE(count);
        Game::Tooltip->Show("Inside", std::vector<TooltipItem>(count, {"icon_gem", "5"}), target, {0, 70});
        const Engine::RectTransform& bubble = *Engine::Scene::Find("Bg")->GetRect();
        // Where something lies in the bubble.
        auto place = [&bubble](const Engine::SceneObject& object) {
            // Takes the lower left corner through the world into the bubble's coordinates. Width
            // and height are copied unscaled, so the result fits only objects that have the same
            // scale and rotation as the bubble.
            const Engine::Rect rect = object.GetRect()->GetRect();
            const Engine::Vec2 from =
                bubble.InverseTransformPoint(object.GetTransform().TransformPoint({rect.x, rect.y}));
            return Engine::Rect{from.x, from.y, rect.width, rect.height};
        };
        const auto* text = bubble.GetObject().Need<Engine::Text>("Text");
        const Engine::Rect words = place(text->GetObject()), paper = bubble.GetRect();
        EXPECT_EQ(text->GetText(), "Inside");
        EXPECT_GE(words.height, text->GetPreferredSize().y);
        EXPECT_LT(words.Top(), paper.Top());

        const Engine::SceneObject* items = bubble.GetObject().Find("Items");
        // Stops the test here on a wrong count, since the loop below would measure the wrong set
        // of items.
        ASSERT_EQ(items->GetChildCount(), count) << "nothing of the last one";
        // Starting at the paper's left edge makes the first picture prove that it lies inside;
        // each later one has to start right of its neighbour's end.
        float last = paper.x;  // where the one before ends
        for (const Engine::SceneObject* item : items->GetChildren()) {
            EXPECT_EQ(item->Need<Engine::Text>("Count")->GetText(), "5");
            EXPECT_EQ(item->Need<Engine::Image>("Icon")->GetSprite()->name, "icon_gem");
            const Engine::Rect picture = place(*item->Find("Icon"));
            EXPECT_GT(picture.x, last) << "none lies on another";
            last = picture.Right();
            // An overlap of less than 5 units with the text's rectangle is allowed.
            EXPECT_LT(picture.Top(), words.y + 5) << "they stand under the words";
            EXPECT_GT(place(*item->Find("Count")).y, paper.y);
        }
        EXPECT_LT(last, paper.Right()) << "all have room";
    }
    // Kept from before the next call, because the check is that this very bubble, the one with
    // pictures, disappears when a tooltip of words alone comes.
    const Engine::SceneObject* pictures = Engine::Scene::Find("Bg");
    Game::Tooltip->Show("Only words", target, {0, 70}, false);
    EXPECT_FALSE(pictures->IsActiveInScene());
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(TooltipTests, OneAtATimeUntilATouchTheBackKeyOrAPopup) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    auto* target = Engine::SceneObject::Create("Target", Game::Interfaces->Panels());
    target->GetTransform().SetPosition(Engine::Vec3(-5, 3, 0));
    auto show = [target](const char* text) { Game::Tooltip->Show(text, target, {0, 70}, false); };
    show("Short");
    // Both texts have the same target near the left edge. A wider bubble centred there would reach
    // further out, so its centre has to move right.
    const float left = Engine::Scene::Find("Bg")->GetTransform().GetPosition().x;
    show("A long text moves in from the edge");
    EXPECT_GT(Engine::Scene::Find("Bg")->GetTransform().GetPosition().x, left);
    EXPECT_EQ(Game::Tooltip->CountOpened(), 1);
    const Engine::SceneObject* bubble = Engine::Scene::Find("Bg");
    EXPECT_TRUE(bubble->IsActiveInScene());
    // Calls the mouse listeners directly, in place of a real touch.
    Game::Mouse->OnMouseDownListeners({0, 0});
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    EXPECT_FALSE(bubble->IsActiveInScene());
    show("Again");
    EXPECT_TRUE(bubble->IsActiveInScene());
    bool popupHeard = false;
    Game::KeysManager->OnBackListeners.Add([&] { popupHeard = true; });
    Game::KeysManager->UnLock(Engine::Key::Back);
    // Press and release each get a frame of their own, so that the key is seen going down and then
    // up.
    for (bool down : {true, false}) {
        Engine::Input::PushKey(Engine::Key::Back, down);
        Frame();
    }
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    EXPECT_TRUE(popupHeard) << "who reacts to the key is up to each";
    show("Under a popup");
    AboutGamePopup::Open({});
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    Pass(1);
    show("On a popup that goes by itself");
    // Hiding comes from code here, with no touch or key that could have closed the tooltip first.
    Game::Popups->FindLastOpenedPopup()->Hide();
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(TooltipTests, OneOfTheSceneShowsUntilATouch) {
    auto* bubble = Engine::SceneObject::Create("Bubble", Game::Interfaces->Panels());
    auto* text = Engine::SceneObject::Create("Text", bubble)->Add<Engine::Text>();
    // Wrapping the object hides it at once; it stays so until Show. The text object already exists
    // by then, and SetText reaches it.
    TooltipCustom tooltip(*bubble);
    EXPECT_FALSE(bubble->IsActive());
    tooltip.SetText("Here");
    tooltip.Show();
    EXPECT_TRUE(bubble->IsActive());
    EXPECT_EQ(text->GetText(), "Here");
    Game::Mouse->OnMouseDownListeners({0, 0});
    EXPECT_FALSE(bubble->IsActive());
}
