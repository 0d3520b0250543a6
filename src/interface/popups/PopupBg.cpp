/*
 * Looks up the pieces of a popup's frame once, then sets its title and dresses it by the level's
 * difficulty. SetTitle asks Game::Levels how hard the level is, has ColorizeByLevelHard swap
 * sprites and text styles, and only then fills in the title.
 */
#include "interface/popups/PopupBg.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

// Each search starts from the piece found before, so a missing "Bg" or "Head" ends it and the
// remaining references stay null.
PopupBg::PopupBg(Engine::SceneObject* popupBg) {
    auto image = [](Engine::SceneObject* in, std::string_view name) -> Engine::Image* {
        Engine::SceneObject* found = in ? in->Find(name) : nullptr;
        return found ? found->Get<Engine::Image>() : nullptr;
    };
    bg = image(popupBg, "Bg");
    if (!bg) return;
    head = image(&bg->GetObject(), "Head");
    if (!head) return;
    auto text = [this](std::string_view path) -> Engine::Text* {
        Engine::SceneObject* found = head->GetObject().Find(path);
        return found ? found->Get<Engine::Text>() : nullptr;
    };
    title = text("Title");
    doubled = head->GetObject().Find("Double");
    doubleTitle = text("Double/Title");
    doubleSubTitle = text("Double/SubTitle");
}

void PopupBg::SetTitle(std::string_view textId, int levelNumber, bool longHardText) {
    std::string text = Game::Texts->Get(textId);
    for (std::string_view mark : {"[number]", "[NUMBER]"})
        TextsManager::Replace(text, mark, std::to_string(levelNumber));
    const LevelHard hard = Game::Levels->GetLevelHard(levelNumber);
    // Done before the check below, so a frame without title parts is still coloured.
    ColorizeByLevelHard(hard);
    if (!title || !doubled) return;
    title->SetText(text);
    title->GetObject().SetActive(hard == LevelHard::Normal);
    doubled->SetActive(hard != LevelHard::Normal);
    if (hard == LevelHard::Normal) return;
    doubleTitle->SetText(text);
    // A hardness numbered 1 asks for "Levels_Hard1", or "Levels_Hard1_Long" for the long name.
    doubleSubTitle->SetText(
        Game::Texts->Get("Levels_Hard" + std::to_string(int(hard)) + (longHardText ? "_Long" : "")));
}

void PopupBg::ColorizeByLevelHard(LevelHard hard) {
    struct Look {
        const char *Frame, *Ribbon, *TitleStyle, *DescTitleStyle;
    };
    // Indexed by the number of LevelHard: the rows must keep the enum's order, and a new value
    // needs a row.
    static constexpr Look looks[] = {{"popup_frame", "ribbon_title", "Title", "Ink"},
        {"popup_frame_purple", "ribbon_title_purple", "Violet", "InkViolet"},
        {"popup_frame_red", "ribbon_title", "Title", "InkRed"}};
    const Look& look = looks[int(hard)];
    if (bg) bg->SetSprite(look.Frame);
    if (head) head->SetSprite(look.Ribbon);
    for (const auto& title : {this->title, doubleTitle, doubleSubTitle})
        if (title) title->SetStyle(look.TitleStyle);
    for (const auto& title : descTitles)
        if (title) title->SetStyle(look.DescTitleStyle);
}

}  // namespace Games
