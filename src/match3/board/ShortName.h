#pragma once
#include <cstdarg>
#include <cstdio>
#include <string_view>

namespace Games {

/// The name of a clip or an effect that differs by power or colour, made without allocating.
class ShortName {
public:
    [[gnu::format(printf, 2, 3)]] explicit ShortName(const char* format, ...) {
        va_list values;
        va_start(values, format);
        std::vsnprintf(text, sizeof text, format, values);
        va_end(values);
    }
    operator std::string_view() const { return text; }

private:
    char text[48];
};

}  // namespace Games
