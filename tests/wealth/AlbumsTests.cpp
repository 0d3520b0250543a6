/*
 * Checks how an album's photos open as levels are completed, how the popup lays them out, and what
 * survives a save. The settings go into the shared albums manager, the number of completed levels
 * decides which photos are due, and SetPhotoOpened then ends the waiting of one. States are
 * written and read back along the way to stand for a restart.
 */
#include "core/GameTest.h"
#include "popups/AlbumPhotosPopup.h"
#include "wealth/AlbumsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;

class AlbumsTest : public GameTest {
protected:
    static constexpr const char* settings = R"({
        "Photos": [{"Id": 1, "Image": "a"}, {"Id": 2, "Image": "b"}, {"Id": 3, "Image": "c"}, {"Id": 4, "Image": "d"}],
        "Albums": [{"Id": 5, "Photos": [{"PhotoId": 1}, {"PhotoId": 2, "Access": {"Type": "LevelsCompleted", "Min": "3"}},
                                        {"PhotoId": 3, "Access": {"Type": "LevelsCompleted", "Min": "6"}}, {"PhotoId": 4, "Access": {"Type": "LevelsCompleted", "Min": "9"}}],
                    "Rewards": [{"PhotoId": {"Min": 1, "Max": 2}, "Reward": {"Items": [{"Type": "Coins", "Count": 1}]}},
                                {"PhotoId": {"Min": 2, "Max": 3}, "Reward": {"Items": [{"Type": "Coins", "Count": 2}]}}]}]})";
};

TEST_F(AlbumsTest, PhotosOpenAsLevelsAreCompleted) {
    AlbumsManager& albums = *Game::Albums;
    albums.ReadSettings(settings);
    Game::Levels->SetNumCompleted(3);
    // The level count has to be set first: choosing the settings marks as open what is already
    // due, here photo 1 without a condition and photo 2 with its Min of 3.
    albums.ChooseSettings();
    EXPECT_TRUE(albums.PhotoOpened(1) && albums.PhotoOpened(2)) << "what is open at the start was never waited for";
    EXPECT_FALSE(albums.HasNotOpenedPhoto());

    Game::Levels->SetNumCompleted(6);
    EXPECT_TRUE(albums.HasNotOpenedPhoto());
    albums.ReadStates(albums.GetStates());
    EXPECT_TRUE(albums.HasNotOpenedPhoto()) << "it waits for the next start, too";
    auto photos = AlbumPhotosPopupController::CreatePhotos();
    EXPECT_EQ(photos[1].PhotoId, 3) << "the newest comes first";
    EXPECT_TRUE(photos[1].WantOpen());
    // Photo 3 needs 6 completed levels, so its span begins at level 7 and ends at 9, whose win
    // makes photo 4 due. Nothing follows photo 4, so its MaxLevel is its own Min plus one, 10.
    EXPECT_EQ(photos[1].MinLevel, 7);
    EXPECT_EQ(photos[1].MaxLevel, 9);
    EXPECT_EQ(photos[0].MaxLevel, 10);
    EXPECT_EQ(AlbumPhotosPopupController::ChooseFirst(photos), 2) << "begins beside the one that opens";

    albums.SetPhotoOpened(3);
    EXPECT_EQ(AlbumPhotosPopupController::ChooseFirst(AlbumPhotosPopupController::CreatePhotos()), 1);
    Engine::Json saved = albums.GetStates();
    albums.ReadStates({});
    EXPECT_FALSE(albums.PhotoOpened(3));
    albums.ReadStates(saved);
    EXPECT_FALSE(albums.HasNotOpenedPhoto());
    EXPECT_EQ(albums.GetStates(), saved);
    albums.ReadStates(Engine::Json::Parse(R"({"photos": {"2": {"opened": "1"}, "3": {"opened": 0}}})"));
    EXPECT_TRUE(albums.PhotoOpened(2) && !albums.PhotoOpened(3)) << "a server may write numbers as texts";
    albums.ReadStates(saved);
    albums.ChooseSettings();
    // The ranges 1 to 2 and 2 to 3 overlap at photo 2, where the entry listed first wins and gives
    // 1 coin. Photo 4 lies in no range, so its reward is null and counts as 0.
    for (auto [photo, coins] : {std::pair(1, 1), {2, 1}, {3, 2}, {4, 0}}) {
        const Reward* reward = albums.Album()->FindPhotoReward(photo);
        EXPECT_EQ(reward ? reward->FindFirst<RewardCoins>()->Count : 0, coins) << photo;
    }
}
