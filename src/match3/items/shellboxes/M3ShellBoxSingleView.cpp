#include "match3/items/shellboxes/M3ShellBoxSingleView.h"
#include "engine/Renderer.h"
#include "interface/particles/ParticlesManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void M3ShellBoxSingleView::Init(Engine::SceneObject* object, int to) {
    number = to;
    center = object->GetChild(0);
    anim.emplace(object);
}

void M3ShellBoxSingleView::Draw() {
    anim->Stop();
    anim->SetMc(ShortName("shellbox_%d_click", number));
    anim->SetFrame(0);
    anim->GetClip()->SetEnabled(true);
}

void M3ShellBoxSingleView::Hit(Field* board, Task* goal) {
    field = board;
    task = goal;
    const bool drops = number == 10;
    field->View->Particles->Play(drops ? "m3_bigbox_particles_1" : "m3_bigbox_particles_2", Center(), ViewDepth::Panels,
        int(Engine::SortingLayer::M3Panels));
    if (!drops) activity.TryStart(field);
    if (!drops && (!task || task->Completed)) return Drop();
    anim->SetMc(ShortName("shellbox_%d_destr", number));
    anim->Play({this, drops ? &M3ShellBoxSingleView::HideAnim : &M3ShellBoxSingleView::FlyToTask});
}

void M3ShellBoxSingleView::Drop() {
    anim->SetMc(ShortName("shellbox_%d_drop", number));
    anim->Play([this] {
        HideAnim();
        activity.TryStop(field);
    });
}

void M3ShellBoxSingleView::FlyToTask() {
    if (!task || task->Completed) return Drop();  // others have met it meanwhile
    HideAnim();
    flight.Count(task.Get());
    static constexpr const char* effects[] = {"m3_bigbox_fly", "m3_bigbox_fly_2", "m3_bigbox_fly_3"};  // by colour
    flight.Fly(field, effects[number % 3], Center(), ViewDepth::Panels, false, [this] { activity.TryStop(field); });
}

void M3ShellBoxSingleView::PlayTapEffect() { anim->Play(); }

void M3ShellBoxSingleView::HideAnim() {
    anim->Stop();
    anim->GetClip()->SetEnabled(false);
}

void M3ShellBoxSingleView::Clear(Field* board) {
    flight.Clear();
    if (board) activity.TryStop(board);
    if (anim) anim->Stop();
    task = {};
    field = nullptr;
}

}  // namespace Games
