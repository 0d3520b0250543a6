/*
 * Feeds vorbisfile from memory and hands out 16-bit sound in two channels. File joins the bytes,
 * the read position and the decoder, and its static functions are the callbacks through which the
 * decoder reads and seeks. The constructor drops File when the data can't be used; GetLength, Seek
 * and Read go through it unchecked, so ask IsGood first.
 */
#include "engine/SoundReader.h"
#include <algorithm>
#include <cstdio>
#include <cstring>
#include <vorbis/vorbisfile.h>

namespace Engine {

struct SoundReader::File {
    std::string_view data;
    std::size_t at = 0;
    OggVorbis_File vorbis{};

    ~File() { ov_clear(&vorbis); }

    static std::size_t Read(void* to, std::size_t size, std::size_t count, void* self) {
        auto& file = *static_cast<File*>(self);
        // Stops at the end of the data; from there on 0 items tell the decoder that the file is
        // over.
        std::size_t bytes = std::min(size * count, file.data.size() - file.at);
        std::memcpy(to, file.data.data() + file.at, bytes);
        file.at += bytes;
        return size ? bytes / size : 0;
    }
    static int Seek(void* self, ogg_int64_t offset, int from) {
        auto& file = *static_cast<File*>(self);
        ogg_int64_t size = ogg_int64_t(file.data.size());
        ogg_int64_t to = offset + (from == SEEK_CUR ? ogg_int64_t(file.at) : from == SEEK_END ? size : 0);
        // The very end is a valid position: the decoder goes there to learn the length.
        if (to < 0 || to > size) return -1;
        file.at = std::size_t(to);
        return 0;
    }
    static long Tell(void* self) { return long(static_cast<File*>(self)->at); }
};

// The decoder keeps the address of File for its callbacks, so File lives on the heap and must not
// move.
SoundReader::SoundReader(std::string_view data) : file(new File{data}) {
    if (ov_open_callbacks(file.get(), &file->vorbis, nullptr, 0, {File::Read, File::Seek, nullptr, File::Tell}) != 0) {
        file.reset();
        return;
    }
    vorbis_info* info = ov_info(&file->vorbis, -1);
    channels = info->channels;
    rate = int(info->rate);
    // Read can only widen one channel to two, so more are refused.
    if (channels > 2 || rate <= 0 || GetLength() <= 0) file.reset();
}

SoundReader::~SoundReader() = default;

std::int64_t SoundReader::GetLength() const { return ov_pcm_total(&file->vorbis, -1); }

void SoundReader::Seek(std::int64_t pair) { ov_pcm_seek(&file->vorbis, pair); }

int SoundReader::Read(std::int16_t* to, int count, bool looping) {
    int done = 0, emptyReads = 0;
    while (done < count) {
        std::int16_t* piece = to + done * 2;
        // In bytes. One channel asks for half of the room, as each sample is doubled afterwards.
        int wanted = (count - done) * channels * 2;
        long bytes = ov_read(&file->vorbis, reinterpret_cast<char*>(piece), wanted, 0, 2, 1, nullptr);
        // A gap in the data is not the end; reading goes on behind it.
        if (bytes == OV_HOLE) continue;
        if (bytes > 0) {
            int pairs = int(bytes) / (channels * 2);
            // Doubles in place from the back: a b c becomes a a b b c c. From the front, the first
            // a would overwrite b before it is read.
            for (int i = pairs; channels == 1 && i-- > 0;) piece[2 * i] = piece[2 * i + 1] = piece[i];
            done += pairs;
            emptyReads = 0;
        } else if (!looping || bytes < 0 || ++emptyReads > 1) {
            // Ends at an error even when looping, and at a second empty read in a row, where
            // rewinding again would go on forever.
            break;
        } else {
            Seek(0);
        }
    }
    return done;
}

}  // namespace Engine
