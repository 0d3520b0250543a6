#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include <string>
#include <string_view>
#include <vector>

namespace Games {

enum class PanelHidingAlign { Auto, Top, Left, Right, Bottom };

/// A piece of interface that slides in from an edge of the screen and out again. Its view is made on the first show and
/// stands where its template says. Panels are shown together, by a PanelsList.
///
/// Derived ones find their parts in CreateSceneObject, follow what they show from Appear to Disappear, and listen to
/// clicks from SetMouseListening(true) to SetMouseListening(false); each calls the base.
class Panel {
public:
    explicit Panel(std::string_view prefabName) : prefabName(prefabName) {}
    Panel(const Panel&) = delete;
    virtual ~Panel();

    void SetTextsFile(std::string_view id) { textsFileName = id; }
    /// Before the first show.
    void SetShowedPositionOffset(Engine::Vec2 offset) { showedPositionOffset = offset; }
    /// Also while it is shown: then it slides there.
    void MoveTo(Engine::Vec2 offset, float duration = .25f);
    void SetHidingAlign(PanelHidingAlign to) { hidingAlign = to; }
    void SetParent(Engine::SceneObject* to);

    Engine::Ref<Engine::SceneObject> SceneObject() const { return sceneObject; }
    Engine::RectTransform* Transform() const { return sceneObject ? sceneObject->GetRect() : nullptr; }
    /// Asked to show, and not yet to hide.
    bool Showed() const { return showed; }

    virtual std::vector<std::string> GetIdsToLoad();
    /// Does nothing when it is shown already.
    virtual void Show(float duration);
    virtual void Appear(float duration);
    virtual void OnAppearComplete();
    virtual void SetMouseListening(bool on) { mouseListening = on; }
    virtual void SetKeysListening(bool on);
    virtual void Hide(float duration);
    virtual void Disappear(float duration);
    virtual void OnDisappearComplete();
    virtual void CreateSceneObject();
    virtual void OnBackKeyClick() {}

protected:
    /// Another look from now on. A view that is there is made anew, hidden: an Appear must follow.
    void SetPrefab(std::string_view name);
    std::string prefabName, textsFileName;
    Engine::Ref<Engine::SceneObject> parent;
    // Measured from the anchors: a panel keeps to its edge whatever becomes of the screen.
    Engine::Vec2 ShowedPosition() const { return ownPosition + showedPositionOffset; }
    Engine::Vec2 HiddenPosition() const;
    PanelHidingAlign hidingAlign = PanelHidingAlign::Auto;
    bool mouseListening = false;

private:
    void Slide(Engine::Vec2 to, float duration, EaseType ease, Engine::Call<void()> onComplete);
    void StopSlide();
    void OnMoved();

    Engine::Vec2 ownPosition, showedPositionOffset;  // as the template has it
    Engine::Ref<Engine::SceneObject> sceneObject;
    OwnTween tween;
    bool showed = false;
};

}  // namespace Games
