// A player that picks random possible moves on the shipped levels, at 10 and at 60 frames a second.
//   RandomPlay [SEEDS=50] [MOVES=200] [FIRST SEED=1] [levels/NAME.json …]
#include "../match3/RandomPlayer.h"
#include <cstdio>
#include <cstdlib>

int main(int argc, char** argv) {
    auto number = [&](int i, int otherwise) { return argc > i ? std::atoi(argv[i]) : otherwise; };
    const int seeds = number(1, 50), moves = number(2, 200), first = number(3, 1);
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    int failed = 0, levels = 1;
    while (Engine::Files::HasShipped("levels/level_" + std::to_string(levels + 1) + ".json")) levels++;
    for (float rate : {10.f, 60.f}) {
        int played = 0, dead = 0, frames = 0;
        float longest = 0;
        for (int seed = first; seed < first + seeds; seed++) {
            Engine::Time::Restart();
            Engine::Time::Drive(1767225600);
            int logged = 0;
            Engine::Log::Listen([&logged](Engine::LogLevel level, const std::string&) {
                logged += level <= Engine::LogLevel::Exception;
            });
            Games::Game::Create();
            {
                const std::string level =
                    argc > 4 ? argv[4 + seed % (argc - 4)] : "levels/level_" + std::to_string(1 + seed % 20) + ".json";
                RandomPlayer player(level, std::uint64_t(seed), rate);
                player.Play(moves);
                played += player.moves, dead += player.dead, frames += player.frames;
                longest = std::max(longest, player.longest);
                for (const std::string& fault : player.faults)
                    std::printf("%s, seed %d at %g: %s\n", level.c_str(), seed, double(rate), fault.c_str());
                failed += !player.faults.empty() || logged;
                if (logged)
                    std::printf("%s, seed %d at %g: %d errors logged\n", level.c_str(), seed, double(rate), logged);
            }
            Engine::Log::Listen({});
            Games::Game::Clear();
        }
        std::printf("%g frames a second: %d moves, %d frames, %d dead boards, still after %.1f s at most\n",
            double(rate), played, frames, dead, double(longest));
    }
    return failed != 0;
}
