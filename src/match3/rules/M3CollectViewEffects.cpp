/*
 * Each Play makes a view and a tween and keeps the pair in effects. They leave together: Remove
 * kills them when the tween ends, Clear kills whatever is still running.
 */
#include "match3/rules/M3CollectViewEffects.h"
#include "engine/Random.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/M3CollectView.h"

namespace Games {

void M3CollectViewEffects::Play(Field* field, const Cell* cell, std::string_view icon, int amount) {
    if (!field->View->SceneObject) return;
    auto* view = M3View::Create<M3CollectView>(ViewType::M3CollectView);
    view->Draw(field->View->SceneObject, cell->Pos);
    view->SetSprite(icon);
    view->SetCount(amount);
    view->SetDepth(ViewDepth::KeysEffects);
    view->SetAlpha(0);

    YarTween* tween = YarTween::Create();
    tween->Reset([this, view] { Remove(view); });
    // A random start keeps numbers that are born together from rising in lockstep.
    const float delay = Engine::Random::Range(PlayMinDelay, PlayMaxDelay);
    tween->Move(view->SceneTransform, Engine::Vec2(cell->Pos.x, cell->Pos.y + MoveYJump), MoveDuration)
        .SetEase(EaseType::SineInOut)
        .SetDelay(delay);
    auto fade = [&](float from, float to) -> Tic& {
        return tween->FromTo([view](float alpha) { view->SetAlpha(alpha); }, from, to, AppearAlphaDuration)
            .SetEase(EaseType::SineInOut);
    };
    fade(0, 1).SetDelay(delay);
    // The fade out ends together with the rise: it begins .55 - .15 = .4 after the delay and lasts
    // .15.
    fade(1, 0).SetDelay(delay + MoveDuration - AppearAlphaDuration);
    effects.push_back({view, tween});
}

void M3CollectViewEffects::Remove(M3CollectView* view) {
    auto found = std::ranges::find_if(effects, [=](const Effect& effect) { return effect.view == view; });
    // Copied because the erase below invalidates the iterator. The view is expected to be in the
    // list, as its entry is added by Play.
    const Effect done = *found;
    effects.erase(found);
    done.tween->Kill();
    done.view->Kill();
}

void M3CollectViewEffects::Clear() {
    for (const Effect& effect : effects) {
        effect.tween->Kill();
        effect.view->Kill();
    }
    effects.clear();
}

}  // namespace Games
