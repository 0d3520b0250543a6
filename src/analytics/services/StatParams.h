#pragma once
#include "engine/Json.h"
#include <iterator>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

struct StatParam {
    std::string Key;
    Engine::Json Value;

    template <class T> StatParam(std::string_view key, const T& value) : Key(key), Value(value) {}
};

/// What an event carries: in order, and a key may stand twice.
using StatParams = std::vector<StatParam>;

inline StatParams operator+(StatParams all, StatParams more) {
    all.insert(all.end(), std::make_move_iterator(more.begin()), std::make_move_iterator(more.end()));
    return all;
}

}  // namespace Games
