#pragma once
#include "engine/Event.h"
#include "engine/Renderer.h"
#include "engine/SceneObject.h"
#include "match3/board/ViewType.h"
#include <memory>
#include <string>

namespace Games {

/// Base of every view of the board: owns one scene object made from a template. Killed views keep theirs, parked, for
/// the next owner; so cascades make no new ones.
class M3View {
public:
    ViewType Type{};
    std::string PrefabName, Name;
    Engine::SceneObject* SceneObject = nullptr;  // none until first drawn
    Engine::Transform* SceneTransform = nullptr;
    Engine::SortingGroup* DepthGroup = nullptr;  // carries depth and layer of the whole view, when the template has one
    Engine::Event<> OnChangeDepth;

    virtual ~M3View() = default;

    /// A parked view of that type, or a new one. A type always goes with the same class.
    template <class T> static T* Create(ViewType type) {
        if (M3View* parked = Take(type)) return static_cast<T*>(parked);
        return static_cast<T*>(Adopt(std::make_unique<T>(), type));
    }
    /// Makes views in advance, until so many are parked.
    template <class T> static void Warm(ViewType type, int count) {
        for (count -= CountParked(type); count > 0; count--) {
            M3View* view = Adopt(std::make_unique<T>(), type);
            view->CreateSceneObject();
            view->Kill();
        }
    }
    /// Back to the pool.
    void Kill();
    virtual void Clear();
    /// Shows it under the parent, unturned and at its own size.
    virtual void Draw(Engine::SceneObject* parent, Engine::Vec3 position);
    virtual void CreateSceneObject();
    /// Takes an object that exists, a part of another view's template, as its own.
    virtual void InsertInfo(Engine::SceneObject* object);
    virtual void ApplyDepth(int depth) {}
    virtual void ApplyLayer(Engine::SortingLayer layer) {}
    /// Shown only inside sprite masks.
    virtual void SetMasked(bool masked) { this->masked = masked; }
    virtual void SetAlpha(float alpha) { this->alpha = alpha; }
    virtual void SetSpriteColor(Engine::Color color) {}

    void SetName(std::string_view name);
    void SetParent(Engine::SceneObject* parent);
    void SetPosition(Engine::Vec3 position) { SceneTransform->SetLocalPosition(position); }
    void SetPositionGlobal(Engine::Vec3 position) { SceneTransform->SetPosition(position); }
    void SetScale(float scale) { SceneTransform->SetLocalScale({scale, scale, 1}); }
    void SetScale(float x, float y, float z) { SceneTransform->SetLocalScale({x, y, z}); }
    void SetDepth(int depth);
    /// Also reaches the renderers inside a depth group; tells nobody.
    void SetAndApplyDepth(int depth);
    void SetPreferredDepth(int depth) { preferredDepth = depth; }
    void SetLayer(Engine::SortingLayer layer);

    float Alpha() const { return alpha; }
    int Depth() const { return depth; }
    int PreferredDepth() const { return preferredDepth; }
    bool Masked() const { return masked; }
    bool Killed() const { return killed; }
    Engine::Vec3 Pos() const { return SceneTransform->GetLocalPosition(); }
    Engine::Vec3 PosGlobal() const { return SceneTransform->GetPosition(); }

private:
    static M3View* Take(ViewType type);
    static int CountParked(ViewType type);
    static M3View* Adopt(std::unique_ptr<M3View> view, ViewType type);

protected:
    float alpha = 1;
    int depth = 0, preferredDepth = 0;
    bool masked = false, layerChanged = false, killed = false;
};

}  // namespace Games
