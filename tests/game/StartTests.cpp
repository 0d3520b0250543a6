/*
 * Starts the whole game as a player would, lets frames pass, and checks what is on the screen,
 * what the managers hold and which errors were told. Some tests quit and start again to see what
 * was kept. Others change something before the start: the asked level, or a changed copy of the
 * shipped files that the game is then pointed at. The options and the folders are shared by the
 * whole process, so the fixture puts both back after each test.
 */
#include "core/KeysManager.h"
#include "core/MigrationsManager.h"
#include "core/MusicManager.h"
#include "core/PlayerManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "core/WholeGame.h"
#include "engine/Recording.h"
#include "engine/Renderer.h"
#include "engine/Text.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "game/loading/FirstLoader.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/rules/FieldSteps.h"
#include "store/PurchasesManager.h"
#include "store/ShopManager.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GameSettings.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include <fstream>

using namespace Games;
using Engine::Files, Engine::Json;

namespace {

// Quitting does not reset the command line's level or the folders, so a test may set them freely
// before a start and TearDown undoes them.
class StartTests : public WholeGame {
protected:
    // Read while the fixture is built, before a test can call SetFolders, so it still names the
    // real folder when TearDown needs it.
    std::string shipped = Files::ShippedFolder();

    void TearDown() override {
        // The options live as long as the process. A level left here would send the next test
        // straight into it.
        AskedLevel().clear();
        WholeGame::TearDown();
        // Comes after the game is torn down, so the game ends with the same folders it ran with.
        Files::SetFolders(shipped, {});
    }
    /// Of the command line.
    static std::string& AskedLevel() { return const_cast<Engine::AppOptions&>(Engine::App::Options()).level; }
    /// The game's files, to change some of them.
    std::string CopyShipped() const {
        using enum std::filesystem::copy_options;
        std::string copy = Files::PersistentFolder() + "_shipped";
        // Hard links make new names for the same contents, so nothing big is copied, but writing
        // through such a name would change the shipped file. The call throws when a linked file is
        // there already, so a test that makes a copy also removes it.
        std::filesystem::copy(shipped, copy, recursive | create_hard_links);
        return copy;
    }
    static void Replace(const std::string& file, std::string_view text) {
        std::filesystem::remove(file);  // or the shipped one would change, too
        std::ofstream(file) << text;
    }
};

// The first start shows a new player's state, the second one what was saved of it. Three completed
// levels are what makes the second start open the home screen instead of a level.
TEST_F(StartTests, NewPlayersGetTheirGiftAndLandInTheFirstLevel) {
    Play();
    EXPECT_TRUE(Game::Player->IsNewUser);
    EXPECT_EQ(Game::Player->SessionNum, 1);
    EXPECT_FALSE(Game::Player->IsOldUser());
    EXPECT_FALSE(Game::Settings->PolicyUrl.empty() || Game::Settings->TermsUrl.empty()) << "what they agree to";
    EXPECT_EQ(Game::Lives->Count(), Game::Lives->Settings.MaxCount);
    EXPECT_GT(Game::Lives->Count(), 0);
    EXPECT_GT(Game::Coins->Count(), 0);
    EXPECT_TRUE(Game::Sounds->Enabled() && Game::Music->Enabled());
    EXPECT_EQ(Game::Locations->CurrentId(), LocationId::M3);

    Game::Levels->SetNumCompleted(3);
    // Counted before quitting: the same number after the second start means that coins were saved
    // and that no second gift was added.
    int coins = Game::Coins->Count();
    Quit();
    Play();
    EXPECT_EQ(agreed, 1) << "nobody is asked again";
    EXPECT_FALSE(Game::Player->IsNewUser);
    EXPECT_EQ(Game::Player->SessionNum, 2);
    EXPECT_EQ(Game::Coins->Count(), coins);
    EXPECT_EQ(Game::Locations->CurrentId(), LocationId::Homescreen);
    EXPECT_GT(Game::Levels->NumTotal(), 3) << "levels to play";
    EXPECT_TRUE(Game::Albums->Album()) << "photos to win";
    EXPECT_FALSE(Game::PrestartBoosters->Settings.GetWithPrice().empty()) << "boosters to buy";
}

TEST_F(StartTests, OnceTheGameHasStartedAllOfItWorks) {
    Play();
    Game::Levels->SetNumCompleted(30);
    Quit();
    // The event has to be listed before the StartGame trigger fires, so it is read inside the
    // start and not after Play.
    Play([] {
        Game::YarEvents->Starters.Read(R"({"List": [{"Event": "PickingRubies.1", "Triggers": ["StartGame"],
            "EndTime": {"Type": "FromStartTime", "Duration": 1000}}]})");
    });
    EXPECT_TRUE(Game::YarEvents->Storage.FindFirst<PickingRubies>()) << "events that come with the start";
    EXPECT_FALSE(Game::KeysManager->IsLocked(Engine::Key::Back));
    Pass(3);
    EXPECT_TRUE(Game::Purchases->ReadyToExecute()) << "the store";
    EXPECT_TRUE(Game::VideoAdvertise->CanShowRewardedAd());
    EXPECT_FALSE(Game::VideoAdvertise->Settings.empty()) << "offers of videos";
    EXPECT_TRUE(Game::Boosters->Settings.Find(BoosterId::Shovel)) << "tools";
    // With an empty list the loop below would check nothing and pass.
    ASSERT_FALSE(Game::Shop->Settings.GetEnabled().empty());
    for (const ShopSlotSettings* slot : Game::Shop->Settings.GetEnabled())
        EXPECT_TRUE(Game::Shop->Settings.FindUI(slot->Id, ShopSlotUIPage::Simple)) << slot->Name;
    Game::Tutorial->Show(1);
    EXPECT_TRUE(Game::Tutorial->IsActive()) << "lessons";
}

// The level may be asked for by its number or by the path of a file. Both skip the home screen,
// but only the number counts as a started level that can cost a life.
TEST_F(StartTests, ADesignersLevelIsPlayedAtOnce) {
    struct Case {
        std::string asked;
        int number;
        bool costsALife;
    };
    for (const Case& c : {Case{"4", 4, true}, {shipped + "/levels/level_7.json", 7, false}}) {
        SCOPED_TRACE(c.asked);
        // Has to be set before Play, as the start decides where the player lands.
        AskedLevel() = c.asked;
        Play();
        Pass(3);
        EXPECT_EQ(Game::Locations->CurrentId(), LocationId::M3);
        const Field* field = GlintmereM3Location::FindPlayedField();
        ASSERT_TRUE(field && field->UserPlaying());
        EXPECT_EQ(field->Steps->Left(), Game::Levels->GetLevelJson(c.number)->Steps);
        EXPECT_EQ(Game::Lives->LevelWasStartedButNotCompleted(), c.costsALife);
        Quit(false);
    }
}

// Frames are stepped one by one, because a bar that jumps back for a single frame would go unseen
// in a longer pass.
TEST_F(StartTests, TheBarNeverFallsBack) {
    main.Start();
    float widest = 0;
    for (int i = 0; i < 600 && !Engine::Scene::Find("PrivacyPolicyPopup"); i++) {
        Frame();
        auto* bar = Engine::Scene::Find("Bar");
        // The bar is not there in each frame of the loading.
        if (!bar) continue;
        float width = bar->Get<Engine::SpriteRenderer>()->GetSize().x;
        EXPECT_GE(width, widest);
        widest = width;
    }
    // Also fails when no bar was ever found, since the width then stays 0.
    EXPECT_GT(widest, 7.5f) << "it goes before it is full";
    EXPECT_FALSE(Game::Music->Name().empty()) << "nobody waits in silence";
}

TEST_F(StartTests, MusicComesBackAfterACallAndHushesForFanfares) {
    Recording recording;
    Play();
    // With sounds off, whatever the recording holds comes from the music.
    Game::Sounds->SetEnabled(false);
    recording.Begin();
    main.Pause(true);
    main.Pause(false);
    Pass(2);
    EXPECT_GT(Loudness(recording.End(), 1, 2), .001f);
    Game::Sounds->SetEnabled(true);
    Game::Sounds->Play("m3_level_lose_popup_sound");
    Pass(1);
    EXPECT_EQ(Game::Music->GetMusicVolume(), 0);
    EXPECT_TRUE(Game::Sounds->IsPlaying("m3_level_lose_popup_sound"));
    main.Pause(true);
    EXPECT_FALSE(Game::Sounds->IsPlaying("m3_level_lose_popup_sound"));
}

// A new player has completed no levels, so the migration that asks for three is not due. One
// error, not two, shows that only the first was tried.
TEST_F(StartTests, MigrationsThatAreDueRunAtTheStartAndAreRemembered) {
    const std::string copy = CopyShipped();
    Replace(copy + "/settings/migrations_settings.json",
        R"({"List": [{"Id": 1, "Type": "None", "StartupType": "Once"},
        {"Id": 2, "Type": "None", "StartupType": "Once", "Access": {"Type": "LevelsCompleted", "Min": "3"}}]})");
    Files::SetFolders(copy, {});
    Play();
    std::filesystem::remove_all(copy);
    EXPECT_EQ(errors, std::vector<std::string>{"Can't create migration with type None"}) << "there are no kinds yet";
    Game::Migrations->SaveStart(7, utc);
    const Json saved = Game::Migrations->GetStates();
    // Empty states forget the start of 7. Reading the saved ones back then proves that the memory
    // comes from them.
    Game::Migrations->ReadStates({});
    EXPECT_FALSE(Game::Migrations->Started(7));
    Game::Migrations->ReadStates(saved);
    EXPECT_TRUE(Game::Migrations->Started(7)) << "or it would run at each start";
}

// Nothing that ships makes anybody complain.
TEST_F(StartTests, ShippedFilesAreSoundAndInThePhonesLanguage) {
    Play();
    EXPECT_EQ(errors, std::vector<std::string>());
    TextsManager english;
    english.Read(Files::ReadShipped("localizations_en_texts/purchases_texts.json").value());
    EXPECT_EQ(Game::Texts->Get("Purchase_Free"), english.Get("Purchase_Free"));
}

TEST_F(StartTests, ABrokenSettingsFileIsNamedAndTheGameStarts) {
    const std::string copy = CopyShipped();
    // The stray sign stands on the third line of this text, which is the line the error has to
    // name.
    Replace(copy + "/settings/lives_settings.json", "{\n\"MaxCount\": 5,\n!\n}");
    Files::SetFolders(copy, {});
    Play();
    std::filesystem::remove_all(copy);
    // Both the file and the line must be in one message, and only one message may tell it.
    auto told = std::ranges::count_if(errors, [](const std::string& line) {
        return line.find("lives_settings") != std::string::npos && line.find("line 3") != std::string::npos;
    });
    EXPECT_EQ(told, 1);
    EXPECT_GT(Game::Coins->Count(), 0);
}

TEST_F(StartTests, WithoutItsCatalogueTheGameSaysSoAndSavesNothing) {
    const std::string copy = CopyShipped();
    // Takes away only the copy's name for the file; the shipped one stays.
    std::filesystem::remove(copy + "/resources_common.json");
    Files::SetFolders(copy, {});
    // Started without Play, because this start is not meant to get through.
    main.Start();
    Pass(8);
    auto* popup = Engine::Scene::Find("LoadErrorPopup");
    ASSERT_TRUE(popup);
    auto* title = popup->FindDeep("Title");
    ASSERT_TRUE(title);
    EXPECT_FALSE(title->Get<Engine::Text>()->GetText().empty());
    EXPECT_FALSE(main.Started());
    EXPECT_FALSE(Files::Exists("game_save.json"));
    std::filesystem::remove_all(copy);
}

TEST_F(StartTests, AFirstLoadThatFailsSaysSo) {
    main.Start();
    // Added between Start and the first frames, so it is in place when loading completes. What it
    // throws must end up among the errors and stop the start.
    Game::FirstLoader->OnLoadCompleteListeners.Add([] { throw std::runtime_error("expected by the test"); });
    Pass(5);
    EXPECT_FALSE(main.Started());
    EXPECT_TRUE(Engine::Scene::Find("LoadErrorPopup/BtnOk"));
    EXPECT_EQ(errors, std::vector<std::string>{"expected by the test"});
}

}  // namespace
