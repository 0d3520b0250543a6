#include "locations/panels/M3Shadow.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "engine/Clip.h"
#include "engine/Templates.h"
#include "interface/InterfacesManager.h"
#include "interface/blackscreen/BlackScreen.h"

namespace Games {

void M3ShadowTarget::MoveTo(Engine::SceneObject* target, Engine::SceneObject* parent, int siblingIndex) {
    Target = target;
    Parent = target->GetParent();
    SiblingIndex = target->GetSiblingIndex();
    if (Engine::RectTransform* rect = target->GetRect())
        Place = rect->GetAnchoredPosition(), Scale = rect->GetLocalScale();
    if (siblingIndex < 0) siblingIndex = parent->GetChildCount();
    target->SetParent(parent);
    target->SetSiblingIndex(siblingIndex);
}
void M3ShadowTarget::Return() {
    if (!Target || !Parent) return;
    Target->SetParent(Parent.Get());
    if (Engine::RectTransform* rect = Target->GetRect()) {
        rect->SetLocalScale(Scale);
        rect->SetAnchoredPosition(Place);
    }
    Target->SetSiblingIndex(SiblingIndex);
}

void M3Shadow::Show(Engine::SceneObject* target) {
    Hide();
    MouseLocker.Lock();
    if (sceneObject) {
        sceneObject->SetActive(true);
        sceneObject->SetParent(Parent.Get());
    } else {
        sceneObject = Engine::Templates::Instantiate(PrefabName, Parent.Get());
        if (!sceneObject) sceneObject = Engine::SceneObject::Create(PrefabName, Parent.Get());
        sceneObject->SetName(PrefabName);
    }
    // In the world, so that the board, which isn't darkened, lies above it; as large as the canvas that the panels come
    // from.
    if (auto* canvas = sceneObject->Get<Engine::Canvas>()) canvas->SetWorldSpace(true);
    BlackScreen = BlackScreen::Create();
    BlackScreen->Show(AppearDuration, Darkness, [this] { MouseLocker.Unlock(); });
    BlackScreen->SetParent(sceneObject.Get());
    Target.MoveTo(target, Game::Interfaces->Panels(), -1);
    tween.Reset();
    tween->FromTo({this, &M3Shadow::SetClipsBrightness}, 1, 1 - Darkness, AppearDuration).SetEase(EaseType::QuadOut);
    if (PanelsTransform) Panels.MoveTo(PanelsTransform.Get(), sceneObject.Get(), 0);
}
/// Everything goes back to where it belongs now, and comes anew.
void M3Shadow::OnScreenChange() {
    if (Engine::SceneObject* target = Target.Get()) Show(target);
}

void M3Shadow::Hide() {
    if (!BlackScreen) return;
    MouseLocker.Unlock();
    tween.Kill();
    SetClipsBrightness(1);
    Panels.Return();
    Target.Return();
    Panels.Clear();
    Target.Clear();
    std::exchange(BlackScreen, nullptr)->Kill();
}

/// Clips keep their own layer, so the dark screen doesn't reach them.
void M3Shadow::SetClipsBrightness(float to) {
    if (PanelsTransform)
        PanelsTransform->Each<Engine::ClipRenderer>(
            [to](Engine::ClipRenderer& clip) { clip.SetColor({to, to, to, clip.GetColor().a}); });
}

}  // namespace Games
