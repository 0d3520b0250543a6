#include "engine/App.h"
#include "engine/Audio.h"
#include "engine/Device.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "engine/Time.h"
#include "engine/Window.h"
#include <chrono>
#include <fstream>
#include <random>
#include <thread>

namespace Engine {

// Options and what the window says belong to the run, not to a game. Without a run, as in tests, there is no window.
static AppOptions& Given() {
    static AppOptions options = [] {
        AppOptions o;
        o.headless = o.driven = true;
        return o;
    }();
    return options;
}

namespace {

bool quitting = false, paused = false, failed = false;

struct Loop {
    App::Game game;
    Event<> lowMemory;
    std::vector<Call<bool()>> intakes;
    bool awaitsMore = false;
    std::optional<App::Network> network;  // what somebody said
    bool online = true;                   // what the device said last
    std::chrono::steady_clock::time_point nextLook;
    int frameRate = 60;
    std::string deviceId;
};
Static<Loop> loop;

}  // namespace

static std::string PersistentHome() {
#if defined(__ANDROID__) || defined(__APPLE__)
    return Window::GetFolder();  // no other can be written to
#endif
    const char* home = std::getenv("XDG_DATA_HOME");
    if (home && *home) return std::string(home) + "/glintmere";
    home = std::getenv("HOME");
    return std::string(home && *home ? home : ".") + "/.local/share/glintmere";
}

/// Until the game quits, in real time.
static void Play() {
    using Clock = std::chrono::steady_clock;
    // While another app is seen a phone holds us, in the middle of reading events; what moves has to wait as well.
    constexpr std::chrono::duration<float> longest{.1f};
    auto last = Clock::now();
    while (!quitting) {
        Window::ReadEvents(paused);
        if (paused) {
            App::Frame(0);
            last = Clock::now();
            continue;
        }
        // Showing the last picture has waited for the display. Where there is no such thing the clock sets the pace.
        std::chrono::duration<double> wait{Window::KeepPace(loop->frameRate).seconds};
        std::this_thread::sleep_until(last + std::chrono::duration_cast<Clock::duration>(wait));
        auto now = Clock::now();
        App::Frame(std::min<std::chrono::duration<float>>(now - last, longest).count());
        last = now;
        Window::Draw();
    }
}

const AppOptions& App::Options() { return Given(); }

int App::Run(const AppOptions& options, const Game& game) {
    AppOptions before = std::exchange(Given(), options);
    quitting = paused = failed = false;
    if (!Window::Open()) return 1;
    // Without a folder of its own a driven game gets a new empty one.
    Files::SetFolders(
        Files::ShippedFolder(), !options.data.empty() || options.driven ? options.data : PersistentHome());
    if (options.driven) Time::Drive(options.utc);
    if (options.seeded || options.driven) Random::Seed(options.seed);
    Audio::Open(!options.headless && !options.driven, options.soundFile);

    int exceptions = Log::ExceptionsCount(), status = 0;
    loop->game = game;
    if (loop->game.start) Scene::Guard(loop->game.start);
    if (options.driven) status = Driver::Run(options.script);
    else Play();
    if (loop->game.stop) Scene::Guard(loop->game.stop);

    Files::FinishWrites();
    Scene::Clear();
    StaticBase::ClearAll();
    Audio::Close();
    Window::Close();
    Files::SetFolders(Files::ShippedFolder(), {});
    quitting = paused = false;
    bool driven = options.driven;
    Given() = before;
    return failed || (driven && Log::ExceptionsCount() > exceptions) ? 1 : status;
}

void App::Quit() { quitting = true; }
void App::Fail(const std::string& notice) {
    if (!Options().driven) Window::Notice(notice);
    failed = true;
    Quit();
}
bool App::IsQuitting() { return quitting; }
void App::SetFrameRate(int framesPerSecond) { loop->frameRate = std::max(1, framesPerSecond); }

std::string App::GetLanguage() {
    const AppOptions& options = Options();
    if (!options.language.empty()) return options.language;
    return options.driven ? "en" : Window::GetLanguage();
}

std::string App::GetDeviceId() {
    if (Options().driven) return "driven-device";
    std::string& id = loop->deviceId;  // also where the file can't be written, it stays the same for the run
    if (!id.empty()) return id;
    constexpr auto file = "device_id";
    constexpr std::string_view digits = "0123456789abcdef";
    id = Files::Read(file).value_or("");  // older games made one up
    if (id.size() != 32 || id.find_first_not_of(digits) != id.npos) id = Device::GetId();
    if (!id.empty()) return id;
    std::random_device dice;
    for (int i = 0; i < 32; i++) id += digits[dice() % 16];
    Files::Write(file, id);
    return id;
}

App::Network App::GetNetwork() {
    if (loop->network) return *loop->network;
    if (Options().driven) return Network::Local;
    auto now = std::chrono::steady_clock::now();
    if (now >= loop->nextLook) {
        loop->online = Device::IsOnline();
        loop->nextLook = now + std::chrono::seconds(1);
    }
    return loop->online ? Network::Local : Network::None;
}
void App::SetNetwork(std::optional<Network> to) { loop->network = to; }
bool App::IsDebugBuild() {
#if GLINTMERE_DRIVE
    return true;
#else
    return false;
#endif
}
void App::OpenAddress(const std::string& url) {
    Log::Info("Opens {0}", url);
    if (!Options().driven) Window::OpenAddress(url);
}
void App::CopyToClipboard(const std::string& text) {
    if (!Options().driven) Window::CopyToClipboard(text);
}
Event<>& App::OnLowMemory() { return loop->lowMemory; }
bool App::IsPaused() { return paused; }
void App::AddIntake(Call<bool()> intake) { loop->intakes.push_back(std::move(intake)); }
bool App::IsAwaitingMore() { return loop->awaitsMore; }

/// Brings what was asked for outside: written files, answers from the network.
static void TakeIn() {
    if (App::Options().driven) Files::FinishWrites();
    Files::Deliver();
    loop->awaitsMore = false;
    for (std::size_t i = 0; i < loop->intakes.size(); i++)
        Scene::Guard([&] { loop->awaitsMore |= loop->intakes[i](); });
}

void App::FinishRequests(float seconds) {
    using Clock = std::chrono::steady_clock;
    auto end = Clock::now() + std::chrono::duration<float>(seconds);
    for (TakeIn(); loop->awaitsMore && Clock::now() < end; TakeIn())
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

void App::Frame(float seconds) {
    if (paused) {
        Time::PassAway(seconds);
        TakeIn();  // what was sent on the way out still has to arrive
        return;
    }
    Time::Advance(seconds);
    TakeIn();
    ResumeFrameWaiters();
    Input::BeginFrame();
    PointerTarget::Dispatch();
    Scene::Update();
    if (loop->game.update) Scene::Guard(loop->game.update);
    Scene::LateUpdate();
    LayoutQueue::Run();
    Audio::Update(seconds);
    Scene::Sweep();
}

void App::SetPaused(bool on) {
    if (paused == on) return;
    paused = on;
    if (on) Input::CancelTouches();
    Audio::SetPaused(on);
    if (loop->game.pause) Scene::Guard([&] { loop->game.pause(on); });
    if (on) Files::FinishWrites();  // the system may end a sleeping game without a word
}

bool App::Screenshot(const std::string& file) {
    Picture picture = Window::Shoot();
    if (picture.IsEmpty()) return false;
    std::ofstream out(file, std::ios::binary);
    out << picture.ToPng();
    out.close();
    if (!out) Log::Error("Can't write {0}", file);
    return out.good();
}

}  // namespace Engine
