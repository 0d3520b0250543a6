/*
 * Picks the items of a reward that are to be shown and spreads them over the places of up to two
 * template rows. One iterator runs through both rows, so the second goes on where the first
 * stopped.
 */
#include "interface/icons/RewardRows.h"
#include "engine/Canvas.h"
#include "engine/Text.h"
#include "wealth/rewards/Reward.h"
#include <algorithm>

namespace Games {

std::vector<const RewardItem*> RewardRows::Choose(const Reward& reward) {
    std::vector<const RewardItem*> items;
    for (const auto& item : reward.Items)
        if (item->ShownInShop() || item->Type == RewardType::Coins) items.push_back(item.get());
    return items;
}

std::vector<Engine::SceneObject*> RewardRows::Fill(
    Engine::SceneObject* rows, const std::vector<const RewardItem*>& items, std::size_t inRow) {
    std::vector<Engine::SceneObject*> pictures;
    auto item = items.begin();
    for (const char* row : {"Slots1", "Slots2"}) {
        Engine::SceneObject* line = rows->Find(row);
        if (!line) continue;
        // A row for which no items are left is hidden as a whole.
        line->SetActive(item != items.end());
        // A template may hold fewer places than the offer needs; more are made like its first two.
        Engine::SceneObject* rewards = line->Need("Rewards");
        const int needed = int(std::min(inRow, std::size_t(items.end() - item)));
        // Clones take turns: with 2 places and 4 needed, the third copies child 0 and the fourth
        // child 1. A single place is copied for the second and third, and a row without places
        // stays empty.
        for (int places = rewards->GetChildCount(); places > 0 && places < needed; places++)
            rewards->GetChild(places % std::min(places, 2))->Clone(rewards);
        std::size_t place = 0;
        for (Engine::SceneObject* icon : rewards->GetChildren()) {
            // Places beyond the items or beyond inRow are hidden. Five items at four in a row give
            // four pictures, then one.
            const bool shown = item != items.end() && place++ < inRow;
            icon->SetActive(shown);
            if (!shown) continue;
            icon->Need<Engine::Image>("Icon")->SetSprite((*item)->GetShopIconTexture());
            icon->Need<Engine::Text>("Text")->SetText((*item)->GetIconText());
            if (Engine::SceneObject* endless = icon->Find("IconInfin"))
                endless->SetActive((*item)->Type == RewardType::PrestartBoosterInfin);
            pictures.push_back(icon);
            ++item;
        }
    }
    // Picture i belongs to item i; items that found no room have no picture, so this list may be
    // the shorter one.
    return pictures;
}

}  // namespace Games
