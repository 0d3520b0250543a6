#pragma once
#include "interface/panels/Panel.h"
#include "interface/timers/YarTimer.h"

namespace Games {

class YarEvent;

/// Base of the home screen's panels that come and go with an event. Counts down its time in a "Timer" with a "Text"; a
/// tap is the derived one's affair.
class YarEventPanel : public Panel {
public:
    explicit YarEventPanel(std::string_view prefabName) : Panel(prefabName) {}
    ~YarEventPanel() override;

    /// It has an event to show now, or none any more.
    Engine::Event<bool> OnHostListeners;
    void CreateSceneObject() override;
    void Appear(float duration) override;
    void SetMouseListening(bool on) override;
    void Disappear(float duration) override;

protected:
    /// The one to show now; none hides the panel.
    virtual YarEvent* FindEvent() const = 0;
    /// It shows that event from now on, or none. Derived destructors let go of it by Bind(nullptr).
    virtual void OnBind(YarEvent* event) {}
    virtual void OnClick() = 0;
    void Bind(YarEvent* to);
    YarEvent* Event() const { return event; }

private:
    void OnEventsChange();
    void OnEventDestroy();
    void SlideIn(float duration);
    YarEvent* event = nullptr;
    YarTimer timer;
};

}  // namespace Games
