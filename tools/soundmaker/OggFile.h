#pragma once

#include "Wave.h"

#include <string>
#include <vector>

namespace Soundmaker {

/// One or two channels as an Ogg Vorbis file; `quality` from 0 to 1. The same channels always give the same bytes.
std::string EncodeOgg(const std::vector<Wave>& channels, double quality);

/// The channels of a file, as a player hears them.
std::vector<Wave> DecodeOgg(const std::string& file);

}  // namespace Soundmaker
