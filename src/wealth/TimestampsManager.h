#pragma once

namespace Games {

/// When things last happened.
class TimestampsManager {
public:

};

}  // namespace Games
