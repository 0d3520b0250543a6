#pragma once
#include "engine/Fields.h"

namespace Games {

/// Reads and writes fields under their own names, which stand in `names` as in the list of arguments: "A, B".
template <class... T> void DescribeTimings(Engine::Fields& f, std::string_view names, T&... fields) {
    auto next = [&names] {
        std::string_view name = names.substr(0, names.find(','));
        names.remove_prefix(std::min(names.size(), name.size() + 2));
        return name;
    };
    (f(next(), fields), ...);
}

/// Several records read as one.
template <class... Records> struct TimingsOf : Records... {
    void Describe(Engine::Fields& f) { (Records::Describe(f), ...); }
};

}  // namespace Games

/// To stand last in a record of settings, with all its fields.
#define TIMINGS(...) \
    void Describe(Engine::Fields& f) { DescribeTimings(f, #__VA_ARGS__, __VA_ARGS__); }
