#pragma once
#include <string_view>

namespace Games {

/// What the shop offers.
class ShopManager {
public:
    void ReadSettings(std::string_view json) {}
    void ReadUISettings(std::string_view json) {}
};

}  // namespace Games
