#include "store/ShopPopupController.h"
#include "engine/Static.h"

namespace Games {

ShopPopupController& ShopPopupController::Instance() {
    static Engine::Static<ShopPopupController> instance;
    return *instance;
}

}  // namespace Games
