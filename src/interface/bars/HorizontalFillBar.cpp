#include "interface/bars/HorizontalFillBar.h"

namespace Games {

HorizontalFillBar::HorizontalFillBar(Engine::SceneObject* bar)
    : bar(bar), MaxSize(bar ? bar->GetRect()->GetSize() : Engine::Vec2()) {}

void HorizontalFillBar::SetProgress(float to) {
    Progress = to;
    if (!bar) return;
    bar->SetActive(to > .0001f);
    bar->GetRect()->SetSize({std::max(MaxSize.x * to, MinSize), MaxSize.y});
}

}  // namespace Games
