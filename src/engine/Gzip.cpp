#include "engine/Gzip.h"
#include <stdexcept>
#include <zlib.h>

namespace Engine {

constexpr int GzipFormat = 15 + 16;

static z_stream Reading(std::string_view data) {
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(data.data()));
    stream.avail_in = uInt(data.size());
    return stream;
}

std::string Gzip::Pack(std::string_view data) {
    z_stream stream = Reading(data);
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipFormat, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("gzip: out of memory");
    std::string packed(deflateBound(&stream, stream.avail_in), '\0');
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = uInt(packed.size());
    int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("gzip: packing failed");
    return packed;
}

std::string Gzip::Unpack(std::string_view data, std::size_t maxSize) {
    struct Inflation : z_stream {
        ~Inflation() { inflateEnd(this); }
    } stream{Reading(data)};
    if (inflateInit2(&stream, GzipFormat) != Z_OK) throw std::runtime_error("gzip: out of memory");
    std::string text;
    char part[32 << 10];
    while (true) {
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof part;
        int result = inflate(&stream, Z_NO_FLUSH);
        text.append(part, sizeof part - stream.avail_out);
        if (text.size() > maxSize) throw std::runtime_error("gzip: the content is too large");
        if (result == Z_STREAM_END) {
            // Packed files may stand one after another.
            if (!IsPacked({reinterpret_cast<char*>(stream.next_in), stream.avail_in})) return text;
            inflateReset(&stream);
        } else if (result != Z_OK) {
            throw std::runtime_error(std::string("gzip: ") + (stream.msg ? stream.msg : "the data is cut off"));
        }
    }
}

}  // namespace Engine
