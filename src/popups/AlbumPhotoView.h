#pragma once
#include "engine/ScrollList.h"
#include "foundation/clips/AnimSwf.h"
#include "foundation/tweens/OwnTween.h"
#include <optional>

namespace Engine {
class Image;
}

namespace Games {

/// One photo as the album shows it.
struct AlbumPhotoData {
    int PhotoId = 0;
    std::string PhotoImage, CaptionTextId;
    int MinLevel = 0, MaxLevel = 0;  // while these are played it opens
    bool Enabled = false, Opened = false;

    bool WantOpen() const { return Enabled && !Opened; }
};

/// A page of the album: grey and locked until its photo is opened.
class AlbumPhotosPopupScrollerItem : public Engine::Component {
public:
    static constexpr std::string_view PrefabName = "AlbumPhotoView", PadlockAnimName = "album_photos_popup_lock";
    static constexpr float GrayscaleChangeDuration = .5f;

    void SetPhoto(const AlbumPhotoData& photo);
    /// The padlock springs open, then the colours come.
    Engine::Async<> Open();

    AlbumPhotosPopupScrollerItem() = default;
    AlbumPhotosPopupScrollerItem(const AlbumPhotosPopupScrollerItem& o) : Component(o) {}

protected:
    void Destroyed() override;

private:
    void SetGrayscalePower(float to);
    Engine::Ref<Engine::Image> photoImage;
    Engine::Ref<Engine::SceneObject> padlock;
    std::optional<AnimSwf> padlockAnim;
    OwnTween tween;
};

}  // namespace Games
