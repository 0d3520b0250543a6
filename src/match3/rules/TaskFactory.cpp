/*
 * Chooses a goal's type from its level record and makes the object through a table of makers
 * indexed by that type.
 */
#include "match3/rules/TaskFactory.h"
#include "engine/Log.h"
#include "match3/board/FieldJson.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/beet/FieldBeetGenerator.h"
#include <stdexcept>

namespace Games {

// Constant initialization empties the table before any registering constructor runs, so their
// order across files doesn't matter.
constinit TaskFactory::Maker TaskFactory::makers[TaskTypesCount]{};

TaskType TaskFactory::GetTaskType(const TaskJson& json) {
    const ItemType item = json.ItemTypeParsed;
    // Must come first, or the general choice below would decide for a beet too.
    if (item == ItemType::SimpleChip && json.Color == FieldBeetGenerator::Color) return TaskType::DestroyBeet;
    return ItemsFactory::GetKind(item).Task.value_or(json.Color > 0 ? TaskType::DestroyColors : TaskType::DestroyItems);
}

std::unique_ptr<Task> TaskFactory::Create(TaskType type) {
    // The range is checked before Has indexes the table; as unsigned, a negative value also fails
    // it.
    if (unsigned(type) >= unsigned(TaskTypesCount) || !Has(type))
        throw std::invalid_argument(Engine::Format("Unknown Task type {0}", type));
    return makers[int(type)]();
}

}  // namespace Games
