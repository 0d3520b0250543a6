/*
 * Moves a view sideways at an even pace while its height rises and falls in two eased halves.
 */
#include "match3/board/ThrowArc.h"
#include "engine/Random.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/M3View.h"

namespace Games {

void ThrowArc::Fly(YarTween* tween, M3View* view, Engine::Vec3 from, Engine::Vec3 to, float duration) {
    // One to two cells above the higher end, so the view always rises first.
    const float apex = std::max(from.y, to.y) + Engine::Random::Range(Cell::Size, 2 * Cell::Size);
    tween->DoProgress(
        [view, from, x = to.x, y = to.y, apex](float p) {
            // At p = .25 three quarters of the rise are done, at p = .75 a quarter of the fall.
            const float height = p < .5f ? Engine::Lerp(from.y, apex, EaseFunctions::QuadOut(2 * p))
                                         : Engine::Lerp(apex, y, EaseFunctions::QuadIn(2 * p - 1));
            view->SetPosition({Engine::Lerp(from.x, x, p), height, from.z});
        },
        duration);
}

}  // namespace Games
