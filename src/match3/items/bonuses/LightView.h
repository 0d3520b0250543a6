#pragma once
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/SwfView.h"

namespace Games {

class Field;
enum class ItemType;

/// A light at rest shows the end of the clip in which it appears.
class LightView final : public SwfView {
public:
    Games::Field* Field = nullptr;
    ItemType Light{};

    void PlayAppearEffect();
    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;

private:
    const std::string& AnimName() const;
    Engine::Life<ParticlesEffect> appearEffect;
};

}  // namespace Games
