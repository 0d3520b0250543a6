#pragma once

namespace Games {

/// When to ask for a rating.
class AppRatingManager {
public:

};

}  // namespace Games
