#pragma once

namespace Games {

/// One-off changes of what older versions saved.
class MigrationsManager {
public:

};

}  // namespace Games
