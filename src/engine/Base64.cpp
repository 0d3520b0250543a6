#include "engine/Base64.h"
#include <openssl/evp.h>
#include <stdexcept>

namespace Engine {

std::string Base64::Encode(std::string_view data) {
    std::string text((data.size() + 2) / 3 * 4 + 1, '\0');
    int size = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
        reinterpret_cast<const unsigned char*>(data.data()), int(data.size()));
    text.resize(size);
    return text;
}

std::string Base64::Decode(std::string_view text) {
    std::string data(text.size() / 4 * 3 + 3, '\0');
    int size = text.size() % 4 ? -1
                               : EVP_DecodeBlock(reinterpret_cast<unsigned char*>(data.data()),
                                     reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    if (size < 0) throw std::runtime_error("this is no Base64");
    data.resize(size - text.ends_with('=') - text.ends_with("=="));
    return data;
}

}  // namespace Engine
