#pragma once

namespace Games {

/// Looks every frame whether running events are over. Rests while there are none.
class YarEventsManagerTimer {
public:
    YarEventsManagerTimer() = default;
    YarEventsManagerTimer(const YarEventsManagerTimer&) = delete;
    ~YarEventsManagerTimer() { SetListeners(false); }
    void Start() { SetListeners(true); }

private:
    void SetListeners(bool on);
    void Update();
    bool listening = false;
};

}  // namespace Games
