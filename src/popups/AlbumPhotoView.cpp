#include "popups/AlbumPhotoView.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Canvas.h"
#include "engine/Text.h"
#include "foundation/display/GameObjectUtils.h"

namespace Games {

static Engine::Registered<AlbumPhotosPopupScrollerItem> registered("AlbumPhotosPopupScrollerItem");

void AlbumPhotosPopupScrollerItem::Destroyed() { tween.Kill(); }

void AlbumPhotosPopupScrollerItem::SetPhoto(const AlbumPhotoData& photo) {
    tween.Kill();
    photoImage = GameObjectUtils::Find<Engine::Image>(&GetObject(), "PhotoImage");
    padlock = GetObject().FindDeep("Padlock");
    if (!padlockAnim) padlockAnim.emplace(padlock->Need("PadlockSwf"));
    auto write = [this, &photo](std::string_view name, const std::string& what) {
        auto* text = GetObject().Need<Engine::Text>(name);
        text->SetText(what);
        text->SetAlpha(photo.Enabled ? 1 : .45f);
    };
    write("Caption", Game::Texts->Get(photo.CaptionTextId));
    std::string label = Game::Texts->Get("AlbumPhotosPopup_PhotoLabel", "[LEVELS_MIN]", std::to_string(photo.MinLevel));
    TextsManager::Replace(label, "[LEVELS_MAX]", std::to_string(photo.MaxLevel));
    write("Label", label);
    photoImage->SetSprite(photo.PhotoImage);
    SetGrayscalePower(!photo.Opened);
    padlock->SetActive(!photo.Opened);
    padlock->Need("PadlockImage")->SetActive(true);
    padlock->Need("PadlockSwf")->SetActive(false);
    padlock->Need<Engine::Image>("Glow")->SetAlpha(1);
}
void AlbumPhotosPopupScrollerItem::SetGrayscalePower(float to) { photoImage->SetGrayscale(to); }

Engine::Async<> AlbumPhotosPopupScrollerItem::Open() {
    constexpr float SpringsOpen = .4f;  // in the clip; before, it shakes
    padlock->Need("PadlockImage")->SetActive(false);
    padlock->Need("PadlockSwf")->SetActive(true);
    padlockAnim->SetMc(PadlockAnimName);
    padlockAnim->Play();
    tween.Reset();
    tween->DoAfter(SpringsOpen, [] { Game::Sounds->Play("raccoon_disappear_sound"); });
    tween->Alpha(padlock->Need<Engine::Image>("Glow"), 0, padlockAnim->Duration()).SetEase(EaseType::SineInOut);
    co_await tween->ToAwaitable();
    if (!tween) co_return;  // the page shows something else by now
    padlock->SetActive(false);
    tween.Reset();
    tween->FromTo({this, &AlbumPhotosPopupScrollerItem::SetGrayscalePower}, 1, 0, GrayscaleChangeDuration);
    co_await tween->ToAwaitable();
}

}  // namespace Games
