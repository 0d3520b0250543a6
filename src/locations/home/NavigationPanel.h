#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/buttons/InteractiveObject.h"
#include "interface/panels/Panel.h"
#include "locations/home/HomeScreenSectionType.h"
#include <array>

namespace Games {

/// One tab of the navigation bar: a highlight that grows and an icon that jumps when it is chosen.
class NavigationPanelItem {
public:
    static constexpr float StateScaleDuration = .25f, IconScaleDuration = .15f, IconUnscaleDuration = .25f,
                           IconMoveDuration = .15f;
    static constexpr float IconJumpScale = 1.2f, IconJumpOffset = 25;
    Engine::Event<NavigationPanelItem*> OnClickListeners;

    explicit NavigationPanelItem(HomeScreenSectionType type) : Type(type) {}
    NavigationPanelItem(const NavigationPanelItem&) = delete;
    ~NavigationPanelItem();
    void Init(Engine::SceneObject* tab);
    void SetActiveState(bool on);
    bool IsActive() const { return isActive; }
    bool Is(const Engine::SceneObject* tab) const { return interactive && &interactive->GetObject() == tab; }
    void Click() { interactive->Click(); }
    const HomeScreenSectionType Type;

private:
    void UpdateView();
    void ShowSelection(float selected);
    void OnAnimComplete();
    void OnClick();

    bool isActive = false;
    float selection = 0;
    Engine::Ref<Engine::SceneObject> icon, picture, text, activeState;
    Engine::Ref<InteractiveObject> interactive;
    Engine::Vec2 iconPosition;
    OwnTween animTween;
};

/// The bar at the home screen's bottom. It only tells which section was asked for.
class NavigationPanel final : public Panel {
public:
    Engine::Event<HomeScreenSectionType> OnClickItemListeners;
    explicit NavigationPanel(std::string_view prefabName);

    void SetActiveItem(HomeScreenSectionType section);
    NavigationPanelItem* GetPanelItem(HomeScreenSectionType section);
    void UpdateView();
    /// Presses the tab that lies there, if any does.
    void Tap(Engine::Vec2 pixels);
    void SetMouseListening(bool on) override;
    void CreateSceneObject() override;

private:
    void OnItemClick(NavigationPanelItem* item) { OnClickItemListeners(item->Type); }
    std::array<NavigationPanelItem, 5> items;
    NavigationPanelItem* activeItem = nullptr;
};

}  // namespace Games
