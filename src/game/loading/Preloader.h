#pragma once
#include "engine/Async.h"

namespace Games {

/// A step of the first load.
class Preloader {
public:
    virtual ~Preloader() = default;
    /// Ends when the step is complete.
    virtual Engine::Async<> Start() { co_await completion; }
    virtual void Stop() {
        Clear();
        completion.Cancel();
    }
    void Complete() {
        Clear();
        completed = true;
        completion.Set();
    }
    bool Completed() const { return completed; }
    virtual float CalcProgress() const { return completed ? 1 : 0; }

protected:
    virtual void Clear() {}

private:
    Engine::Source<> completion;
    bool completed = false;
};

}  // namespace Games
