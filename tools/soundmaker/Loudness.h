#pragma once

#include "Wave.h"

#include <vector>

namespace Soundmaker {

/// How loud the channels seem to the ear, in dB: the loudest stretch of `window` seconds after a
/// filter that hears as we do (that of broadcast loudness); 0 measures the whole length.
double Loudness(const std::vector<Wave>& channels, double window);

}  // namespace Soundmaker
