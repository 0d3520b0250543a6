#include "interface/mascot/RaccoonPanel.h"
#include "core/Game.h"
#include "engine/Enum.h"
#include "foundation/resources/Res.h"
#include "foundation/utils/Slab.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include <array>
#include <stdexcept>

namespace Games {

static std::array<Slab<RaccoonPanel, 2>, 4> pool;

/// The clips are named like this, with _appear, _idle and _disappear.
static constexpr std::array<std::string_view, 4> Clips{
    "level_raccoon_happy", "level_raccoon_sad", "level_raccoon_boosters", "level_raccoon_boosters_[id]_hold"};

static std::string GetPrefabName(RaccoonType type) { return "RaccoonPanel" + std::string(Engine::EnumName(type)); }

RaccoonPanel* RaccoonPanel::Create(RaccoonType type) {
    RaccoonPanel* raccoon = pool[static_cast<std::size_t>(type)].Take();
    raccoon->Type = type;
    return raccoon;
}
std::vector<std::string> RaccoonPanel::GetIdsToLoad(RaccoonType type) {
    return {GetPrefabName(type), "raccoon_panel_texts"};
}

void RaccoonPanel::SetPosition(Engine::Vec2 to) {
    Position = to;
    if (Showing && sceneObject) sceneObject->GetRect()->SetAnchoredPosition(to);
}

void RaccoonPanel::CreateSceneObject() {
    const std::string name = GetPrefabName(Type);
    sceneObject = Res::Prefabs->Instantiate(name, Game::Interfaces->Panels());
    if (!sceneObject) throw std::runtime_error("The mascot has no view \"" + name + "\"");
    sceneObject->SetName(name);
    Bubble.Init(sceneObject->Find("RaccoonBubble"));
    Anim = std::make_unique<AnimSwf>(sceneObject->Find("RaccoonAnim"));
}

void RaccoonPanel::Appear(Engine::SceneObject* popup) {
    if (Showing) return;
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
    Showing = true;
    sceneObject->SetParent(popup ? popup->GetParent() : Game::Interfaces->Panels());
    sceneObject->SetAsLastSibling();
    if (popup) sceneObject->SetSiblingIndex(popup->GetSiblingIndex() + 1);
    sceneObject->GetRect()->SetAnchoredPosition(Position);
    PlayAnim("_appear", false, 0, [this] { PlayAnim("_idle", true, 0, {}); });
}

void RaccoonPanel::PlayAnim(std::string_view state, bool loop, float duration, Engine::Call<void()> onComplete) {
    std::string name(Clips[static_cast<std::size_t>(Type)]);
    if (auto id = name.find("[id]"); id != name.npos && !AnimSubType.empty()) name.replace(id, 4, AnimSubType);
    name += state;
    if (Res::SwfClips->Has(name + "_2")) name += "_2";
    Anim->SetMc(name);
    if (loop) Anim->PlayLoop();
    else Anim->Play(duration > 0 ? duration : Anim->Duration(), std::move(onComplete));
}

void RaccoonPanel::DisappearAndKill(float duration, Engine::Call<void()> callback) {
    if (!Showing) throw std::runtime_error("RaccoonPanel is already disappeared!");
    Showing = false;
    Bubble.Disappear();
    OnDisappearCompleteCallback = std::move(callback);
    PlayAnim("_disappear", false, duration, [this] {
        auto onEnd = std::exchange(OnDisappearCompleteCallback, {});
        Kill();
        if (onEnd) onEnd();
    });
}

void RaccoonPanel::Clear() {
    if (Anim) Anim->Stop();
    AnimSubType.clear();
    Position = PositionDefault;
    Bubble.DisappearFast();
    if (sceneObject) sceneObject->SetActive(false);
    OnDisappearCompleteCallback = {};
    Showing = false;
}
void RaccoonPanel::Kill() {
    Clear();
    pool[static_cast<std::size_t>(Type)].Give(this);
}

int RaccoonPanel::CurrentFrame() const {
    const Engine::ClipRenderer* clip = Anim ? Anim->GetClip() : nullptr;
    return clip ? static_cast<int>(clip->GetFrame()) : 0;
}
void RaccoonPanel::UpdateSortingOrder() {
    if (Anim) Anim->SetSortingOrder(Game::Popups->CountOpened() < 2 ? 100 : -1);
}
Engine::SceneObject* RaccoonPanel::FindTransform(std::string_view name) const {
    const Engine::ClipRenderer* clip = Anim ? Anim->GetClip() : nullptr;
    return clip ? clip->GetObject().Find(name) : nullptr;
}

}  // namespace Games
