#pragma once

namespace Games {

/// What the shop offers.
class ShopManager {
public:

};

}  // namespace Games
