/*
 * Makes an icon's view from its controller's template, slides it in and out, and passes clicks on
 * to the controller. The phase steers this: Show and Leave set Slides, and the tween's end
 * callback sets Stands or Gone. The owner deletes the icon once it is Gone.
 */
#include "interface/icons/Icon.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Canvas.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "interface/buttons/YarButton.h"
#include "interface/icons/IconController.h"

namespace Games {

Icon::Icon(IconController& controller, Engine::SceneObject* column, Engine::Vec2 hidden)
    : controller(&controller), view(Engine::Templates::Instantiate(controller.PrefabName, column)) {
    // Without a view the icon is an empty shell: Show does nothing and Leave ends at once.
    if (!view) return;
    view->GetTransform().SetLocalPosition(Engine::Vec3(hidden.x, hidden.y, 0));
    button = view->Get<YarButton>();
    if (!controller.ButtonTextId().empty()) button->SetText(Game::Texts->Get(controller.ButtonTextId()));
    // Only an offer with an end time, in a template that has a timer, counts down and shines.
    if (Engine::SceneObject* timer = view->FindDeep("Timer"); timer && controller.EndTime() > 0) {
        this->timer.Init(timer->Need<Engine::Text>("Text"));
        this->timer.Start(controller.EndTime());
        if (button->GetImage()) shineEffect.Add(button->GetImage());
        shineEffect.Start();
    }
}
Icon::~Icon() {
    if (view) view->Destroy();
}

void Icon::Show(Engine::Vec2 at) {
    if (!view) return;
    button->SetDisabled(!controller->CanClick());
    // Sliding again to the same place would set the phase to Slides, and clicks would be lost
    // meanwhile.
    if (phase == Phase::Stands && view->GetTransform().GetLocalPosition().XY() == at) return;  // a tap on it counts
    phase = Phase::Slides;
    tween.Reset({this, &Icon::OnStands});
    tween->Move(view, at, SlideDuration).SetEase(EaseType::QuadOut);
}

void Icon::Leave(float hiddenX) {
    // Clicks can't reach the cleared pointer, because OnClick uses it only while the icon stands,
    // and that ends here too.
    controller = nullptr;
    phase = Phase::Slides;
    // Gone at once, as no tween would ever report the end.
    if (!view) return OnLeft();
    tween.Reset({this, &Icon::OnLeft});
    tween->Move(view, {hiddenX, view->GetTransform().GetLocalPosition().y}, SlideDuration).SetEase(EaseType::QuadIn);
}

void Icon::SetMouseListening(bool on) {
    if (!button) return;
    if (on) button->OnClickListeners.Add(this, &Icon::OnClick);
    else button->OnClickListeners.Remove(this, &Icon::OnClick);
}
void Icon::OnClick() {
    if (phase == Phase::Stands) controller->OnIconClick();
}

}  // namespace Games
