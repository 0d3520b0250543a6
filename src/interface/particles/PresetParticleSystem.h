#pragma once
#include <utility>
#include <vector>

namespace Games {

/// Replaces the durations and start delays of an effect's systems, one entry for each in tree order.
/// An instance takes it when it is created and keeps it.
class PresetParticleSystem {
public:
    void SetDuration(std::vector<float> values) { Duration = std::move(values); }
    void SetStartDelay(std::vector<float> values) { StartDelay = std::move(values); }
    /// Makes all longer by that part of themselves; shorter when negative.
    void CuttingDuration(float value);

    std::vector<float> Duration, StartDelay;
};

}  // namespace Games
