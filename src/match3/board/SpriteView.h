#pragma once
#include "match3/board/M3View.h"

namespace Games {

/// A view of one sprite: the template's child "Icon".
class SpriteView : public M3View {
public:
    Engine::Ref<Engine::SpriteRenderer> Icon;

    void SetSprite(std::string_view name);
    void SetSprite(const Engine::Sprite* sprite);
    /// Puts the icon into the middle of a 2 × 2 block whose head is the view's cell.
    virtual void SetBig(bool big);
    Engine::Transform& GetIconTransform() const { return Icon->GetTransform(); }

    void CreateSceneObject() override;
    void InsertInfo(Engine::SceneObject* object) override;
    void ApplyDepth(int depth) override;
    void ApplyLayer(Engine::SortingLayer layer) override;
    void SetMasked(bool masked) override;
    void SetAlpha(float alpha) override;
    void SetSpriteColor(Engine::Color color) override;

private:
    void FindParts();
};

}  // namespace Games
