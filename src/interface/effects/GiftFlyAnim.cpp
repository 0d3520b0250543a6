#include "interface/effects/GiftFlyAnim.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Ascii.h"
#include "engine/Enum.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResLoader.h"
#include "interface/InterfacesManager.h"
#include "interface/blackscreen/BlackScreen.h"
#include "interface/effects/LoadingIcon.h"
#include <algorithm>
#include <array>
#include <cctype>

namespace Games {

static std::string GetClipName(GiftFlyType type, std::string_view state) {
    return "effect_gift_" + Engine::ToLower(std::string(Engine::EnumName(type))) + "_" + std::string(state);
}
std::string GiftFlyAnim::GetPrefabName(GiftFlyType type) { return "EffectGift" + std::string(Engine::EnumName(type)); }

// ---- Its box

void GiftFlyAnim::Load(GiftFlyType type, Engine::Call<void()> callback) {
    if (Res::Loaded(GetPrefabName(type))) return callback();
    if (!loader) loader = ResLoader::Create();
    loader->Add(GetPrefabName(type));
    for (std::string_view state : {"open", "disappear", "shudder", "static"}) loader->Add(GetClipName(type, state));
    loader->Load(std::move(callback));
}
void GiftFlyAnim::StopLoading() {
    if (loader) std::exchange(loader, nullptr)->Kill();
    if (loadingIcon) std::exchange(loadingIcon, nullptr)->Kill();
}

void GiftFlyAnim::Start(Engine::Vec3 from, GiftFlyType type, float scale, BlackScreen* blackScreen) {
    if (blackScreen) this->blackScreen = blackScreen;
    this->type = type;
    auto start = [this, from, scale] {
        StopLoading();
        CreateSceneObject();
        if (!box) return End();
        SetGlobalPosition(from.x, from.y);
        SetScale({scale, scale, scale});
        OnStartListeners();
        Fly();
    };
    if (!Res::Loaded(GetPrefabName(type)))
        loadingIcon = LoadingIcon::CreateImage()->Show(Game::Interfaces->Panels(), {}, 0);
    Load(type, start);
}

void GiftFlyAnim::CreateSceneObject() {
    if (box) box->Destroy();
    box = Res::Prefabs->Instantiate(GetPrefabName(type));
    if (!box) return Engine::Log::Error("There is no gift box {0}", GetPrefabName(type));
    rewards = box->Find("Rewards");
    anim = std::make_unique<AnimSwf>(box->Find("Anim"));
}

void GiftFlyAnim::SetGlobalPosition(float x, float y) {
    if (box) box->GetTransform().SetPosition(Engine::Vec3(x, y, 0));
}
void GiftFlyAnim::SetScale(Engine::Vec3 to) {
    normalScale = to.x;
    if (box) box->GetTransform().SetLocalScale(to);
}
void GiftFlyAnim::SetParent(Engine::SceneObject* to) {
    if (box) box->SetParent(to);
}

void GiftFlyAnim::Kill() {
    tween.Kill();
    tweenAnim.Kill();
    anim.reset();
    StopLoading();
    if (box) box->Destroy();
}

// ---- Its clips

void GiftFlyAnim::SetClip(std::string_view state) {
    tweenAnim.Kill();
    if (!anim) return;
    anim->SetMc(GetClipName(type, state));
    anim->SetFps(Fps);
}
void GiftFlyAnim::PlayShudder() {
    SetClip("shudder");
    tweenAnim.Reset();
    tweenAnim->DoEvery(ShudderPeriod, [this] {
        anim->Play();
        Game::Sounds->Play(SoundShudder);
    });
}
void GiftFlyAnim::PlayShudderAllTime() {
    SetClip("shudder");
    anim->PlayLoop();
}
void GiftFlyAnim::PlayOpen(Engine::Call<void()> callback) {
    SetClip("open");
    anim->Play(std::move(callback));
}
void GiftFlyAnim::PlayDisappear(Engine::Call<void()> callback) {
    SetClip("disappear");
    anim->Play(std::move(callback));
}

// ---- Its flight

void GiftFlyAnim::Fly() {
    Game::Sounds->Play(SoundFly);
    const Engine::Vec3 from = box->GetTransform().GetPosition(),
                       rewards = this->rewards->GetTransform().GetLocalPosition();
    const float end = -rewards.y - .5f;
    const std::array times{0.f, .5f, 1.f}, heights{from.y, end + FlyDy, end};
    tween.Reset({this, &GiftFlyAnim::OnFlyComplete});
    tween->MoveGlobal(box, from.x, -rewards.x, times, heights, EaseType::QuadOutIn, FlyDuration)
        .SetEase(EaseType::QuadIn);
    tween->Scale(box, normalScale * FlyToScale, FlyDuration).SetEase(EaseType::QuadIn);
}
void GiftFlyAnim::OnFlyComplete() {
    tween.Reset();
    tween->DoAfter(PeakDelay, {this, &GiftFlyAnim::OnPeak});
    PlayOpen([this] { PlayDisappear({this, &GiftFlyAnim::End}); });
}
void GiftFlyAnim::OnPeak() {
    if (blackScreen) blackScreen->SetSpriteRenderer(true);
    anim->SetSortingOrder(0);
    const Engine::Vec2 at = box->GetTransform().GetPosition().XY();
    tween->MoveGlobal(box, at + Engine::Vec2(0, DownDy), DownDuration).SetEase(EaseType::QuadIn);
    OnPeakListeners();
}
void GiftFlyAnim::End() {
    if (blackScreen) std::exchange(blackScreen, nullptr)->SetSpriteRenderer(false);
    Kill();
}

}  // namespace Games
