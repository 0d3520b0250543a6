#pragma once
#include "interface/popups/InformationPopups.h"
#include "popups/AlbumPhotoView.h"

namespace Games {

/// The album, newest page first. Photos that wait open before the player's eyes.
class AlbumPhotosPopup final : public InformationPopup, public Engine::ScrollList::Source {
public:
    std::vector<AlbumPhotoData> Photos;
    int CurrentPhotoIndex = 0;

    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;
    void Appear() override;
    void OnAppearComplete() override;
    void OnBlackScreenClick() override;
    /// Until the popup is gone.
    void Run(Engine::Async<> routine) { scroller->Run(std::move(routine)); }
    Engine::Async<> ScrollTo(int index);
    Engine::Async<> OpenPhoto(int index);
    /// Coins glitter over a photo that has brought something; they fly on the home screen.
    void ShowPaid(int index);

    int GetNumberOfCells() override { return int(Photos.size()); }
    float GetCellViewSize(int index) override { return 900; }
    Engine::SceneObject* GetCellView(Engine::ScrollList& list, int index) override;

private:
    Engine::Ref<Engine::ScrollList> scroller;
};

class AlbumPhotosPopupController {
public:
    static AlbumPhotosPopupController& Instance();
    /// The callback comes when the player has closed it, or it has closed itself after paying.
    void Open(Engine::Call<void()> onClose);
    /// Without the callback.
    void Close();
    void HidePopup();
    /// Opens what waits.
    void OnPopupAppear();

    static std::vector<AlbumPhotoData> CreatePhotos();
    /// The one before the first that waits, or the newest opened.
    static int ChooseFirst(const std::vector<AlbumPhotoData>& photos);

private:
    Engine::Async<> OpenPhotos();
    AlbumPhotosPopup* popup = nullptr;
    void OnHidden();
    Engine::Call<void()> callback, onHide;  // the second while it closes
    MouseLocker mouseLocker{"AlbumPhotosPopup"};
};

}  // namespace Games
