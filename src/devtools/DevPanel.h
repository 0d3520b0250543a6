#pragma once
#include "interface/buttons/YarButton.h"
#include "interface/controls/NumberField.h"
#include "interface/panels/Panel.h"

namespace Games {

/// A panel for developers. Its controls are put in a row, one after another, and wrap at its edge; what doesn't fit can
/// be scrolled to. Whoever fills it clears it and fills it anew after each change.
class DevPanel : public Panel {
public:
    DevPanel(std::string_view prefabName, PanelHidingAlign side) : Panel(prefabName) { SetHidingAlign(side); }
    void CreateSceneObject() override;

    void Clear();
    void StartRow();
    Engine::Text* AddText(std::string_view text, float width);
    YarButton* AddButton(std::string_view caption, float width, Engine::Call<void()> click, bool on = false);
    /// The mark stands in the lower corner; a faint one is empty or off.
    YarButton* AddIcon(std::string_view sprite, std::string_view mark, Engine::Call<void()> click, bool on = false,
        bool faint = false);
    void AddNumber(std::string_view caption, int value, int min, int max, Engine::Call<void(int)> change, int step = 1);
    InputField* AddField(std::string_view text, float width);

private:
    Engine::SceneObject* Add(std::string_view prefab, float width);

    static constexpr float space = 6;
    Engine::Ref<Engine::ScrollView> scroll;
    Engine::Vec2 next;
    float rowHeight = 0;
};

}  // namespace Games
