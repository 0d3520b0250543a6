#include "game/Main.h"
#include "devtools/Viewer.h"
#include "engine/App.h"
#include <SDL_main.h>  // on phones the system starts us by another name

int main(int argc, char** argv) {
    Engine::AppOptions options;
    if (!options.Read(argc, argv)) return 2;
    if (!options.show.empty()) {
        Games::Viewer viewer;
        return Engine::App::Run(options, viewer.Calls());
    }
    Games::Main game;
    return Engine::App::Run(options, game.Calls());
}
