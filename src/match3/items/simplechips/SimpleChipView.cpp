/*
 * Picks a simple chip's clip by colour and purpose from a table built once out of the item
 * settings.
 */
#include "match3/items/simplechips/SimpleChipView.h"
#include "match3/board/ItemsSettings.h"

namespace Games {

static constexpr int ColorsNum = 5;

/// The clips of all view strings in all colours, looked up once.
struct ChipClips {
    // Colours count from 1, so column 0 stays null; that is what FindClip gives after Clear.
    const Engine::Clip* clips[3][ColorsNum + 1]{};
    ChipClips() {
        for (int string : {0, 1, 2})
            for (int color = 1; color <= ColorsNum; color++) {
                std::string name = ItemsViewsSettings::Get(ItemType::SimpleChip).GetString(string);
                // A name without the placeholder stays as it is, and all colours then share one
                // clip.
                if (auto at = name.find("[COLOR]"); at != name.npos) name.replace(at, 7, std::to_string(color));
                clips[string][color] = Engine::Clip::Find(name);
            }
    }
};
static Engine::Static<ChipClips> chipClips;

const Engine::Clip* SimpleChipView::FindClip(int string) const { return chipClips->clips[string][Color]; }

void SimpleChipView::SetColor(int color) {
    bool known = color >= 1 && color <= ColorsNum;
    SetAlpha(known ? 1 : .25f);
    // Keeps FindClip inside the table: colour 6, say, borrows the clips of colour 3.
    Color = known ? color : 3;
    SetAnim(FindClip(0));
}

void SimpleChipView::Clear() {
    Color = 0;
    if (SceneTransform) SceneTransform->SetLocalScale(1);
    SwfView::Clear();
}

}  // namespace Games
