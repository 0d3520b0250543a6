#pragma once

namespace Games {

/// Marks items that hide what lies below them.
class ICamouflaged {
protected:
    virtual ~ICamouflaged() = default;
};

}  // namespace Games
