/*
 * Recycles board views. Kill clears a view and parks it under its Type; Take hands the last parked
 * one back, and Adopt registers a new one. Scene objects are made late, by Draw or in advance, and
 * stay with their view while it is parked. Code that touches SceneTransform therefore needs a
 * drawn or inserted view.
 */
#include "match3/board/M3View.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "engine/Templates.h"
#include "match3/board/M3ResBridge.h"
#include <array>
#include <vector>

namespace Games {

// `all` owns the views; `parked` holds plain pointers into it. Growth of `all` moves the owners,
// not the views, so those pointers stay valid.
struct M3ViewPool {
    std::vector<std::unique_ptr<M3View>> all;
    std::array<std::vector<M3View*>, ViewTypesCount> parked;
};
static Engine::Static<M3ViewPool> pool;

M3View* M3View::Take(ViewType type) {
    auto& parked = pool->parked[int(type)];
    if (parked.empty()) return nullptr;
    M3View* view = parked.back();
    parked.pop_back();
    view->killed = false;
    return view;
}

int M3View::CountParked(ViewType type) { return int(pool->parked[int(type)].size()); }

M3View* M3View::Adopt(std::unique_ptr<M3View> view, ViewType type) {
    view->Type = type;
    view->PrefabName = view->Name = IM3ResBridge::Current().GetViewPrefab(type);
    pool->all.push_back(std::move(view));
    return pool->all.back().get();
}

// Type is the key of the list, so it must not change while the view is in use. A second Kill is
// refused, since a view parked twice would go to two owners.
void M3View::Kill() {
    if (killed) return Engine::Log::Error("Already killed!");
    killed = true;
    Clear();
    pool->parked[int(Type)].push_back(this);
}

void M3View::Clear() {
    if (SceneObject) {
        SceneObject->SetActive(false);
        SceneObject->SetParent(Engine::Scene::Hidden(), Engine::Keep::Local);
    }
    if (masked) SetMasked(false);
    if (alpha < 1) SetAlpha(1);
    // SetLayer raises the flag itself, so it is lowered after the call.
    if (layerChanged) {
        SetLayer(Engine::SortingLayer::Default);
        layerChanged = false;
    }
    OnChangeDepth.Clear();
}

void M3View::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    if (!SceneObject) Engine::Scene::Guard([this] { CreateSceneObject(); });  // the board does without what is missing
    SceneObject->SetParent(parent, Engine::Keep::Local);
    SceneTransform->SetLocalPosition(position);
    SceneTransform->SetLocalScale(1);
    SceneTransform->SetLocalRotation(0);
    // Shown last, so that a recycled view doesn't appear in its former place.
    SceneObject->SetActive(true);
}

void M3View::CreateSceneObject() {
    SceneObject = Engine::Templates::Instantiate(PrefabName);
    if (!SceneObject) SceneObject = Engine::SceneObject::Create(PrefabName);  // the missing template has been logged
    SceneObject->SetName(Name);
    SceneTransform = &SceneObject->GetTransform();
    DepthGroup = SceneObject->Get<Engine::SortingGroup>();
}

void M3View::InsertInfo(Engine::SceneObject* object) {
    SceneObject = object;
    SceneTransform = &object->GetTransform();
    PrefabName = Name = object->GetName();
    DepthGroup = object->Get<Engine::SortingGroup>();
    if (DepthGroup) depth = DepthGroup->GetOrder();
}

void M3View::SetName(std::string_view name) {
    Name = name;
    if (SceneObject) SceneObject->SetName(name);
}

void M3View::SetParent(Engine::SceneObject* parent) { SceneObject->SetParent(parent); }

void M3View::SetDepth(int to) {
    depth = to;
    // A depth group orders the view as a whole; without one the subclass passes the depth to its
    // renderers.
    if (DepthGroup) DepthGroup->SetOrder(to);
    else ApplyDepth(to);
    OnChangeDepth();
}

void M3View::SetAndApplyDepth(int to) {
    depth = to;
    if (DepthGroup) DepthGroup->SetOrder(to);
    ApplyDepth(to);
}

void M3View::SetLayer(Engine::SortingLayer layer) {
    layerChanged = true;
    if (DepthGroup) DepthGroup->SetLayer(layer);
    else ApplyLayer(layer);
}

}  // namespace Games
