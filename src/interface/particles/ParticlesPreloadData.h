#pragma once
#include <string>

namespace Games {

/// An effect and how many of it are made in advance.
struct ParticlesPreloadData {
    std::string Name;
    int Amount = 0;
};

}  // namespace Games
