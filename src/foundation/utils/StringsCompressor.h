#pragma once
#include <string>
#include <string_view>

namespace Games {

/// Text to gzip and back.
class StringsCompressor {
public:
    /// Empty for an empty text.
    static std::string CompressString(std::string_view value);
    /// Throws when the data is no gzip. UTF-8, unless a byte-order mark says otherwise.
    static std::string DecompressString(std::string_view value);
};

}  // namespace Games
