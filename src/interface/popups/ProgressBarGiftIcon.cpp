/*
 * Puts the icon's prefab under a parent and passes its clicks on to OnClickListeners; a repeated
 * Init destroys the earlier icon first.
 */
#include "interface/popups/ProgressBarGiftIcon.h"
#include "foundation/resources/Res.h"

namespace Games {

void ProgressBarGiftIcon::Init(std::string_view viewId, Engine::SceneObject* parent) {
    Clear();
    sceneObject = Res::Prefabs->Instantiate(viewId, parent);
    sceneObject->SetName("ProgressBarGiftIcon" + std::string(viewId));
    sceneObject->Need<InteractiveObject>()->OnClickListeners.Add([this] { OnClickListeners(); });
}
void ProgressBarGiftIcon::Clear() {
    // Emptied along with destroying, so a second Clear does nothing.
    if (sceneObject) std::exchange(sceneObject, nullptr)->Destroy();
}

}  // namespace Games
