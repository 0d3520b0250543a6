#pragma once
#include "engine/Renderer.h"
#include "tutorials/Arrow.h"
#include "tutorials/TutorialAnimView.h"
#include "tutorials/TutorialSettings.h"
#include <memory>
#include <vector>

namespace Games {

/// A lit part of the screen: a hole in the overlay's shadow, with what points at it.
class AreaPresenter {
public:
    AreaPresenter(Engine::SceneObject* container, const TutorialAreaSettings& settings);
    /// Usually the area itself. One on the board that names a kind of item becomes as many as cover all of them.
    static std::vector<TutorialAreaSettings> Spread(const TutorialAreaSettings& settings);
    AreaPresenter(const AreaPresenter&) = delete;
    ~AreaPresenter();

    /// Puts it where its cells or its object are now.
    void Reposition();
    /// It stands at an object.
    bool HasTarget() const { return bool(target); }
    /// That has gone elsewhere since.
    bool HasMoved() const;
    /// That isn't there any more.
    bool HasLostTarget() const;
    bool IsActive() const { return settings.IsActive; }
    /// Places are on the main canvas, from its middle.
    bool IsPointInArea(Engine::Vec2 point) const;
    const Engine::Rect& GetRect() const { return rect; }
    /// For a Field area: cells from the upper left one of the playable part.
    bool HasCell(int col, int row) const;
    /// What a hand has shown is done.
    void StopPointing() {
        if (anim) anim->Stop();
    }
    Engine::Vec2 GetStartArrowPosition(ArrowDirection direction) const;
    void AddTransparent(std::vector<ITransparent*>& to) const;

private:
    Engine::Rect FindRect() const;
    Engine::Rect FindFieldRect() const;
    bool HasTiles() const { return settings.Type == AreaType::Field && !settings.MaskSpritePath.empty(); }
    void MakeTiles();
    void Scale(Engine::Vec2 size);
    void PlaceArrow();

    const TutorialAreaSettings settings;
    Engine::Ref<Engine::SceneObject> object;
    Engine::Ref<Engine::SceneObject> target;
    Engine::Rect rect;
    std::unique_ptr<Arrow> arrow;
    std::unique_ptr<TutorialAnimView> anim;
};

}  // namespace Games
