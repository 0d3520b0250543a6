/*
 * Runs the resource system against a content server that the fixture owns, with a temporary folder
 * split into shipped files and written data. A test typically puts files on the server or ships
 * them, feeds catalogue entries to Read and drives loaders with Until, which turns frames by hand
 * until a callback has run. Emptying and starting again over the same folder stands for a restart
 * of the game, which is how the cache is tested. The last tests do without the fixture and clear
 * the static state they touch themselves.
 */
#include "engine/App.h"
#include "engine/Audio.h"
#include "engine/Base64.h"
#include "engine/Clip.h"
#include "engine/ContentServer.h"
#include "engine/Files.h"
#include "engine/Gzip.h"
#include "engine/Log.h"
#include "engine/Material.h"
#include "engine/Picture.h"
#include "engine/Static.h"
#include "engine/Time.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResFile.h"
#include "foundation/resources/ResLoader.h"
#include "foundation/resources/ResPreloader.h"
#include "foundation/resources/ResServerText.h"
#include "foundation/tweens/YarTween.h"
#include <chrono>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <thread>

using namespace Engine;

namespace Games {
namespace {

using Way = ContentServer::Way;

// Log lines are gathered in log, both for tests to search and to be printed when a wait fails.
class ResourcesTests : public testing::Test {
protected:
    // The process id in the folder's name keeps test processes that run at the same time apart.
    // The folders are set before Start, because Res::Init reads shipped settings from them.
    void SetUp() override {
        folder = std::filesystem::temp_directory_path() / ("resources-" + std::to_string(getpid()));
        std::filesystem::create_directories(folder + "/shipped");
        Files::SetFolders(folder + "/shipped", folder + "/data");
        Log::Listen([this](LogLevel, const std::string& line) { log += line + "\n"; });
        Start();
    }
    // The listener goes first, as it writes to log through this. Empty waits for pending writes,
    // so none of them lands in the folder after its removal.
    void TearDown() override {
        Log::Listen({});
        Empty();
        Files::SetFolders("", "");
        std::filesystem::remove_all(folder);
    }
    // Without a server the address is one where nothing is expected to answer, so what loads then
    // must come from disk. A test that swaps the server has to call Start again, since the address
    // is taken here.
    void Start() {
        Res::Settings->ContentServer = server ? server->Address() : "http://127.0.0.1:1/";
        Res::Init("", "1");
    }
    // Writes are finished before the statics are cleared, so what the cache was storing is on disk
    // for the next Start. No files are removed, which makes Empty followed by Start a restart.
    void Empty() {
        Files::FinishWrites();
        StaticBase::ClearAll();
        Scene::Clear();
    }
    // An ofstream doesn't create folders, so the parents of a path such as bundles/a are made
    // first.
    void Ship(const std::string& path, const std::string& text) {
        std::filesystem::create_directories(std::filesystem::path(folder + "/shipped/" + path).parent_path());
        std::ofstream(folder + "/shipped/" + path) << text;
    }
    // Takes JSON objects with commas between them and wraps them as children of one root entry.
    void Read(const std::string& children) {
        Res::Assets->ReadSettings("{\"Id\":\"All\",\"Children\":[" + children + "]}");
    }

    // Turns frames until isDone holds or ten real seconds have passed. Each turn tells the game
    // that .05 seconds went by but sleeps a millisecond, so game time can run far ahead of real
    // time. The failed assertion leaves this helper, not the test that called it.
    template <class F> void Until(F&& isDone) {
        using Clock = std::chrono::steady_clock;
        for (auto end = Clock::now() + std::chrono::seconds(10); !isDone() && Clock::now() < end;) {
            App::Frame(.05f);
            Tic::Update(.05f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(isDone()) << log;
    }
    /// "ok" or "error"
    std::string Load(const std::vector<std::string>& ids) {
        std::string result;
        auto* loader = ResLoader::Create();
        loader->Add(ids);
        // The callback writes to a local, so the loader is killed before that local goes away. If
        // the wait fails, the answer stays empty and matches neither word.
        loader->Load([&] { result = loader->Error() ? "error" : "ok"; });
        Until([&] { return !result.empty(); });
        loader->Kill();
        return result;
    }

    std::string folder, log;
    // May be reset to null by a test; Start then uses the address without a server.
    std::unique_ptr<ContentServer> server = std::make_unique<ContentServer>();
};

// Three loaders want the same file, and one is killed before the download is done. The other two
// must still finish, the unknown id must not hold them up, and the server must see a single
// request.
TEST_F(ResourcesTests, LoadersShareADownload) {
    server->Set("lives.json", "{}");
    Read(R"({"Id":"lives","Path":"lives.json","Version":"120","Tags":["OnServer"]})");
    int done = 0;
    ResLoader* loaders[3];
    for (auto*& loader : loaders) {
        loader = ResLoader::Create();
        loader->Add("lives");
        loader->Add("unknown");
        loader->Load([&] { done++; });
    }
    loaders[1]->Kill();
    Until([&] { return done == 2; });
    EXPECT_EQ(server->Log(), "lives.json?version=120 ");
    EXPECT_EQ(*Res::TextFiles->Find("lives"), "{}");
    // The file is there by now, so another loader finishes without a new request.
    EXPECT_EQ(Load({"lives"}), "ok");
    EXPECT_EQ(server->Requests().size(), 1u);
    loaders[0]->Kill();
    EXPECT_THROW(loaders[0]->Kill(), std::logic_error);
    loaders[2]->Kill();
}

// Progress is the mean over the loader's files. The stalled reply stops at half, so two files give
// (1 + .5) / 2 = .75, while a loader that wants just the slow one shows .5.
TEST_F(ResourcesTests, ALoadingBarGoesOnWithWhatHasCome) {
    Ship("here.json", "1");
    server->Set("slow.json", ContentServer::Reply{200, std::string(1000, ' '), Way::Stall});
    Read(R"({"Id":"here","Path":"here.json"},{"Id":"slow","Path":"slow.json","Tags":["OnServer"]})");
    auto* loader = ResLoader::Create();
    // An empty loader reports 0 too, though there is no file count to divide by.
    EXPECT_EQ(loader->GetProgress(), 0);
    loader->Add({"here", "slow"});
    EXPECT_EQ(loader->GetProgress(), 0);
    loader->Load(nullptr);
    Until([&] { return loader->GetProgress() > .7f; });
    EXPECT_FLOAT_EQ(loader->GetProgress(), .75f) << "one file and half of the other";
    auto* second = ResLoader::Create();
    second->Add("slow");
    second->Load(nullptr);
    EXPECT_FLOAT_EQ(second->GetProgress(), .5f) << "it joins the download that runs";
    second->Kill();
    loader->Kill();
}

TEST_F(ResourcesTests, TheSettingsThatShipNameTheServer) {
    Ship("settings/servers_settings.json", R"({"ContentServer":")" + server->Address() + "\"}");
    server->Set("a.json", "1");
    // Start has already set the address directly. It is cleared so that the second Init has to
    // take it from the shipped settings; otherwise the test would pass without them.
    Res::Settings->ContentServer.clear();
    Res::Init("", "1");
    Read(R"({"Id":"a","Path":"a.json","Tags":["OnServer"]})");
    EXPECT_EQ(Load({"a"}), "ok");
}

// The server has no such file, so the attempts fail. The first asks with the plain version, the
// repeats with a suffix, such as 7_1.
TEST_F(ResourcesTests, TriesThreeTimesThenStaysFailedUntilUnloaded) {
    Read(R"({"Id":"a","Path":"a.json","Version":"7","Tags":["OnServer"]})");
    EXPECT_EQ(Load({"a"}), "error");
    std::string asked = server->Log();
    EXPECT_TRUE(asked.starts_with("a.json?version=7 a.json?version=7_1 a.json?version=7_")) << asked;
    EXPECT_EQ(server->Requests().size(), 3u);
    EXPECT_TRUE(ResFile::HasErrors());
    EXPECT_EQ(Load({"a"}), "ok");  // done, if badly: it isn't asked for again
    // Loaded tells success by default; with true as its second argument it also accepts a file
    // that has used up its attempts.
    EXPECT_FALSE(Res::Loaded("a"));
    EXPECT_TRUE(Res::Loaded("a", true));

    // Unload clears the failure and the attempt count, so the next request carries the plain
    // version again.
    Res::Unload("a");
    EXPECT_FALSE(ResFile::HasErrors());
    server->Set("a.json", "text");
    EXPECT_EQ(Load({"a"}), "ok");
    EXPECT_TRUE(Res::Loaded("a"));
    EXPECT_EQ(server->Log().substr(asked.size()), "a.json?version=7 ") << "as if for the first time";
}

// An entry with children counts as loaded when its children's files are there. Loading sky alone
// leaves beach incomplete; loading beach then brings the rest.
TEST_F(ResourcesTests, SomethingOfSeveralFilesIsThereWithItsLastOne) {
    for (const char* name : {"sky", "sea"}) Ship(name + std::string(".json"), "{}");
    Read(R"({"Id":"beach","Children":[{"Id":"sky","Path":"sky.json"},{"Id":"sea","Path":"sea.json"}]})");
    EXPECT_EQ(Load({"sky"}), "ok");
    EXPECT_FALSE(Res::Loaded("beach"));
    EXPECT_EQ(Load({"beach"}), "ok");
    EXPECT_TRUE(Res::Loaded("beach"));
}

// Drives a single ResFile by hand, changing its Url between rounds. Unload ends each round, so the
// next one starts afresh.
TEST_F(ResourcesTests, AFileFromDiskAndBundlesThatTheEditorHas) {
    Read(R"({"Id":"lives","Path":"x.json","Tags":["OnServer"]},{"Id":"b","Path":"b"})");
    ResFile* file = Res::Assets->Find("lives")->File;
    Ship("lives.json", "{}");
    file->Url = "lives.json";
    file->LoadFromDisk();
    EXPECT_TRUE(file->LoadedSuccess() && *Res::TextFiles->Find("lives") == "{}");
    file->Unload();
    ASSERT_TRUE(Files::Write("levels/own.json", "[]"));
    file->Url = "levels/own.json";
    // Makes sure that no text of the first round is left to be found.
    Res::TextFiles->Remove("lives");
    file->LoadFromDisk();
    EXPECT_TRUE(file->LoadedSuccess() && *Res::TextFiles->Find("lives") == "[]") << "what the player's folder holds";
    file->Unload();
    // A path found in neither folder fails the first attempt. Attempt counts from 0, so 1 means
    // that the second is due.
    file->Url = "none.json";
    file->LoadFromDisk();
    EXPECT_TRUE(file->Loading && file->Attempt == 1) << "it tries again";
    file->Unload();

    EXPECT_EQ(Load({"b"}), "error") << "there is no such bundle";
    // A failed entry counts as done, and Load would answer ok for it without trying. Unload makes
    // the next answer depend on LoadBundlesFromEditor.
    Res::Unload("b");
    Res::Settings->LoadBundlesFromEditor = true;
    EXPECT_EQ(Load({"b"}), "ok");
}

// The five files fail in different ways: no answer in time, a body cut short, data that can't be
// read, a picture that isn't one, and a file the server doesn't have. Each must end in error
// rather than leave the loader waiting.
TEST_F(ResourcesTests, FailuresOfEveryKindCompleteAndAreLogged) {
    server->Set("hangs.json", ContentServer::Reply{200, "", Way::Hang});
    server->Set("cut.json", ContentServer::Reply{200, "0123456789", Way::CutOff});
    server->Set("broken", "\x1f\x8b broken");
    server->Set("picture.png", "no picture");
    std::string reported;
    // Adds the first letter of the result and the attempt number, so a file that fails three times
    // adds, for example, C0 C1 C2.
    Res::Settings->ReportFailure = [&](const ResSettings::Failure& failure) {
        reported += Format("{0}{1} ", failure.result.substr(0, 1), failure.attempt);
    };
    for (std::string path : {"hangs.json", "cut.json", "broken", "picture.png", "missing.json"}) {
        // broken has no dot: find gives npos, and substr keeps the whole name as the id.
        std::string id = path.substr(0, path.find('.'));
        Read(R"({"Id":")" + id + R"(","Tags":["OnServer"],"Path":")" + path + "\"}");
        Res::Settings->LoadTimeout = id == "hangs" ? .05f : 10;  // a busy computer may take its time over the others
        // Emptied each round, so an id found below was logged in this round.
        log.clear();
        EXPECT_EQ(Load({id}), "error") << id;
        EXPECT_NE(log.find(id), std::string::npos) << log;
    }
    // Five files with three attempts each give fifteen entries in the order of the loop: C for the
    // hanging and the cut-off one, D for the two that arrive but are unreadable, P for the missing
    // one.
    EXPECT_EQ(reported, "C0 C1 C2 C0 C1 C2 D0 D1 D2 D0 D1 D2 P0 P1 P2 ") << "what can't be read, too";
}

// Entries whose path leaves the folder, is absolute or has an unsupported extension are dropped. A
// bad tag or size is logged but doesn't cost an entry its place.
TEST_F(ResourcesTests, FaultyCatalogueEntriesAreLeftOut) {
    Ship("good.json", "1");
    Read(
        R"({"Id":"outside","Path":"../secret.json"},{"Id":"absolute","Path":"/etc/passwd.json"},{"Id":"kind","Path":"a.exe"},)"
        R"({"Id":"good","Path":"good.json","Tags":["Nonsense"],"Size":"many"},{"Id":"good","Path":"second.json"})");
    for (const char* id : {"outside", "absolute", "kind"}) EXPECT_FALSE(Res::Assets->Has(id)) << id;
    for (const char* word : {"../secret.json", "/etc/passwd.json", "Nonsense", "many"})
        EXPECT_NE(log.find(word), std::string::npos) << word;
    // second.json doesn't exist, so ok shows that the first of the two entries named good was
    // kept.
    EXPECT_EQ(Load({"good"}), "ok");
    EXPECT_EQ(*Res::TextFiles->Find("good"), "1");
}

// The extended catalogue comes from the server. A reply that can't be parsed leaves no version
// behind, and the next LoadServer asks again.
TEST_F(ResourcesTests, CatalogueThatFailedIsLoadedAnew) {
    std::string results;
    // Each call adds its own word when it ends, so results shows how many calls were answered, and
    // how.
    auto load = [&] { Res::ExtAssets->LoadServer([&] { results += "ok "; }, [&] { results += "error "; }); };
    server->Set("extended_resources/meta/15/resources_extended.json", "{\"Id\":");
    load();
    Until([&] { return results == "error "; });
    EXPECT_FALSE(Res::ExtAssets->ServerVersion);

    server->Set("extended_resources/meta/15/resources_extended.json",
        R"({"Id":"All","Children":[{"Id":"album","Group":"g","Tags":["Extended"],"Path":"album"}]})");
    load();
    load();  // joins the first
    Until([&] { return results == "error ok ok "; });
    load();
    Until([&] { return results == "error ok ok ok "; });
    // One request got the broken reply and one served the second and third call together; the
    // fourth was answered from memory.
    EXPECT_EQ(server->Requests().size(), 2u) << "what is there isn't fetched again";
    const std::string path = server->Requests()[0].path;
    // The number after the equals sign is the time in minutes. A tolerance of 2 covers a minute
    // that turns between the request and this check.
    EXPECT_NEAR(std::atof(path.substr(path.find('=') + 1).c_str()), double(Time::Utc()) / 60, 2)
        << "no copy on the way is older than a minute";
    EXPECT_EQ(Res::Assets->GetIdsByGroup("g"), std::vector<std::string>{"album"});
    // Clear takes the extended entries out of the main catalogue too, where the lookup by group
    // has just found one.
    Res::ExtAssets->Clear();
    EXPECT_FALSE(Res::Assets->Has("album"));
}

// The two bundles depend on each other, so waiting for dependencies in a plain chain would never
// end. An unknown dependency, an asset of unknown kind and a missing data file are logged but
// don't fail the load.
TEST_F(ResourcesTests, BundlesThatNeedOneAnotherAndUnknownOnes) {
    Ship("bundles/a", R"({"Assets":[{"Name":"rules","Kind":"Data","File":"rules.json"},{"Name":"odd","Kind":"Odd"}]})");
    Ship("bundles/b",
        R"({"Assets":[{"Name":"gone","Kind":"Data","File":"gone.json"},{"Name":"text","Kind":"Text","Data":{"a":1}}]})");
    Ship("rules.json", R"({"moves":3})");
    Read(R"({"Id":"a_bundle","Path":"bundles/a","Dependencies":["b","nowhere"],"Children":[{"Id":"rules"}]},)"
         R"({"Id":"b_bundle","Path":"bundles/b","Dependencies":["a_bundle"],"Children":[{"Id":"text"}]})");
    // The catalogue says a_bundle, yet a finds it: ids with and without that ending lead to the
    // same entry, in Load, in Loaded and among Dependencies.
    EXPECT_EQ(Load({"a"}), "ok");
    EXPECT_TRUE(Res::Loaded({"a", "b", "rules", "text"}));
    EXPECT_EQ((*Res::ScriptableObjects->Find("rules"))["moves"].Int(), 3);
    // The Data of a Text asset may be an object instead of a string; ReadJson then gives it back.
    EXPECT_EQ(Res::TextFiles->ReadJson("text")["a"].Int(), 1);
    for (const char* word : {"nowhere", "odd", "gone.json"}) EXPECT_NE(log.find(word), std::string::npos) << word;
}

// Asking for prices brings the whole album bundle. That text goes to the reader given to the
// loader, while album_texts, which the loader didn't ask for, reaches the general ReadTexts hook.
TEST_F(ResourcesTests, WhatABundleSaysReachesThoseWhoReadIt) {
    Ship("bundles/album",
        R"({"Assets":[{"Name":"album_texts","Kind":"Text","Data":"words"},)"
        R"({"Name":"prices","Kind":"Text","Data":"numbers"}]})");
    Read(R"({"Id":"album_bundle","Path":"bundles/album","Children":[{"Id":"album_texts"},{"Id":"prices"}]})");
    std::string words, numbers;
    Res::Settings->ReadTexts = [&words](std::string_view text) { words = text; };
    bool done = false;
    auto* loader = ResLoader::Create();
    loader->AddTextFileWithReader("prices", [&numbers](const std::string& text) { numbers = text; });
    loader->Load([&done] { done = true; });
    Until([&done] { return done; });
    loader->Kill();
    EXPECT_EQ(words, "words");
    EXPECT_EQ(numbers, "numbers");
}

// One packed bundle carries five kinds of asset. The catalogue names just photo and purr as its
// children, yet Frame, Snow and mist must be found as well.
TEST_F(ResourcesTests, ADownloadedBundleBringsPicturesSoundsAndViews) {
    // The path is relative, so the test needs a working folder that holds assets.
    std::ifstream click("assets/sounds/click_sound.ogg", std::ios::binary);
    const std::string sound{std::istreambuf_iterator<char>(click), {}};
    // 4 by 2 pixels with 4 bytes each make the 32 bytes. JSON can't hold raw binary, so the PNG
    // and the sound go in as Base64.
    const std::string picture = Picture{4, 2, Pixels(32, 255)}.ToPng();
    const std::string bundle = R"({"Assets":[{"Name":"photo","Kind":"Sprite","Data":")" + Base64::Encode(picture) +
        R"("},{"Name":"purr","Kind":"Sound","Data":")" + Base64::Encode(sound) +
        R"("},{"Name":"Frame","Kind":"Template","Data":{"children":[{"name":"Glass"}]}},)"
        R"({"Name":"Snow","Kind":"Particles","Data":{"children":[{"name":"Flakes"}]}},)"
        R"({"Name":"mist","Kind":"Material","Data":{"Kind":"Plain"}}]})";
    server->Set("album", Gzip::Pack(bundle));
    Read(R"({"Id":"album","Path":"album","Tags":["OnServer"],"Children":[{"Id":"photo"},{"Id":"purr"}]})");
    EXPECT_EQ(Load({"album"}), "ok");
    // An ASSERT, because the next lines follow the pointer.
    ASSERT_TRUE(Res::Sprites->Find("photo")) << log;
    EXPECT_EQ(Res::Sprites->Find("photo")->size, Vec2(4, 2));
    EXPECT_EQ(Res::Sprites->Find("photo")->pivot, Vec2(.5f, .5f)) << "it lies about its middle";
    EXPECT_TRUE(Res::AudioClips->Find("purr"));
    EXPECT_TRUE(Res::Materials->Find("mist"));
    for (auto [view, part] : {std::pair("Frame", "Glass"), std::pair("Snow", "Flakes")}) {
        // Templates and particles both become views. Finding the named child shows that the
        // content was built, not just an empty object.
        SceneObject* made = Res::Prefabs->Instantiate(view);
        EXPECT_TRUE(made && made->FindDeep(part)) << view;
    }
}

// The bundle's id doubles as its frame count: bundle 3 holds a wave of 3 frames, bundle 5 one of
// 5. After both loads wave still has 3.
TEST_F(ResourcesTests, OfTwoClipsUnderOneNameTheFirstStays) {
    for (std::string id : {"3", "5"}) {
        server->Set(id, R"({"Assets":[{"Name":"wave","Kind":"Clip","Data":{"Parts":[],"Frames":)" + id + "}}]}");
        Read(R"({"Id":")" + id + R"(","Path":")" + id + R"(","Tags":["OnServer"],"Children":[{"Id":"wave"}]})");
        EXPECT_EQ(Load({id}), "ok");
        EXPECT_EQ(Res::SwfClips->Find("wave")->GetFrames(), 3);
    }
    // Both are unloaded, so no earlier wave holds the name when bundle 5 comes again.
    Res::Unload("3");
    Res::Unload("5");
    EXPECT_EQ(Load({"5"}), "ok");
    EXPECT_EQ(Res::SwfClips->Find("wave")->GetFrames(), 5) << "once it was unloaded";
}

// Follows a bundle through four starts over one folder: downloaded as a1, opened without a server,
// then replaced by b2, which is downloaded in one run and opened from the cache in the next.
TEST_F(ResourcesTests, CachedBundleOpensWithoutTheServer) {
    auto entry = [](const char* version) {
        return std::string(R"({"Id":"photos","Path":"photos","Group":"album","Tags":["Extended"],"Version":")") +
            version + R"(","Children":[{"Id":"note"}]})";
    };
    auto bundle = [](const char* note) {
        return Gzip::Pack(std::string(R"({"Assets":[{"Name":"note","Kind":"Text","Data":")") + note + "\"}]}");
    };
    server->Set("photos", bundle("first"));
    Read(entry("a1"));
    EXPECT_FALSE(ResGroupCache::IsLoaded("album"));
    // Loading the child note is enough to fetch the bundle, and with it the group counts as
    // loaded.
    EXPECT_EQ(Load({"note"}), "ok");
    EXPECT_TRUE(ResGroupCache::IsLoaded("album"));

    // The server goes before Start, which then picks the address where nothing answers.
    server.reset();
    Empty();
    Start();
    Read(entry("a1"));
    EXPECT_EQ(Load({"photos"}), "ok");
    EXPECT_EQ(*Res::TextFiles->Find("note"), "first");

    server = std::make_unique<ContentServer>();
    server->Set("photos", bundle("second"));
    // The new server has seen one request after either run, since the second finds b2 in the
    // cache. a1 stays beside it, hence two versions.
    for (int run = 0; run < 2; run++) {
        Empty();
        Start();
        Read(entry("b2"));
        EXPECT_EQ(Load({"photos"}), "ok");
        EXPECT_EQ(*Res::TextFiles->Find("note"), "second");
        EXPECT_EQ(server->Requests().size(), 1u);
        EXPECT_EQ(Res::Cache->GetCachedVersions("photos").size(), 2u);
    }

    // A damaged one is fetched again.
    Files::Write("external_resources/photos/" + ResCache::HashOf("b2"), "damaged");
    // A loaded bundle wouldn't be read from the cache again, so it has to be unloaded before the
    // damage can matter.
    Res::Unload("photos");
    EXPECT_EQ(Load({"photos"}), "ok");
    EXPECT_EQ(server->Requests().size(), 2u);
    Res::Cache->ClearBundleVersion("photos", "a1");
    // The bundle was cached as b2 and is compared with the hash of B2, so the letter case of a
    // version makes no difference.
    EXPECT_EQ(Res::Cache->GetCachedVersions("photos"), std::vector<std::string>{ResCache::HashOf("B2")});
    EXPECT_TRUE(Res::Cache->Reset());
    EXPECT_FALSE(Res::Cache->HaveCache("photos"));
}

// Ids and versions that look like paths must not lead out of the cache folder. Keep isn't waited
// for, so Read has to return the data even if writing is still under way.
TEST_F(ResourcesTests, CacheKeepsToItsFolder) {
    for (const char* id : {"../../escaped", "..", "/etc/x"}) {
        Res::Cache->Keep(id, "../1", "data").Forget();
        EXPECT_EQ(Res::Cache->Read(id, "../1"), "data");
    }
    // Three ids, three items in the folder: none was merged with another or put elsewhere.
    EXPECT_EQ(Files::List("external_resources").size(), 3u);
}

TEST_F(ResourcesTests, WithoutANetworkTheLastTextIsThereAtOnce) {
    server->Set(Format("extended_resources/levels/{0}/prices.json", ResServerText::Version), "text");
    ResServerText prices("prices");
    std::string heard;
    auto load = [&] {
        prices.Load([&](const std::string& text) { heard += text; },
            [&](bool found) { heard += found ? " found. " : " missing. "; });
    };
    load();
    // A call made during a download is dropped along with its callbacks, so the text is heard
    // once.
    load();  // while the first runs
    Until([&] { return heard == "text found. "; });
    App::SetNetwork(App::Network::None);
    load();
    // No frame is turned between load and this check: without a network the kept copy is given
    // within the call.
    EXPECT_EQ(heard, "text found. text found. ");
    prices.Clear();
    load();
    // After Clear nothing is kept: the reader isn't called, and the final callback gets false.
    EXPECT_EQ(heard, "text found. text found.  missing. ");
    // TearDown doesn't set the network, so the test does it itself.
    App::SetNetwork({});
}

// The tag En makes the hook get hasLanguages as true. rules has no such tag and no file under de,
// so a path localized by mistake would fail the load.
TEST_F(ResourcesTests, WhatHasWordsComesInThePlayersLanguage) {
    Ship("sign.json", "Welcome");
    Ship("de/sign.json", "Willkommen");
    Ship("rules.json", "1");
    Res::Settings->LocalizePath = [](const std::string& path, bool hasLanguages, bool) {
        return hasLanguages ? "de/" + path : path;
    };
    Read(R"({"Id":"sign","Path":"sign.json","Tags":["En"]},{"Id":"rules","Path":"rules.json"})");
    EXPECT_EQ(Load({"sign", "rules"}), "ok");
    ASSERT_TRUE(Res::TextFiles->Find("sign"));
    EXPECT_EQ(*Res::TextFiles->Find("sign"), "Willkommen");
}

// The versions differ in shape: with a dot, plain, empty and 40 characters long. Each needs a
// place of its own on disk, because after the restart the texts can't come from memory.
TEST_F(ResourcesTests, EveryVersionIsKeptApartUntilTheNextStart) {
    const std::string versions[]{"1.2", "1.3", "14", "", std::string(40, 'e'), std::string(40, 'd')};
    for (const std::string& version : versions) Res::Cache->Keep("photos", version, "photos of " + version).Forget();
    Empty();
    Start();
    for (const std::string& version : versions)
        EXPECT_EQ(Res::Cache->Read("photos", version), "photos of " + version) << version;
}

TEST_F(ResourcesTests, APictureLiesAsTheCatalogueSays) {
    server->Set("card.png", Picture{4, 2, Pixels(32, 255)}.ToPng());
    Read(R"({"Id":"card","Path":"card.png","Pivot":{"x":0.25,"y":1},"Tags":["OnServer"]})");
    EXPECT_EQ(Load({"card"}), "ok");
    ASSERT_TRUE(Res::Sprites->Find("card"));
    // Both values differ from the .5 that a bundle's picture gets above, so they must come from
    // the catalogue entry.
    EXPECT_EQ(Res::Sprites->Find("card")->pivot, Vec2(.25f, 1));
}

// Progress goes by the catalogue's sizes: p1 has 300 of 400 and arrives, p2 fails, hence .75 with
// one file cached, one left over and an error.
TEST_F(ResourcesTests, PreloaderCountsAndSurvivesPauseAndFailure) {
    server->Set("p1", "{\"Assets\":[]}");
    Read(
        R"({"Id":"p1","Path":"p1","Size":"300","Tags":["Extended"]},{"Id":"p2","Path":"p2","Size":"100","Tags":["Extended"]})");
    auto* preloader = ResPreloader::Create();
    std::string seen;
    auto load = [&] {
        // Emptied before each load, so a filled seen belongs to this one. The numbers are read
        // inside the callback, as the cached count is back at 0 afterwards.
        seen.clear();
        preloader->Add({"p1", "p2", "p1"});  // once counts
        preloader->Load([&] {
            seen = Format("{0} {1} {2} {3}", preloader->LoadProgress, preloader->CachedCountFiles(),
                preloader->DownloadingCountFiles(), preloader->Error);
        });
    };
    load();
    // Pausing right after the start and going on a frame later must not change the outcome.
    preloader->SetPaused(true);
    App::Frame(.016f);
    preloader->SetPaused(false);
    Until([&] { return !seen.empty(); });
    EXPECT_EQ(seen, "0.75 1 1 true");
    EXPECT_EQ(preloader->CachedCountFiles(), 0);

    std::string reported;
    Res::Settings->ReportFailure = [&](const ResSettings::Failure& failure) { reported = failure.result; };
    Res::Settings->SlowLoadingSimulate = true;
    // A login page in place of the file and JSON that breaks off both arrive as normal replies,
    // yet must not count as p2. p1 is cached by now and again makes up the .75.
    for (std::string body : {"<html>Please log in to the network</html>", "{\"Assets\":[{\"Name\":"}) {
        server->Set("p2", body);
        reported.clear();
        load();
        Until([&] { return !seen.empty(); });
        EXPECT_EQ(seen, "0.75 1 1 true") << body;
        EXPECT_EQ(reported, "DataProcessingError") << body;
    }
    Res::Settings->SlowLoadingSimulate = false;

    server->Set("p2", "{\"Assets\":[]}");
    load();
    Until([&] { return !seen.empty(); });
    EXPECT_EQ(seen, "1 2 0 false");
    load();  // all is there: done within the call
    // load emptied seen first, so this text was written anew within the call.
    EXPECT_EQ(seen, "1 2 0 false");
    preloader->Kill();
    EXPECT_THROW(preloader->Kill(), std::logic_error);
}

// The large file stalls halfway, which gives a known point to check: 100 for the small one and 150
// of 300 for the large one make 250 of 400, or .625.
TEST_F(ResourcesTests, APreloadTellsHowFarItIsAndBeginsAnewAfterAPause) {
    // 13 characters of JSON and 987 spaces make 1000 bytes. Spaces after the value are valid, so
    // the bundle can still be read.
    const std::string photos = R"({"Assets":[]})" + std::string(987, ' ');
    server->Set("large", ContentServer::Reply{200, photos, Way::Stall});
    server->Set("small", photos);
    Read(R"({"Id":"large","Path":"large","Size":"300","Tags":["Extended"]},)"
         R"({"Id":"small","Path":"small","Size":"100","Tags":["Extended"]})");
    auto* preloader = ResPreloader::Create();
    preloader->Add({"large", "small"});
    float shown = 0;
    bool done = false;
    preloader->Load([&] { done = true; }, [&](float progress) { shown = progress; });
    Until([&] { return shown > .6f && preloader->CachedCountFiles() == 1; });
    EXPECT_FLOAT_EQ(shown, .625f) << "the small one and half of the large one";
    EXPECT_EQ(preloader->DownloadedContentSize, 250);
    preloader->SetPaused(false);
    EXPECT_FLOAT_EQ(preloader->LoadProgress, .625f) << "it wasn't paused: nothing begins anew";

    std::string heard;
    preloader->OnPauseStatusChange.Add([&](bool paused) { heard += paused ? "pause " : "on "; });
    // The half of the large file is dropped, and progress falls back to the small one's 100 of
    // 400.
    preloader->SetPaused(true);
    EXPECT_FLOAT_EQ(preloader->LoadProgress, .25f) << "what was under way is given up";
    // Replaced during the pause, so the renewed request gets a full reply instead of stalling
    // again.
    server->Set("large", photos);
    for (int i = 0; i < 20; i++) App::Frame(.05f);
    EXPECT_EQ(server->Requests().size(), 2u) << "nothing is asked for while it pauses";
    preloader->SetPaused(false);
    Until([&] { return done; });
    EXPECT_EQ(heard, "pause on ");
    EXPECT_EQ(shown, 1);
    EXPECT_EQ(server->Requests().size(), 3u) << "only the large one comes again";
    preloader->Kill();
}

TEST_F(ResourcesTests, APreloadGivesUpAServerThatNoLongerAnswers) {
    server->Set("p1", ContentServer::Reply{200, std::string(1000, ' '), Way::Stall});
    Read(R"({"Id":"p1","Path":"p1","Tags":["Extended"]})");
    // Half of the reply comes and then nothing. Preloads have a timeout setting of their own, made
    // short here, which must end the wait in an error.
    Res::Settings->PreloadTimeout = .1f;
    auto* preloader = ResPreloader::Create();
    preloader->Add("p1");
    std::string seen;
    preloader->Load([&] { seen = preloader->Error ? "error" : "ok"; });
    Until([&] { return !seen.empty(); });
    EXPECT_EQ(seen, "error");
    preloader->Kill();
}

TEST_F(ResourcesTests, APreloadThatFindsNoRoomHasFailed) {
    server->Set("p1", "{\"Assets\":[]}");
    Read(R"({"Id":"p1","Path":"p1","Tags":["Extended"]})");
    // A plain file now has the name of the cache folder, so the folder can't be made. The server
    // does answer, but a bundle that can't be stored counts as an error and not as cached.
    Files::Write("external_resources", "in the folder's place");
    auto* preloader = ResPreloader::Create();
    preloader->Add("p1");
    std::string seen;
    preloader->Load([&] { seen = Format("{0} {1}", preloader->CachedCountFiles(), preloader->Error); });
    Until([&] { return !seen.empty(); });
    EXPECT_EQ(seen, "0 true");
    EXPECT_FALSE(Res::Cache->HaveCache("p1"));
    preloader->Kill();
}

// Kill gives a preloader back to a pool, and the next Create hands out the same object. Neither
// the callbacks, the pause nor the pending download of the first owner may show through; called
// stays false if that holds.
TEST_F(ResourcesTests, KilledPreloaderLeavesNothingToItsNextOwner) {
    server->Set("p1", ContentServer::Reply{200, "", Way::Hang});
    Read(R"({"Id":"p1","Path":"p1","Tags":["Extended"]})");
    bool called = false;
    auto* first = ResPreloader::Create();
    first->Add("p1");
    first->Load([&] { called = true; });
    Until([&] { return server->Requests().size() == 1; });
    EXPECT_TRUE(App::IsAwaitingMore());
    first->SetPaused(true);
    App::Frame(.016f);
    EXPECT_FALSE(App::IsAwaitingMore()) << "nothing comes while it pauses";
    first->SetPaused(false);
    first->OnPauseStatusChange.Add([&](bool) { called = true; });
    first->Kill();

    auto* second = ResPreloader::Create();
    EXPECT_EQ(second, first);
    EXPECT_FALSE(second->Paused);
    EXPECT_TRUE(second->Completed());
    // This would call the first owner's pause handler if Kill had left it subscribed.
    second->SetPaused(true);
    second->SetPaused(false);
    // Killed and taken again inside its own callback.
    second->Load([&] {
        second->Kill();
        ResPreloader::Create()->Add("p1");
    });
    // The preloader taken inside the callback is the same object again. A count of 1 shows that
    // finishing the old load didn't wipe what the new owner had added.
    EXPECT_EQ(second->DownloadingCountFiles(), 1);
    for (int i = 0; i < 20; i++) App::Frame(.05f);
    EXPECT_FALSE(called);
    second->Kill();
}

TEST(ResSpritesTests, AnAtlasStaysWhileABundleNamesIt) {
    const std::string path = "atlases/effects.json";
    // Both bundles name one atlas. It must survive the first Remove, since second still uses it,
    // and go with the last.
    for (const char* bundle : {"first", "second"}) ASSERT_TRUE(Res::Sprites->AddAtlas(bundle, path));
    const std::string name = Sprites::Names(path).at(0);
    Res::Sprites->Remove("first");
    EXPECT_TRUE(Sprites::Has(name));
    Res::Sprites->Remove("second");
    EXPECT_FALSE(Sprites::Has(name));
    StaticBase::ClearAll();
}

TEST(ResSpritesTests, TheFirstPictureUnderAnIdStays) {
    const Picture small{2, 2, Pixels(16, 255)}, large{4, 4, Pixels(64, 255)};
    // Adding under a taken id still answers true, though the first picture stays. The byte counts
    // are width times height times 4: 16 and 64.
    for (const Picture* picture : {&small, &large}) EXPECT_TRUE(Res::Sprites->Add("card", picture->ToPng(), 0, 0));
    EXPECT_EQ(Res::Sprites->Find("card")->size.x, 2);
    Res::Sprites->Remove("card");
    StaticBase::ClearAll();
}

TEST(ResUtilsTests, PathsAndHashes) {
    struct {
        const char* path;
        ResFileType type;
    } cases[]{{"a.JSON", ResFileType::Text}, {"a.csv", ResFileType::Text}, {"a.png?version=3", ResFileType::Texture},
        {"a.jpg", ResFileType::Texture}, {"ui/a", ResFileType::Bundle}, {"a.txt", ResFileType::Unknown}};
    // Letter case and whatever follows the question mark don't count, and a path without an
    // extension is a bundle.
    for (auto& c : cases) EXPECT_EQ(ResUtils::ChooseResFileType(c.path), c.type) << c.path;
    EXPECT_EQ(ResUtils::GetFileName("bundles\\ui/popup.png?version=3"), "popup");
    // Fixed numbers hold the hash to its present algorithm; a changed one would fail here even if
    // it agreed with itself.
    EXPECT_EQ(ResUtils::Hash(""), 371857150);
    EXPECT_EQ(ResUtils::Hash("abc"), 1099313834);
}

/// With the files that ship.
TEST(ShippedResourcesTests, ViewsComeWithTheirSprites) {
    // This test runs no loader first, so Find itself has to lead to the sprite.
    EXPECT_TRUE(Res::Sprites->Find("chip_1_red"));
    EXPECT_TRUE(Res::Loaded("resources_common") || Res::Assets->Has("board_bundle"));
    // An unknown view gives null rather than an exception.
    EXPECT_FALSE(Res::Prefabs->Instantiate("NoSuchView"));
    StaticBase::ClearAll();
    Scene::Clear();
}

}  // namespace
}  // namespace Games
