#pragma once
#include "match3/board/SwfView.h"
#include "match3/items/flowers/FlowersViewOneFlower.h"
#include <array>

namespace Games {

class FlowersView final : public SwfView {
public:
    void DrawColors(const std::array<int, 4>& colors);
    /// Tears that flower off; it flies to the goal, if there is one.
    void CollectColor(Field* field, Task* task, int position) { flowers[std::size_t(position)].Collect(field, task); }
    bool HasFlying() const;
    /// Each flower after a delay of its own.
    void PlayTapEffect(float delayMin, float delayMax);

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void SetAlpha(float alpha) override;
    void ApplyDepth(int depth) override;
    void Clear() override;

private:
    std::array<FlowersViewOneFlower, 4> flowers;
};

}  // namespace Games
