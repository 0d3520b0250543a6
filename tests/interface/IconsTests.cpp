/*
 * Drives the columns of icons with offers that the test makes, switches and destroys, and checks
 * which icons stand there, in what order and what a click does. Nothing but an offer's life and
 * its state leads a shown panel to change: no test hands an offer to a panel. What stands in a
 * column is read back by clicking its icons from the top, as each offer appends its sorting order
 * to one string shared by the fixture. The last two tests follow the countdown on an icon and the
 * reward for a watched video.
 */
#include "core/GameTest.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"
#include "engine/Text.h"
#include "interface/IconsManager.h"
#include "interface/buttons/YarButton.h"
#include "interface/icons/IconsPanel.h"
#include "store/VideoAdvertiseManager.h"
#include "store/ads/VideoAdsIcon.h"
#include "wealth/CoinsManager.h"

using namespace Games;

namespace {

// An offer whose state the test sets by hand. It holds a reference to the string of clicks, which
// therefore has to outlive it.
class Offer final : public IconController {
public:
    Offer(int order, std::string& clicks, const char* view = "VideoAdsIcon")
        : IconController(view, {IconLocation::Left, order}), clicks(clicks) {}
    // Writing to this alone tells nobody; SetOffered also calls Change, which makes a shown panel
    // follow.
    bool Offered = true;
    std::int64_t End = 0;
    bool Enabled() override { return Offered; }
    std::int64_t EndTime() const override { return End; }
    void OnIconClick() override { clicks += std::to_string(Options.SortingOrder); }
    void SetOffered(bool on) {
        Offered = on;
        Change();
    }

private:
    std::string& clicks;
};

}  // namespace

class IconsTest : public GameTest {
protected:
    std::string clicks;
    void TearDown() override {
        GameTest::TearDown();
        // The message is built only if the expectation fails, so front() isn't called on an empty
        // list.
        EXPECT_TRUE(errors.empty()) << errors.front();
    }
    /// The column from above, by clicking each.
    std::string Column(IconsPanel& panel) {
        // The icons have to be at rest: their heights give the order, and an icon on its way
        // doesn't answer a click.
        Pass(.3f);
        auto views = panel.SceneObject()->GetChildren();
        std::vector<Engine::SceneObject*> sorted(views.begin(), views.end());
        // The y axis points up, so the greatest y is the topmost icon.
        std::ranges::sort(sorted, std::greater(), [](auto* view) { return view->GetTransform().GetLocalPosition().y; });
        clicks.clear();
        for (auto* view : sorted) view->Get<YarButton>()->Click();
        return clicks;
    }
};

TEST_F(IconsTest, AColumnFollowsItsOffers) {
    IconsPanel left("IconsTopLeftPanel", IconLocation::Left), right("IconsTopRightPanel", IconLocation::Right);
    auto second = std::make_unique<Offer>(2, clicks);
    left.Show(0);
    right.Show(0);
    EXPECT_EQ(Column(left), "2");
    // By its order 0 the offer without a view would stand on top, yet the column reads 123.
    // TearDown also demands that it caused no error.
    Offer first(1, clicks), third(3, clicks), unloaded(0, clicks, "NoSuchIcon");
    EXPECT_EQ(Column(left), "123");
    // Child 0 is the icon with order 2, made before the others. It stands in the second place, one
    // panel height down, behind order 1 alone.
    EXPECT_EQ(left.SceneObject()->GetChild(0)->GetTransform().GetLocalPosition().y, -left.Transform()->GetSizeDelta().y)
        << "no gap for what has no view";
    clicks.clear();
    first.SetOffered(true);  // told once more, as whenever a video has loaded: nothing moves
    // Too short for a move to end: had the icons set off again, the click below would be lost.
    Pass(.05f);
    left.SceneObject()->GetChild(0)->Get<YarButton>()->Click();
    EXPECT_EQ(clicks, "2");
    EXPECT_EQ(Column(right), "");
    second.reset();  // its feature is over while the icon stands there
    EXPECT_EQ(Column(left), "13");
    first.SetOffered(false);
    EXPECT_EQ(Column(left), "3");
    left.Hide(0);
    // Changed while the panel is hidden, so Show has to pick it up.
    first.SetOffered(true);
    left.Show(0);
    EXPECT_EQ(Column(left), "13");
    // Five offers with views now compete for four places, and the highest order stays out.
    Offer fourth(4, clicks), fifth(5, clicks), sixth(6, clicks);
    EXPECT_EQ(Column(left), "1345") << "there is no room for more";
}

TEST_F(IconsTest, WhenAnOfferEndsTheNextMovesUpAndTakesNoTapOnItsWay) {
    Offer first(1, clicks), third(3, clicks);
    auto second = std::make_unique<Offer>(2, clicks);
    IconsPanel left("IconsTopLeftPanel", IconLocation::Left);
    left.Show(0);
    EXPECT_EQ(Column(left), "123");
    // Taken while all three still stand: index 1 is the icon that leaves, index 2 the one that
    // takes its place.
    const auto icons = left.SceneObject()->GetChildren();
    const Engine::Transform &leaves = icons[1]->GetTransform(), &next = icons[2]->GetTransform();
    const Engine::Vec3 place = leaves.GetLocalPosition();
    second.reset();
    Pass(.07f);
    EXPECT_LT(leaves.GetLocalPosition().x, place.x) << "it goes over the nearer edge";
    clicks.clear();
    // All three are clicked in mid-move; only order 1, which rests, may answer.
    for (Engine::SceneObject* icon : icons) icon->Get<YarButton>()->Click();
    EXPECT_EQ(clicks, "1");
    Pass(.3f);
    EXPECT_EQ(next.GetLocalPosition(), place);
}

TEST_F(IconsTest, AnOfferThatEndsCountsDown) {
    Game::ServerTime->Start();
    IconsPanel left("IconsTopLeftPanel", IconLocation::Left);
    left.Show(0);
    Offer offer(1, clicks, "SaleRainbowPassIcon");
    offer.End = Game::ServerTime->Now() + 50;
    // Five seconds pass before each reading, so 50 becomes about 45 and then 40.
    auto shown = [&] {
        Pass(5);
        return std::stoi(left.SceneObject()->FindDeep("Timer")->Need<Engine::Text>("Text")->GetText());
    };
    const int before = shown();
    EXPECT_NEAR(before, 45, 1);
    EXPECT_NEAR(shown(), before - 5, 1);
    const auto* picture = left.SceneObject()->GetChild(0)->Get<YarButton>()->GetImage();
    for (int time = 0; time < 2; time++) {
        float brightest = 0;
        // The greatest shine within 600 frames counts, whenever the sweep comes. The second round
        // shows that it comes again.
        for (int frames = 0; frames < 600; frames++, Frame()) brightest = std::max(brightest, picture->GetLook().shine);
        EXPECT_GT(brightest, .5f) << "a light sweeps over it now and then";
    }
    // The end has passed by now, but the offer is still enabled, so the timer has to stay at 0 and
    // not run below it.
    Pass(50);
    EXPECT_EQ(shown(), 0) << "nobody has taken it away yet";
}

TEST_F(IconsTest, AVideoIsPaidOnce) {
    Game::VideoAdvertise->ReadSettings(
        R"({"List": [{"Id": 6, "Placement": "LeftIcon", "Reward": {"Items": [{"Type": "Coins", "Count": 5}]},
        "Access": {"Type": "VideoAdvertiseLevelUse", "Id": "LeftIcon", "Max": "0"}}]})");
    Game::VideoAdvertise->Init();
    int coins = Game::Coins->Count();
    Game::Texts->Read(R"({"List": [{"Id": "VideoAdsIcon_Text", "Text": "Free"}]})");
    VideoAdsIconController icon;
    IconsPanel left("IconsTopLeftPanel", IconLocation::Left);
    left.Show(0);
    const auto* button = left.SceneObject()->GetChild(0)->Get<YarButton>();
    EXPECT_EQ(button->Text()->TextField()->GetText(), "Free");
    // Right after Show no video is ready: the icon is there, but can't be pressed yet.
    EXPECT_TRUE(button->IsDisabled());
    Pass(.3f);
    EXPECT_FALSE(button->IsDisabled()) << "a video has loaded";
    ASSERT_TRUE(icon.Enabled());
    // A video closed early pays nothing and leaves the offer open for another try.
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Closed);
    icon.OnIconClick();
    Pass(.5f);
    EXPECT_EQ(Game::Coins->Count(), coins);
    ASSERT_TRUE(icon.Enabled());
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
    // The second click comes before the first video is through. Five coins, not ten, show that it
    // doesn't count.
    icon.OnIconClick();
    icon.OnIconClick();
    Pass(.5f);
    EXPECT_EQ(Game::Coins->Count(), coins + 5);
    EXPECT_FALSE(icon.Enabled());
}
