#pragma once

#include "Wave.h"

#include <filesystem>
#include <vector>

namespace Soundmaker {

/// Writes one or two channels as Ogg Vorbis; `quality` from 0 to 1. The same channels always give the same bytes.
void WriteOgg(const std::filesystem::path& file, const std::vector<Wave>& channels, double quality);

/// The channels of a file, as a player hears them.
std::vector<Wave> ReadOgg(const std::filesystem::path& file);

}  // namespace Soundmaker
