#pragma once
#include "engine/Text.h"
#include <cstdint>

namespace Games {

/// Writes seconds into a text: "1h 20m", or "01:20:05" in more detail.
class YarTimerView {
public:
    enum class TimeFormat { Standart, SemiDetailed };

    void Init(Engine::Text* text) { tmp = text; }
    bool Inited() const { return static_cast<bool>(tmp); }
    void SetTime(std::int64_t seconds);
    void SetText(std::string_view text);
    void SetTimeFormat(TimeFormat format) { typeFormatTime = format; }

private:
    Engine::Ref<Engine::Text> tmp;
    TimeFormat typeFormatTime = TimeFormat::Standart;
};

}  // namespace Games
