/*
 * Reads places and scales from a template once, then hands them out in place of computed rows.
 */
#include "popups/RewardsPositionsMesh.h"
#include "foundation/resources/Res.h"
#include <numeric>
#include <stdexcept>

namespace Games {

void RewardsPositionsMesh::Init() {
    IconPositions.clear();
    Engine::SceneObject* mesh = Res::Prefabs->Instantiate(PrefabName, nullptr);
    if (!mesh) return;
    for (Engine::SceneObject* place : mesh->Need("Positions")->GetChildren()) {
        const Engine::Transform& at = place->GetTransform();
        IconPositions.push_back({at.GetLocalPosition().XY(), at.GetLocalScale().XY()});
    }
    // Only the numbers are kept, so the template needn't stay in the scene.
    mesh->Destroy();
}

std::vector<RewardIconPositionData> RewardFixPositionsIcons::Align(const std::vector<int>& items) const {
    // Counts over all rewards are added up: 3 and 2 need five places. Spare places do no harm, as
    // RewardIcons::Appear reads one for each icon.
    if (std::accumulate(items.begin(), items.end(), 0) > int(positionsMesh.IconPositions.size()))
        throw std::out_of_range("Обращение к несуществующему индексу позиции иконки награды");
    return positionsMesh.IconPositions;
}

}  // namespace Games
