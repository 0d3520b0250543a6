#pragma once
#include "game/loading/Preloader.h"

namespace Games {

class ResLoader;

/// Reads every settings and texts file. A file that is missing or faulty is logged, and its owner keeps its defaults.
class SettingsLoader : public Preloader {
public:
    Engine::Async<> Start() override;
    float CalcProgress() const override;

protected:
    void Clear() override;

private:
    ResLoader* loader = nullptr;  // of all but the first files
};

}  // namespace Games
