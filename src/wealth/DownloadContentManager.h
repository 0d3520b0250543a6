#pragma once

namespace Games {

/// Levels that are downloaded later.
class DownloadContentManager {
public:

};

}  // namespace Games
