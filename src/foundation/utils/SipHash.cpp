/*
 * Hashes a byte string to 64 bits under a 16-byte key held as two words. Compute feeds the data in
 * words of eight bytes to a state of four words, then folds that state into one.
 */
#include "foundation/utils/SipHash.h"
#include <bit>
#include <stdexcept>

namespace Games {

// Reads up to eight bytes, lowest first, whatever the machine's own byte order; absent bytes count
// as zero.
static std::uint64_t Word(std::string_view bytes) {
    std::uint64_t word = 0;
    for (std::size_t i = 0; i < bytes.size(); i++) word |= std::uint64_t(std::uint8_t(bytes[i])) << 8 * i;
    return word;
}

SipHash::SipHash(std::string_view key) {
    if (key.size() != 16) throw std::invalid_argument("SipHash key must be exactly 128-bit long (16 bytes).");
    k0 = Word(key.substr(0, 8));
    k1 = Word(key.substr(8));
}

std::array<std::uint8_t, 16> SipHash::Key() const {
    std::array<std::uint8_t, 16> key;
    for (int i = 0; i < 16; i++) key[i] = std::uint8_t((i < 8 ? k0 : k1) >> 8 * (i % 8));
    return key;
}

std::uint64_t SipHash::Compute(std::string_view data) const {
    std::uint64_t v0 = k0 ^ 0x736f6d6570736575, v1 = k1 ^ 0x646f72616e646f6d, v2 = k0 ^ 0x6c7967656e657261,
                  v3 = k1 ^ 0x7465646279746573;
    auto mix = [&](int rounds) {
        while (rounds--) {
            v0 += v1, v1 = std::rotl(v1, 13) ^ v0, v0 = std::rotl(v0, 32);
            v2 += v3, v3 = std::rotl(v3, 16) ^ v2;
            v0 += v3, v3 = std::rotl(v3, 21) ^ v0;
            v2 += v1, v1 = std::rotl(v1, 17) ^ v2, v2 = std::rotl(v2, 32);
        }
    };
    auto add = [&](std::uint64_t word) {
        v3 ^= word;
        mix(2);
        v0 ^= word;
    };
    std::size_t whole = data.size() / 8 * 8;
    for (std::size_t i = 0; i < whole; i += 8) add(Word(data.substr(i, 8)));
    // The last word holds the 0 to 7 bytes left over, with the length's low byte on top: for 10
    // bytes, two data bytes and a 10.
    add(Word(data.substr(whole)) | std::uint64_t(data.size()) << 56);
    v2 ^= 0xff;
    mix(4);
    return v0 ^ v1 ^ v2 ^ v3;
}

}  // namespace Games
