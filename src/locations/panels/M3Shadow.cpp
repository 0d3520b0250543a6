#include "locations/panels/M3Shadow.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "engine/Clip.h"
#include "engine/Templates.h"
#include "interface/InterfacesManager.h"
#include "interface/blackscreen/BlackScreen.h"
#include "interface/effects/SwellEffect.h"

namespace Games {

void M3ShadowTarget::MoveTo(Engine::SceneObject* target, Engine::SceneObject* parent, int siblingIndex) {
    this->target = target;
    this->parent = target->GetParent();
    this->siblingIndex = target->GetSiblingIndex();
    SwellEffect::End(target);  // a bought tool may just have landed there
    if (Engine::RectTransform* rect = target->GetRect())
        place = rect->GetAnchoredPosition(), scale = rect->GetLocalScale();
    if (siblingIndex < 0) siblingIndex = parent->GetChildCount();
    target->SetParent(parent);
    target->SetSiblingIndex(siblingIndex);
}
void M3ShadowTarget::Return() {
    if (!target || !parent) return;
    target->SetParent(parent.Get());
    if (Engine::RectTransform* rect = target->GetRect()) {
        rect->SetLocalScale(scale);
        rect->SetAnchoredPosition(place);
    }
    target->SetSiblingIndex(siblingIndex);
}

void M3Shadow::Show(Engine::SceneObject* target) {
    Hide();
    mouseLocker.Lock();
    if (sceneObject) {
        sceneObject->SetActive(true);
        sceneObject->SetParent(parent.Get());
    } else {
        sceneObject = Engine::Templates::Instantiate(PrefabName, parent.Get());
        if (!sceneObject) sceneObject = Engine::SceneObject::Create(PrefabName, parent.Get());
        sceneObject->SetName(PrefabName);
    }
    // In the world, so that the board, which isn't darkened, lies above it; as large as the canvas that the panels come
    // from.
    if (auto* canvas = sceneObject->Get<Engine::Canvas>()) canvas->SetWorldSpace(true);
    blackScreen = BlackScreen::Create();
    blackScreen->Show(AppearDuration, Darkness, [this] { mouseLocker.Unlock(); });
    blackScreen->SetParent(sceneObject.Get());
    this->target.MoveTo(target, Game::Interfaces->Panels(), -1);
    tween.Reset();
    tween->FromTo({this, &M3Shadow::SetClipsBrightness}, 1, 1 - Darkness, AppearDuration).SetEase(EaseType::QuadOut);
    if (panelsTransform) panels.MoveTo(panelsTransform.Get(), sceneObject.Get(), 0);
}
/// Everything goes back to where it belongs now, and comes anew.
void M3Shadow::OnScreenChange() {
    if (Engine::SceneObject* target = this->target.Get()) Show(target);
}

void M3Shadow::Hide() {
    if (!blackScreen) return;
    mouseLocker.Unlock();
    tween.Kill();
    SetClipsBrightness(1);
    panels.Return();
    target.Return();
    panels.Clear();
    target.Clear();
    std::exchange(blackScreen, nullptr)->Kill();
}

/// Clips keep their own layer, so the dark screen doesn't reach them.
void M3Shadow::SetClipsBrightness(float to) {
    if (panelsTransform)
        panelsTransform->Each<Engine::ClipRenderer>(
            [to](Engine::ClipRenderer& clip) { clip.SetColor({to, to, to, clip.GetColor().a}); });
}

}  // namespace Games
