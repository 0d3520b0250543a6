/*
 * Checks how rewards are laid out in a popup and how their icons fly off to the counters. A test
 * builds a Reward, creates the popup from it, opens it and lets time pass until the icons stand;
 * usually the back key then sends them off, and the visible counts are compared once they have
 * landed. Scales of canvas and counters are watched too, because landing icons make a counter
 * swell and overlapping effects must end at the normal size.
 */
#include "core/SoundsManager.h"
#include "engine/Assets.h"
#include "engine/Text.h"
#include "interface/effects/SwellEffect.h"
#include "locations/PlayedLevel.h"
#include "locations/panels/M3Shadow.h"
#include "popups/AboutGamePopup.h"
#include "popups/RewardPopupV2.h"
#include "wealth/CoinsManager.h"
#include "wealth/TimestampsManager.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;
using Lines = std::vector<int>;

TEST(RewardIconsTest, OneLongRewardTakesTwoLines) {
    // Alone, five icons stay in one line and six are halved; an odd one goes to the first line, so
    // 7 gives 4 and 3. Beside a second row, even 8 stays whole.
    struct {
        Lines items, lines;
    } cases[] = {{{5}, {5}}, {{6}, {3, 3}}, {{7}, {4, 3}}, {{9}, {5, 4}}, {{1, 8}, {1, 8}}, {{}, {}}};
    for (auto& c : cases) EXPECT_EQ(RewardIcons::ChooseLines(c.items), c.lines);
}

/// The rewards that a popup shows now.
static std::vector<Engine::Ref<Engine::SceneObject>> FindIcons() {
    // A Ref tests false once its object is gone, which lets a caller hold an icon and notice when
    // its flight is over.
    std::vector<Engine::Ref<Engine::SceneObject>> icons;
    for (Engine::SceneObject* one : Game::Interfaces->Panels()->GetChildren())
        if (one->GetName() == "RewardIcon") icons.emplace_back(one);
    return icons;
}

class RewardPlaceTests : public LevelFixture {
    void SetUp() override {
        LoadPictures();
        LevelFixture::SetUp();
    }
};

TEST_F(RewardPlaceTests, PlacesKeepTheirSizeWhateverLands) {
    // In a level no counter is to be seen: the icons fly to the canvas.
    const auto& canvas = Game::Interfaces->Canvas()->GetObject().GetTransform();
    const Engine::Vec3 size = canvas.GetLocalScale();
    const int coins = Game::Coins->Count();
    Reward reward;
    reward.Init(Engine::Json::Parse(
        R"({"Items": [{"Type": "Coins", "Count": 5}, {"Type": "Lives", "Count": 2}, {"Type": "TimeStamp", "Value": "UserBoughtPack1"}]})"));
    RewardPopup* popup = RewardPopup::Create(reward);
    popup->Open();
    Pass(3);
    EXPECT_EQ(Engine::Scene::Find("RewardIcon")->Need<Engine::Text>("Count")->GetText(), "5");
    EXPECT_EQ(Engine::Scene::Find("RewardIcon")->Need<Engine::Image>("Icon")->GetSprite()->name,
        RewardCoins(5).GetIconTexture());
    popup->OnKeyBackClick();
    // Checked in every frame, not just at the end, because a swell of the canvas would be over by
    // then.
    for (int i = 0; i < 300; i++) {
        Frame();
        ASSERT_EQ(canvas.GetLocalScale().x, size.x);
    }
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_EQ(Game::Coins->CountVisible(), coins + 5);
    EXPECT_EQ(Game::Lives->CountVisible(), 7);
    const Engine::SceneObject* dark = Engine::Scene::Find("BlackScreen");
    EXPECT_FALSE(dark && dark->IsActiveInScene());
    EXPECT_TRUE(Game::Timestamps->Has(TimestampId::UserBoughtPack1)) << "what has no picture counts, too";

    Engine::SceneObject* counter = Engine::Scene::Find("Panels")->GetChildren()[0];
    const float normal = counter->GetTransform().GetLocalScale().x;
    // Each swell starts before the last has ended. If one took the current scale as its normal
    // size, the counter would grow for good.
    for (int i = 0; i < 30; i++) {
        SwellEffect::Play(counter);
        Pass(.12f);
    }
    EXPECT_GT(counter->GetTransform().GetLocalScale().x, normal);
    Pass(.5f);
    EXPECT_FLOAT_EQ(counter->GetTransform().GetLocalScale().x, normal);

    // It may land in the middle of the place's own jump.
    OwnTween jump;
    jump.Reset();
    // Halfway through the jump the scale is between 1.5 times normal and normal; the swell must
    // still end at normal, not at the size it met.
    jump->Scale(counter, 1.5f * normal, normal, .2f);
    Pass(.1f);
    SwellEffect::Play(counter);
    Pass(.5f);
    EXPECT_FLOAT_EQ(counter->GetTransform().GetLocalScale().x, normal);

    // A tool's button is lifted out of its panel when it is chosen.
    SwellEffect::Play(counter);
    Pass(.1f);
    M3ShadowTarget lifted;
    // Moves the counter while it swells; after Return its scale must be normal again, not the one
    // it had when lifted.
    lifted.MoveTo(counter, counter->GetParent(), 0);
    Pass(.5f);
    lifted.Return();
    EXPECT_FLOAT_EQ(counter->GetTransform().GetLocalScale().x, normal);
}

TEST_F(RewardPlaceTests, ATemplateFixesPlacesAndNothingIsLostWithoutOne) {
    RewardsPositionsMesh mesh;
    mesh.Init();
    const int places = int(mesh.IconPositions.size());
    ASSERT_GE(places, 3);
    // Three rewards fit the template; places + 1 is one too many. That round must still end, pay 5
    // coins for each reward and unlock the mouse, without the back key.
    for (const int count : {3, places + 1}) {
        SCOPED_TRACE(count);
        const int coins = Game::Coins->Count();
        Reward reward;
        for (int i = 0; i < count; i++) reward.AddRewardItem(std::make_unique<RewardCoins>(5));
        RewardPopupV2* popup = RewardPopupV2::Create(reward);
        bool hidden = false;
        popup->Open([&hidden] { hidden = true; });
        Pass(2);
        if (count <= places) {
            const auto icons = FindIcons();
            ASSERT_EQ(int(icons.size()), count);
            for (std::size_t i = 0; i < icons.size(); i++) {
                const RewardIconPositionData& place = mesh.IconPositions[i];
                EXPECT_NEAR((icons[i]->GetTransform().GetLocalPosition().XY() - place.Position).Length(), 0, .1f);
                EXPECT_NEAR(icons[i]->GetTransform().GetLocalScale().x, place.Scale.x, .01f);
            }
            popup->OnKeyBackClick();
        } else {
            // Empties the list while reading it, so that these expected errors don't remain in it.
            EXPECT_FALSE(std::exchange(errors, {}).empty()) << "there is one icon too many";
        }
        Pass(4);
        EXPECT_TRUE(hidden);
        EXPECT_EQ(Game::Coins->CountVisible(), coins + 5 * count);
        EXPECT_FALSE(Game::Mouse->Locked());
        EXPECT_EQ(Game::Popups->CountOpened(), 0);
    }
}

TEST_F(RewardPlaceTests, ManyRewardsLieBesideOneAnother) {
    Reward reward;
    for (int i = 0; i < 6; i++) reward.AddRewardItem(std::make_unique<RewardCoins>(5));
    RewardPopup::Create(reward)->Open();
    Pass(2);
    const auto icons = FindIcons();
    ASSERT_EQ(icons.size(), 6u);
    for (const auto& one : icons)
        for (const auto& other : icons) {
            const Engine::Vec3 way = one->GetTransform().GetPosition() - other->GetTransform().GetPosition();
            EXPECT_TRUE(one == other || way.XY().Length() > 1) << "one covers another";
        }
}

TEST_F(LevelTest, ARewardTakenAtHomeFliesToItsCounterOnceThatIsBack) {
    LoadPictures();
    GoHome();
    Game::Sounds->SetEnabled(true);
    Reward reward;
    for (int i = 0; i < 2; i++) reward.AddRewardItem(std::make_unique<RewardCoins>(5));
    RewardPopup* popup = RewardPopup::Create(reward);
    popup->Open();
    Pass(2);
    const auto icon = FindIcons().at(0);
    popup->OnKeyBackClick();
    Engine::Vec2 last;
    Until(
        [&] {
            // The last place is noted while the icon exists, so when the wait ends it holds where
            // the flight ended, which must be within 1 of the counter's icon.
            if (icon) last = icon->GetTransform().GetPosition().XY();
            return !icon;
        },
        5);
    EXPECT_LT((last - PlaceOf("CoinsPanel_TopLeft/Image/Icon").XY()).Length(), 1);
    Pass(1);
    // 1010 is 1000 at the beginning plus two rewards of 5.
    EXPECT_EQ(Game::Coins->CountVisible(), 1010);
    for (const char* sound : {"m3_bonus_sun_create_sound", "pick_loot_sound"}) EXPECT_TRUE(Heard(sound)) << sound;

    AboutGamePopup::Open();
    Pass(1);
    Game::KeysManager->OnBackListeners();
    Pass(2);
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "the next popup can be closed";
    EXPECT_FALSE(Game::Mouse->Locked());
}
