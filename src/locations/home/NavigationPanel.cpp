#include "locations/home/NavigationPanel.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

NavigationPanelItem::~NavigationPanelItem() {
    if (Interactive) Interactive->OnClickListeners.Remove(this, &NavigationPanelItem::OnClick);
}

void NavigationPanelItem::Init(Engine::SceneObject* tab) {
    ActiveState = tab->Find("ActiveState");
    ActiveState->SetActive(isActive);
    Icon = tab->Find("Icon");
    Picture = Icon->Find("Picture");
    Text = tab->Find("Text");
    ShowSelection(isActive);
    IconPosition = Icon->GetTransform().GetLocalPosition().XY();
    Interactive = tab->Get<InteractiveObject>();
    Interactive->OnClickListeners.Add(this, &NavigationPanelItem::OnClick);
}

void NavigationPanelItem::SetActiveState(bool on) {
    if (isActive == on) return;
    isActive = on;
    UpdateView();
}

void NavigationPanelItem::OnClick() {
    Game::Sounds->Play("click_sound");
    OnClickListeners(this);
}

/// The chosen tab's picture is larger and stands out of the bar. The icon around it is free to jump.
void NavigationPanelItem::ShowSelection(float selected) {
    selection = selected;
    Picture->GetTransform().SetLocalPosition({0, 46 * selected, 0});
    Picture->GetTransform().SetLocalScale(1 + .32f * selected);
    Text->GetTransform().SetLocalScale(1 + .12f * selected);
}

void NavigationPanelItem::UpdateView() {
    if (!ActiveState) return;
    if (!ActiveState->IsActive()) ActiveState->GetTransform().SetLocalScale({0, 0, 1});
    ActiveState->SetActive(true);
    AnimTween.Reset({this, &NavigationPanelItem::OnAnimComplete});
    AnimTween->FromTo({this, &NavigationPanelItem::ShowSelection}, selection, isActive, StateScaleDuration)
        .SetEase(EaseType::SineInOut);
    AnimTween->Scale(ActiveState.Get(), isActive ? 1 : 0, StateScaleDuration).SetEase(EaseType::SineInOut);
    if (!isActive) {
        AnimTween->Move(Icon.Get(), IconPosition, IconMoveDuration);
        AnimTween->Scale(Icon.Get(), 1, IconMoveDuration);  // it may have been left in the middle of a jump
        return;
    }
    Engine::Vec2 top = IconPosition + Engine::Vec2(0, IconJumpOffset);
    AnimTween->Scale(Icon.Get(), IconJumpScale, IconScaleDuration);
    AnimTween->Scale(Icon.Get(), IconJumpScale, 1, IconUnscaleDuration)
        .SetDelay(IconScaleDuration)
        .SetEase(EaseType::BackOut);
    AnimTween->Move(Icon.Get(), top, IconMoveDuration).SetEase(EaseType::SineInOut);
    AnimTween->Move(Icon.Get(), top, IconPosition, IconMoveDuration)
        .SetDelay(IconMoveDuration)
        .SetEase(EaseType::SineInOut);
}

void NavigationPanelItem::OnAnimComplete() {
    if (ActiveState) ActiveState->SetActive(isActive);
    if (Icon) Icon->GetTransform().SetLocalPosition(IconPosition);
    AnimTween.Kill();
}

using Section = HomeScreenSectionType;

NavigationPanel::NavigationPanel(std::string_view prefabName)
    : Panel(prefabName),
      Items{NavigationPanelItem(Section::Shop), NavigationPanelItem(Section::Cards), NavigationPanelItem(Section::Home),
          NavigationPanelItem(Section::Teams), NavigationPanelItem(Section::Camera)} {
    SetHidingAlign(PanelHidingAlign::Bottom);
}

void NavigationPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    Engine::SceneObject* tabs = SceneObject()->Need("Items");
    for (auto& item : Items) item.Init(tabs->Need(Engine::EnumName(item.Type) + "PanelItem"));
}

NavigationPanelItem* NavigationPanel::GetPanelItem(Section section) {
    for (auto& item : Items)
        if (item.Type == section) return &item;
    return nullptr;
}

void NavigationPanel::SetActiveItem(Section section) {
    if (ActiveItem && ActiveItem->Type == section) return;
    NavigationPanelItem* item = GetPanelItem(section);
    if (!item) throw std::runtime_error(Engine::Format("NavigationPanel item with type {0} is null", section));
    if (ActiveItem) ActiveItem->SetActiveState(false);
    ActiveItem = item;
    ActiveItem->SetActiveState(true);
}

void NavigationPanel::UpdateView() {
    for (auto& item : Items) item.SetActiveState(&item == ActiveItem);
}

void NavigationPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    for (auto& item : Items)
        if (on) item.OnClickListeners.Add(this, &NavigationPanel::OnItemClick);
        else item.OnClickListeners.Remove(this, &NavigationPanel::OnItemClick);
}

}  // namespace Games
