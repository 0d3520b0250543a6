#include "tutorials/TutorialsManager.h"
#include "foundation/utils/DictUtils.h"

namespace Games {

void TutorialsManager::SetShowed(int id)
{
    if (showedIds.insert(id).second) OnChangeListeners();
}

void TutorialsManager::ReadStates(const Engine::Json& data)
{
    showedIds.clear();
    for (const Engine::Json& id : DictUtils::ReadList(data, "showed_ids")) showedIds.insert(id.Int());
}

Engine::Json TutorialsManager::GetStates() const
{
    Engine::Json ids = Engine::Json::Array();
    for (int id : showedIds) ids.Add(id);
    return Engine::Json::Object().Set("showed_ids", std::move(ids));
}

}  // namespace Games
