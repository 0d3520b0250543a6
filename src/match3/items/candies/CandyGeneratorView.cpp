/*
 * Plays the jar's clips by its own count of candies. That count falls when a throw starts, whereas
 * the generator's falls at the hit, so the jar may show more for a while.
 */
#include "match3/items/candies/CandyGeneratorView.h"
#include "match3/board/Field.h"
#include "match3/board/ShortName.h"

namespace Games {

void CandyGeneratorView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    UpdateVisuals();
}

void CandyGeneratorView::UpdatePower(int to) {
    power = to;
    // Without a scene object the number is only kept, and CreateSceneObject shows it later.
    if (SceneObject) UpdateVisuals();
}

void CandyGeneratorView::UpdateVisuals() {
    if (power > 0) SetAnim(ShortName("candy_click_%d", power));
}

void CandyGeneratorView::PlayTapEffect(Engine::Call<void()> onComplete) {
    PlayAnim<std::string_view>(
        ShortName("candy_click_%d", power), Field->Settings.CandyGeneratorTapDuration, std::move(onComplete));
}

void CandyGeneratorView::PlayHit() {
    PlayAnim<std::string_view>(ShortName("candy_hit_%d", power), Field->Settings.CandyGeneratorHitDuration);
    power--;
}

float CandyGeneratorView::DelayDissappear() const {
    constexpr float leavingFrame = 18;
    // A clip of 36 frames gives half the hit's duration; one of 12 gives all of it, never more.
    return Field->Settings.CandyGeneratorHitDuration *
        std::min(1.f, leavingFrame / float(std::max(1, Anim->GetFrames())));
}

void CandyGeneratorView::Destroy() { SetAnim(static_cast<const Engine::Clip*>(nullptr)); }

void CandyGeneratorView::Clear() {
    power = 6;
    SwfView::Clear();
}

}  // namespace Games
