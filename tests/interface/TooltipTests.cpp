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
    for (auto [offset, side] : {Case{{0, 0}, Right}, Case{{0, 70}, Top}, Case{{0, -70}, Bottom}, Case{{-100, 20}, Left},
             Case{{50, -80}, Bottom}, Case{{5, 5}, Right}, Case{{5, -5}, Right}, Case{{-5, 5}, Top},
             Case{{-5, -5}, Bottom}})
        EXPECT_EQ(TooltipView::GetSide(offset), side) << offset.x << " " << offset.y;
}

using TooltipTests = InterfaceFixture;

TEST_F(TooltipTests, PicturesStandOnTheSideOfEachTarget) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    auto* target = Engine::SceneObject::Create("Target", Game::Interfaces->Panels());
    using Engine::Vec2;
    for (Vec2 side : {Vec2(0, 1), Vec2(0, -1), Vec2(1, 0), Vec2(-1, 0), Vec2(0, 1)}) {
        SCOPED_TRACE(std::to_string(side.x) + " " + std::to_string(side.y));
        Game::Tooltip->Show("Inside", {{"icon_gem", "5"}}, target, side * 70);
        Pass(.5f);
        auto on = [side](Vec2 way) { return way.x * side.x + way.y * side.y; };
        const Engine::RectTransform& bubble = *Engine::Scene::Find("Bg")->GetRect();
        const Vec2 half = bubble.GetSize() / 2;
        const float extent = side.x == 0 ? half.y : half.x;
        EXPECT_NEAR(on(bubble.InverseTransformPoint(target->GetTransform().GetPosition().XY())), -extent - 70, 1)
            << "it leaves free what it tells of";
        // The arrow lies between both and points at the target, as its picture points down.
        const Engine::Transform& arrow = bubble.GetObject().Find("Arrow")->GetTransform();
        EXPECT_NEAR(on(arrow.GetLocalPosition().XY()), -extent, 15);
        EXPECT_LT(on(arrow.TransformPoint({0, -1}) - arrow.GetPosition().XY()), -.009f);
        const Engine::SceneObject* items = bubble.GetObject().Find("Items");
        ASSERT_EQ(items->GetChildCount(), 1) << "nothing of the last one";
        EXPECT_EQ(items->GetChild(0)->Need<Engine::Text>("Count")->GetText(), "5");
        EXPECT_EQ(items->GetChild(0)->Need<Engine::Image>("Icon")->GetSprite()->name, "icon_gem");
        const auto* text = bubble.GetObject().Need<Engine::Text>("Text");
        EXPECT_EQ(text->GetText(), "Inside");
        EXPECT_GE(text->GetObject().GetRect()->GetHeight(), text->GetPreferredSize().y);
        auto edge = [&bubble](const Engine::SceneObject& of, float part) {
            const Engine::Rect rect = of.GetRect()->GetRect();
            return bubble.InverseTransformPoint(of.GetTransform().TransformPoint({0, rect.y + rect.height * part})).y;
        };
        EXPECT_LT(edge(text->GetObject(), 1), half.y) << "its words stand in it";
        EXPECT_GT(edge(text->GetObject(), 0), edge(*items->GetChild(0)->Find("Icon"), 1) - 5) << "and over the picture";
        EXPECT_GT(edge(*items->GetChild(0)->Find("Count"), 0), -half.y);
    }
    Game::Tooltip->Show({}, std::vector<TooltipItem>(5, {"icon_coin", "5"}), target, {0, 70});
    const Engine::RectTransform& bubble = *Engine::Scene::Find("Bg")->GetRect();
    float last = -bubble.GetWidth();
    for (const Engine::SceneObject* item : bubble.GetObject().Find("Items")->GetChildren()) {
        const float place = item->GetTransform().GetLocalPosition().x;
        EXPECT_LT(std::abs(place), bubble.GetWidth() / 2 - 50) << "all have room";
        EXPECT_GT(place - std::exchange(last, place), 100) << "none lies on another";
    }
    const Engine::SceneObject* pictures = &bubble.GetObject();
    Game::Tooltip->Show("Only words", target, {0, 70}, false);
    EXPECT_FALSE(pictures->IsActiveInScene());
    Game::Tooltip->Show({}, {{"icon_gem", "5"}}, target, {50, -80}, TooltipSide::Right);
    EXPECT_GT(pictures->GetTransform().GetPosition().x, target->GetTransform().GetPosition().x + 1)
        << "its owner knows where there is room";
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(TooltipTests, OneAtATimeUntilATouchTheBackKeyOrAPopup) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    auto* target = Engine::SceneObject::Create("Target", Game::Interfaces->Panels());
    target->GetTransform().SetPosition(Engine::Vec3(-5, 3, 0));
    auto show = [target](const char* text) { Game::Tooltip->Show(text, target, {0, 70}, false); };
    show("Short");
    const float left = Engine::Scene::Find("Bg")->GetTransform().GetPosition().x;
    show("A long text moves in from the edge");
    EXPECT_GT(Engine::Scene::Find("Bg")->GetTransform().GetPosition().x, left);
    EXPECT_EQ(Game::Tooltip->CountOpened(), 1);
    const Engine::SceneObject* bubble = Engine::Scene::Find("Bg");
    EXPECT_TRUE(bubble->IsActiveInScene());
    Game::Mouse->OnMouseDownListeners({0, 0});
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    EXPECT_FALSE(bubble->IsActiveInScene());
    show("Again");
    EXPECT_TRUE(bubble->IsActiveInScene());
    bool popupHeard = false;
    Game::KeysManager->OnBackListeners.Add([&] { popupHeard = true; });
    Game::KeysManager->UnLock(Engine::Key::Back);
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
    Game::Popups->FindLastOpenedPopup()->Hide();
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(TooltipTests, OneOfTheSceneShowsUntilATouch) {
    auto* bubble = Engine::SceneObject::Create("Bubble", Game::Interfaces->Panels());
    auto* text = Engine::SceneObject::Create("Text", bubble)->Add<Engine::Text>();
    TooltipCustom tooltip(*bubble);
    EXPECT_FALSE(bubble->IsActive());
    tooltip.SetText("Here");
    tooltip.Show();
    EXPECT_TRUE(bubble->IsActive());
    EXPECT_EQ(text->GetText(), "Here");
    Game::Mouse->OnMouseDownListeners({0, 0});
    EXPECT_FALSE(bubble->IsActive());
}
