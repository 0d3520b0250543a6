#include "OggFile.h"

#include <vorbis/vorbisenc.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace Soundmaker {

void WriteOgg(const std::filesystem::path& file, const std::vector<Wave>& channels, double quality) {
    std::ofstream out(file, std::ios::binary);

    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(
            &info, static_cast<long>(channels.size()), static_cast<long>(SampleRate), static_cast<float>(quality)))
        throw std::runtime_error("the encoder refuses " + file.string());
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);

    ogg_page page;
    auto writePage = [&] {
        out.write(reinterpret_cast<char*>(page.header), page.header_len);
        out.write(reinterpret_cast<char*>(page.body), page.body_len);
    };
    auto writeReady = [&] {
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&state, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) writePage();
            }
        }
    };

    ogg_packet headers[3];
    vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
    for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
    while (ogg_stream_flush(&stream, &page)) writePage();

    const size_t length = channels[0].size();
    for (size_t done = 0; done < length;) {
        const size_t count = std::min<size_t>(1024, length - done);
        float** buffer = vorbis_analysis_buffer(&state, static_cast<int>(count));
        for (size_t c = 0; c < channels.size(); ++c) std::copy_n(&channels[c][done], count, buffer[c]);
        vorbis_analysis_wrote(&state, static_cast<int>(count));
        writeReady();
        done += count;
    }
    vorbis_analysis_wrote(&state, 0);
    writeReady();
    while (ogg_stream_flush(&stream, &page)) writePage();

    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    out.close();
    if (!out) throw std::runtime_error("can't write " + file.string());
}

std::vector<Wave> ReadOgg(const std::filesystem::path& file) {
    OggVorbis_File vorbis;
    if (ov_fopen(file.c_str(), &vorbis)) throw std::runtime_error("can't read " + file.string());
    std::vector<Wave> channels(static_cast<size_t>(ov_info(&vorbis, -1)->channels));
    float** samples;
    int section;
    long count;
    while ((count = ov_read_float(&vorbis, &samples, 4096, &section)) > 0)
        for (size_t c = 0; c < channels.size(); ++c)
            channels[c].insert(channels[c].end(), samples[c], samples[c] + count);
    ov_clear(&vorbis);
    if (count < 0) throw std::runtime_error("damaged: " + file.string());
    return channels;
}

}  // namespace Soundmaker
