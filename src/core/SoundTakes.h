#pragma once
#include <map>
#include <random>
#include <string>
#include <string_view>

namespace Games {

/// What is heard often has several takes: NAME, NAME_2, NAME_3 …
class SoundTakes {
public:
    /// One by chance, never the same twice running.
    std::string Pick(std::string_view name);
    static bool IsTake(std::string_view clip, std::string_view name);

private:
    struct Takes {
        int count = 0, last = 0;  // from 0
    };
    std::map<std::string, Takes, std::less<>> takes;
    std::minstd_rand chance;  // its own, so that the board is the same with sounds and without
};

}  // namespace Games
