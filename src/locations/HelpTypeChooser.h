#pragma once
#include "core/HelpType.h"
#include <optional>

namespace Games {

/// Decides at a level's start how its difficulty is steered: by the player's history with it, by coins, and by chance.
class HelpTypeChooser {
public:
    struct Player {
        int LevelNumber = 1;
        int Attempts = 0;  // at this level, before this one
        int LosesTotal = 0;
        int LastPurchaseLevel = 0;  // 0 without a purchase
        int Coins = 0;
        bool HardLevel = false;
        // The configurable rules, when they are switched on.
        std::optional<HelpType> Setting11002, Setting11004;
    };
    struct Decision {
        int Node;  // which rule decided, for the analytics
        HelpType Type;
    };
    /// Asks the running game, and reports the decision.
    static HelpType Choose(int levelNumber);
    /// `chance` is drawn from 0 … 1.
    static Decision Decide(const Player& player, float chance);
};

}  // namespace Games
