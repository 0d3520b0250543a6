// A player that picks random possible moves on all shipped levels, at 7, 10, 60 and 144 frames a second in turn. No
// game may log an error, lose a chip or leave a board that never rests.
//   RandomPlay [GAMES=1000] [MOVES=40] [FIRST SEED=1] [levels/NAME.json …]
#include "../match3/RandomPlayer.h"
#include <cstdio>
#include <cstdlib>

int main(int argc, char** argv) {
    auto number = [&](int i, int otherwise) { return argc > i ? std::atoi(argv[i]) : otherwise; };
    const int games = number(1, 1000), moves = number(2, 40), first = number(3, 1);
    const std::vector<std::string> levels =
        argc > 4 ? std::vector<std::string>(argv + 4, argv + argc) : Engine::Files::ListShipped("levels", ".json");
    const int count = int(levels.size());
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    int failed = 0, played = 0, dead = 0;
    float longest = 0;
    for (int seed = first; seed < first + games; seed++) {
        const std::string& level = levels[std::size_t(seed % count)];
        const float rate = std::array{7.f, 10.f, 60.f, 144.f}[std::size_t(seed / count % 4)];
        int logged = 0;
        Engine::Log::Listen(
            [&logged](Engine::LogLevel kind, const std::string&) { logged += kind <= Engine::LogLevel::Exception; });
        Games::Game::Create();
        {
            RandomPlayer player(level, std::uint64_t(seed), rate);
            player.Play(moves);
            played += player.Moves, dead += player.Dead;
            longest = std::max(longest, player.Longest);
            for (const std::string& fault : player.Faults)
                std::printf("%s, seed %d at %g: %s\n", level.c_str(), seed, double(rate), fault.c_str());
            if (logged) std::printf("%s, seed %d at %g: %d errors logged\n", level.c_str(), seed, double(rate), logged);
            failed += !player.Faults.empty() || logged;
        }
        Engine::Log::Listen({});
        Games::Game::Clear();
    }
    std::printf("%d games, %d moves, %d dead boards, still after %.1f s at most, %d failed\n", games, played, dead,
        double(longest), failed);
    return failed != 0;
}
