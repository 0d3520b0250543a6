/*
 * Turns values into text, puts them into numbered templates and sends finished lines to stderr and
 * to one listener. A single mutex covers both outputs and the change of listener, while the
 * counter and the printed level are atomics that need no lock. The listener runs with the mutex
 * held, so it must not write to the log or call Listen itself.
 */
#include "engine/Log.h"
#include <atomic>
#include <charconv>
#include <cstdio>
#include <mutex>

namespace Engine {

std::string ToText(std::string_view v) { return std::string(v); }
std::string ToText(bool v) { return v ? "true" : "false"; }
std::string ToText(long long v) { return std::to_string(v); }
std::string ToText(unsigned long long v) { return std::to_string(v); }

template <class T> static std::string NumberText(T v) {
    char text[64];
    // to_chars writes no terminating zero; its end pointer bounds the text.
    return std::string(text, std::to_chars(text, text + sizeof text, v).ptr);
}

namespace {

// The log outlives the game: it isn't emptied with it.
std::mutex guard;
Call<void(LogLevel, const std::string&)> hearing;
std::atomic<int> exceptions = 0;
std::atomic<LogLevel> printed = LogLevel::Info;

}  // namespace

std::string ToText(double v) { return NumberText(v); }
std::string ToText(float v) { return NumberText(v); }

std::string FormatList(std::string_view text, std::initializer_list<std::string> values) {
    std::string result;
    for (std::size_t i = 0; i < text.size(); i++) {
        std::size_t number = 0;
        if (text[i] == '{') {
            auto [end, error] = std::from_chars(text.data() + i + 1, text.data() + text.size(), number);
            std::size_t close = text.find('}', i);
            // The search for '}' comes before reading *end: digits stop at that brace at the
            // latest, so end stays within the text. "{0:G}" stops at ':' and is replaced up to the
            // brace; "{2}" with two values is copied as it stands.
            if (error == std::errc() && close != text.npos && (*end == '}' || *end == ':') && number < values.size()) {
                result += values.begin()[number];
                i = close;
                continue;
            }
        }
        result += text[i];
    }
    return result;
}

void Log::Write(LogLevel level, const std::string& line) {
    static constexpr const char* names[] = {"error", "exception", "warning", "info"};
    // Counted before the level is compared, so exceptions that aren't printed count too.
    if (level == LogLevel::Exception) exceptions++;
    std::lock_guard lock(guard);
    if (level <= printed) std::fprintf(stderr, "%s: %s\n", names[int(level)], line.c_str());
    if (hearing) hearing(level, line);
}

void Log::Exception(std::exception_ptr e) {
    try {
        std::rethrow_exception(e);
    } catch (const std::exception& known) {
        Exception(known);
    } catch (...) {
        Write(LogLevel::Exception, "unknown exception");
    }
}

void Log::Listen(Call<void(LogLevel, const std::string&)> listener) {
    std::lock_guard lock(guard);
    hearing = std::move(listener);
}
void Log::SetPrinted(LogLevel level) { printed = level; }
int Log::ExceptionsCount() { return exceptions; }

}  // namespace Engine
