/*
 * Runs the moving parts of the interface and compares their poses with what their settings promise
 * at chosen moments. Each test builds effects from a template or by their own classes, lets an
 * exact time pass, and reads positions, scales, angles, alpha or frames. Most of the numbers
 * follow from the durations, so a change of a Pass shifts all later checks of its test. Objects
 * are also switched off, killed early or taken again from a pool, as leftovers of a former run
 * show there.
 */
#include "core/GameTest.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "engine/Templates.h"
#include "foundation/renders/RendersList.h"
#include "foundation/resources/Res.h"
#include "interface/InterfaceFixture.h"
#include "interface/blackscreen/BlackScreen.h"
#include "interface/buttons/YarButton.h"
#include "interface/effects/GiftFlyAnim.h"
#include "interface/effects/RewardTileCollectEffect.h"
#include "interface/mascot/RaccoonPanel.h"
#include "wealth/rewards/Reward.h"
#include <map>
#include <vector>

using namespace Games;
using Engine::Templates;

namespace {

class EffectsTests : public InterfaceFixture {
protected:
    void SetUp() override {
        // The atlas is loaded before the interface is set up, so sprites can be found from the
        // beginning.
        Engine::Sprites::LoadAtlas("atlases/interface.json");
        InterfaceFixture::SetUp();
    }
    void TearDown() override {
        // An error told during a test fails it, though the tests themselves don't look at the
        // list. This is how work left over from a killed effect is noticed.
        for (const std::string& error : errors) ADD_FAILURE() << error;
        InterfaceFixture::TearDown();
    }
};

TEST_F(EffectsTests, LoopingEffectsBeginAnewFromTheNormalPose) {
    // Equal minimum and maximum leave nothing to chance, so each pose can be foretold. Most
    // effects take one second to reach their far end, the moment at which they are read.
    ASSERT_TRUE(Templates::Load("Lively", R"({"plain": true, "children": [
        {"name": "Pulse", "PulseEffect": {"ScaleDuration": 1, "ScaleFrom": 1, "ScaleTo": 2}},
        {"name": "Glow", "GlowEffect": {"ScaleDuration": 1, "ScaleFrom": 1, "ScaleTo": 2, "RotateClockwise": true, "RotateDuration": 4}},
        {"name": "Drift", "at": [3, 4], "LevitationEffect": {"DurationMin": 1, "DurationMax": 1, "OffsetMin": [1, 2], "OffsetMax": [1, 2]}},
        {"name": "Rays", "TurnEffect": {"Speed": 45}}, {"name": "Coin", "TurnEffect": {"Speed": 90, "Flips": true}},
        {"name": "Still", "at": [3, 4], "LevitationEffect": {"DurationMax": 1, "OffsetMin": [1, 2], "OffsetMax": [1, 2]}},
        {"name": "Mark", "angle": 10, "NotificationEffect": {"DelayMin": 1, "DelayMax": 1, "Duration": 1, "RotationOffset": 8,
            "RotateRepeat": 3, "ScaleDuration": 5, "ScaleOffset": 0.5}}]})"));
    Engine::SceneObject* all = Templates::Instantiate("Lively");
    auto of = [all](const char* name) -> Engine::Transform& { return all->Find(name)->GetTransform(); };
    // The second round repeats the checks after the objects were switched off and on, so they must
    // have begun anew.
    for (int round = 0; round < 2; round++) {
        // These two are compared with where they were at the start of the round, not with a fixed
        // pose.
        const float rays = of("Rays").GetLocalRotation(), coin = of("Coin").GetLocalScale().x;
        Pass(1);
        EXPECT_NEAR(of("Rays").GetLocalRotation(), rays + 45, 1);
        EXPECT_NE(of("Coin").GetLocalScale().x, coin) << "it shows its other side";
        EXPECT_NEAR(of("Pulse").GetLocalScale().x, 2, .05f);
        // A whole turn takes 4 seconds, so one second makes 90 degrees, and clockwise is negative.
        EXPECT_NEAR(of("Glow").GetLocalRotation(), -90, 5);
        // From 3 by the offset of 1; Still, with the same offset but no DurationMin, doesn't move
        // at all.
        EXPECT_NEAR(of("Drift").GetLocalPosition().x, 4, .05f);
        EXPECT_EQ(of("Still").GetLocalPosition(), Engine::Vec3(3, 4, 0));
        EXPECT_FLOAT_EQ(of("Mark").GetLocalRotation(), 10) << "it waits first";
        Pass(.5f);
        // One second of delay has passed and half of the wobble's one second, so the scale stands
        // at its peak: 1 + .5.
        EXPECT_NEAR(of("Mark").GetLocalScale().x, 1.5f, .07f) << "it rises for half of the time";
        Pass(.45f);  // an odd number of swings ends on the other side
        // Near the end of the wobble the angle is the template's 10 plus the offset of 8.
        EXPECT_NEAR(of("Mark").GetLocalRotation(), 18, 3);
        all->SetActive(false);
        all->SetActive(true);
        EXPECT_FLOAT_EQ(of("Mark").GetLocalRotation(), 10);
        EXPECT_FLOAT_EQ(of("Mark").GetLocalScale().x, 1);
        EXPECT_FLOAT_EQ(of("Pulse").GetLocalScale().x, 1);
    }
    // Counted from the last switching on: the delay ends at 1 second, the wobble at 2, and the
    // next delay lasts until 3. At 2.3 the mark is at rest.
    Pass(2.3f);
    EXPECT_FLOAT_EQ(of("Mark").GetLocalRotation(), 10) << "the wobble ends as it began";
    EXPECT_FLOAT_EQ(of("Mark").GetLocalScale().x, 1);
    // Now at 3.5 seconds, halfway through the second wobble, where the scale is largest.
    Pass(1.2f);
    EXPECT_GT(of("Mark").GetLocalScale().x, 1.2f) << "it comes again";
}

TEST_F(EffectsTests, AGiftFliesOpensAndIsGone) {
    std::string heard;
    // Pink comes twice, so the last flight uses a box that was loaded before, and must look like
    // the first.
    for (GiftFlyType type : {GiftFlyType::Pink, GiftFlyType::RedLighting, GiftFlyType::Pink}) {
        heard.clear();
        GiftFlyAnim gift;
        gift.OnStartListeners.Add([&] { heard += "start "; });
        gift.OnPeakListeners.Add([&] { heard += "peak "; });
        BlackScreen* dark = BlackScreen::Create();
        dark->Show(0, .7f);
        gift.Start({-3, 5, 0}, type, .5f, dark);
        // Past the .5 seconds of flight: the box has arrived in the middle at its full size but
        // has not opened yet.
        Pass(.7f);
        Engine::SceneObject* box = Engine::Scene::Find(GiftFlyAnim::GetPrefabName(type));
        ASSERT_TRUE(box);
        EXPECT_NEAR(box->GetTransform().GetLocalScale().x, 1.5f, .01f);
        EXPECT_NEAR(box->GetTransform().GetPosition().x, 0, .01f);
        EXPECT_EQ(heard, "start ");
        Pass(1);
        EXPECT_EQ(heard, "start peak ");
        auto* night = dark->SceneObject()->Get<Engine::SpriteRenderer>();
        EXPECT_TRUE(night->IsEnabled()) << "also when the box had to load";
        // The dark has to cover the view's whole width, or its edges would show beside the box.
        EXPECT_GE(night->GetBounds().width, Engine::Camera::GetView().width);
        Pass(4);
        EXPECT_FALSE(Engine::Scene::Find(GiftFlyAnim::GetPrefabName(type)));
        EXPECT_FALSE(dark->SceneObject()->Get<Engine::SpriteRenderer>()->IsEnabled());
        dark->Kill();
        bool loaded = false;
        // The same gift can be asked to load after its flight is over, and still has to call back.
        gift.Load(type, [&] { loaded = true; });
        Pass(.1f);
        EXPECT_TRUE(loaded);
    }
    GiftFlyAnim gift;
    gift.Start({}, GiftFlyType::Pink, 1);
    gift.PlayShudder();
    // Killed while both the flight and the shudder run. The time that follows gives anything left
    // of them a chance to fail.
    gift.Kill();
    Pass(3);  // nothing of it still runs
}

TEST_F(EffectsTests, ViewsAndButtonsArePaintedByNumbersAndMaterials) {
    auto* button = Templates::Instantiate("Button", Game::Interfaces->Panels())->Get<YarButton>();
    button->SetMaterial("event_berries");
    EXPECT_EQ(button->GetImage()->GetLook().material, Res::Materials->Find("event_berries"));
    button->SetMaterial("GrayscaleMaterial");
    // Under this name the button carries no material at all.
    EXPECT_FALSE(button->GetImage()->GetLook().material);
    button->SetTextMaterial("ButtonBlue");
    EXPECT_EQ(button->Text()->TextField()->GetStyle(), "ButtonBlue");

    RendersList list;
    // A property can't be read before it was set, so an empty list throws instead of giving 0.
    EXPECT_THROW(list.GetMaterialPropertyFloat("_GrayscalePower"), std::out_of_range);
    auto* root = Engine::SceneObject::Create("Root");
    for (const char* name : {"One", "Two"}) Engine::SceneObject::Create(name, root)->Add<Engine::SpriteRenderer>();
    // The renderers are collected first, because the values set next go to those in the list.
    list.FillByGameObject(root);
    list.SetMaterialPropertyFloat("_GrayscalePower", .5f);
    list.SetMaterialPropertyFloat("_DisplacementPower", .2f);
    EXPECT_EQ(list.GetMaterialPropertyFloat("_GrayscalePower"), .5f);
    // Read from the renderer itself, to see that the value reached it and was not only remembered
    // by the list.
    EXPECT_EQ(root->Need<Engine::SpriteRenderer>("Two")->GetLook().displacement, .2f);
}

// The tiles begin together at one place, spread out by half a second, then rise and fade, and are
// gone after one and a half.
TEST_F(EffectsTests, WhatWasBoughtPopsOutSideBySideAndRisesAway) {
    Reward reward;
    reward.Init(Engine::Json::Parse(
        R"({"Items": [{"Type": "Coins", "Count": 5}, {"Type": "Booster", "Id": "Shovel", "Count": 2}, {"Type": "Gems", "Count": 3}]})"));
    auto placeOf = [](const Engine::SceneObject* tile) { return tile->GetTransform().GetPosition().XY(); };
    // Searched anew at each call, so tiles that were destroyed drop out of the list.
    auto tiles = [&] {  // from left to right
        std::vector<Engine::SceneObject*> tiles;
        for (Engine::SceneObject* view : Game::Interfaces->Panels()->GetChildren())
            if (view->GetName() == "RewardTileIcon") tiles.push_back(view);
        std::ranges::sort(tiles, {}, [&](const Engine::SceneObject* tile) { return placeOf(tile).x; });
        return tiles;
    };
    constexpr Engine::Vec2 Place{1, 2};
    RewardTileCollectEffect effect(reward, Place);
    for (const Engine::SceneObject* tile : tiles()) EXPECT_LT((placeOf(tile) - Place).Length(), .1f);
    Pass(.5f);
    // Keyed by picture, so the comparison doesn't depend on the order in which the tiles stand.
    std::map<std::string, std::string> bought, shown;  // how many, by their pictures
    for (const auto& item : reward.Items) bought[item->GetIconTexture()] = item->GetIconText();
    std::map<const Engine::SceneObject*, float> height;
    // Far to the left of the first tile, so that the same check fits it too. Each next one must be
    // more than 1 further right.
    float last = -100;
    for (const Engine::SceneObject* tile : tiles()) {
        shown[tile->Need<Engine::Image>("Icon")->GetSprite()->name] = tile->Need<Engine::Text>("Text")->GetText();
        EXPECT_EQ(tile->Get<Engine::CanvasGroup>()->GetAlpha(), 1);
        EXPECT_NEAR(tile->GetTransform().GetLocalScale().x, 1, .1f);
        EXPECT_GT(placeOf(tile).x, last + 1) << "it covers another";
        last = placeOf(tile).x;
        // Kept per tile, to measure the rise from here and not from the starting place.
        height[tile] = placeOf(tile).y;
    }
    EXPECT_EQ(shown, bought);
    Pass(.5f);
    for (const Engine::SceneObject* tile : tiles()) {
        EXPECT_GT(placeOf(tile).y, height[tile] + .5f);
        EXPECT_LT(tile->Get<Engine::CanvasGroup>()->GetAlpha(), .9f);
    }
    Pass(.5f);
    EXPECT_TRUE(tiles().empty());
    {
        // The block ends while the tiles are still on show. Destroying the effect has to take them
        // along at once, with no frame in between.
        RewardTileCollectEffect ofAClosedPopup(reward, Place);
        Pass(.6f);
        EXPECT_EQ(tiles().size(), 3u);
    }
    EXPECT_TRUE(tiles().empty());
}

TEST_F(EffectsTests, ACharacterStaysAtItsEdgeWhenTheScreenGrows) {
    ASSERT_TRUE(Templates::Load("Edge", R"({"size": [100, 200], "children": [
        {"name": "Mascot", "anchor": "top", "at": [0, -30], "size": [40, 40], "Image": {"Sprite": "mascot_raccoon"}, "IdleMascot": {}}]})"));
    Engine::SceneObject* edge = Templates::Instantiate("Edge", Game::Interfaces->Panels());
    Pass(2);
    // The parent grows from 200 to 400 high while the mascot idles. Its place is counted from the
    // top, so it must still be 30 below it, even after the idle motion has run on.
    edge->GetRect()->SetSizeDelta({100, 400});
    Pass(1);
    EXPECT_EQ(edge->Find("Mascot")->GetRect()->GetAnchoredPosition(), Engine::Vec2(0, -30));
}

TEST_F(EffectsTests, TheMascotComesIdlesAndGoesBackToItsPool) {
    for (RaccoonType type : {RaccoonType::Happy, RaccoonType::Sad, RaccoonType::Boosters, RaccoonType::BoostersHold}) {
        RaccoonPanel* raccoon = RaccoonPanel::Create(type);
        // One that never appeared can't disappear.
        EXPECT_THROW(raccoon->DisappearAndKill(), std::runtime_error);
        if (type == RaccoonType::BoostersHold) raccoon->SetAnimSubType("3");
        raccoon->SetPosition(RaccoonPanel::PositionLeft);
        // Two neighbours: the mascot has to slip in right after the first and stay below the
        // second.
        Engine::SceneObject* popup = Engine::SceneObject::Create("P", Game::Interfaces->Panels());
        Engine::SceneObject* above = Engine::SceneObject::Create("Q", Game::Interfaces->Panels());
        raccoon->Appear(popup);
        Engine::SceneObject* view = popup->GetParent()->GetChild(popup->GetSiblingIndex() + 1);
        EXPECT_TRUE(view->GetName().starts_with("RaccoonPanel"));
        Pass(.3f);
        const int frame = raccoon->CurrentFrame();
        // Already shown, it must neither start its clip again nor move to another parent.
        raccoon->Appear(nullptr);
        EXPECT_EQ(raccoon->CurrentFrame(), frame);
        EXPECT_LT(view->GetSiblingIndex(), above->GetSiblingIndex()) << "a second call changes nothing";
        Pass(2);
        auto* clip = view->Find("RaccoonAnim")->Get<Engine::ClipRenderer>();
        EXPECT_TRUE(clip->GetClip()->GetName().ends_with("_idle"));
        Pass(10);
        // Long after the clip that brought it in has ended, the frames still have to change, so
        // the idle clip loops.
        const int idles = raccoon->CurrentFrame();
        Pass(.3f);
        EXPECT_NE(raccoon->CurrentFrame(), idles) << "it doesn't freeze";
        EXPECT_EQ(view->GetRect()->GetAnchoredPosition(), RaccoonPanel::PositionLeft);

        EXPECT_FALSE(raccoon->Bubble.TryAppear()) << "it has nothing to show";
        // Four icons are added but the bubble keeps three.
        for (int i = 0; i < 4; i++) raccoon->Bubble.Icons.Add("icon_coin");
        EXPECT_EQ(raccoon->Bubble.Icons.Length(), 3);
        EXPECT_TRUE(raccoon->Bubble.TryAppear());
        bool gone = false;
        raccoon->DisappearAndKill([&gone] { gone = true; });
        Pass(1);
        EXPECT_TRUE(gone);
        EXPECT_FALSE(view->IsActive());
        // The pool gives back the very same object. Its position was set to the left before, so
        // the checks below make sure that it returns to the default place with its bubble hidden.
        EXPECT_EQ(RaccoonPanel::Create(type), raccoon);
        raccoon->SetAnimSubType("1");
        raccoon->Appear();
        EXPECT_TRUE(view->IsActiveInScene()) << "it comes again";
        EXPECT_EQ(view->GetRect()->GetAnchoredPosition(), RaccoonPanel::PositionDefault);
        EXPECT_FALSE(raccoon->Bubble.Showing());
        raccoon->Kill();
    }
}

}  // namespace
