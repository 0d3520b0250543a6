#pragma once
#include "core/LocationId.h"
#include "game/loading/Preloader.h"

namespace Games {

class Location;

/// Loads what is shown first.
class NextLocationLoader : public Preloader {
public:
    /// Its music starts at once.
    void Init(LocationId id);
    Engine::Async<> Start() override;
    void Stop() override;
    float CalcProgress() const override;

protected:
    void Clear() override;

private:
    void OnLoaded() { Complete(); }
    Location* location = nullptr;
};

}  // namespace Games
