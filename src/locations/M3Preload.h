#pragma once
#include <string>
#include <vector>

namespace Games {

struct FieldJson;
class ParticlesManager;

/// Makes ready what a level will need, so that nothing has to be read or made while it is played.
class M3Preload {
public:
    /// View templates of the level's items and of what its emitters shoot; each once.
    static std::vector<std::string> GetItemsIds(const FieldJson& level);
    /// What every level needs.
    static std::vector<std::string> GetCommonItemsIds();
    /// Instances of the effects of the level's items. Each effect is made ready once while the game runs.
    void PreloadParticles(const FieldJson& level, ParticlesManager& particles);
    /// Chips and bonuses with their views: as many as long cascades have at a time.
    static void PreloadChips();
    void PreloadSounds();

private:
    std::vector<std::string> preloadedParticles;
    bool soundsPreloaded = false;
};

}  // namespace Games
