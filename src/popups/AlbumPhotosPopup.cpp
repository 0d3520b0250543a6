#include "popups/AlbumPhotosPopup.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "interface/InterfacesManager.h"
#include "interface/particles/ParticlesManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/rewards/Reward.h"

namespace Games {

std::vector<std::string> AlbumPhotosPopup::GetIdsToLoad() {
    auto ids = InformationPopup::GetIdsToLoad();
    for (std::string_view id :
        {AlbumPhotosPopupScrollerItem::PrefabName, AlbumPhotosPopupScrollerItem::PadlockAnimName})
        ids.emplace_back(id);
    for (const AlbumPhotoData& photo : Photos) ids.push_back(photo.PhotoImage);
    return ids;
}

void AlbumPhotosPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    scroller = SceneObject()->GetBelow<Engine::ScrollList>();
    scroller->SetSource(this);
}
void AlbumPhotosPopup::Appear() {
    SetText("Title", "AlbumPhotosPopup_Title");
    scroller->Reload();
    scroller->JumpTo(CurrentPhotoIndex, .015f);
    InformationPopup::Appear();
}
void AlbumPhotosPopup::OnAppearComplete() {
    InformationPopup::OnAppearComplete();
    AlbumPhotosPopupController::Instance().OnPopupAppear();
}
void AlbumPhotosPopup::OnBlackScreenClick() { AlbumPhotosPopupController::Instance().HidePopup(); }

Engine::SceneObject* AlbumPhotosPopup::GetCellView(Engine::ScrollList& list, int index) {
    Engine::SceneObject* cell = list.TakeCell(AlbumPhotosPopupScrollerItem::PrefabName);
    cell->Need<AlbumPhotosPopupScrollerItem>()->SetPhoto(Photos[std::size_t(index)]);
    cell->Need("Separator")->SetActive(index + 1 < GetNumberOfCells());
    return cell;
}

Engine::Async<> AlbumPhotosPopup::ScrollTo(int index) {
    scroller->JumpTo(index, .5f / float(Photos.size()), 0, 1);
    co_await Engine::Delay(1.05f);
}
Engine::Async<> AlbumPhotosPopup::OpenPhoto(int index) {
    if (Engine::SceneObject* cell = scroller->FindCell(index))
        co_await cell->Need<AlbumPhotosPopupScrollerItem>()->Open();
}

void AlbumPhotosPopup::ShowPaid(int index) {
    Engine::SceneObject* cell = scroller->FindCell(index);
    if (!cell) return;
    Game::Sounds->Play("pick_loot_sound");
    for (const char* particles : {"confetti", "coin_burst"})
        Game::Interfaces->Particles()->Play(particles, cell->Need("PhotoImage")->GetTransform().GetPosition());
}

// ---- Controller

AlbumPhotosPopupController& AlbumPhotosPopupController::Instance() {
    static Engine::Static<AlbumPhotosPopupController> instance;
    return *instance;
}

std::vector<AlbumPhotoData> AlbumPhotosPopupController::CreatePhotos() {
    std::vector<AlbumPhotoData> photos;
    const AlbumSettings* album = Game::Albums->Album();
    if (!album) return photos;
    for (std::size_t i = 0; i < album->Photos.size(); i++) {
        const AlbumPhotoSettings& slot = album->Photos[i];
        int min = slot.FromLevel() + 1,
            max = i + 1 < album->Photos.size() ? album->Photos[i + 1].FromLevel()
                                               : std::max(min, Game::Levels->NumTotal());
        photos.push_back({slot.Photo->Id, slot.Photo->Image, slot.Photo->Caption, min, max, slot.Enabled(),
            Game::Albums->PhotoOpened(slot.Photo->Id)});
    }
    std::ranges::reverse(photos);
    return photos;
}

int AlbumPhotosPopupController::ChooseFirst(const std::vector<AlbumPhotoData>& photos) {
    int newest = -1, last = int(photos.size()) - 1;
    for (int i = last; i >= 0; i--) {
        if (photos[std::size_t(i)].WantOpen()) return std::min(i + 1, last);
        if (photos[std::size_t(i)].Opened) newest = i;
    }
    if (newest < 0) Engine::Log::Error("Can't find enabled photo");
    return std::max(newest, 0);
}

void AlbumPhotosPopupController::Open(Engine::Call<void()> onClose) {
    HidePopup();
    callback = std::move(onClose);
    popup = Popup::CreateToOpen<AlbumPhotosPopup>("AlbumPhotosPopup");
    popup->Photos = CreatePhotos();
    popup->CurrentPhotoIndex = ChooseFirst(popup->Photos);
    popup->SetTextFile("album_photos_popup_texts");
    popup->LoadAndShow();
}
void AlbumPhotosPopupController::Close() {
    callback = {};
    HidePopup();
}
void AlbumPhotosPopupController::HidePopup() {
    AlbumPhotosPopup* popup = std::exchange(this->popup, nullptr);
    if (!popup) return;
    onHide = std::exchange(callback, {});
    popup->Hide({this, &AlbumPhotosPopupController::OnHidden});
}
void AlbumPhotosPopupController::OnHidden() {
    mouseLocker.Unlock();  // not before: a tab tapped meanwhile would be overruled by the way home
    if (auto callback = std::exchange(onHide, {})) callback();
}

void AlbumPhotosPopupController::OnPopupAppear() { popup->Run(OpenPhotos()); }

Engine::Async<> AlbumPhotosPopupController::OpenPhotos() {
    AlbumPhotosPopup* popup = this->popup;
    bool first = true, paid = false;
    mouseLocker.Lock();
    for (int i = popup->GetNumberOfCells() - 1; i >= 0; i--) {
        AlbumPhotoData& photo = popup->Photos[std::size_t(i)];
        if (!photo.WantOpen()) continue;
        if (std::exchange(first, false)) co_await Engine::Delay(1);
        if (i != popup->CurrentPhotoIndex) co_await popup->ScrollTo(i);
        co_await popup->OpenPhoto(i);
        photo.Opened = true;
        if (Reward* reward = Game::Albums->Album()->FindPhotoReward(photo.PhotoId)) {
            reward->TakeLoot();
            popup->ShowPaid(i);
            paid = true;
        }
        Game::Albums->SetPhotoOpened(photo.PhotoId);
    }
    if (paid) {
        co_await Engine::Delay(1);
        HidePopup();
    } else {
        mouseLocker.Unlock();
    }
}

}  // namespace Games
