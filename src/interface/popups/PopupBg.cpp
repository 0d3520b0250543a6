#include "interface/popups/PopupBg.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

PopupBg::PopupBg(Engine::SceneObject* popupBg) {
    auto image = [](Engine::SceneObject* in, std::string_view name) -> Engine::Image* {
        Engine::SceneObject* found = in ? in->Find(name) : nullptr;
        return found ? found->Get<Engine::Image>() : nullptr;
    };
    Bg = image(popupBg, "Bg");
    if (!Bg) return;
    Head = image(&Bg->GetObject(), "Head");
    if (!Head) return;
    auto text = [this](std::string_view path) -> Engine::Text* {
        Engine::SceneObject* found = Head->GetObject().Find(path);
        return found ? found->Get<Engine::Text>() : nullptr;
    };
    Title = text("Title");
    Double = Head->GetObject().Find("Double");
    DoubleTitle = text("Double/Title");
    DoubleSubTitle = text("Double/SubTitle");
}

void PopupBg::SetTitle(std::string_view textId, int levelNumber) {
    std::string text = Game::Texts->Get(textId);
    for (std::string_view mark : {"[number]", "[NUMBER]"})
        TextsManager::Replace(text, mark, std::to_string(levelNumber));
    const LevelHard hard = Game::Levels->GetLevelHard(levelNumber);
    ColorizeByLevelHard(hard);
    if (!Title || !Double) return;
    Title->SetText(text);
    Title->GetObject().SetActive(hard == LevelHard::Normal);
    Double->SetActive(hard != LevelHard::Normal);
    if (hard == LevelHard::Normal) return;
    DoubleTitle->SetText(text);
    DoubleSubTitle->SetText(Game::Texts->Get("Levels_Hard" + std::to_string(static_cast<int>(hard))));
}

void PopupBg::ColorizeByLevelHard(LevelHard hard) {
    struct Look {
        const char *Frame, *Ribbon, *TitleStyle;
    };
    static constexpr Look looks[] = {{"popup_frame", "ribbon_title", "Title"},
        {"popup_frame_purple", "ribbon_title_purple", "Violet"}, {"popup_frame_red", "ribbon_title", "Title"}};
    const Look& look = looks[static_cast<int>(hard)];
    if (Bg) Bg->SetSprite(look.Frame);
    if (Head) Head->SetSprite(look.Ribbon);
    for (const auto& title : {Title, DoubleTitle, DoubleSubTitle})
        if (title) title->SetStyle(look.TitleStyle);
}

}  // namespace Games
