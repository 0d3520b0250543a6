/*
 * Builds panels around a single button. A subclass gives ButtonPanel the prefab and the button's
 * name, then either leaves the press to OnClickListener or overrides OnClick to act on it. The
 * button is found in CreateSceneObject and heard only while mouse listening is on.
 */
#pragma once
#include "interface/buttons/YarButton.h"
#include "interface/panels/PanelsList.h"

namespace Games {

/// A panel with one button.
class ButtonPanel : public Panel {
public:
    Engine::Event<> OnClickListener;
    ButtonPanel(std::string_view prefabName, std::string_view buttonName) : Panel(prefabName), name(buttonName) {}
    void SetMouseListening(bool on) override;
    void CreateSceneObject() override;

protected:
    // An override that doesn't call this one keeps the press from OnClickListener, as in
    // OptionsPanel.
    virtual void OnClick() { OnClickListener(); }
    // Filled by CreateSceneObject, which has to come before SetMouseListening.
    Engine::Ref<YarButton> button;

private:
    // A view and not a copy, so the text has to outlive the panel. The subclasses here pass
    // literals.
    std::string_view name;
};

/// The options button of the home screen.
class OptionsPanel final : public ButtonPanel {
public:
    explicit OptionsPanel(std::string_view prefabName) : ButtonPanel(prefabName, "BtnOptions") {
        SetHidingAlign(PanelHidingAlign::Top);
    }
    void CreateSceneObject() override;
    void Appear(float duration) override;

private:
    void OnClick() override;
    // May stay empty, so Appear checks it.
    Engine::Ref<Engine::SceneObject> mark;
};

/// The play button of the first load screen.
class LoadScreenPanel final : public ButtonPanel {
public:
    static constexpr std::string_view PrefabId = "LoadScreenPanel", TextFileId = "loadscreen_panel_texts";
    explicit LoadScreenPanel(std::string_view prefabName);
    Engine::Event<>& OnClickPlay() { return OnClickListener; }
    void CreateSceneObject() override;
};

class LoadScreenPanelsList final : public PanelsList {
public:
    using PanelsList::PanelsList;
};

/// A panel with a way back.
class ClosePanel final : public ButtonPanel {
public:
    static constexpr std::string_view PrefabId = "ClosePanel";
    explicit ClosePanel(std::string_view prefabName) : ButtonPanel(prefabName, "BtnBack") {}
};

}  // namespace Games
