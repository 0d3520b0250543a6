#pragma once
#include "engine/Call.h"

namespace Games {

class YarTween;

/// Calls back once in a frame in which anything changed that is saved.
class GameStateWatcher {
public:
    ~GameStateWatcher() { StopTimer(); }
    void Start(Engine::Call<void()> onChangeSomething);
    void Stop();
    /// Something changed that tells nobody. While stopped it is remembered.
    void MarkToSave();
    /// For the change events of what is saved, whatever they tell.
    template <class... A> void OnChange(A...) { OnAcceptSomething(); }

private:
    void OnAcceptSomething();
    void CallCallback();
    void StopTimer();
    void SetListening(bool on);

    YarTween* timer = nullptr;
    bool markedToSave = false, listening = false;
    Engine::Call<void()> callback;
};

}  // namespace Games
