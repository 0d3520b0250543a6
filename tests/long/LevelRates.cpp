// How hard are the levels? A fair player plays each until it is won, with the help that the game would give.
//   LevelRates [GAMES=1000] [FIRST LEVEL] [LAST LEVEL] [SEED=1]
// "Beginner" is the share of first tries that somebody wins who never fires a bonus.
// Every game must end won or lost, without an error in the log.
#include "../match3/GoalPlayer.h"
#include "engine/Log.h"
#include "match3/rules/HelpTypeChooser.h"
#include <cstdio>
#include <cstdlib>

using namespace Games;

int main(int argc, char** argv) {
    auto number = [&](int i, int otherwise) { return argc > i ? std::atoi(argv[i]) : otherwise; };
    int last = 1;
    while (Engine::Files::HasShipped("levels/level_" + std::to_string(last + 1) + ".json")) last++;
    const int first = number(2, 1), to = std::min(last, number(3, last)),
              games = std::max(1, number(1, 1000) / (to - first + 1));
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    int faults = 0, played = 0;
    std::printf("level  moves  games  first try  beginner  attempts  moves left  goals left  coins\n");
    for (int level = first; level <= to; level++) {
        int logged = 0;
        Engine::Log::Listen(
            [&logged](Engine::LogLevel kind, const std::string&) { logged += kind <= Engine::LogLevel::Exception; });
        const std::string file = "levels/level_" + std::to_string(level) + ".json";
        int steps = 0, firstTries = 0, firstWins = 0, wins = 0, left = 0, open = 0, losses = 0, coins = 0,
            beginnerWins = 0;
        std::mt19937_64 chance{std::uint64_t(level)};
        Game::Create();
        {
            GoalPlayer player(std::uint64_t(number(4, 1) * 1000 + level));
            const FieldJson json = *FieldJson::Load(Engine::Files::ReadShipped(file).value(), file);
            steps = json.Steps;
            player.beginner = true;
            for (int game = 0; game < games / 2; game++) beginnerWins += player.Play(json, level, HelpType::Good).won;
            player.beginner = false;
            for (int game = 0, attempts = 0; game < games; game++) {
                const float draw = std::uniform_real_distribution<float>(0, 1)(chance);
                const HelpType help =
                    HelpTypeChooser::Decide({.LevelNumber = level, .Attempts = attempts, .Coins = 1000}, draw).Type;
                const GoalPlayer::Result result = player.Play(json, level, help);
                if (!result.fault.empty())
                    std::printf("level %d, game %d: %s\n", level, game, result.fault.c_str()), faults++;
                if (attempts == 0) firstTries++, firstWins += result.won;
                if (result.won) wins++, left += result.movesLeft, coins += result.coins;
                else losses++, open += result.goalsLeft;
                attempts = result.won ? 0 : attempts + 1;
            }
        }
        Engine::Log::Listen({});
        Game::Clear();
        played += games;
        faults += logged;
        std::printf("%5d  %5d  %5d  %7.0f %%  %6.0f %%  %8.2f  %10.1f  %10.1f  %5.0f\n", level, steps, games,
            100. * firstWins / std::max(1, firstTries), 100. * beginnerWins / std::max(1, games / 2),
            double(games) / std::max(1, wins), double(left) / std::max(1, wins), double(open) / std::max(1, losses),
            double(coins) / std::max(1, wins));
        std::fflush(stdout);
    }
    std::printf("%d games, %d faults\n", played, faults);
    return faults != 0;
}
