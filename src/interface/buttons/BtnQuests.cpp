#include "interface/buttons/BtnQuests.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Text.h"

namespace Games {

static Engine::Registered<BtnQuests> registered("BtnQuests");

void BtnQuests::Init() {
    YarButton::Init();
    const Engine::SceneObject* image = GetObject().Need("Image");
    Mark = image->Find("Mark");
    Counter = image->Need<Engine::Text>("ProgressCounter");
    ProgressBar.Init(image->Need("ProgressBar"));
    image->Need<Engine::Text>("Title")->SetText(Game::Texts->Get("QuestsPanel_text"));
}

void BtnQuests::SetProgress(int to) {
    Progress = to;
    Redraw();
}
void BtnQuests::SetLimit(int to) {
    Limit = to;
    Redraw();
}
void BtnQuests::Redraw() {
    if (Limit == 0) return;
    std::string text = Game::Texts->Get("QuestsPanel_Counter", "[num]", std::to_string(Progress));
    TextsManager::Replace(text, "[limit]", std::to_string(Limit));
    Counter->SetText(text);
    ProgressBar.SetVisible(Progress > 0);
    ProgressBar.SetProgress(static_cast<float>(Progress) / static_cast<float>(Limit));
}

}  // namespace Games
