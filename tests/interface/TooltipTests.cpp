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
    for (float side : {1.f, -1.f, 1.f}) {
        Game::Tooltip->Show("Inside", {{"icon_coin", "5"}}, target, {0, 70 * side});
        const Engine::Transform& bubble = Engine::Scene::Find("Bg")->GetTransform();
        EXPECT_GT((bubble.GetPosition().y - target->GetTransform().GetPosition().y) * side, 0);
        // The arrow lies between both.
        const float arrow = bubble.GetObject().Find("Arrow")->GetTransform().GetPosition().y;
        EXPECT_LT((arrow - bubble.GetPosition().y) * side, 0);
        const Engine::SceneObject* items = bubble.GetObject().Find("Items");
        ASSERT_EQ(items->GetChildCount(), 1) << "nothing of the last one";
        EXPECT_EQ(items->GetChild(0)->Need<Engine::Text>("Count")->GetText(), "5");
    }
    Game::Tooltip->Show({}, std::vector<TooltipItem>(5, {"icon_coin", "5"}), target, {0, 70});
    const Engine::RectTransform& bubble = *Engine::Scene::Find("Bg")->GetRect();
    for (const Engine::SceneObject* item : bubble.GetObject().Find("Items")->GetChildren())
        EXPECT_LT(std::abs(item->GetTransform().GetLocalPosition().x), bubble.GetWidth() / 2 - 50) << "all have room";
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
    Game::Mouse->OnMouseDownListeners({0, 0});
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    show("Again");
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
