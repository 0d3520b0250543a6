// Plays broken level files: shipped ones with bytes changed, records of all kinds with any numbers, half files.
//   LevelFuzz [SECONDS=600] [SEED]
// A crash, a sanitizer's word, an exception or a board that never rests is the finding; it tells the seed of the level
// before it plays it when VERBOSE is set.
#include "Damage.h"
#include "core/Game.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldConstructor.h"
#include "match3/board/FieldView.h"
#include "match3/rules/FieldFaller.h"
#include <chrono>
#include <fstream>
#include <thread>

using namespace Games;

/// Mostly a cell's place, sometimes anything.
static int Number(int usual) {
    static constexpr int odd[] = {-1, 0, 12, 13, 255, 256, -2147483647, 2147483647, 1 << 30};
    // For Number(12), 24 draws in 25 give 0 to 11; the others take one of the nine odd ones, of
    // which -1 and 12 lie just outside that range.
    return Draw(25) ? Draw(usual) : odd[Draw(std::size(odd))];
}

// One item with every field filled, whether or not its type has a use for it.
static std::string Record() {
    std::string type = Draw(30) ? Engine::EnumName(ItemType(Draw(ItemTypesCount))) : "Nothing";
    std::string text = Engine::Format(
        R"({"I": {0}, "J": {1}, "Type": "{2}", "Color": {3}, "Power": {4}, "Int1": {5}, "Int2": {6}, "Ints1": [)",
        Number(12), Number(12), type, Number(6), Number(5), Number(12), Number(12));
    // The counter runs down, so a comma follows as long as more than one is left.
    for (int i = Draw(5); i > 0; i--) text += std::to_string(Number(6)) + (i > 1 ? ", " : "");
    return text + "]}";
}

// Writes a level whose JSON is well formed but whose contents need not fit together, so that it
// gets past the parser and tries the game's own checks. Damage to the form itself comes from the
// shipped files in main.
static std::string Level() {
    // Joins so many results with commas; a count of 0 leaves an empty list between the brackets.
    auto list = [](int count, auto&& one) {
        std::string text;
        for (int i = 0; i < count; i++) text += (i ? ", " : "") + one();
        return text;
    };
    // Nineteen rows in twenty have 12 cells, the rest 0 to 29, so the background may be ragged.
    auto row = [] {
        std::string text = "\"";
        for (int i = Draw(20) ? 12 : Draw(30); i > 0; i--) text += Draw(6) ? '1' : '0';
        return text + '"';
    };
    // Any type can be a goal, even one that the board neither holds nor gets. Such a level can't
    // be won but must still come to rest.
    auto task = [] {
        return Engine::Format(
            R"({"Item": "{0}", "Color": {1}, "Count": {2}})", ItemType(Draw(ItemTypesCount)), Number(6), Number(20));
    };
    // The ids are mostly 0 to 2 and drawn apart, so two rules can share one and another can be
    // missing.
    auto rule = [&] {
        return Engine::Format(
            R"({"Id": {0}, "Colors": [{1}]})", Number(3), list(Draw(6), [] { return std::to_string(Number(6)); }));
    };
    // One emitter in three has a queue, with up to three records in it.
    auto emitter = [&] {
        std::string queue = Draw(3) ? "" : R"(, "Queue": [{"Items": [)" + list(Draw(4), Record) + "]}]";
        return Engine::Format(R"({"I": {0}, "J": {1}, "Type": "Emitter", "Int1": {2}, "Int2": {3})", Number(12),
                   Number(4), Number(3), Number(3)) +
            queue + "}";
    };
    // A step of 0, 0, which leads nowhere, is as likely as any other usual one.
    auto step = [] {
        return Engine::Format(R"({"Di": {0}, "Dj": {1}, "Skip": {2}})", Number(4), Number(4), Draw(2) == 0);
    };
    auto lift = [&] {
        return Engine::Format(R"({"Id": {0}, "Snake": {1}, "Steps": [)", Number(3), Draw(2) == 0) +
            list(Draw(4), step) + "]}";
    };
    // Usually 12 rows, otherwise 0 to 19, then up to 59 items, 3 tasks, 2 lifts, 3 rules and 13
    // emitters. Nothing keeps two of them from claiming the same cell.
    return R"({"Steps": )" + std::to_string(Number(40)) + R"(, "Background": [)" + list(Draw(20) ? 12 : Draw(20), row) +
        R"(], "Items": [)" + list(Draw(60), Record) + R"(], "Tasks": [)" + list(Draw(4), task) + R"(], "Lifts": [)" +
        list(Draw(3), lift) + R"(], "Emitters": {"Rules": [)" + list(Draw(4), rule) + R"(], "Items": [)" +
        list(Draw(14), emitter) + "]}}";
}

static void Frames(int count, float seconds) {
    for (; count > 0; count--) {
        Engine::App::Frame(seconds);
        YarTween::Update();
    }
}

/// Within five minutes of the game's time; a level that is over counts.
static bool ComesToRest(const Field& field) {
    // 6000 frames of 0.05 seconds are 300 seconds. The question comes after each frame, so at
    // least one passes even on a quiet board.
    for (int frame = 0; frame < 6000; frame++) {
        Frames(1, .05f);
        if (field.HasRested() || field.Status() != FieldStatus::None) return true;
    }
    return false;
}

/// What holds the board: its locked cells with all that lies there.
static std::string Locked(const Field& field) {
    std::string text = Engine::Format(" {0} busy, falling {1}", field.CountActivities(), field.Faller->Moving());
    // Cells without a lock are left out, which keeps the message to those that may hold the board
    // up.
    for (const Cell* cell : field.Cells->List) {
        if (cell->Locks == CellLocks::None) continue;
        text += Engine::Format(" ({0},{1}) {2}:", cell->Col, cell->Row, cell->Locks);
        cell->Items.GetAll([&](const Item* item) { text += " " + Engine::EnumName(item->Type); });
    }
    return text;
}

int main(int argc, char** argv) {
    int seconds = argc > 1 ? std::atoi(argv[1]) : 600;
    std::uint64_t seed = argc > 2 ? std::strtoull(argv[2], nullptr, 10) : 1;
    const bool verbose = std::getenv("VERBOSE");
    // Every faulty record is logged: far too much to read.
    Engine::Log::SetPrinted(verbose ? Engine::LogLevel::Info : Engine::LogLevel(-1));
    // When verbose, the log prints these lines itself, so they are written here only when it
    // doesn't.
    Engine::Log::Listen([verbose](Engine::LogLevel level, const std::string& line) {
        if (level == Engine::LogLevel::Exception && !verbose) std::fprintf(stderr, "exception: %s\n", line.c_str());
    });
    // The same start in each run, so that what depends on this time repeats with the seed.
    Engine::Time::Drive(1767225600);
    // Read once and kept whole: DamageBytes works on a copy. At least one level must be shipped,
    // as Draw can't choose out of none.
    std::vector<std::string> shipped;
    for (const std::string& file : Engine::Files::ListShipped("levels", ".json"))
        shipped.push_back(*Engine::Files::ReadShipped(file));

    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
    long played = 0, exceptions = 0, restless = 0;
    while (std::chrono::steady_clock::now() < end) {
        // A fresh game now and then, so that what leaks from one into the next is met too.
        Game::Create();
        for (const char* atlas : {"atlases/board.json", "atlases/effects.json"}) Engine::Sprites::LoadAtlas(atlas);
        Engine::SceneObject* root = Engine::SceneObject::Create("Root");
        // One field serves up to 50 levels with only Clear between them.
        auto field = std::make_unique<Field>();
        field->View->CreateSceneObject(root);
        for (int level = 0; level < 50 && std::chrono::steady_clock::now() < end; level++, seed++) {
            generator.seed(seed);
            Engine::Random::Seed(seed);
            // Two levels in three are made up, the third is a shipped one with its bytes damaged.
            std::string text = Draw(3) ? Level() : DamageBytes(shipped[std::size_t(Draw(int(shipped.size())))]);
            if (verbose) {
                std::fprintf(stderr, "seed %llu\n", static_cast<unsigned long long>(seed));
                // The stream is a temporary, closed at the end of this line, so the whole level is
                // on disk before it is played and outlasts a crash.
                std::ofstream("/tmp/level_fuzz.json") << text;
            }
            try {
                // A text that gives no level is passed over and not counted as played.
                if (auto json = FieldJson::Load(text, "level")) {
                    field->Draw(*json);
                    field->Play();
                    // Up to 89 frames, nearly three seconds, in which about one frame in ten hits
                    // a cell while the board may still be moving.
                    for (int frame = Draw(90); frame > 0; frame--) {
                        Frames(1, 1 / 30.f);
                        if (Draw(10)) continue;
                        Cell* cell = field->Cells->List[std::size_t(Draw(FieldCells::Count))];
                        if (!cell->Locked()) cell->HitByBonus(Hitting::Create(HittingType::ByBonus));
                    }
                    // The text goes with the message, so a restless level can be kept and played
                    // again without the fuzzer.
                    if (!ComesToRest(*field)) {
                        std::fprintf(stderr, "seed %llu: never rests:%s\n%s\n", static_cast<unsigned long long>(seed),
                            Locked(*field).c_str(), text.c_str());
                        restless++;
                    }
                    played++;
                }
            } catch (const std::exception& e) {
                std::fprintf(stderr, "seed %llu: %s\n", static_cast<unsigned long long>(seed), e.what());
                exceptions++;
            }
            // Stands outside the try so that it also runs after an exception; else the next level
            // would be drawn over the remains.
            field->Clear();
        }
        // The field must go while the game that it was made in still exists.
        field.reset();
        Game::Clear();
    }
    // Adds those that the game caught and logged to those that came out to the loop above.
    exceptions += Engine::Log::ExceptionsCount();
    std::printf("%ld levels played, %ld exceptions, %ld never rest\n", played, exceptions, restless);
    return exceptions || restless;
}
