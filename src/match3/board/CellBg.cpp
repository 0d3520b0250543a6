#include "match3/board/CellBg.h"
#include "match3/board/Cell.h"
#include "match3/board/CellBgView.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"

namespace Games {

static ItemKind<CellBg> bg(ItemType::Bg, {.Views = {ViewType::M3CellBg}});

void CellBg::TryFlashGlowing() {
    const FieldSettings& settings = Field->Settings;
    if (cellBgView)
        cellBgView->TryFlashGlowing(settings.CellsGlowPower, settings.CellsGlowDuration, settings.CellsGlowEase);
}

void CellBg::SetVisability(bool visible) {
    if (cellBgView) cellBgView->Icon->GetObject().SetActive(visible);
}

void CellBg::Clear() {
    SetVisability(true);  // the next level takes the view over
    cellBgView = nullptr;
    Item::Clear();
}

void CellBg::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    if (!Field->Editing && Cell->Items.Has(ItemType::Lift)) return;  // the lift is the floor
    Item::Draw(parent, position);
    cellBgView->SetSprite(ItemsViewsSettings::Get(Type).GetString(0));
    cellBgView->SetDepth(ViewDepth::Bg);
}

M3View* CellBg::CreateView() { return cellBgView = M3View::Create<CellBgView>(ViewType::M3CellBg); }

}  // namespace Games
