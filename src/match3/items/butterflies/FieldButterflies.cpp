/*
 * Sends butterflies to their goal and removes grounds whose group has none left. Prepare must run
 * before the first flight, since it gives flyActions the goal.
 */
#include "match3/items/butterflies/FieldButterflies.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/butterflies/ButterflyGround.h"
#include "match3/items/butterflies/ButterflyView.h"
#include "match3/rules/FieldTasks.h"
#include <algorithm>

namespace Games {

void FieldButterflies::Prepare() { flyActions.SetTask(Field->Tasks->FindDestroyItems(ItemType::ButterflyGround)); }

void FieldButterflies::FlyToTaskAndDie(ButterflyView* view) {
    flyActions.FlyToTaskAndDie(Field, view)->SetCompleteDelay(Field->Settings.ButterflyFlyParticlesLifeTime);
}

void FieldButterflies::DirtyUpdate() {
    const auto grounds = Field->Items->Find<ButterflyGround>(ItemType::ButterflyGround);
    // Groups are gathered first, because a ground without a butterfly stays while another of its
    // group has one. With grounds of groups 1, 1 and 2 and one butterfly in group 1, both of group
    // 1 redraw and the third disappears.
    std::vector<int> living;
    for (const ButterflyGround* ground : grounds)
        if (ground->HasButterfly()) living.push_back(ground->Group);
    for (ButterflyGround* ground : grounds) {
        if (std::ranges::find(living, ground->Group) != living.end()) ground->Redraw();
        else if (ground->Cell && !ground->PlayingDisappear()) ground->DisappearAndDie();
    }
}

}  // namespace Games
