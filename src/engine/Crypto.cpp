/*
 * Computes an HMAC-SHA256 with OpenSSL and returns it as raw bytes, not as hex digits.
 */
#include "engine/Crypto.h"
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <stdexcept>

namespace Engine {

std::string Crypto::HmacSha256(std::string_view key, std::string_view data) {
    // Room for the longest digest; HMAC reports the size it used.
    std::string mac(EVP_MAX_MD_SIZE, 0);
    unsigned size = 0;
    if (!HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const unsigned char*>(data.data()),
            data.size(), reinterpret_cast<unsigned char*>(mac.data()), &size))
        throw std::runtime_error("HMAC failed");
    mac.resize(size);
    return mac;
}

}  // namespace Engine
