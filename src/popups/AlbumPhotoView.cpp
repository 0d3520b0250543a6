#include "popups/AlbumPhotoView.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Canvas.h"
#include "engine/Text.h"
#include "foundation/display/GameObjectUtils.h"

namespace Games {

static Engine::Registered<AlbumPhotosPopupScrollerItem> registered("AlbumPhotosPopupScrollerItem");

void AlbumPhotosPopupScrollerItem::Destroyed() { Tween.Kill(); }

void AlbumPhotosPopupScrollerItem::SetPhoto(const AlbumPhotoData& photo) {
    Tween.Kill();
    PhotoImage = GameObjectUtils::Find<Engine::Image>(&GetObject(), "PhotoImage");
    Padlock = GetObject().FindDeep("Padlock");
    if (!PadlockAnim) PadlockAnim.emplace(Padlock->Need("PadlockSwf"));
    auto write = [this, &photo](std::string_view name, const std::string& what) {
        auto* text = GetObject().Need<Engine::Text>(name);
        text->SetText(what);
        text->SetAlpha(photo.Enabled ? 1 : .45f);
    };
    write("Caption", Game::Texts->Get(photo.CaptionTextId));
    std::string label = Game::Texts->Get("AlbumPhotosPopup_PhotoLabel", "[LEVELS_MIN]", std::to_string(photo.MinLevel));
    TextsManager::Replace(label, "[LEVELS_MAX]", std::to_string(photo.MaxLevel));
    write("Label", label);
    PhotoImage->SetSprite(photo.PhotoImage);
    SetGrayscalePower(!photo.Opened);
    Padlock->SetActive(!photo.Opened);
    Padlock->Need("PadlockImage")->SetActive(true);
    Padlock->Need("PadlockSwf")->SetActive(false);
}
void AlbumPhotosPopupScrollerItem::SetGrayscalePower(float to) { PhotoImage->SetGrayscale(to); }

Engine::Async<> AlbumPhotosPopupScrollerItem::Open() {
    Padlock->Need("PadlockImage")->SetActive(false);
    Padlock->Need("PadlockSwf")->SetActive(true);
    PadlockAnim->SetMc(PadlockAnimName);
    PadlockAnim->Play();
    Game::Sounds->Play("pick_loot_sound");
    Tween.Reset();
    Tween->Wait(PadlockAnim->Duration());
    co_await Tween->ToAwaitable();
    if (!Tween) co_return;  // the page shows something else by now
    Padlock->SetActive(false);
    Tween.Reset();
    Tween->FromTo({this, &AlbumPhotosPopupScrollerItem::SetGrayscalePower}, 1, 0, GrayscaleChangeDuration);
    co_await Tween->ToAwaitable();
}

}  // namespace Games
