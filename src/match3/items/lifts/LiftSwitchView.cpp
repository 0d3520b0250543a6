/*
 * Draws the lever and its bar, which is split into one part for each hit needed. SetMaxCounter
 * must come before ChangeCounter, since it sets the number that progress is measured against and
 * empties the bar. ChangeCounter then slides the fill to its new height and reports when it gets
 * there, which is what the switch waits for on its last hit.
 */
#include "match3/items/lifts/LiftSwitchView.h"
#include "engine/Renderer.h"
#include "engine/SceneObject.h"
#include "match3/board/ShortName.h"
#include "match3/items/lifts/LiftBordersView.h"

namespace Games {

constexpr float BarHeight = .654f;

void LiftSwitchView::CreateSceneObject() {
    M3View::CreateSceneObject();
    fill = SceneObject->Need<Engine::SpriteRenderer>("Fill");
    for (int i = 0; i < int(lines.size()); i++) lines[i] = SceneObject->Find(ShortName("Lines/Line_%d", i + 1));
    anim.emplace(SceneObject->Need("Anim"));
    stick = SceneObject->Need<Engine::SpriteRenderer>("Anim/m_switch_stick");
}

void LiftSwitchView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    M3View::Draw(parent, position);
    anim->GotoAndStop("switch_match");
}

void LiftSwitchView::SetMaxCounter(int counter) {
    // Four hits need three lines between them, hence one line fewer than the counter.
    maxCounter = counter;
    DrawLines(counter - 1);
    DrawProgress(0);
}

void LiftSwitchView::DrawLines(int count) {
    for (int i = 0; i < int(lines.size()); i++) {
        lines[i]->SetActive(i < count);
        // Lines split the bar evenly: for a count of 3 they stand at .1635, .327 and .4905 of the
        // height .654.
        if (i < count)
            lines[i]->GetTransform().SetLocalPosition(Engine::Vec3(0, BarHeight / float(count + 1) * float(i + 1), 0));
    }
}

void LiftSwitchView::DrawProgress(float progress) {
    fillProgress = progress;
    fill->GetTransform().SetLocalScale({1, progress, 1});
}

void LiftSwitchView::ChangeCounter(int counter, Engine::Call<void()> onComplete) {
    // The share of hits already taken: with a maximum of 3 and 2 left, the bar goes to 1/3. A
    // maximum of 0 would divide by zero, so it gives an empty bar.
    const float to = maxCounter > 0 ? float(maxCounter - counter) / float(maxCounter) : 0;
    tween.Reset(std::move(onComplete));
    // Starting from fillProgress lets a quick second hit carry on from where the bar stands.
    tween->FromTo([this](float progress) { DrawProgress(progress); }, fillProgress, to, .2f);
}

void LiftSwitchView::DrawColor(int color) { stick->SetColor(LiftBordersView::GetColor(color)); }

void LiftSwitchView::SetAlpha(float to) {
    M3View::SetAlpha(to);
    if (SceneObject) SceneObject->Each<Engine::Renderer>([to](Engine::Renderer& part) { part.SetAlpha(to); });
}

void LiftSwitchView::Clear() {
    tween.Kill();
    if (anim) anim->Stop();
    M3View::Clear();
}

}  // namespace Games
