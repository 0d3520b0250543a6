// Ends games with SIGKILL at random moments while they save in every frame, and looks at what is left of the save.
//   SaveKill [TIMES=500] [SEED]
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/state/GameStateSaver.h"
#include "engine/Files.h"
#include "engine/Gzip.h"
#include "engine/Time.h"
#include "wealth/CoinsManager.h"
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

using namespace Games;

/// Plays until it is killed; tells each version once it has been asked to be written.
[[noreturn]] static void Play(int pipe) {
    Game::Create();
    Game::ServerTime->Start();
    Game::Saver->Init();
    Game::Saver->StartWatch();
    while (true) {
        // A new coin in each frame gives the saver a change to write each time.
        Game::Coins->Add(1);
        Engine::Time::Advance(1 / 60.f);
        Game::Update();
        std::int64_t version = Game::Saver->LocalState->Version;
        // So few bytes go into a pipe in one piece, so the reader never gets half a version.
        if (write(pipe, &version, sizeof version) != sizeof version) std::_Exit(1);
    }
}

int main(int argc, char** argv) {
    int times = argc > 1 ? std::atoi(argv[1]) : 500;
    std::mt19937 dice(argc > 2 ? std::atoi(argv[2]) : std::random_device()());
    std::string folder =
        (std::filesystem::temp_directory_path() / ("glintmere_kill_" + std::to_string(getpid()))).string();
    std::string file = folder + "/game_save.json";
    std::int64_t saves = 0, atMostBehind = 0;
    // All games share the folder, so each one starts from the save that the killed one before it
    // left.
    for (int i = 0; i < times; i++) {
        int ends[2];
        if (pipe(ends)) return 1;
        pid_t child = fork();
        if (child == 0) {
            close(ends[0]);
            Engine::Files::SetFolders(folder, folder);
            Play(ends[1]);
        }
        // While this end stayed open here, the reading below would never come to an end.
        close(ends[1]);
        // Between 2 and 32 milliseconds, so some games die while still starting.
        usleep(2000 + dice() % 30000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        std::int64_t last = 0, count = 0;
        for (std::int64_t version; read(ends[0], &version, sizeof version) == sizeof version; last = version) count++;
        close(ends[0]);
        saves += count;
        // Nothing to check when no version was told, or when the first may not have reached the
        // disk yet.
        if (!last || (count == 1 && !std::filesystem::exists(file))) continue;

        Engine::Files::SetFolders(folder, folder);
        Engine::Json save;
        try {
            save = Engine::Json::Parse(Engine::Gzip::Unpack(Engine::Files::Read("game_save.json").value_or("")));
        } catch (const std::exception& e) {
            std::printf("%d: broken: %s\n", i, e.what());
            return 1;
        }
        std::int64_t version = save["version"].Long();
        // The file may even be newer than the last version told, if the kill fell between saving
        // and telling; the difference is then negative and changes nothing.
        atMostBehind = std::max(atMostBehind, last - version);
        // One save behind is allowed: after version 7 was told, 6 passes and 5 fails.
        if (!save.Has("yar_events") || version < last - 1) {
            std::printf("%d: version %lld in the file, %lld was asked for\n", i, static_cast<long long>(version),
                static_cast<long long>(last));
            return 1;
        }
    }
    // After a failure the folder stays, with the broken save in it.
    std::filesystem::remove_all(folder);
    std::printf("%d games killed in %lld saves: always a whole record, at most %lld saves old\n", times,
        static_cast<long long>(saves), static_cast<long long>(atMostBehind));
}
