#pragma once
#include "core/loading/Preloader.h"
#include "engine/Call.h"
#include <string_view>

namespace Games {

/// Reads every settings and texts file. A file that is missing or faulty is logged, and its owner keeps its defaults.
class SettingsLoader : public Preloader {
public:
    Engine::Async<> Start() override;
    float CalcProgress() const override { return progress; }

private:
    float progress = 0;
};

}  // namespace Games
