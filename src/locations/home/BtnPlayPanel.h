#pragma once
#include "events/x2/YarEventsX2Panel.h"
#include "interface/buttons/YarButton.h"
#include "interface/panels/Panel.h"
#include "interface/panels/ShowedPanels.h"

namespace Games {

/// The big button that leads into the player's next level.
class BtnPlayPanel final : public Panel, public ShowedPanels<BtnPlayPanel> {
public:
    static constexpr std::string_view BtnTextId = "BtnPlayPanel_BtnText";
    explicit BtnPlayPanel(std::string_view prefabName);
    ~BtnPlayPanel() override;

    Engine::SceneObject* GetRewardIconTarget() const { return btnPlay ? &btnPlay->GetImage()->GetObject() : nullptr; }
    void UpdateView();
    int LevelNumber() const { return levelNumber; }
    /// With the level's number.
    Engine::Event<int> OnPlayListeners;

    void Appear(float duration) override;
    void SetMouseListening(bool on) override;
    void Disappear(float duration) override;
    void CreateSceneObject() override;

private:
    void OnBtnClick();
    void OnAllPlayedClick();

    std::string btnTexture;
    Engine::Ref<YarButton> btnPlay;
    Engine::Ref<Engine::SceneObject> glowEffect;
    YarEventsX2Panel yarEventsX2Panel;
    int levelNumber = 0;
};

}  // namespace Games
