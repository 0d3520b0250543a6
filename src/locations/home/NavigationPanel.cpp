/*
 * Runs the bar of tabs: animates the chosen one and reports presses. A press goes from the tab's
 * InteractiveObject through its item to the panel, which passes on the section asked for. Nothing
 * is selected by the press itself; that waits for SetActiveItem, which switches the former item
 * off and the new one on. Each item has its own tween, so both changes run side by side.
 */
#include "locations/home/NavigationPanel.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

NavigationPanelItem::~NavigationPanelItem() {
    if (interactive) interactive->OnClickListeners.Remove(this, &NavigationPanelItem::OnClick);
}

void NavigationPanelItem::Init(Engine::SceneObject* tab) {
    activeState = tab->Find("Image/ActiveState");
    // The tab may have been chosen before it had a scene object, when UpdateView had nothing to
    // draw. The state is then applied here, without animation.
    activeState->SetActive(isActive);
    icon = tab->Find("Image/Icon");
    picture = icon->Find("Picture");
    text = tab->Find("Image/Text");
    ShowSelection(isActive);
    // The icon's place at rest, to which each jump returns. It is read before any tween has moved
    // the icon.
    iconPosition = icon->GetTransform().GetLocalPosition().XY();
    interactive = tab->Get<InteractiveObject>();
    interactive->OnClickListeners.Add(this, &NavigationPanelItem::OnClick);
}

void NavigationPanelItem::SetActiveState(bool on) {
    if (isActive == on) return;
    isActive = on;
    UpdateView();
}

void NavigationPanelItem::OnClick() { OnClickListeners(this); }

/// The chosen tab's picture is larger and stands out of the bar. The icon around it is free to jump.
void NavigationPanelItem::ShowSelection(float selected) {
    selection = selected;
    // Fully selected, the picture is 46 higher and 1.32 times as large, and the text 1.12 times.
    // Halfway, at .5, that makes 23, 1.16 and 1.06.
    picture->GetTransform().SetLocalPosition({0, 46 * selected, 0});
    picture->GetTransform().SetLocalScale(1 + .32f * selected);
    text->GetTransform().SetLocalScale(1 + .12f * selected);
}

void NavigationPanelItem::UpdateView() {
    // Before Init only the flag is kept, and Init draws it.
    if (!activeState) return;
    // A hidden highlight grows from nothing, while one still shrinking goes on from the size it
    // has.
    if (!activeState->IsActive()) activeState->GetTransform().SetLocalScale({0, 0, 1});
    activeState->SetActive(true);
    animTween.Reset({this, &NavigationPanelItem::OnAnimComplete});
    // Starts from the present value rather than from 0 or 1: a tab turned back at .4 goes on from
    // .4 without a leap.
    animTween->FromTo({this, &NavigationPanelItem::ShowSelection}, selection, isActive, StateScaleDuration)
        .SetEase(EaseType::SineInOut);
    animTween->Scale(activeState.Get(), isActive ? 1 : 0, StateScaleDuration).SetEase(EaseType::SineInOut);
    if (!isActive) {
        animTween->Move(icon.Get(), iconPosition, IconMoveDuration);
        animTween->Scale(icon.Get(), 1, IconMoveDuration);  // it may have been left in the middle of a jump
        return;
    }
    // The icon rises by 25 in .15 s and is back at .3 s. Meanwhile it grows to 1.2 in .15 s and
    // settles to 1 at .4 s, which is when the whole animation ends.
    Engine::Vec2 top = iconPosition + Engine::Vec2(0, IconJumpOffset);
    animTween->Scale(icon.Get(), IconJumpScale, IconScaleDuration);
    animTween->Scale(icon.Get(), IconJumpScale, 1, IconUnscaleDuration)
        .SetDelay(IconScaleDuration)
        .SetEase(EaseType::BackOut);
    animTween->Move(icon.Get(), top, IconMoveDuration).SetEase(EaseType::SineInOut);
    animTween->Move(icon.Get(), top, iconPosition, IconMoveDuration)
        .SetDelay(IconMoveDuration)
        .SetEase(EaseType::SineInOut);
}

void NavigationPanelItem::OnAnimComplete() {
    // A highlight that has shrunk is hidden only now; doing it earlier would cut the animation
    // short.
    if (activeState) activeState->SetActive(isActive);
    if (icon) icon->GetTransform().SetLocalPosition(iconPosition);
    animTween.Kill();
}

using Section = HomeScreenSectionType;

// An item can't be copied, so each is built in its place, and this list has to match the array's
// size of 5.
NavigationPanel::NavigationPanel(std::string_view prefabName)
    : Panel(prefabName),
      items{NavigationPanelItem(Section::Shop), NavigationPanelItem(Section::Cards), NavigationPanelItem(Section::Home),
          NavigationPanelItem(Section::Teams), NavigationPanelItem(Section::Camera)} {
    SetHidingAlign(PanelHidingAlign::Bottom);
}

void NavigationPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    Engine::SceneObject* tabs = SceneObject()->Need("Items");
    for (auto& item : items) item.Init(tabs->Need(Engine::EnumName(item.Type) + "PanelItem"));
}

NavigationPanelItem* NavigationPanel::GetPanelItem(Section section) {
    for (auto& item : items)
        if (item.Type == section) return &item;
    // Null means that the section has no tab; SetActiveItem turns that into an exception.
    return nullptr;
}

void NavigationPanel::SetActiveItem(Section section) {
    if (activeItem && activeItem->Type == section) return;
    NavigationPanelItem* item = GetPanelItem(section);
    // Thrown before anything is changed, so the former tab stays chosen.
    if (!item) throw std::runtime_error(Engine::Format("NavigationPanel item with type {0} is null", section));
    if (activeItem) activeItem->SetActiveState(false);
    activeItem = item;
    activeItem->SetActiveState(true);
}

void NavigationPanel::UpdateView() {
    for (auto& item : items) item.SetActiveState(&item == activeItem);
}

void NavigationPanel::Tap(Engine::Vec2 pixels) {
    const Engine::SceneObject* touched = Engine::PointerTarget::At(pixels);
    // The chosen tab is passed over, so a tap on it doesn't ask for its section again.
    for (auto& item : items)
        if (touched && item.Is(touched) && !item.IsActive()) return item.Click();
}

void NavigationPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    // The items go on listening to their own tabs; only the way from them to the panel is opened
    // and shut.
    for (auto& item : items)
        if (on) item.OnClickListeners.Add(this, &NavigationPanel::OnItemClick);
        else item.OnClickListeners.Remove(this, &NavigationPanel::OnItemClick);
}

}  // namespace Games
