#include "locations/HelpTypeChooser.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/Random.h"
#include "store/PurchasesManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

HelpTypeChooser::Decision HelpTypeChooser::Decide(const Player& p, float chance) {
    auto either = [chance](float share, HelpType first, HelpType second) { return chance <= share ? first : second; };
    const int attempt = p.Attempts + 1;

    if (p.LastPurchaseLevel >= 1 && p.LevelNumber >= p.LastPurchaseLevel && p.LevelNumber <= p.LastPurchaseLevel + 2)
        return {11001, HelpType::Good};
    if (p.Setting11002) {
        if (p.LosesTotal == 0) return {11002, *p.Setting11002};
        if (p.LosesTotal == 1 && attempt == 2) return {11003, HelpType::Good};
    }
    if (p.Setting11004) return {11004, *p.Setting11004};
    if (attempt == 1) return {11005, HelpType::Good};
    if (p.HardLevel) {
        if (attempt <= 4) return {11006, either(.6f, HelpType::Bad, HelpType::Curve)};
        if (attempt == 5) return {11007, HelpType::Curve};
        if (attempt < 20) return {11008, either(.3f, HelpType::None, HelpType::Curve)};
        return {11009, either(.3f, HelpType::None, HelpType::Good)};
    }
    if (p.Coins < 900) return {11010, either(.5f, HelpType::Curve, HelpType::Good)};
    return {p.Coins < 3000 ? 11011 : 11012, either(.1f, HelpType::None, HelpType::Curve)};
}

static std::optional<HelpType> FindSetting(int node) {
    const HelpSetting* setting = Game::Levels->Settings().GetHelpSetting(node);
    if (!setting || (setting->Access && !setting->Access->IsEnabled())) return {};
    return setting->HelpType;
}

HelpType HelpTypeChooser::Choose(int levelNumber) {
    const LevelsManager& levels = *Game::Levels;
    if ((levels.ExtAccess() && !levels.ExtAccess()->IsEnabled()) || !levels.Settings().UseLevelAdj)
        return HelpType::None;
    const LevelSettings* level = levels.Settings().Find(levelNumber);
    const Player player{.LevelNumber = levelNumber,
        .Attempts = levels.GetAttempts(levelNumber),
        .LosesTotal = levels.LosesTotal(),
        .LastPurchaseLevel = Game::Purchases->LastPurchaseLevel(),
        .Coins = Game::Coins->Count(),
        .HardLevel = level && level->Sand == 1,
        .Setting11002 = FindSetting(11002),
        .Setting11004 = FindSetting(11004)};
    const Decision decision = Decide(player, Engine::Random::Value());
    Game::Statistics->TrackHelpMode(
        decision.Node, 0, player.HardLevel, levelNumber, player.Attempts + 1, int(decision.Type));
    return decision.Type;
}

}  // namespace Games
