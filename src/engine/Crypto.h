/*
 * Declares the keyed hash from which Device::GetId makes its id.
 */
#pragma once
#include <string>
#include <string_view>

namespace Engine {

class Crypto {
public:
    /// 32 bytes.
    static std::string HmacSha256(std::string_view key, std::string_view data);
};

}  // namespace Engine
