#include "match3/rules/tasks/TaskDestroyMails.h"
#include "engine/Log.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemSettings.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskDestroyMails> destroyMails(TaskType::DestroyMails);

int TaskDestroyMails::CalcCountOnField() const {
    Engine::Log::Error("Don't forget to specify amount of birds to collect!");
    return 1;
}

/// All boxes count as one target: no more spinners come to them than birds are left.
void TaskDestroyMails::GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const {
    const std::uint8_t most = SpinnerTarget::Limit(Count);
    unsigned head = 0;
    for (const Item* box : Field->Items->Find(ItemType::MailBox)) {
        if (!box->Cell) continue;
        targets.push_back({.ItemId = box->Id,
            .HeadId = head,
            .SpinnersMax = most,
            .SpinnersMaxHead = head ? std::uint8_t(0) : most,
            .Mass = box->Settings().TaskMass,
            .Col = std::uint8_t(box->Cell->Col),
            .Row = std::uint8_t(box->Cell->Row)});
        if (!head) head = box->Id;
    }
}

}  // namespace Games
