#pragma once

namespace Games {

/// Stock of the boosters that are chosen before a level.
class PrestartBoostersManager {
public:

};

}  // namespace Games
