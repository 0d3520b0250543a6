#include "OggFile.h"

#include <vorbis/vorbisenc.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>
#include <stdexcept>

namespace Soundmaker {

std::string EncodeOgg(const std::vector<Wave>& channels, double quality) {
    std::string file;

    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, long(channels.size()), long(SampleRate), float(quality)))
        throw std::runtime_error("the encoder refuses a sound");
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
        file.append(reinterpret_cast<char*>(page.header), std::size_t(page.header_len));
        file.append(reinterpret_cast<char*>(page.body), std::size_t(page.body_len));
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

    const std::size_t length = channels[0].size();
    for (std::size_t done = 0; done < length;) {
        const std::size_t count = std::min<std::size_t>(1024, length - done);
        float** buffer = vorbis_analysis_buffer(&state, int(count));
        for (std::size_t c = 0; c < channels.size(); ++c) std::copy_n(&channels[c][done], count, buffer[c]);
        vorbis_analysis_wrote(&state, int(count));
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
    return file;
}

std::vector<Wave> DecodeOgg(const std::string& file) {
    std::FILE* data = fmemopen(const_cast<char*>(file.data()), file.size(), "rb");
    OggVorbis_File vorbis;
    if (!data || ov_open(data, &vorbis, nullptr, 0)) {
        if (data) std::fclose(data);
        throw std::runtime_error("a sound can't be read");
    }
    std::vector<Wave> channels(std::size_t(ov_info(&vorbis, -1)->channels));
    float** samples;
    int section;
    long count;
    while ((count = ov_read_float(&vorbis, &samples, 4096, &section)) > 0)
        for (std::size_t c = 0; c < channels.size(); ++c)
            channels[c].insert(channels[c].end(), samples[c], samples[c] + count);
    ov_clear(&vorbis);
    if (count < 0) throw std::runtime_error("a sound is damaged");
    return channels;
}

}  // namespace Soundmaker
