#pragma once
#include "engine/Call.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/ItemType.h"

namespace Games {

class Cell;

/// A bonus that was granted and still lacks a cell.
struct BonusSpreaderItem {
    Games::ItemType ItemType = Games::ItemType::None;
    int Color = 0, Power = 0;    // the bonus's own when 0
    Engine::Vec3 SpawnPosition;  // in the world, where it comes from
};

/// Lets one bonus fly into its cell, and tells when it is there.
class BonusSpreaderSpawner {
public:
    BonusSpreaderSpawner(const BonusSpreaderItem& item, Cell* cell, float duration, float delay)
        : item(item), cell(cell), duration(duration), delay(delay) {}
    BonusSpreaderSpawner(const BonusSpreaderSpawner&) = delete;

    void Spawn(Engine::Call<void(BonusSpreaderSpawner*)> callback);

private:
    void Complete();

    const BonusSpreaderItem item;
    Cell* const cell;
    const float duration, delay;
    Engine::Call<void(BonusSpreaderSpawner*)> callback;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
