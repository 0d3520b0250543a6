#pragma once
#include "engine/Call.h"
#include <string>
#include <string_view>

namespace Games {

class ResAssetsLoader {
public:
    /// Loads one text file for a reader, then tells how it went.
    static void Load(std::string_view id, Engine::Call<void(const std::string&)> reader,
        Engine::Call<void()> onComplete, Engine::Call<void()> onError);
};

}  // namespace Games
