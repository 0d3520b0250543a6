#pragma once
#include "interface/bars/FillBar.h"
#include "interface/buttons/YarButton.h"

namespace Games {

/// Tells how far a quest has come: a number, a bar, and a mark when something waits.
class BtnQuests : public YarButton {
public:
    void Init() override;
    void SetMarkVisible(bool on) { mark->SetActive(on); }
    void SetProgress(int to);
    void SetLimit(int to);
    /// Where rewards fly to.
    Engine::SceneObject* GetRewardIconTarget() const { return mark->GetParent()->GetParent(); }

    BtnQuests() = default;
    BtnQuests(const BtnQuests& o) : YarButton(o) {}

private:
    void Redraw();
    Engine::Ref<Engine::SceneObject> mark;
    Engine::Ref<Engine::Text> counter;
    FillBar progressBar;
    int progress = 0, limit = 0;
};

}  // namespace Games
