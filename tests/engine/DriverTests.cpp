/*
 * Sends JSON commands to the driver and checks its answers together with what the engine then
 * shows. Tests of single words call Driver::Do inside the fixture's scene, where a Watcher
 * component records the touches that reach its Update. Tests of whole scripts go through Run,
 * which plays a script file through App::Run and joins the exit status to the printed answers. The
 * last test needs no scene and covers how AppOptions reads its command line.
 */
#include "engine/Driver.h"
#include "engine/Random.h"
#include "engine/SceneFixture.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include <cstdio>
#include <fstream>
#include <unistd.h>

using namespace Engine;

namespace {

/// Notes each finger's place and phase.
class Watcher : public Component {
public:
    std::string Seen;
    Vec2 Place;

protected:
    void Update() override {
        // The phase's number picks its letter, so the order of the letters must match the enum.
        // The comma keeps both assignments in the loop's body. With two fingers down, Place ends
        // as that of the last one listed.
        for (const Touch& t : Input::GetTouches()) Seen += "BMSEC"[int(t.phase)], Place = t.position;
    }
};

class DriverTests : public SceneFixture {
protected:
    /// A whole run of the game: its exit status, and what the script was answered.
    static std::string Run(const char* script, const App::Game& game = {}) {
        // The process number in the name keeps test processes that run side by side from
        // overwriting each other's script.
        std::string file = testing::TempDir() + "/script" + std::to_string(getpid());
        // The stream is a temporary, so the file is flushed and closed at the end of this
        // statement, before App::Run opens it.
        std::ofstream(file) << script;
        AppOptions options;
        options.driven = options.headless = true;
        options.script = file;
        testing::internal::CaptureStdout();
        int status = App::Run(options, game);
        std::remove(file.c_str());
        // The status comes first with nothing between, so "0{"ok":true}\n" means status 0 and one
        // answer.
        return std::to_string(status) + testing::internal::GetCapturedStdout();
    }
};

TEST_F(DriverTests, WordsPlayAsFingersDo) {
    auto* watcher = SceneObject::Create("Watcher")->Add<Watcher>();
    // Commands count y from the top and touches from the bottom: on a screen 1920 high, 480
    // becomes 1920 - 480 = 1440. Nothing here listens for pointers, hence the null.
    EXPECT_EQ(Driver::Do(R"({"do":"tap","at":[540,480]})").Dump(), R"({"took":null})");
    EXPECT_EQ(watcher->Seen, "BE");
    EXPECT_EQ(watcher->Place, Vec2(540, 1440));
    watcher->Seen.clear();
    // At 60 frames a second, 0.05 seconds are three frames, which gives the three moves between B
    // and E. The end at y 0.5 becomes 1919.5.
    Driver::Do(R"({"do":"drag","from":{"on":"Watcher"},"to":{"at":[0,0.5]},"seconds":0.05})");
    EXPECT_EQ(watcher->Seen, "BMMME");
    EXPECT_EQ(watcher->Place, Vec2(0, 1919.5f));

    watcher->Seen.clear();
    Driver::Do(R"({"do":"touch","phase":"down","at":[540,480]})");
    Driver::Do(R"({"do":"touch","phase":"up"})");
    EXPECT_EQ(watcher->Seen, "BE") << "it is lifted where it is";
    watcher->Seen.clear();
    // Finger 0 goes down first. When finger 1 follows, the first is reported once more as S beside
    // the new B. Format fills {0} and leaves the other braces of the JSON alone.
    for (int finger : {0, 1}) Driver::Do(Format(R"({"do":"touch","phase":"down","finger":{0},"at":[9,9]})", finger));
    EXPECT_EQ(watcher->Seen, "BSB") << "a second one comes beside the first";
    // Both fingers are lifted again so that none is still down for the steps below.
    for (int finger : {0, 1}) Driver::Do(Format(R"({"do":"touch","phase":"up","finger":{0}})", finger));

    for (bool held : {true, false}) {
        Driver::Do(Format(R"({"do":"key","key":"control","phase":"{0}"})", held ? "down" : "up"));
        EXPECT_EQ(Input::IsHeld(Key::Control), held);
    }
    int frames = Time::FrameNumber();
    EXPECT_EQ(Driver::Do(R"({"do":"wait","seconds":0.5})").Dump(), R"({"ok":true})");
    // Half a second is 30 frames, because driven time advances by a sixtieth of a second per
    // frame.
    EXPECT_EQ(Time::FrameNumber() - frames, 30);
    // The part of "is" after the colon is handed to the condition as its argument, here "Watcher".
    Driver::AddCondition("named", [](std::string_view name) { return Scene::Find(name) != nullptr; });
    EXPECT_FALSE(Driver::Do(R"({"do":"until","is":"named:Watcher"})").Has("error"));
}

TEST_F(DriverTests, TargetsAreToldAndTappedInUnitsOfAnyScreen) {
    SceneObject* button = SceneObject::Create("Button", MakeCanvas(), SceneObject::Kind::Rect);
    button->Add<PointerTarget>();
    SceneObject* caption = SceneObject::Create("Caption", button, SceneObject::Kind::Rect);
    caption->Add<Text>()->SetText("Play");
    auto* watcher = SceneObject::Create("Watcher")->Add<Watcher>();
    // The canvas is 1080 by 1920 units on both screens, so the button's middle is told as [540,
    // 960] each time, while the touch itself arrives in pixels, at 270, 480 on the small screen.
    for (Vec2 size : {Vec2(540, 960), Vec2(1080, 1920)}) {
        Driver::Do(Format(R"({"do":"resize","to":[{0},{1}]})", size.x, size.y));
        EXPECT_EQ(Driver::Do(R"({"do":"state","of":"targets"})").Dump(),
            R"([{"name":"Button","text":"Play","at":[540.0,960.0]}])");
        // The caption has no PointerTarget, so a tap on it is taken by the button above it in the
        // tree. That is also why the button is told with the caption's text.
        for (const char* line : {R"({"do":"tap","at":[540,960]})", R"({"do":"tap","on":"Caption"})"}) {
            // Place is reset so that the position left by the tap before can't satisfy the check.
            watcher->Place = {};
            EXPECT_EQ(Driver::Do(line).Dump(), R"({"took":"Button"})");
            EXPECT_EQ(watcher->Place, size / 2);
        }
    }
    EXPECT_EQ(Driver::Do(R"({"do":"state","of":"scene"})")[0]["children"][0]["name"].Text(), "Button");
    EXPECT_EQ(Driver::Do(R"({"do":"state","of":"counts"})")["objects"].Int(), Scene::CountObjects());
    button->SetName("Twin");
    // This second Twin stands 500 units higher and has no PointerTarget. If the name led to it,
    // the tap would be answered with null.
    SceneObject::Create("Twin", button->GetParent(), SceneObject::Kind::Rect)->GetRect()->SetAnchoredPosition({0, 500});
    EXPECT_EQ(Driver::Do(R"({"do":"tap","on":"Twin"})").Dump(), R"({"took":"Twin"})") << "of two the one that listens";
    Driver::Do(R"({"do":"network","to":"None"})");
    EXPECT_EQ(App::GetNetwork(), App::Network::None);
}

TEST_F(DriverTests, FaultsAreTold) {
    // Each line has one fault, such as broken JSON, an unknown word, a target that is missing or
    // off the screen, or a condition nobody has added. The answer must carry the error; an
    // exception would end the test.
    for (const char* line : {"{", "[]", R"({"do":"dance"})", R"({"do":"tap"})", R"({"do":"tap","on":"Nobody"})",
             R"({"do":"tap","cell":[1,2]})", R"({"do":"tap","at":[-5,0]})", R"({"do":"until","is":"never"})",
             R"({"do":"state","of":"mind"})", R"({"do":"touch","phase":"sideways","at":[1,1]})",
             R"({"do":"key","key":"any"})", R"({"do":"screenshot"})"})
        EXPECT_TRUE(Driver::Do(line).Has("error")) << line;
    // This has to come after the loop, which needs "never" to be unknown. Now it is known but
    // stays false, so the wait fails by running out of its 0.1 seconds.
    Driver::AddCondition("never", [](std::string_view) { return false; });
    EXPECT_TRUE(Driver::Do(R"({"do":"until","is":"never","seconds":0.1})").Has("error"));
    // An exception thrown by an added word must also come back as an error answer and not leave
    // Do.
    Driver::AddWord("stumble", [](const Json&) -> Json { throw std::runtime_error("broken"); });
    EXPECT_TRUE(Driver::Do(R"({"do":"stumble"})").Has("error"));
}

TEST_F(DriverTests, AScriptTellsByItsStatusWhetherAllWentWell) {
    // Remarks and empty lines get no answer. In the next run a failed command sets the status to
    // 1, yet the script goes on to its following line. After quit, nothing more is carried out or
    // answered.
    EXPECT_EQ(Run("# a remark\n{\"do\":\"wait\",\"frames\":1}\n\n"), "0{\"ok\":true}\n");
    EXPECT_EQ(Run("{\"do\":\"x\"}\n{\"do\":\"wait\"}\n"), "1{\"error\":\"unknown command x\"}\n{\"ok\":true}\n");
    EXPECT_EQ(Run("{\"do\":\"quit\"}\n{\"do\":\"wait\"}\n"), "0{\"ok\":true}\n");

    // The printed level is shared by the whole process, so it is put back to Info after these two
    // runs. Both answer their command with ok and still end with 1, because the game itself
    // failed.
    Log::SetPrinted(LogLevel::Error);
    EXPECT_EQ(Run("{\"do\":\"wait\",\"frames\":1}\n", {.update = [] { throw std::runtime_error("broken"); }}),
        "1{\"ok\":true}\n");
    EXPECT_EQ(Run("{\"do\":\"wait\",\"frames\":1}\n", {.update = [] { App::Fail("no files"); }}), "1{\"ok\":true}\n");
    Log::SetPrinted(LogLevel::Info);
}

TEST_F(DriverTests, TheGameHearsOnceWhenItSleepsAndWakesAndEnds) {
    std::string heard;
    const App::Game game{
        .stop = [&heard] { heard += "end"; }, .pause = [&heard](bool on) { heard += on ? "sleep " : "wake "; }};
    Run("{\"do\":\"pause\"}\n{\"do\":\"pause\"}\n{\"do\":\"resume\"}\n{\"do\":\"quit\"}\n", game);
    // The second pause is not passed on since the game sleeps already. Quitting while awake sends
    // it to sleep first and then ends it.
    EXPECT_EQ(heard, "sleep wake sleep end");
}

TEST_F(DriverTests, AScriptPlaysTheSameGameEachTime) {
    auto play = [] {
        std::string seen;
        // Each update overwrites seen, so the last frame's time and random number are compared.
        // Starting from the default clock, 5.5 seconds show as 5 whole ones.
        Run("{\"do\":\"wait\",\"seconds\":5.5}\n",
            {.update = [&seen] { seen = Format("{0} {1}", Time::Utc(), Random::Range(0, 1 << 30)); }});
        return seen;
    };
    const std::string first = play();
    EXPECT_EQ(play(), first);
    EXPECT_TRUE(first.starts_with(std::to_string(AppOptions().utc + 5))) << first;
}

TEST_F(DriverTests, WhilePausedOnlyTimePasses) {
    // The clock starts at 1000, so the 100 seconds waited while paused must give 1100 although no
    // frame is counted.
    Time::Drive(1000);
    auto* watcher = SceneObject::Create("Watcher")->Add<Watcher>();
    Driver::Do(R"({"do":"pause"})");
    int frames = Time::FrameNumber();
    Driver::Do(R"({"do":"wait","seconds":100})");
    EXPECT_EQ(Time::FrameNumber(), frames);
    EXPECT_EQ(Time::Utc(), 1100);
    Driver::Do(R"({"do":"tap","at":[1,1]})");
    EXPECT_EQ(watcher->Seen, "");
    Driver::Do(R"({"do":"resume"})");
    EXPECT_FALSE(App::IsPaused());
    Driver::Do(R"({"do":"clock","utc":5000})");
    EXPECT_EQ(Time::Utc(), 5000);
}

TEST(AppOptions, AreReadOrExplained) {
    auto read = [](std::vector<const char*> arguments, AppOptions& options) {
        // Read expects the program's name in front, as main receives it.
        arguments.insert(arguments.begin(), "glintmere");
        testing::internal::CaptureStderr();
        bool good = options.Read(int(arguments.size()), const_cast<char**>(arguments.data()));
        // Exactly one of the two must hold: the options are good, or something was written to
        // stderr to explain why not.
        EXPECT_NE(good, testing::internal::GetCapturedStderr().size() > 0);
        return good;
    };
    AppOptions options;
    EXPECT_TRUE(read(
        {"--drive", "-", "--headless", "--size", "540x960", "--seed", "7", "--time", "5", "--fps", "30"}, options));
    EXPECT_TRUE(options.driven && options.headless && options.seeded);
    EXPECT_EQ(options.size, Vec2(540, 960));
    EXPECT_EQ(options.seed, 7u);
    EXPECT_EQ(options.utc, 5);
    EXPECT_EQ(options.frameRate, 30);
    // One list has to name its type, since the loop can't deduce an element type from bare braces
    // alone.
    for (std::vector<const char*> wrong : {std::vector{"--sise", "1"}, {"--size", "1080"}, {"--size", "0x0"},
             {"--size"}, {"--seed", "x"}, {"--fps", "0"}})
        EXPECT_FALSE(read(wrong, options)) << wrong[0];
    AppOptions alone;
    EXPECT_FALSE(read({"--headless"}, alone)) << "nobody would see it";
}

}  // namespace
