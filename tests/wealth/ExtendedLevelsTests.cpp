/*
 * Checks levels that a content server adds to the shipped ones: loading the manifest, fetching
 * bundles ahead of the player, keeping them for later starts, and replacing the level settings. A
 * local server answers with what a test has set. The order is to offer files, load the manifest,
 * preload and then let frames run until the network is quiet. The player has finished the 50
 * shipped levels, so level 51 is the first that has to come from the server.
 */
#include "core/GameTest.h"
#include "core/access/Access.h"
#include "engine/ContentServer.h"
#include "engine/Files.h"
#include "engine/Gzip.h"
#include "engine/Static.h"
#include "foundation/resources/Res.h"
#include "match3/board/FieldJson.h"
#include "wealth/LevelsManager.h"
#include <chrono>
#include <thread>

using namespace Games;
using Engine::Files, Engine::Json;
using Way = ContentServer::Way;

namespace {

/// A player of a game whose content server has more levels.
class ExtendedLevelsTests : public GameTest {
protected:
    // The manifest and the settings lie in a folder named after the version, while Offer puts the
    // bundles one folder higher.
    const std::string where = Engine::Format("extended_resources/levels/{0}/", ResServerText::Version);
    ContentServer server;

    void SetUp() override {
        GameTest::SetUp();
        Begin();
    }
    void Begin() {
        Res::Require("");  // the catalogue
        // The address has to be in place before Res::Init, so that resources are asked for at the
        // local server.
        Res::Settings->ContentServer = server.Address();
        Res::Init("", "1");
        // ExtLevelsCount reaches past NumTotal, which leaves levels 51 to 60 for the server to
        // fill.
        Game::Levels->ReadSettings(R"({"ExtLevelsCount": 60, "Groups": [{"NumTotal": 50}]})");
        Game::Levels->ChooseSettings();
        Game::Levels->SetNumCompleted(50);
    }
    void Restart() {
        // Pending writes are finished first, because the next start has to find on disk what this
        // one saved. After that the game and the engine's static state are cleared, and Begin sets
        // up the same player again.
        Files::FinishWrites();
        Game::Clear();
        Engine::StaticBase::ClearAll();
        Game::Create();
        Begin();
    }
    // A bundle is gzipped JSON with one text asset, and the level inside it is itself JSON stored
    // as a string. The number of steps serves as a mark that tells which file a level was read
    // from.
    static std::string Bundle(int level, int steps) {
        Json text = Json::Object().Set("Steps", steps);
        Json asset = Json::Object().Set("Name", "ext_level_" + std::to_string(level)).Set("Kind", "Text");
        asset.Set("Data", text.Dump());
        return Engine::Gzip::Pack(Json::Object().Set("Assets", Json::Array().Add(asset)).Dump());
    }
    /// Names the levels; each bundle lies where its name says.
    void Offer(const std::vector<int>& levels, const std::string& more = "") {
        std::string list;
        for (int level : levels) {
            std::string name = "ext_level_" + std::to_string(level);
            list += "{\"Id\": \"" + name + "_bundle\", \"Path\": \"extended_resources/levels/" + name +
                "\", \"Version\": \"1\", \"Children\": [{\"Id\": \"" + name + "\"}]" + more + "},";
            server.Set("extended_resources/levels/" + name, Bundle(level, level));
        }
        // Each entry ends with a comma; the last one is taken off, as JSON allows none before the
        // bracket.
        if (!list.empty()) list.pop_back();
        server.Set(where + "level_resources.json",
            "{\"Id\": \"level_resources\", \"Tags\": [\"Extended\"], \"Children\": [" + list + "]}");
    }
    void Settle() {
        // Runs more than 600 frames even when nothing is pending, so that a delayed second request
        // still gets its turn. While an answer is awaited it sleeps a millisecond per frame to
        // give the server real time. After 2000 frames it gives up without an error, and the
        // expectations of the caller have to notice.
        for (int i = 0; i < 2000; i++) {
            Frame();
            if (!Engine::App::IsAwaitingMore() && i > 600) return;  // a failed file is asked for again
            if (Engine::App::IsAwaitingMore()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    void LoadManifest() {
        // The flag lives on this stack frame, so the callback has to come before Settle returns.
        // It is expected after a failure too.
        bool done = false;
        Game::Levels->ExtendedLevels.LoadManifest([&done] { done = true; });
        Settle();
        EXPECT_TRUE(done);
    }
};

TEST_F(ExtendedLevelsTests, LevelsComeAheadOfThePlayerAndStay) {
    // Level 58 is left out and 53 arrives damaged, so the levels loaded have two gaps.
    Offer({51, 52, 53, 54, 55, 56, 57, 59});
    server.Set("extended_resources/levels/ext_level_53",
        ContentServer::Reply{200, Bundle(53, 1).substr(0, 60), Way::Answer});  // half a file
    LoadManifest();
    EXPECT_EQ(Game::Levels->GetLevelFileName(51), "level_51");
    EXPECT_TRUE(Access::TryCreate(Json::Parse(R"({"Type": "LevelsLeft", "Min": "1"})"))->IsEnabled())
        << "events go on for who waits for them";
    std::vector<int> came;
    Game::Levels->ExtendedLevels.OnLevelsPreloaded.Add([&came](int level) { came.push_back(level); });
    // The second call comes while the first is still loading and must not ask again for the same
    // files.
    Game::Levels->PreloadLevels();
    Game::Levels->PreloadLevels();
    Settle();
    std::ranges::sort(came);
    EXPECT_EQ(came, (std::vector{51, 52, 54, 55, 56, 57, 59}));
    // Nine requests are the manifest and the eight bundles, the damaged one among them.
    EXPECT_EQ(server.Requests().size(), 9u) << "each once: " << server.Log();
    // The total is the highest level that arrived, 59, in spite of the gaps. For 53 the name falls
    // back to that of a shipped level.
    EXPECT_EQ(Game::Levels->NumTotal(), 59);
    EXPECT_EQ(Game::Levels->GetLevelFileName(51), "ext_level_51");
    EXPECT_EQ(Game::Levels->GetLevelFileName(53), "level_53");
    server.Set("extended_resources/levels/ext_level_53", Bundle(53, 53));
    Game::Levels->PreloadLevels();
    Settle();
    EXPECT_EQ(Game::Levels->GetLevelFileName(53), "ext_level_53") << "what failed is asked for again";
    ASSERT_TRUE(Game::Levels->GetLevelJson(52));
    EXPECT_EQ(Game::Levels->GetLevelJson(52)->Steps, 52);

    Engine::App::SetNetwork(Engine::App::Network::None);
    Restart();
    // Set again because Restart clears the engine's static state. The manifest and level 54 now
    // have to come from the files kept by the first run.
    Engine::App::SetNetwork(Engine::App::Network::None);
    LoadManifest();
    EXPECT_EQ(Game::Levels->GetLevelJson(54)->Steps, 54) << "without a network";
    Game::Levels->ExtendedLevels.SetDisabled(true);
    EXPECT_EQ(Game::Levels->GetLevelFileName(54), "level_54");
    Game::Levels->ExtendedLevels.SetDisabled(false);
    // Drops the kept file of this one level; its neighbour 55 must stay.
    Game::Levels->ExtendedLevels.ClearLevelCache(54);
    EXPECT_EQ(Game::Levels->GetLevelFileName(54), "level_54");
    EXPECT_EQ(Game::Levels->GetLevelFileName(55), "ext_level_55");
}

TEST_F(ExtendedLevelsTests, ALevelFailsWithAnyOfItsFilesAndNoPathLeavesTheServersFolder) {
    // Level 51 has its own file and one dependency, but the other is absent from the server, so
    // the level as a whole must not count. The path of level 52 climbs out of the folder and must
    // never be requested.
    server.Set(where + "level_resources.json", R"({"Id": "level_resources", "Tags": ["Extended"], "Children": [
        {"Id": "ext_level_51", "Path": "first", "Version": "1", "Dependencies": ["missing", "there"]},
        {"Id": "missing", "Path": "missing", "Version": "1"}, {"Id": "there", "Path": "there", "Version": "1"},
        {"Id": "ext_level_52", "Path": "../outside.json", "Version": "1"}]})");
    for (const char* path : {"first", "there"}) server.Set(path, Bundle(51, 1));
    LoadManifest();
    Game::Levels->PreloadLevels();
    Settle();
    EXPECT_EQ(Game::Levels->NumTotal(), 50);
    EXPECT_EQ(Game::Levels->GetLevelFileName(51), "level_51");
    EXPECT_EQ(server.Log().find("outside"), std::string::npos);
}

TEST_F(ExtendedLevelsTests, WithoutAManifestTheLevelsAreOff) {
    // The empty text sets nothing, which leaves the server without a manifest. The other two are a
    // page that isn't JSON and JSON that isn't an object. None of them may be kept on disk.
    for (const char* text : {"", "<html>", "[1]"}) {
        if (*text) server.Set(where + "level_resources.json", text);
        LoadManifest();
        EXPECT_TRUE(Game::Levels->ExtendedLevels.Disabled());
        EXPECT_FALSE(Files::Exists("level_resources.json"));
    }
}

TEST_F(ExtendedLevelsTests, OnlySoundSettingsOfThisVersionReplaceTheCopy) {
    // Returns the number of extended levels in force after the attempt, so a refused file shows as
    // the number before it.
    auto load = [this](const std::string& text) {
        server.Set(where + "levels_settings.json", text);
        bool done = false;
        Game::Levels->LoadServerSettings([&done](bool) { done = true; });
        Settle();
        EXPECT_TRUE(done);
        return Game::Levels->NumExtended();
    };
    auto settings = [](int version, std::string_view rest) {
        return Engine::Format(R"({"AppVersion": {0}, {1}})", version, rest);
    };
    constexpr int ours = ResServerText::Version;
    const LevelsSettings* chosen = &Game::Levels->Settings();
    const std::string good = settings(ours, R"("ExtLevelsCount": 70, "Groups": [{"NumTotal": 55}])");
    // Twenty characters cut the object off before its end, so the 60 from Begin stays.
    EXPECT_EQ(load(good.substr(0, 20)), 60);
    EXPECT_EQ(load(good), 70);
    // Both of these are refused, one for its older version and one for an unknown help type, and
    // the 70 stays.
    EXPECT_EQ(load(settings(ours - 1, R"("ExtLevelsCount": 80)")), 70);
    EXPECT_EQ(load(settings(ours, R"("ExtLevelsCount": 90, "Groups": [{"LevelSettingsHelp": {"HelpNodes": [
        {"Id": 1, "HelpSetting": {"HelpType": "Wrong"}}]}}])")),
        70);
    EXPECT_EQ(Files::Read("levels_settings.json"), good);
    EXPECT_EQ(&Game::Levels->Settings(), chosen) << "what was chosen stays until the next start";
    // The extended count follows the new file at once, but the chosen group still has its 50
    // levels and not the 55 just read.
    EXPECT_EQ(Game::Levels->NumTotal(), 50);
    Game::Levels->ClearServerSettings();
    EXPECT_FALSE(Files::Exists("levels_settings.json"));
}

}  // namespace
