#pragma once
#include "engine/Renderer.h"
#include "locations/Location.h"
#include "locations/M3LocationData.h"
#include "locations/panels/GlintmereM3Panels.h"
#include "locations/panels/M3Shadow.h"
#include <memory>

namespace Games {

class Field;

/// Plays levels: owns the board and its background.
class GlintmereM3Location : public Location {
public:
    /// From the screen's middle to the board's.
    static constexpr Engine::Vec2 FieldOffset{0, -.474f};

    GlintmereM3Panels Panels;
    M3Shadow Shadow;
    M3LocationData Data;
    std::unique_ptr<Games::Field> Field;

    explicit GlintmereM3Location(LocationId id);
    ~GlintmereM3Location() override;

    void Load() override;
    void AddToScene() override;
    void CreateSceneObject() override;
    void Start() override;
    void Stop() override;
    void RemoveFromScene() override;
    void ChangeBgVisability();

private:
    void OnScreenChange();
    void OpenPanels();
    void OnPanelsAppearComplete();
    Engine::Ref<Engine::SpriteRenderer> bg;
};

}  // namespace Games
