#include "core/Main.h"

int main(int argc, char** argv) {
    Engine::AppOptions options;
    if (!options.Read(argc, argv)) return 2;
    Games::Main game;
    return Engine::App::Run(options, game.Calls());
}
