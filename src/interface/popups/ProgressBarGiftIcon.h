#pragma once
#include "interface/buttons/InteractiveObject.h"
#include <string_view>

namespace Games {

/// A small gift on a popup's progress bar, to be tapped. Derived ones know when it is to be seen.
class ProgressBarGiftIcon {
public:
    Engine::Event<> OnClickListeners;

    ProgressBarGiftIcon() = default;
    ProgressBarGiftIcon(const ProgressBarGiftIcon&) = delete;
    virtual ~ProgressBarGiftIcon() { Clear(); }
    void Init(std::string_view viewId, Engine::SceneObject* parent);
    void SetPosition(Engine::Vec2 to) { sceneObject->GetTransform().SetLocalPosition(to); }
    virtual void CheckVisibility() = 0;
    void Clear();

protected:
    Engine::Ref<Engine::SceneObject> sceneObject;
};

}  // namespace Games
