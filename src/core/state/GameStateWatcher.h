#pragma once
#include "engine/Call.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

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

    OwnTween timer;
    bool markedToSave = false, listening = false;
    Engine::Call<void()> callback;
};

}  // namespace Games
