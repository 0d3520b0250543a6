// Downloads broken catalogues and bundles from a server of its own and shows what came: views, clips, particles,
// pictures, sounds and texts, made of shipped ones by changing bytes and values.
//   DownloadFuzz [SECONDS=600] [SEED=1]
// A crash, a sanitizer's word or a download that never ends is the finding; it tells the seed of each case when VERBOSE
// is set.
#include "Damage.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Audio.h"
#include "engine/Base64.h"
#include "engine/Clip.h"
#include "engine/ContentServer.h"
#include "engine/Files.h"
#include "engine/Gzip.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/Time.h"
#include "engine/Window.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResLoader.h"
#include "foundation/resources/ResPreloader.h"
#include "foundation/tweens/YarTween.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include <chrono>
#include <thread>

using namespace Games;
using Clock = std::chrono::steady_clock;

namespace {

// One sort of asset: the folder and ending pick the shipped files to draw from, the name goes into
// the bundle as "Kind" and tells Show what to do, and isText decides between damage to values or
// bytes and between plain text and Base64.
struct Kind {
    const char *name, *folder, *ending;
    bool isText;
};
// The first entry stands twice so that templates are drawn twice as often: 2 times in 8, against 1
// in 8 for each of the others.
constexpr Kind kinds[] = {{"Template", "templates", ".json", true}, {"Template", "templates", ".json", true},
    {"Particles", "particles", ".json", true}, {"Clip", "clips", ".json", true}, {"Text", "texts", ".json", true},
    {"Data", "settings", ".json", true}, {"Sound", "sounds", ".ogg", false}, {"Sprite", "atlases", ".png", false}};

// The kind points into the constant table above, so assets can be copied freely.
struct Asset {
    const Kind* kind;
    std::string name;
};

// Set by main before Run starts; Run moves the seed on by one after each case.
int seconds = 600;
std::uint64_t seed = 1;
bool verbose = false;
long cases = 0, faults = 0, shown = 0;

}  // namespace

// Dumping a JSON string adds quotes and escapes, so that damaged data can't break out of its place
// in the bundle.
static std::string Quoted(const std::string& text) { return Engine::Json(text).Dump(); }

/// A bundle of some shipped files, most of them damaged.
static std::string Bundle(std::vector<Asset>& assets) {
    std::string list;
    // One to four rounds; a round that meets too large a file adds nothing, so the list may stay
    // empty.
    for (int i = 1 + Draw(4); i > 0; i--) {
        const Kind& kind = kinds[Draw(std::size(kinds))];
        std::vector<std::string> files = Engine::Files::ListShipped(kind.folder, kind.ending);
        // Needs at least one shipped file of each kind, since Draw takes the remainder by their
        // count.
        std::string data = *Engine::Files::ReadShipped(files[std::size_t(Draw(int(files.size())))]);
        if (!kind.isText && data.size() > 300000) continue;  // each costs as much as a hundred others
        // Seven in eight are damaged. Of these, three texts in four keep their JSON form and get
        // odd values, while the other texts and all sounds and pictures get changed bytes.
        if (Draw(8)) data = kind.isText && Draw(4) ? DamageValues(data) : DamageBytes(data);
        // The number counts within this bundle only, so two bundles of one case can bring the same
        // name: with seed 7 both may hold fuzz_7_1.
        Asset asset{
            &kind, "fuzz_" + std::to_string(seed) + "_" + std::to_string(i) + (kind.isText && Draw(2) ? "_texts" : "")};
        // Texts come as they are, where they still are JSON.
        bool asJson = kind.isText && !Engine::Json::Parse(data).IsNull() && Draw(2);
        list += (list.empty() ? "" : ", ") +
            Engine::Format(R"({"Name": "{0}", "Kind": "{1}", "Data": )", asset.name, kind.name) +
            (asJson ? data : Quoted(kind.isText ? data : Engine::Base64::Encode(data))) + "}";
        assets.push_back(asset);
    }
    std::string bundle = R"({"Assets": [)" + list + "]}";
    if (Draw(20) == 0) bundle = DamageValues(bundle);
    // Packing comes before the last damage, so that broken compressed data is met as well as
    // broken JSON.
    if (Draw(2)) bundle = Engine::Gzip::Pack(bundle);
    return Draw(20) ? bundle : DamageBytes(bundle);
}

// Builds the tree that names each bundle with its path and the assets in it. A dependency is any
// of numbers 0 to 2 while there are one to three bundles, so it may point to the bundle itself,
// run in a circle or name nothing: with a single bundle, 0 is itself and 1 and 2 don't exist.
static std::string Catalogue(const std::vector<std::vector<Asset>>& bundles) {
    std::string text = R"({"Id": "Extended", "Group": "fuzz", "Children": [)";
    for (std::size_t i = 0; i < bundles.size(); i++) {
        // The path must match what Play gives the server, or no bundle would be found. The size is
        // drawn and has nothing to do with the real one.
        text += Engine::Format(
            R"({0}{"Id": "fuzz_bundle_{1}", "Group": "fuzz", "Path": "fuzz/{1}", "Version": "{2}", "Size": "{3}", )"
            R"("Tags": ["OnServer", "Extended"{4}], "Dependencies": ["fuzz_bundle_{5}"], "Children": [)",
            i ? ", " : "", i, seed, Draw(9000), Draw(2) ? R"(, "Cached")" : "", Draw(3));
        // The loop must go by reference: the first asset, which gets no comma, is known by its
        // address.
        for (const Asset& asset : bundles[i])
            text += Engine::Format(R"({0}{"Id": "{1}"})", &asset == bundles[i].data() ? "" : ", ", asset.name);
        text += "]}";
    }
    text += "]}";
    if (Draw(4)) return text;
    return Draw(2) ? DamageValues(text) : DamageBytes(text);
}

// Waiting and showing both step the game through here, so that the same three things move in the
// same order.
static void Frame(float time) {
    Engine::App::Frame(time);
    Tic::Update(time);
    YarTween::Update();
}

/// A quarter of a minute, for something that tries three times and then gives up.
static bool Ends(const bool& done) {
    // The limit is real time while each frame passes 0.2 seconds in the game. With the pause below
    // that is at most 75000 frames, or over four hours of game time. The flag is a reference
    // because a callback changes it during a frame.
    for (auto end = Clock::now() + std::chrono::seconds(15); !done;) {
        if (Clock::now() > end) return false;
        Frame(.2f);
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    return true;
}

// Uses an asset as the game would, by its name alone. It may never have arrived, or may have come
// broken. "Data" has no branch and is only counted.
static void Show(const Asset& asset, Engine::SceneObject* root) {
    const std::string_view kind = asset.kind->name;
    shown++;
    if (kind == "Template" || kind == "Particles") {
        Res::Prefabs->Instantiate(asset.name, root);
    } else if (kind == "Clip") {
        auto* clip = Engine::SceneObject::Create("Clip", root)->Add<Engine::ClipRenderer>();
        clip->SetClip(Res::SwfClips->Find(asset.name));
        // From 0 to 33 in thirds, so fractions and frames past the end of a short clip are met.
        clip->SetFrame(float(Draw(100)) / 3);
    } else if (kind == "Sprite") {
        Engine::SceneObject::Create("Sprite", root)
            ->Add<Engine::SpriteRenderer>()
            ->SetSprite(Res::Sprites->Find(asset.name));
    } else if (kind == "Sound") {
        auto* source = Engine::SceneObject::Create("Sound", root)->Add<Engine::AudioSource>();
        if (const Engine::Sound* sound = Res::AudioClips->Find(asset.name)) {
            source->SetSound(sound);
            source->SetPosition(float(Draw(30)) / 10);
            source->Play();
        }
    } else if (kind == "Text") {
        Res::TextFiles->ReadJson(asset.name);
    }
}

static void Play(ContentServer& server) {
    // Both generators need the seed: this one makes the content, the engine's own is drawn from by
    // the game. With only one of them a case could not be repeated.
    generator.seed(seed);
    Engine::Random::Seed(seed);
    if (verbose) std::fprintf(stderr, "seed %llu\n", static_cast<unsigned long long>(seed));
    std::vector<std::vector<Asset>> bundles(std::size_t(1 + Draw(3)));
    // About one bundle in thirty is answered with an error, and one in thirty is cut off on the
    // way.
    for (std::size_t i = 0; i < bundles.size(); i++)
        server.Set("fuzz/" + std::to_string(i),
            {Draw(30) ? 200 : 500, Bundle(bundles[i]),
                Draw(30) ? ContentServer::Way::Answer : ContentServer::Way::CutOff});
    server.Set("extended_resources/meta/15/resources_extended.json", Catalogue(bundles));

    bool done = false;
    auto finish = [&done] { done = true; };
    // Reports a load that doesn't end and goes on with the case. The flag is lowered again because
    // the next load uses the same one.
    auto wait = [&done](const char* what) {
        if (!Ends(done)) {
            std::fprintf(stderr, "seed %llu: %s never ends\n", static_cast<unsigned long long>(seed), what);
            faults++;
        }
        done = false;
    };
    // Success and failure both raise the flag: a broken catalogue may well be refused, and only
    // silence is a fault.
    Res::ExtAssets->LoadServer(finish, finish);
    wait("the catalogue");
    // Asked of the game, not taken from the bundles, since a damaged catalogue may hold other ids
    // or none.
    std::vector<std::string> ids = Res::Assets->GetIdsByGroup("fuzz");
    // Half of the cases load ahead first, so the loader below is met with and without that.
    if (Draw(2)) {
        ResPreloader* ahead = ResPreloader::Create();
        for (const std::string& id : ids) ahead->Add(id);
        ahead->Load(finish);
        wait("loading ahead");
        ahead->Kill();
    }
    ResLoader* loader = ResLoader::Create();
    loader->Add(ids);
    loader->Load(finish);
    wait("loading");
    loader->Kill();

    Engine::SceneObject* root = Engine::SceneObject::Create("World");
    Engine::SceneObject* panel =
        Engine::SceneObject::Create("Panel", Game::Interfaces->Panels(), Engine::SceneObject::Kind::Rect);
    // Goes by what was put into the bundles, not by what arrived, so names that never came are
    // asked for too.
    for (const auto& bundle : bundles)
        for (const Asset& asset : bundle) Engine::Scene::Guard([&] { Show(asset, Draw(2) ? root : panel); });
    // Frames 0, 4 and 8 are long ones: 3 × 0.3 + 9 / 60 makes about one second in uneven steps.
    for (int i = 0; i < 12; i++) Frame(i % 4 ? 1 / 60.f : .3f);
    Engine::Window::Shoot();
    // The objects go before the resources that they show are unloaded.
    panel->Destroy();
    root->Destroy();
    Frame(.1f);
    for (const std::string& id : ids) Res::Unload(id);
    Res::ExtAssets->Clear();
    Res::Cache->Reset();
    cases++;
}

static void Run() {
    auto end = Clock::now() + std::chrono::seconds(seconds);
    while (Clock::now() < end) {
        // A fresh game and server now and then, so that what leaks from one case into the next is met too.
        ContentServer server;
        Game::Create();
        Res::Init("", "1");
        Res::Settings->ContentServer = server.Address();
        Res::Settings->ReadTexts = [](std::string_view text) { Game::Texts->Read(std::string(text)); };
        for (const std::string& atlas : Engine::Files::ListShipped("atlases", ".json"))
            Engine::Sprites::LoadAtlas(atlas);
        Engine::Templates::Instantiate("Start");
        Game::Layers->Init();
        Game::Interfaces->Init();
        // The seed moves on after an exception too, so a failing case is not played again.
        for (int i = 0; i < 50 && Clock::now() < end; i++, seed++) {
            try {
                Play(server);
            } catch (const std::exception& e) {
                std::fprintf(stderr, "seed %llu: %s\n", static_cast<unsigned long long>(seed), e.what());
                faults++;
            }
        }
        Engine::Files::FinishWrites();
        Game::Clear();
    }
}

// With SECONDS at 0 or not a number no case is played, and that counts as a failure.
int main(int argc, char** argv) {
    if (argc > 1) seconds = std::atoi(argv[1]);
    if (argc > 2) seed = std::strtoull(argv[2], nullptr, 10);
    // Being set is enough, whatever the value.
    verbose = std::getenv("VERBOSE");
    // Every fault is logged: far too much to read.
    Engine::Log::SetPrinted(verbose ? Engine::LogLevel::Info : Engine::LogLevel(-1));
    Engine::AppOptions options;
    options.driven = true;
    options.size = {270, 480};
    options.script = "/dev/null";
    Engine::App::Run(options, {.start = &Run});
    std::printf("%ld cases, %ld things shown, %ld faults\n", cases, shown, faults);
    return faults != 0 || cases == 0;
}
