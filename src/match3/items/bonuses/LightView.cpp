/*
 * Shows a light by a single clip chosen by its type: Draw sets it in its resting state, and
 * PlayAppearEffect plays it with particles.
 */
#include "match3/items/bonuses/LightView.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"

namespace Games {

const std::string& LightView::AnimName() const { return ItemsViewsSettings::Get(Light).GetString(2); }

void LightView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    SetAnimReverse(AnimName());
}

void LightView::PlayAppearEffect() {
    // Field must be set by now, as Light::CreateView does. The depth changes to that of resting
    // chips when the clip ends.
    PlayAnim(std::string_view(AnimName()), Field->Settings.LightAppearDuration, [this] { SetDepth(ViewDepth::Chips); });
    appearEffect = Field->View->PlayParticles("m3_bomb_appear", PosGlobal(), ViewDepth::Appearing, SceneObject);
}

void LightView::Clear() {
    if (appearEffect) appearEffect->StopHard();
    SwfView::Clear();
}

}  // namespace Games
