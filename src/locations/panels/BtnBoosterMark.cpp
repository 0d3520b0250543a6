/*
 * Decides which sign a booster's button wears in its corner. The constructor looks the parts up
 * once and keeps references to them; a part that wasn't found stays empty and is skipped from then
 * on. The Show methods end in ShowSceneObject, which lights one part and puts out its rivals,
 * while the lock is switched apart from them.
 */
#include "locations/panels/BtnBoosterMark.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"
#include "engine/Canvas.h"
#include "engine/Log.h"

namespace Games {

BtnBoosterMark::BtnBoosterMark(Engine::SceneObject* button) {
    Engine::SceneObject* root = button->Find("Mark");
    if (!root) {
        Engine::Log::Error("{0} has no \"Mark\"", button->GetName());
        return;
    }
    auto text = [](const Engine::Ref<Engine::SceneObject>& part) -> Engine::Text* {
        Engine::SceneObject* child = part ? part->Find("Text") : nullptr;
        return child ? child->Get<Engine::Text>() : nullptr;
    };
    selected = root->Find("Selected");
    plus = root->Find("Plus");
    free = root->Find("Free");
    if (auto* caption = text(free); caption && Game::Texts->Has(FreeTextId))
        caption->SetText(Game::Texts->Get(FreeTextId));
    infin = root->Find("Infin");
    infinText = text(infin);
    counter = root->Find("Counter");
    counterText = text(counter);
    lock = button->Find("Lock");
}

// Compares pointers, so an empty part matches none of those found and clears the whole mark.
void BtnBoosterMark::ShowSceneObject(const Engine::Ref<Engine::SceneObject>& part) {
    for (auto* one : {&free, &selected, &plus, &counter, &infin})
        if (*one) (*one)->SetActive(one->Get() == part.Get());
    if (infinText) infinText->GetObject().SetActive(part && part.Get() == infin.Get());
}
void BtnBoosterMark::Show(bool isSelected, int count, bool usable) {
    // Selection outranks the number: with 3 left and isSelected set, no 3 is seen.
    if (isSelected) ShowSelected();
    else if (count > 0) ShowCount(count, usable);
    else if (usable) ShowPlus();
    else ShowSceneObject({});
}
void BtnBoosterMark::ShowCount(int count, bool usable) {
    ShowSceneObject(counter);
    if (counter) counter->Need<Engine::Image>()->SetGrayscale(usable ? 0 : 1);
    if (counterText) counterText->SetText(std::to_string(count));
}
void BtnBoosterMark::SetLocked(bool on) {
    if (lock) lock->SetActive(on);
}
void BtnBoosterMark::ShowInfin() {
    ShowSceneObject(infin);
    // Has to follow ShowSceneObject, which has just turned the text on: an empty one goes off
    // again.
    if (infinText) infinText->GetObject().SetActive(!infinText->GetText().empty());
}
void BtnBoosterMark::SetInfinTimer(std::int64_t seconds) {
    if (!infinText) return;
    ShowSceneObject(infin);
    infinText->SetText(Game::ServerTime->SecsToText(seconds));
}
void BtnBoosterMark::Hide() {
    // Emptied so that a later ShowInfin doesn't bring back an old time.
    if (infinText) infinText->SetText("");
    ShowSceneObject({});
}

}  // namespace Games
