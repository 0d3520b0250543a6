#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string_view>

namespace Games {

/// The keyed hash SipHash-2-4.
class SipHash {
public:
    /// Throws std::invalid_argument unless the key has 16 bytes.
    explicit SipHash(std::string_view key);

    std::array<std::uint8_t, 16> Key() const;
    std::uint64_t Compute(std::string_view data) const;

private:
    std::uint64_t k0, k1;
};

}  // namespace Games
