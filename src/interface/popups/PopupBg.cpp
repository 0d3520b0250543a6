#include "interface/popups/PopupBg.h"
#include "core/Game.h"
#include "core/TextsManager.h"

namespace Games {

PopupBg::PopupBg(Engine::SceneObject* popupBg) {
    auto image = [](Engine::SceneObject* in, std::string_view name) -> Engine::Image* {
        Engine::SceneObject* found = in ? in->Find(name) : nullptr;
        return found ? found->Get<Engine::Image>() : nullptr;
    };
    Bg = image(popupBg, "Bg");
    if (!Bg) return;
    Sub = image(&Bg->GetObject(), "Sub");
    Head = image(&Bg->GetObject(), "Head");
    if (Engine::SceneObject* title = Head ? Head->GetObject().Find("Title") : nullptr) Title = title->Get<Engine::Text>();
}

void PopupBg::SetTitle(std::string_view textId, int levelNumber) {
    std::string text = Game::Texts->Get(textId), number = std::to_string(levelNumber);
    for (std::string_view mark : {"[number]", "[NUMBER]"})
        for (auto at = text.find(mark); at != text.npos; at = text.find(mark, at + number.size())) text.replace(at, mark.size(), number);
    if (Title) Title->SetText(text);
}

void PopupBg::ColorizeByLevelHard(LevelHard hard) {
    Engine::Color wood, paper;
    if (hard == LevelHard::Orange) wood = {.82f, .6f, 1, 1}, paper = {.97f, .93f, 1, 1};
    if (hard == LevelHard::Red) wood = {1, .55f, .5f, 1}, paper = {1, .93f, .92f, 1};
    if (Bg) Bg->SetColor(wood);
    if (Head) Head->SetColor(wood);
    if (Sub) Sub->SetColor(paper);
}

}  // namespace Games
