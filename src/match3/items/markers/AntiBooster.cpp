/*
 * Draws a cell marker at a depth of its own, with an icon that is active only while the field is
 * being edited. CreateView hands the field to the view, whose Draw asks it for that state.
 */
#include "match3/items/markers/AntiBooster.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"

namespace Games {

static ItemKind<AntiBooster> antiBooster(ItemType::AntiBooster, {.Views = {ViewType::M3AntiBoosterView}});

M3View* AntiBooster::CreateView() {
    auto* view = M3View::Create<AntiBoosterView>(ViewType::M3AntiBoosterView);
    view->Field = Field;
    return view;
}

void AntiBooster::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::AntiBooster);
}

void AntiBoosterView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SpriteView::Draw(parent, position);
    Icon->GetObject().SetActive(Field->Editing);
}

}  // namespace Games
