/*
 * Plays the download popup against a local content server and checks what the player sees when
 * files arrive, are missing, hang or can't be stored. The fixture publishes a catalogue of two
 * equal files but the body of just the first, which leaves the fate of the second to the tests.
 * They press the popup's buttons, run frames until a label or counter changes, and read the
 * outcome from the labels, the number of open popups and two event counters.
 */
#include "core/GameTest.h"
#include "core/Mouse.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/ContentServer.h"
#include "engine/Files.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/YarButton.h"
#include "locations/LocationsManager.h"
#include "popups/DownloadContentManager.h"
#include <chrono>
#include <thread>

using namespace Games;
using Engine::Files;

/// A game whose content server holds two bundles of one group.
class DownloadContentTests : public GameTest {
protected:
    ContentServer server;
    // Counts of calls rather than flags, so that an event raised twice fails a test which expects
    // one.
    int done = 0, closed = 0;

    void SetUp() override {
        GameTest::SetUp();
        LoadPictures();
        Engine::SceneObject* entry = InitInterface();
        Game::Locations->Init(entry);
        Game::ServerTime->Start();
        // The templates hold little besides the numbers, so a test can compare a whole label, such
        // as "1/2" or "1.5/3.0 MB".
        Game::Texts->Read(R"({"List": [{"Id": "DownloadContentPopup_FilesCounter", "Text": "[progress]/[total]"},
            {"Id": "DownloadContentPopup_SizeCounter", "Text": "[progress]/[total] MB"}, {"Id": "DownloadContentPopup_PercentProgress", "Text": "[progress]%"},
            {"Id": "DownloadContentPopup_NoRoomDescription", "Text": "no room"}, {"Id": "DownloadContentPopup_ResumeDescription", "Text": "paused"}, {"Id": "DownloadContentPopup_BtnStart", "Text": "start"}, {"Id": "DownloadContentPopup_BtnPause", "Text": "pause"},
            {"Id": "DownloadContentHint_1", "Text": "a hint"}, {"Id": "DownloadContentPopup_BtnResume", "Text": "resume"}, {"Id": "DownloadContentPopup_BtnOk", "Text": "ok"}]})");
        Res::Init("", "1");
        Engine::App::SetNetwork(Engine::App::Network::Local);
        Res::Settings->ContentServer = server.Address();
        Game::DownloadContent->OnChangePreloaded.Add([this] { done++; });
        Game::DownloadContent->OnClosePopup.Add([this] { closed++; });
        // 1572862 spaces and two braces make 1572864 bytes, the size the catalogue states: 1.5 MB
        // of 1048576 bytes each.
        server.Set("photos/1", "{" + std::string(1572862, ' ') + "}");
        // The catalogue lists photos/2 although the server has no body for it yet; a test that
        // wants it to arrive must set it.
        server.Set(
            "extended_resources/meta/15/resources_extended.json", R"({"Id": "Extended", "Group": "photos", "Children": [
            {"Id": "photos_1", "Group": "photos", "Path": "photos/1", "Version": "a", "Size": "1572864", "Tags": ["OnServer", "Cached", "Extended"]},
            {"Id": "photos_2", "Group": "photos", "Path": "photos/2", "Version": "a", "Size": "1572864", "Tags": ["OnServer", "Cached", "Extended"]}]})");
    }
    void TearDown() override {
        Files::FinishWrites();
        GameTest::TearDown();
    }
    // Searches anew at each call, so it still works after the popup was closed and opened again.
    // The popup has to be there when this is called.
    Engine::SceneObject* View(std::string_view name) {
        return Game::Interfaces->Panels()->Find("DownloadContentPopup")->FindDeep(name);
    }
    std::string Text(std::string_view name) { return std::string(View(name)->Get<Engine::Text>()->GetText()); }
    // The label doubles as the popup's state: "start" when nothing loads, "pause" while loading,
    // "resume" when paused.
    std::string Button() { return std::string(View("BtnStart")->FindDeep("Text")->Get<Engine::Text>()->GetText()); }
    void Press(std::string_view name) { View(name)->Get<YarButton>()->Click(); }
    // Runs frames for up to ten seconds of real time, because the replies come at their own pace.
    // The condition is asked once more after the loop, so it must still hold then. A failed
    // assertion leaves this helper but not the test that called it.
    template <class F> void Until(F&& isDone) {
        using Clock = std::chrono::steady_clock;
        for (auto end = Clock::now() + std::chrono::seconds(10); !isDone() && Clock::now() < end;) {
            Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(isDone()) << (errors.empty() ? "" : errors.back());
    }
};

TEST_F(DownloadContentTests, AGroupArrivesAfterTheConnectionBroke) {
    Game::DownloadContent->Open("photos");
    Pass(1);
    Press("BtnStart");  // the catalogue first; then one of the files is missing
    // Two open popups are the download popup and the one about the lost connection above it.
    Until([&] { return Game::Popups->CountOpened() == 2; });
    EXPECT_EQ(Button(), "start");
    EXPECT_EQ(done, 0);
    EXPECT_NE(Text("Description"), "no room");
    Pass(1);
    Game::Interfaces->Panels()->Find("LostConnectionPopup")->FindDeep("BtnOk")->Get<YarButton>()->Click();
    Pass(1);
    // The first file's 1572864 bytes of 3145728 were kept, so the next start has one file left to
    // fetch.
    EXPECT_EQ(Text("SizeCounter"), "1.5/3.0 MB") << "what had arrived stays";

    server.Set("photos/2", "{" + std::string(1572862, ' ') + "}");
    Press("BtnStart");
    Until([&] { return Text("FilesCounter") == "2/2"; });
    EXPECT_EQ(Text("PercentCounter"), "100.0%");
    // With both files there, the same button closes the popup instead of starting a load.
    Press("BtnStart");
    Pass(1);
    EXPECT_EQ(done, 1);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(DownloadContentTests, WithoutAServerItTriesOnceMoreAndThenLetsThePlayerGo) {
    const std::string catalogue = "extended_resources/meta/15/resources_extended.json";
    server.Set(catalogue, ContentServer::Reply{404, "", ContentServer::Way::Answer});
    Game::DownloadContent->Open("photos");
    Pass(1);
    Press("BtnStart");
    Until([&] { return Game::Popups->CountOpened() == 2; });
    Pass(1);
    const std::size_t asked = server.Requests().size();
    Game::Interfaces->Panels()->Find("LostConnectionPopup")->FindDeep("BtnOk")->Get<YarButton>()->Click();
    // A new request shows that a second try was made, and the unlocked mouse that it has ended;
    // the request alone could be seen while its reply is still awaited.
    Until([&] { return server.Requests().size() > asked && !Game::Mouse->Locked(); });
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
    EXPECT_EQ(Button(), "start");
    Press("BtnClose");
    Pass(1);
    EXPECT_EQ(closed, 1);
}

TEST_F(DownloadContentTests, ADeviceWithoutRoomIsNotALostConnection) {
    // A plain file under the folder's name makes storing anything below it fail, while the server
    // goes on answering.
    Files::Write("external_resources", "a file where the folder would be");
    server.Set("photos/2", "{}");
    Game::DownloadContent->Open("photos");
    Pass(1);
    Press("BtnStart");
    // The label is "start" before loading too, so the load must first be seen running; otherwise
    // the next wait would end at once.
    Until([&] { return Button() == "pause"; });
    Until([&] { return Button() == "start"; });
    Pass(1);
    EXPECT_EQ(Text("Description"), "no room");
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
}

TEST_F(DownloadContentTests, PauseAndGoOn) {
    // The hanging reply holds the download at one file of two, so there is time to pause it.
    server.Set("photos/2", ContentServer::Reply{200, "", ContentServer::Way::Hang});
    Game::DownloadContent->Open("photos");
    Pass(1);
    Press("BtnStart");
    Until([&] { return Text("FilesCounter") == "1/2"; });
    EXPECT_EQ(Button(), "pause");
    EXPECT_EQ(Text("Description"), "a hint") << "something to read while it loads";
    Press("BtnStart");
    EXPECT_EQ(Button(), "resume");
    EXPECT_EQ(Text("Description"), "paused");
    Press("BtnClose");
    Pass(1);
    EXPECT_EQ(done, 0);
    Game::DownloadContent->Open("photos");  // still the same download
    Pass(1);
    // The reply is replaced before resuming, so that the request for the second file can now be
    // answered.
    server.Set("photos/2", "{" + std::string(1572862, ' ') + "}");
    Press("BtnStart");
    EXPECT_EQ(Button(), "pause");
    EXPECT_EQ(Text("Description"), "a hint");
    Until([&] { return Text("FilesCounter") == "2/2"; });
}

TEST_F(DownloadContentTests, WhatArrivesWhileThePopupIsClosedIsTold) {
    server.Set("photos/2", "{" + std::string(1572862, ' ') + "}");
    Game::DownloadContent->Open("photos");
    Pass(1);
    Press("BtnStart");
    Until([&] { return Button() == "pause"; });
    Press("BtnClose");
    Until([&] { return done > 0; });
    // One more second gives a second notice the chance to show up before the count is compared.
    Pass(1);
    EXPECT_EQ(done, 1);
    EXPECT_EQ(closed, 1);
}
