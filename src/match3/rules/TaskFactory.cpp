#include "match3/rules/TaskFactory.h"
#include "engine/Log.h"
#include "match3/board/FieldJson.h"
#include <stdexcept>

namespace Games {

constinit TaskFactory::Maker TaskFactory::makers[TaskTypesCount]{};

TaskType TaskFactory::GetTaskType(const TaskJson& json) {
    switch (json.ItemTypeParsed) {
        case ItemType::Carpets:
            return TaskType::DestroyCarpets;
        case ItemType::Altar:
            return TaskType::DestroyAltar;
        case ItemType::BoxColored:
            return TaskType::DestroyBoxColored;
        case ItemType::BoxX4:
        case ItemType::Caterpillar:
        case ItemType::BoxX4Spinners:
        case ItemType::Lump:
        case ItemType::SandCreator:
        case ItemType::StoneDragon:
        case ItemType::MetalDragon:
            return TaskType::DestroyItemsX4;
        case ItemType::CandyGenerator:
            return TaskType::DestroyCandyGenerators;
        case ItemType::ShellBox:
            return TaskType::DestroyShells;
        case ItemType::Flowers:
            return TaskType::DestroyFlowers;
        case ItemType::Fireflies:
            return TaskType::DestroyFireflies;
        case ItemType::ButterflyGround:
            return TaskType::DestroyButterflies;
        case ItemType::LightH:
        case ItemType::LightV:
        case ItemType::LightX:
            return TaskType::DestroyLights;
        case ItemType::SimpleChip:
            return json.Color == 5 ? TaskType::DestroyBeet : TaskType::DestroyColors;
        case ItemType::Candy:
            return TaskType::DestroyCandies;
        case ItemType::Stone:
        case ItemType::Sand:
            return TaskType::DestroyItemsWithCreatorsX4;
        case ItemType::Loach:
            return TaskType::CreateLoaches;
        case ItemType::Mail:
            return TaskType::DestroyMails;
        default:
            return json.Color > 0 ? TaskType::DestroyColors : TaskType::DestroyItems;
    }
}

std::unique_ptr<Task> TaskFactory::Create(TaskType type) {
    if (unsigned(type) >= unsigned(TaskTypesCount) || !Has(type))
        throw std::invalid_argument(Engine::Format("Unknown Task type {0}", type));
    return makers[int(type)]();
}

}  // namespace Games
