#include "engine/DrawList.h"
#include "engine/Static.h"
#include <vector>

namespace Engine {

namespace {
struct Lists {
    std::vector<Renderer*> renderers;
    std::vector<SpriteMask*> masks;
};
Static<Lists> lists;
}  // namespace

void DrawList::Add(Renderer* renderer) {
    renderer->listPlace = static_cast<int>(lists->renderers.size());
    lists->renderers.push_back(renderer);
}
void DrawList::Remove(Renderer* renderer) {
    auto& all = lists->renderers;
    int place = std::exchange(renderer->listPlace, -1);
    if (place < 0) return;
    all[place] = all.back();
    all[place]->listPlace = place;
    all.pop_back();
    renderer->listPlace = -1;
}
void DrawList::Add(SpriteMask* mask) { lists->masks.push_back(mask); }
void DrawList::Remove(SpriteMask* mask) { std::erase(lists->masks, mask); }

}  // namespace Engine
