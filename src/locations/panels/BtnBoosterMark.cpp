#include "locations/panels/BtnBoosterMark.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"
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
    Selected = root->Find("Selected");
    Plus = root->Find("Plus");
    Free = root->Find("Free");
    if (auto* caption = text(Free); caption && Game::Texts->Has(FreeTextId))
        caption->SetText(Game::Texts->Get(FreeTextId));
    Infin = root->Find("Infin");
    InfinText = text(Infin);
    Lock = root->Find("Lock");
    Counter = root->Find("Counter");
    CounterText = text(Counter);
}

void BtnBoosterMark::ShowSceneObject(const Engine::Ref<Engine::SceneObject>& part) {
    for (auto* one : {&Free, &Selected, &Plus, &Counter, &Infin})
        if (*one) (*one)->SetActive(one->Get() == part.Get());
    if (InfinText) InfinText->GetObject().SetActive(part && part.Get() == Infin.Get());
}
void BtnBoosterMark::ShowCount(int count) {
    ShowSceneObject(Counter);
    if (CounterText) CounterText->SetText(std::to_string(count));
}
void BtnBoosterMark::ShowInfin() {
    ShowSceneObject(Infin);
    if (InfinText) InfinText->GetObject().SetActive(!InfinText->GetText().empty());
}
void BtnBoosterMark::SetInfinTimer(std::int64_t seconds) {
    if (!InfinText) return;
    ShowSceneObject(Infin);
    InfinText->SetText(Game::ServerTime->SecsToText(seconds));
}
void BtnBoosterMark::SetLocked(bool locked) {
    if (Lock) Lock->SetActive(locked);
}
void BtnBoosterMark::Hide() {
    if (InfinText) InfinText->SetText("");
    ShowSceneObject({});
}

}  // namespace Games
