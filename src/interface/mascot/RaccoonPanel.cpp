/*
 * Takes mascots from one pool per type and leads each through its appear, idle and disappear
 * clips. Appear builds the view the first time and reuses it later; DisappearAndKill plays the
 * last clip, then gives the mascot back and calls the caller. The view stays with the pooled
 * object, and its prefab depends on the type, so a mascot must return to the pool it came from.
 */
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
    RaccoonPanel* raccoon = pool[std::size_t(type)].Take();
    raccoon->type = type;
    return raccoon;
}
std::vector<std::string> RaccoonPanel::GetIdsToLoad(RaccoonType type) {
    return {GetPrefabName(type), "raccoon_panel_texts"};
}

// A mascot that isn't showing only remembers the place; Appear applies it.
void RaccoonPanel::SetPosition(Engine::Vec2 to) {
    position = to;
    if (showing && sceneObject) sceneObject->GetRect()->SetAnchoredPosition(to);
}

void RaccoonPanel::CreateSceneObject() {
    const std::string name = GetPrefabName(type);
    sceneObject = Res::Prefabs->Instantiate(name, Game::Interfaces->Panels());
    if (!sceneObject) throw std::runtime_error("The mascot has no view \"" + name + "\"");
    sceneObject->SetName(name);
    Bubble.Init(sceneObject->Find("RaccoonBubble"));
    anim = std::make_unique<AnimSwf>(sceneObject->Find("RaccoonAnim"));
}

void RaccoonPanel::Appear(Engine::SceneObject* popup) {
    if (showing) return;
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
    showing = true;
    sceneObject->SetParent(popup ? popup->GetParent() : Game::Interfaces->Panels());
    // Going to the end first keeps the popup's index from shifting when the mascot leaves a place
    // before it. With the popup at 3, the mascot then lands at 4, directly in front.
    sceneObject->SetAsLastSibling();
    if (popup) sceneObject->SetSiblingIndex(popup->GetSiblingIndex() + 1);
    sceneObject->GetRect()->SetAnchoredPosition(position);
    PlayAnim("_appear", false, 0, [this] { PlayAnim("_idle", true, 0, {}); });
}

// A looped clip uses neither the duration nor the callback. For others a duration of 0 means the
// clip's own length.
void RaccoonPanel::PlayAnim(std::string_view state, bool loop, float duration, Engine::Call<void()> onComplete) {
    std::string name(Clips[std::size_t(type)]);
    // With the sub type "hammer" and the state "_idle", the held booster's clip becomes
    // "level_raccoon_boosters_hammer_hold_idle". Without a sub type the brackets stay in the name.
    // A clip of the same name ending in "_2" is preferred when there is one.
    if (auto id = name.find("[id]"); id != name.npos && !animSubType.empty()) name.replace(id, 4, animSubType);
    name += state;
    if (Res::SwfClips->Has(name + "_2")) name += "_2";
    anim->SetMc(name);
    if (loop) anim->PlayLoop();
    else anim->Play(duration > 0 ? duration : anim->Duration(), std::move(onComplete));
}

void RaccoonPanel::DisappearAndKill(float duration, Engine::Call<void()> callback) {
    if (!showing) throw std::runtime_error("RaccoonPanel is already disappeared!");
    showing = false;
    Bubble.Disappear();
    onDisappearCompleteCallback = std::move(callback);
    PlayAnim("_disappear", false, duration, [this] {
        // The callback is moved out first because Kill clears the field. It runs last, when the
        // mascot is already back in the pool and may be taken again.
        auto onEnd = std::exchange(onDisappearCompleteCallback, {});
        Kill();
        if (onEnd) onEnd();
    });
}

// Undoes what the next taker would otherwise inherit: sub type, position, bubble and callback. The
// view and its animation stay, hidden and stopped.
void RaccoonPanel::Clear() {
    if (anim) anim->Stop();
    animSubType.clear();
    position = PositionDefault;
    Bubble.DisappearFast();
    if (sceneObject) sceneObject->SetActive(false);
    onDisappearCompleteCallback = {};
    showing = false;
}
void RaccoonPanel::Kill() {
    Clear();
    pool[std::size_t(type)].Give(this);
}

int RaccoonPanel::CurrentFrame() const {
    const Engine::ClipRenderer* clip = anim ? anim->GetClip() : nullptr;
    return clip ? int(clip->GetFrame()) : 0;
}
void RaccoonPanel::UpdateSortingOrder() {
    if (anim) anim->SetSortingOrder(Game::Popups->CountOpened() < 2 ? 100 : -1);
}
Engine::SceneObject* RaccoonPanel::FindTransform(std::string_view name) const {
    const Engine::ClipRenderer* clip = anim ? anim->GetClip() : nullptr;
    return clip ? clip->GetObject().Find(name) : nullptr;
}

}  // namespace Games
