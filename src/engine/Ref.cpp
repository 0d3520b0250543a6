#include "engine/Ref.h"
#include <stdexcept>
#include <string>
#include <vector>

namespace Engine {

namespace {

struct Place {
    Object* object = nullptr;
    std::uint32_t use = 1;
};
// Refs may be asked at any time, also after the scene is gone, so the table stays.
struct Table {
    std::vector<Place> places;  // the first stays empty: it is where a Ref to none points
    std::vector<std::uint32_t> free;
};
[[clang::no_destroy]] constinit Table table;

}  // namespace

Object::Object() {
    if (table.places.empty()) table.places.emplace_back();
    if (table.free.empty()) {
        handle.place = std::uint32_t(table.places.size());
        table.places.emplace_back();
    } else {
        handle.place = table.free.back();
        table.free.pop_back();
    }
    auto& place = table.places[handle.place];
    place.object = this;
    handle.use = place.use;
}

Object::~Object() { LeaveRefs(); }

void Object::LeaveRefs() {
    auto& place = table.places[handle.place];
    if (place.object != this) return;
    place.object = nullptr;
    place.use++;
    table.free.push_back(handle.place);
}

void Object::Miss(const char* function) {
    std::string kind = function;  // "… [T = Engine::Image]"
    if (auto at = kind.find("T = "); at != kind.npos) kind = kind.substr(at + 4, kind.rfind(']') - at - 4);
    throw std::runtime_error("A " + kind + " is missing: has a template lost it?");
}

Object* Object::Find(Handle handle) {
    if (!handle.place) return nullptr;
    const auto& place = table.places[handle.place];
    return place.use == handle.use ? place.object : nullptr;
}

}  // namespace Engine
