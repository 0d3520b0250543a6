#pragma once
#include "engine/Web.h"

namespace Games {

/// Tells whether a signed answer comes from the game's server, unchanged.
class GameResponseSecurity {
public:
    /// Over the answer without white space, and its time.
    static std::string CalcSignature(const Engine::WebRequest& answered);
    static bool CheckSignature(const Engine::WebRequest& answered);
};

}  // namespace Games
