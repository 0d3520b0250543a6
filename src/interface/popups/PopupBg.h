#pragma once
#include "engine/Canvas.h"
#include "engine/Text.h"
#include "wealth/levels/LevelHard.h"
#include <array>
#include <vector>

namespace Games {

/// The common frame of popups: wood, paper, and the ribbon with the title. Hard levels colour it.
class PopupBg {
public:
    static constexpr std::array<std::string_view, 2> Prefabs{"PopupBg_1", "PopupBg_2"};

    explicit PopupBg(Engine::SceneObject* popupBg);
    /// Puts the level's number for "[number]"; a hard level is called so, and colours the frame. The long name has a
    /// few words more.
    void SetTitle(std::string_view textId, int levelNumber, bool longHardText = false);
    /// A heading on the paper; it goes with the frame's colour.
    void AddDescTitle(Engine::Text* text) { descTitles.emplace_back(text); }
    void ColorizeByLevelHard(LevelHard hard);

private:
    Engine::Ref<Engine::Image> bg, head;
    Engine::Ref<Engine::Text> title, doubleTitle, doubleSubTitle;
    std::vector<Engine::Ref<Engine::Text>> descTitles;
    Engine::Ref<Engine::SceneObject> doubled;
};

}  // namespace Games
