#pragma once

namespace Games {

/// Stock of the tools that are used inside a level.
class BoostersManager {
public:

};

}  // namespace Games
