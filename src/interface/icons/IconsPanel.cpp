/*
 * Keeps a column of icons in step with the controllers that are offered on its side. Changes
 * arrive through the icons manager and are gathered into one Refresh, which sends away icons no
 * longer offered, makes new ones and gives each its row. Leaving icons stay in the list, without a
 * controller, until they have slid out.
 */
#include "interface/icons/IconsPanel.h"
#include "core/Game.h"
#include "engine/SceneObject.h"
#include "engine/Templates.h"
#include "interface/IconsManager.h"
#include <algorithm>

namespace Games {

IconsPanel::IconsPanel(std::string_view prefabName, IconLocation side) : Panel(prefabName), side(side) {
    SetHidingAlign(side == IconLocation::Left ? PanelHidingAlign::Left : PanelHidingAlign::Right);
    // Kept apart from Listen: while the panel disappears its icons still point to controllers,
    // which may be destroyed before the icons are cleared.
    Game::Icons->OnRemove.Subscribe(&onRemove);
}
IconsPanel::~IconsPanel() {
    if (Game::Icons) Listen(false);  // otherwise the game closes, and all tweens have ended
}

/// It stands there at once; the icons slide in by themselves.
void IconsPanel::Appear(float) {
    Listen(true);
    // Catches up with changes that came while the panel wasn't listening.
    Refresh();
    Panel::Appear(0);
}
void IconsPanel::Disappear(float duration) {
    Listen(false);
    Panel::Disappear(duration);
}
void IconsPanel::OnDisappearComplete() {
    icons.clear();
    Panel::OnDisappearComplete();
}
void IconsPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    for (auto& icon : icons) icon->SetMouseListening(on);
}

void IconsPanel::Listen(bool on) {
    if (on) Game::Icons->OnChange.Subscribe(&onChange);
    else Game::Icons->OnChange.Unsubscribe(&onChange);
    if (!on) refreshTween.Kill();
}
// A controller tells of itself while it is still being made; and several changes are one.
void IconsPanel::OnIconsChange() {
    // The waiting refresh reads all controllers when it runs, so it covers this change too.
    if (refreshTween && refreshTween->Active()) return;
    refreshTween.Reset();
    refreshTween->DoAfter(0, {this, &IconsPanel::Refresh});
}
void IconsPanel::OnIconRemove(IconController* controller) {
    for (auto& icon : icons)
        if (icon->Controller() == controller) icon->Leave(HiddenX());
}

// Twice the panel's width outwards: for a width of 100, -200 on the left and 200 on the right.
float IconsPanel::HiddenX() const { return Transform()->GetSizeDelta().x * (side == IconLocation::Left ? -2.f : 2.f); }

void IconsPanel::Refresh() {
    std::erase_if(icons, [](auto& icon) { return icon->Gone(); });
    std::vector<IconController*> offered;
    for (IconController* controller : Game::Icons->GetAll())
        if (controller->Options.Location == side && Engine::Templates::Has(controller->PrefabName) &&
            controller->Enabled())
            offered.push_back(controller);
    // Controllers with equal SortingOrder may come out in either order. The cut to ShowedCount
    // must follow the sort, so that the smallest orders stay.
    std::ranges::sort(offered, {}, [](const IconController* controller) { return controller->Options.SortingOrder; });
    if (offered.size() > ShowedCount) offered.resize(ShowedCount);

    // An icon without a controller is already leaving, and its slide must not start again.
    for (auto& icon : icons)
        if (icon->Controller() && std::ranges::find(offered, icon->Controller()) == offered.end())
            icon->Leave(HiddenX());
    Engine::Vec2 at{0, 0};
    for (IconController* controller : offered) {
        // A leaving icon never matches, so an offer that returns meanwhile gets a new icon.
        auto shown = std::ranges::find(icons, controller, [](auto& icon) { return icon->Controller(); });
        if (shown == icons.end()) {
            icons.push_back(std::make_unique<Icon>(*controller, SceneObject(), Engine::Vec2(HiddenX(), at.y)));
            icons.back()->SetMouseListening(mouseListening);
            // Looked up again, since push_back may have moved the list and made the old iterator
            // invalid.
            shown = icons.end() - 1;
        }
        (*shown)->Show(at);
        at.y -= Transform()->GetSizeDelta().y;
    }
}

}  // namespace Games
