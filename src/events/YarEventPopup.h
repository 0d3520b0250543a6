#pragma once
#include "interface/popups/InformationPopups.h"
#include "interface/timers/YarTimer.h"

namespace Games {

class YarEvent;

/// Base of the popups of events: counts down the time left, in "Timer/Text", and closes when the event ends.
class YarEventPopup : public InformationPopup {
public:
    void CreateSceneObject() override;
    void Appear() override;
    void OnAppearComplete() override;
    void Clear() override;

protected:
    void OpenFor(YarEvent& event);
    template <class T> T* GetEvent() const { return static_cast<T*>(event); }

private:
    void OnEventDestroy();
    YarEvent* event = nullptr;
    YarTimer timer;
};

}  // namespace Games
