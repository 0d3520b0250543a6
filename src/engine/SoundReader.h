#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <string_view>

namespace Engine {

/// Decodes an Ogg Vorbis file that lies in memory. The memory must outlast the reader. Gives two channels always:
/// mixers play those as they are, but place a single one in the room and make it quieter.
class SoundReader {
public:
    explicit SoundReader(std::string_view data);
    ~SoundReader();

    bool IsGood() const { return file != nullptr; }
    int GetRate() const { return rate; }
    /// In pairs of samples.
    std::int64_t GetLength() const;
    void Seek(std::int64_t pair);
    /// Fills up to `count` pairs; gives how many, fewer only at the end. A looping one never ends.
    int Read(std::int16_t* to, int count, bool looping);

private:
    struct File;
    std::unique_ptr<File> file;
    int channels = 0, rate = 0;
};

}  // namespace Engine
