#include "interface/bars/HorizontalFillBar.h"

namespace Games {

HorizontalFillBar::HorizontalFillBar(Engine::SceneObject* bar)
    : bar(bar), maxSize(bar ? bar->GetRect()->GetSize() : Engine::Vec2()) {}

void HorizontalFillBar::SetProgress(float to) {
    progress = to;
    if (!bar) return;
    bar->SetActive(to > .0001f);
    bar->GetRect()->SetSize({std::max(maxSize.x * to, MinSize), maxSize.y});
}

}  // namespace Games
