#pragma once
#include "interface/buttons/InteractiveObject.h"
#include "interface/effects/TmpCounterEffect.h"
#include "interface/panels/Panel.h"
#include "interface/panels/ShowedPanels.h"

namespace Games {

class CountManager;

/// A balance at the screen's top that counts to every new value. What still flies as loot isn't counted yet.
class CurrencyPanel : public Panel {
public:
    CurrencyPanel(std::string_view prefabName, bool interactiveEnabled)
        : Panel(prefabName), interactiveEnabled(interactiveEnabled) {}

    ~CurrencyPanel() override { Follow(nullptr); }
    Engine::SceneObject* GetRewardIconTarget() const { return icon.Get(); }
    void Appear(float duration) override;
    void SetMouseListening(bool on) override;
    void Disappear(float duration) override;
    void CreateSceneObject() override;

protected:
    virtual CountManager* GetManager() const = 0;
    virtual void OnClick() = 0;
    Engine::Ref<Engine::SceneObject> icon;
    bool interactiveEnabled;

private:
    void OnChange();
    void Follow(CountManager* balance);
    CountManager* followed = nullptr;
    Engine::Ref<InteractiveObject> interactive;
    TmpCounterEffect counterEffect;
};

class CoinsPanel final : public CurrencyPanel, public ShowedPanels<CoinsPanel> {
public:
    CoinsPanel(std::string_view prefabName, bool interactiveEnabled);
    ~CoinsPanel() override { RemoveShowed(this); }
    /// What a tap does. The shop is a popup where the screen has no place of its own for it.
    Engine::Call<void()> OpenShop;
    void Appear(float duration) override;
    void Disappear(float duration) override;
    void CreateSceneObject() override;

private:
    CountManager* GetManager() const override;
    void OnClick() override { OpenShop(); }
};

class GemsPanel final : public CurrencyPanel, public ShowedPanels<GemsPanel> {
public:
    GemsPanel(std::string_view prefabName, bool interactiveEnabled) : CurrencyPanel(prefabName, interactiveEnabled) {}
    ~GemsPanel() override { RemoveShowed(this); }
    void Appear(float duration) override;
    void Disappear(float duration) override;

private:
    CountManager* GetManager() const override;
    void OnClick() override;
};

}  // namespace Games
