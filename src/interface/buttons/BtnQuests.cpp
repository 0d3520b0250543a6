/*
 * Shows progress towards a limit as a counter text and a bar. Init must have found these parts
 * before anything is drawn; SetProgress and SetLimit may then come in either order, and each
 * redraws.
 */
#include "interface/buttons/BtnQuests.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Text.h"

namespace Games {

static Engine::Registered<BtnQuests> registered("BtnQuests");

void BtnQuests::Init() {
    YarButton::Init();
    const Engine::SceneObject* image = GetObject().Need("Image");
    mark = image->Find("Mark");
    counter = image->Need<Engine::Text>("ProgressCounter");
    progressBar.Init(image->Need("ProgressBar"));
    image->Need<Engine::Text>("Title")->SetText(Game::Texts->Get("QuestsPanel_text"));
}

void BtnQuests::SetProgress(int to) {
    progress = to;
    Redraw();
}
void BtnQuests::SetLimit(int to) {
    limit = to;
    Redraw();
}
void BtnQuests::Redraw() {
    // Until a limit is set there is nothing to divide by; the progress is kept for later.
    if (limit == 0) return;
    std::string text = Game::Texts->Get("QuestsPanel_Counter", "[num]", std::to_string(progress));
    TextsManager::Replace(text, "[limit]", std::to_string(limit));
    counter->SetText(text);
    progressBar.SetVisible(progress > 0);
    // 3 of 10 fills .3 of the bar; without the casts the integers would give 0.
    progressBar.SetProgress(float(progress) / float(limit));
}

}  // namespace Games
