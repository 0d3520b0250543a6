#pragma once
#include "engine/Clip.h"

namespace Engine {

/// Moves the objects below it by clips: a clip's part places the child of its name (a path of names for deeper ones)
/// relative to how the template has it: position and turn are added, scale and alpha multiplied. A part that
/// the clip never fades keeps its alpha.
/// Each of its states is a clip under a name. It holds its last pose until it is switched off and on again.
class Animator : public Component {
public:
    Animator() = default;
    /// The states only: a copy places its own children.
    Animator(const Animator& o)
        : Component(o), states(o.states), startState(o.startState), speed(o.speed), running(o.running) {}

    struct State {
        std::string Name, Clip;
        void Describe(Fields& f);
    };
    const std::vector<State>& GetStates() const { return states; }
    /// Seconds; 0 when there is no such state.
    float GetLength(std::string_view state) const;
    void AddState(std::string_view name, std::string_view clip);

    /// Selects a state; false and a log line when there is none of that name.
    bool Play(std::string_view state);
    void StopPlayback();
    /// Name of the selected state; empty for none.
    std::string_view GetState() const;
    /// What the selected state shows: 0 … 1 of its length.
    void SetProgress(float to);
    float GetProgress() const { return progress; }
    float GetSpeed() const { return speed; }
    /// On: plays by itself, once. Players that set the progress leave it off.
    void SetRunning(bool on) { running = on; }
    void SetSpeed(float to) { speed = to; }
    void Describe(Fields& f) override;

protected:
    void Created() override;
    void Update() override;

private:
    struct Bound {  // a child that a part of the present clip places
        Ref<SceneObject> child;
        int part;
        Ref<class CanvasGroup> group;  // fades all that hangs under the child …
        Ref<class Renderer> renderer;  // … or, without one, only what the child itself draws
        Vec2 position, scale;
        float turn, alpha;
        bool fades;

        void SetAlpha(float to) const;
    };
    void Bind();
    void Apply();

    std::vector<State> states;
    std::string startState;
    std::vector<Bound> bound;
    const Clip* clip = nullptr;
    int state = -1;
    float progress = 0, speed = 1;
    bool running = false;
};

}  // namespace Engine
