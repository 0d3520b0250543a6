#include "engine/App.h"

int main(int argc, char** argv) {
    Engine::AppOptions options;
    if (!options.Read(argc, argv)) return 2;
    return Engine::App::Run(options, {});
}
