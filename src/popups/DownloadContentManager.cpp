#include "popups/DownloadContentManager.h"
#include "popups/DownloadContentPopup.h"

namespace Games {

void DownloadContentManager::Open(std::string_view group) {
    DownloadContentPopup::Open(
        group, {this, &DownloadContentManager::OnDownloadComplete}, {this, &DownloadContentManager::OnPopupClosed});
}

}  // namespace Games
