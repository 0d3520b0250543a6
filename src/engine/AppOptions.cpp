#include "engine/App.h"
#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace Engine {

template <class T> static bool ReadNumber(std::string_view text, T& to) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
    return error == std::errc() && end == text.data() + text.size();
}
static bool ReadSize(std::string_view text, Vec2& to) {
    auto x = text.find('x');
    int width = 0, height = 0;
    if (x == text.npos || !ReadNumber(text.substr(0, x), width) || !ReadNumber(text.substr(x + 1), height))
        return false;
    to = {float(width), float(height)};
    return width >= 16 && height >= 16 && width <= 8192 && height <= 8192;
}

namespace {

struct Argument {
    const char* name;
    const char* value;  // none for a switch
    const char* help;
    bool (*read)(AppOptions&, std::string_view);
};

}  // namespace

constexpr Argument arguments[] = {
#if GLINTMERE_DRIVE
    {"--drive", "FILE|-", "play by a script, a JSON object a line",
        [](AppOptions& o, std::string_view v) { return o.driven = true, o.script = v, !v.empty(); }},
    {"--headless", nullptr, "with --drive: without pictures and sound",
        [](AppOptions& o, std::string_view) { return o.headless = true; }},
    {"--fps", "60", "with --drive: frames in a second of game time",
        [](AppOptions& o, std::string_view v) {
            char* end = nullptr;
            const std::string text(v);
            o.frameRate = std::strtof(text.c_str(), &end);  // phones' libraries have no std::from_chars for it
            return !*end && o.frameRate >= 1 && o.frameRate <= 1000;
        }},
    {"--seed", "N", "start of the random numbers",
        [](AppOptions& o, std::string_view v) { return o.seeded = true, ReadNumber(v, o.seed); }},
    {"--time", "SECONDS", "with --drive: the device's clock, since 1970",
        [](AppOptions& o, std::string_view v) { return ReadNumber(v, o.utc); }},
    {"--level", "N|FILE", "start with this level",
        [](AppOptions& o, std::string_view v) { return o.level = v, !v.empty(); }},
    {"--sound", "FILE.wav", "record what is heard",
        [](AppOptions& o, std::string_view v) { return o.soundFile = v, !v.empty(); }},
    {"--cheats", nullptr, "with debug buttons", [](AppOptions& o, std::string_view) { return o.cheats = true; }},
    {"--show", "NAMES", "show templates, clips, particle effects or sprites by themselves: a,b,c",
        [](AppOptions& o, std::string_view v) { return o.show = v, !v.empty(); }},
#endif
    {"--size", "1080x1920", "size of the picture",
        [](AppOptions& o, std::string_view v) { return ReadSize(v, o.size); }},
    {"--data", "DIR", "folder of the player's files",
        [](AppOptions& o, std::string_view v) { return o.data = v, !v.empty(); }},
    {"--language", "ru|en", "instead of the device's",
        [](AppOptions& o, std::string_view v) { return o.language = v, v.size() == 2; }},
};

static void Explain(std::FILE* to) {
    std::fputs("Glintmere takes:\n", to);
    for (const Argument& a : arguments) {
        std::string name = a.value ? std::string(a.name) + ' ' + a.value : a.name;
        std::fprintf(to, "  %-20s %s\n", name.c_str(), a.help);
    }
}

bool AppOptions::Read(int argc, char** argv) {
    for (int i = 1; i < argc; i++) {
        const Argument* found = nullptr;
        for (const Argument& a : arguments)
            if (!std::strcmp(a.name, argv[i])) found = &a;
        if (!found) {
            if (!std::strcmp(argv[i], "--help")) {
                Explain(stdout);
                std::exit(0);
            }
            std::fprintf(stderr, "%s: unknown\n", argv[i]);
            Explain(stderr);
            return false;
        }
        const char* value = !found->value ? "" : i + 1 < argc ? argv[++i] : "";
        if (!found->read(*this, value)) {
            std::fprintf(stderr, "%s takes %s, not \"%s\"\n", found->name, found->value, value);
            return false;
        }
    }
    if (headless && !driven) std::fputs("--headless needs a script: --drive FILE\n", stderr);
    return driven || !headless;
}

}  // namespace Engine
