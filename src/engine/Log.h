#pragma once
#include "engine/Call.h"
#include "engine/Enum.h"
#include <exception>
#include <initializer_list>
#include <string>
#include <string_view>

namespace Engine {

std::string ToText(std::string_view v);
inline std::string ToText(const char* v) { return v; }
std::string ToText(bool v);
std::string ToText(long long v);
std::string ToText(unsigned long long v);
/// The shortest text that reads back as the same number.
std::string ToText(double v);
std::string ToText(float v);
inline std::string ToText(int v) { return ToText(static_cast<long long>(v)); }
inline std::string ToText(long v) { return ToText(static_cast<long long>(v)); }
inline std::string ToText(unsigned v) { return ToText(static_cast<unsigned long long>(v)); }
inline std::string ToText(unsigned long v) { return ToText(static_cast<unsigned long long>(v)); }
template <class E>
    requires std::is_enum_v<E>
std::string ToText(E v) {
    return EnumName(v);
}

/// Puts the values into "{0}", "{1}" …; "{0:G}" does the same. A number without its value stays as it is.
std::string FormatList(std::string_view text, std::initializer_list<std::string> values);
template <class... A> std::string Format(std::string_view text, const A&... a) {
    return FormatList(text, {ToText(a)...});
}

enum class LogLevel { Error, Exception, Warning, Info };

/// The log: lines to stderr, and to whoever listens.
class Log {
public:
    template <class... A> static void Error(std::string_view text, const A&... a) {
        Write(LogLevel::Error, Format(text, a...));
    }
    template <class... A> static void Warning(std::string_view text, const A&... a) {
        Write(LogLevel::Warning, Format(text, a...));
    }
    template <class... A> static void Info(std::string_view text, const A&... a) {
        Write(LogLevel::Info, Format(text, a...));
    }
    static void Exception(const std::exception& e) { Write(LogLevel::Exception, e.what()); }
    static void Exception(std::exception_ptr e);

    static void Write(LogLevel level, const std::string& line);
    /// Hears every line, also those below the printed level. Tests expect lines by it; none to stop listening.
    static void Listen(Call<void(LogLevel, const std::string&)> listener);
    /// Prints lines up to this level; Info by default.
    static void SetPrinted(LogLevel level);
    /// Exceptions written since the start.
    static int ExceptionsCount();
};

}  // namespace Engine
