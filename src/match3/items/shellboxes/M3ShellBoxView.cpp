#include "match3/items/shellboxes/M3ShellBoxView.h"
#include "interface/particles/ParticlesManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/shellboxes/ShellBox.h"

namespace Games {

void M3ShellBoxView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    for (int i = 0; i <= ShellsCount; i++) parts[i].Init(SceneObject->Need(ShortName("Swf/%d", i)), i);
}

void M3ShellBoxView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    SetAnim("shellbox_0_box_click");
    ShowShells(ShellsCount);
}

void M3ShellBoxView::ShowShells(int count) {
    for (int i = 0; i <= ShellsCount; i++)
        if (i <= count) parts[i].Draw();
        else parts[i].HideAnim();
}

void M3ShellBoxView::Hit(int left, Engine::Call<void()> onDestroyed) {
    onDestroy = std::move(onDestroyed);
    if (left < ShellsCount) parts[left + 1].Hit(Field, Item->GetTask());
    PlayTapEffect(left);
    if (left > 0) return;
    tween.Reset();
    tween->DoAfter(Field->Settings.ShellBoxDissapearDelay, {this, &M3ShellBoxView::PlayHideAnim});
}

void M3ShellBoxView::PlayTapEffect(int power) {
    PlayAnim("shellbox_0_box_click");
    for (int i = std::min(power, ShellsCount); i >= 0; i--) parts[i].PlayTapEffect();
}

void M3ShellBoxView::PlayHideAnim() {
    parts[0].HideAnim();
    PlayAnim("shellbox_0_box_destr", Field->Settings.ShellBoxDestroyDuration, [this] { onDestroy(); });
    Field->View->Particles->Play(
        "m3_bigbox_particles_3", parts[0].Center(), ViewDepth::Panels, int(Engine::SortingLayer::M3Panels));
}

bool M3ShellBoxView::HasFlying() const {
    return std::ranges::any_of(parts, [](const M3ShellBoxSingleView& part) { return part.Flying(); });
}

void M3ShellBoxView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    for (auto& part : parts) part.Clip()->SetOrder(to);
}

void M3ShellBoxView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    // Shells overlap: half faded they would show through one another.
    for (int i = 0; i <= ShellsCount; i++)
        if (parts[i].Clip() && (i <= 1 || i == ShellsCount || to == 0 || to == 1)) parts[i].Clip()->SetAlpha(to);
}

void M3ShellBoxView::Clear() {
    for (auto& part : parts) part.Clear(Field);
    tween.Kill();
    Item = nullptr;
    onDestroy = {};
    SwfView::Clear();
}

}  // namespace Games
