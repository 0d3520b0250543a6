#include "match3/rules/tasks/TaskDestroyLights.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemsSettings.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskDestroyLights> destroyLights(TaskType::DestroyLights);
static constexpr ItemType Lights[] = {ItemType::LightH, ItemType::LightV, ItemType::LightX};

bool TaskDestroyLights::EnabledToCollect(const Item* item) const {
    return !Completed && std::find(std::begin(Lights), std::end(Lights), item->Type) != std::end(Lights);
}

bool TaskDestroyLights::EnabledToHit(const Cell* cell) const {
    return std::any_of(
        std::begin(Lights), std::end(Lights), [=](Games::ItemType type) { return cell->Items.Has(type); });
}

void TaskDestroyLights::GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const {
    for (Games::ItemType type : Lights) AddTargets(Field->Items->Find(type), 1000, targets);
}

std::string TaskDestroyLights::GetIcon() const { return ItemsViewsSettings::Get(ItemType::LightH).TaskIcon; }

}  // namespace Games
