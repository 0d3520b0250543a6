/*
 * Gathers the heads of pools into groups by GroupId and feeds them with destroyed chips.
 * TryCollect looks for the first group of the chip's colour that wants more than is already flying
 * to it, and FlyChip then sends one clone to each of its pools. A clone feeds its pool halfway
 * through its flight and splashes on landing. The field activity lasts until the last clone of any
 * group has finished, so Prepare has to build the groups before chips are offered.
 */
#include "match3/items/carpets/FieldCarpets.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldTweens.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/carpets/Carpets.h"
#include "match3/items/simplechips/SimpleChip.h"
#include <algorithm>

namespace Games {

// The first pool speaks for its group, because a collected chip is sent to each of them. A group
// without pools wants nothing.
int CarpetsGroup::Power() const { return Carpets.empty() ? 0 : Carpets.front()->Power; }

void CarpetsGroup::ActivateParticleSelected(bool show) {
    for (Games::Carpets* pool : Carpets) pool->ActivateEffect(show);
}

void FieldCarpets::Prepare() {
    groups.clear();
    for (Carpets* pool : Field->Items->Find<Carpets>(ItemType::Carpets)) {
        // The other cells of a large pool are skipped, or it would be entered, and fed, several
        // times.
        if (!pool->IsHead()) continue;
        CarpetsGroup* group = FindGroup(pool->GroupId);
        if (!group) {
            group = groups.emplace_back(new CarpetsGroup()).get();
            group->Id = pool->GroupId;
            group->Color = pool->Color;
        }
        group->Carpets.push_back(pool);
    }
    // TryCollect takes the first group that fits, so of two with one colour the lower id is served
    // first.
    std::ranges::sort(groups, [](const auto& a, const auto& b) { return a->Id < b->Id; });
}

void FieldCarpets::Clear() {
    groups.clear();
    copies = 0;
    activity.TryStop(Field);
}

CarpetsGroup* FieldCarpets::FindGroup(int id) const {
    auto found = std::ranges::find_if(groups, [=](const auto& group) { return group->Id == id; });
    return found == groups.end() ? nullptr : found->get();
}

bool FieldCarpets::TryCollect(Item* item) {
    for (const auto& group : groups) {
        // Pools that have left the field or changed their group are dropped before Power looks at
        // the first one.
        std::erase_if(
            group->Carpets, [&](const Carpets* pool) { return pool->Field != Field || pool->GroupId != group->Id; });
        // Chips in the air count as eaten: with a Power of 5 and 4 flying one more is taken, with
        // 5 flying the search moves on to the next group.
        if (group->Color != item->Color || group->Power() <= group->Flying) continue;
        FlyChip(static_cast<Chip*>(item), group.get());
        return true;
    }
    return false;
}

void FieldCarpets::FlyChip(Chip* chip, CarpetsGroup* group) {
    group->Flying++;
    Field->SetUnstable();
    activity.TryStart(Field);
    // One chip may make several copies but raises Flying once, so just the copy for the last pool
    // lowers it again.
    for (Carpets* pool : group->Carpets) FlyCopy(chip, pool, group, pool == group->Carpets.back());
}

void FieldCarpets::FlyCopy(Chip* chip, Carpets* pool, CarpetsGroup* group, bool last) {
    const FieldSettings& s = Field->Settings;
    auto* copy = static_cast<SimpleChip*>(chip->CreateClone());
    copy->Draw(Field->View->SceneObject, chip->CellHitting->Pos);
    copy->View->SetDepth(ViewDepth::Particles);

    copies++;
    auto* tween = Field->TweensHandler->GetTween<YarTween>();
    Field->TweensHandler->AddActionOnComplete(tween, [this, copy] {
        copy->Kill();
        if (--copies == 0) activity.TryStop(Field);  // whichever pool it flew to: all of them may win the level
    });
    // Chips of a match leave one after another: the one with index 2 waits two delays.
    const float duration = s.ChipCollectDuration, delay = s.ChipCollectDelay * float(copy->IndexInMatch);
    const Engine::Vec3 from = copy->View->PosGlobal(),
                       below = from - Engine::Vec3(0, s.ChipCollectCellOffset * Cell::Size, 0);
    // The curve is pulled towards a point below the start, so the chip dips before it heads for
    // the pool.
    tween->MoveBezierGlobal(copy->View->SceneTransform, from, below, pool->GetGlobalCenter(), duration)
        .SetDelay(delay)
        .SetEase(s.ChipCollectEase);
    tween->Scale(copy->View->SceneTransform, .8f, duration).SetDelay(delay).SetEase(EaseType::QuadIn);
    // The pool may be gone by then, so its life is checked first. Flying falls even if it is, or
    // the group would go on counting a chip that has arrived.
    tween->DoAfter(delay + duration * .5f, [item = Engine::Life<Item>(pool), group, last] {
        if (item) static_cast<Carpets*>(item.Get())->TryCollect(nullptr);
        if (last) group->Flying--;
    });
    tween->DoAfter(delay + duration, [item = Engine::Life<Item>(pool)] {
        if (item) static_cast<Carpets*>(item.Get())->Splash();
    });
}

}  // namespace Games
