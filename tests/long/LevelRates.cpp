// How hard are the levels? Players who differ play each one, with the help that the game would give them.
//   LevelRates [GAMES=100] [FIRST LEVEL] [LAST LEVEL] [PROCESSES=4] [SEED=1] [MORE MOVES=0]
// GAMES is for each player and each try. "again" is the second try of who has lost the first.
// Every game must end won or lost, without an error in the log.
#include "../match3/GoalPlayer.h"
#include "engine/Log.h"
#include "locations/HelpTypeChooser.h"
#include "wealth/LevelsManager.h"
#include <cstdio>
#include <cstdlib>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

using namespace Games;

struct Rate {
    int games = 0, wins = 0, left = 0, close = 0, goals = 0;
    void Count(const GoalPlayer::Result& result) {
        games++;
        if (!result.won) return void(goals += result.goalsLeft);
        wins++;
        left += result.movesLeft;
        close += result.movesLeft <= 2;
    }
    double Percent() const { return 100. * wins / std::max(1, games); }
    double Left() const { return double(left) / std::max(1, wins); }
};

/// The help that somebody gets who comes to that level for the first time, or after one loss.
static HelpType ChooseHelp(int level, bool again) {
    Game::Levels->ReadStates({});
    Game::Levels->SetNumCompleted(level - 1);
    Game::Levels->StartLevel(level);
    if (again) {
        Game::Levels->IncAttempts(level);
        Game::Levels->Lose();
    }
    return HelpTypeChooser::Choose(level);
}

/// One line of the table; how many faults there were.
static int Measure(int level, int games, int seed, int moreMoves) {
    int faults = 0;
    Engine::Log::Listen(
        [&](Engine::LogLevel kind, const std::string&) { faults += kind <= Engine::LogLevel::Exception; });
    const std::string file = "levels/level_" + std::to_string(level) + ".json";
    std::string line;
    Game::Create();
    {
        Game::Levels->ReadSettings(Engine::Files::ReadShipped("settings/levels_settings.json").value());
        Game::Levels->ChooseSettings();
        GoalPlayer player(std::uint64_t(seed * 1000 + level));
        FieldJson json = *FieldJson::Load(Engine::Files::ReadShipped(file).value(), file);
        json.Steps += moreMoves;
        auto play = [&](const GoalPlayer::Skill& skill, bool again) {
            Rate rate;
            player.Talent = skill;
            for (int game = 0; game < games; game++) {
                const GoalPlayer::Result result = player.Play(json, level, ChooseHelp(level, again));
                rate.Count(result);
                if (result.fault.empty()) continue;
                std::printf("level %d, game %d: %s\n", level, game, result.fault.c_str());
                faults++;
            }
            return rate;
        };
        const Rate decent = play(GoalPlayer::Decent, false), decentAgain = play(GoalPlayer::Decent, true),
                   casual = play(GoalPlayer::Casual, false), casualAgain = play(GoalPlayer::Casual, true),
                   bonuses = play(GoalPlayer::BonusLover, false), random = play(GoalPlayer::Random, false);
        std::printf("%5d %5d %4d | %6.0f %5.0f %5.1f %5.0f | %6.0f %5.0f %5.1f | %7.0f | %6.0f\n", level, json.Steps,
            int(Game::Levels->GetLevelHard(level)), decent.Percent(), decentAgain.Percent(), decent.Left(),
            100. * decent.close / std::max(1, decent.wins), casual.Percent(), casualAgain.Percent(), casual.Left(),
            bonuses.Percent(), random.Percent());
    }
    Engine::Log::Listen({});
    Game::Clear();
    std::fflush(stdout);
    return faults;
}

int main(int argc, char** argv) {
    auto number = [&](int i, int otherwise) { return argc > i ? std::atoi(argv[i]) : otherwise; };
    int last = 1;
    while (Engine::Files::HasShipped("levels/level_" + std::to_string(last + 1) + ".json")) last++;
    const int games = std::max(1, number(1, 100)), first = number(2, 1), to = std::min(last, number(3, last)),
              processes = std::max(1, number(4, 4)), seed = number(5, 1);
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    std::printf(
        "Wins in %%; \"left\" are moves, \"close\" the wins with two or fewer left.\n"
        "                 | decent                   | casual             | bonuses | random\n"
        "level moves hard |  first again  left close |  first again  left |   first |  first\n");
    std::fflush(stdout);
    // The game is one a process. Lines come in the order of levels, whoever is ready first.
    std::vector<int> outputs;
    int running = 0, failed = 0;
    auto waitForOne = [&] {
        int status = 0;
        wait(&status);
        failed += status != 0;
        running--;
    };
    for (int level = first; level <= to; level++) {
        if (running == processes) waitForOne();
        int ends[2];
        if (pipe(ends)) return 1;
        if (fork() == 0) {
            dup2(ends[1], STDOUT_FILENO);
            _exit(Measure(level, games, seed, number(6, 0)) != 0);
        }
        close(ends[1]);
        outputs.push_back(ends[0]);
        running++;
    }
    while (running) waitForOne();
    for (int output : outputs) {
        char text[4096];
        for (ssize_t size; (size = read(output, text, sizeof(text))) > 0;)
            std::fwrite(text, 1, std::size_t(size), stdout);
    }
    std::printf("%d levels with faults\n", failed);
    return failed != 0;
}
