#pragma once
#include "locations/Location.h"
#include <memory>

namespace Games {

/// Makes locations. Each kind adds itself in its own source file:
///     static LocationsFactory::Kind<Homescreen> kind(LocationId::Homescreen);
class LocationsFactory {
public:
    using Maker = std::unique_ptr<Location> (*)(LocationId);
    /// Throws for an id that nobody makes.
    static std::unique_ptr<Location> Create(LocationId id);

    template <class T> struct Kind {
        explicit Kind(LocationId id) {
            Add(id, [](LocationId made) -> std::unique_ptr<Location> { return std::make_unique<T>(made); });
        }
    };

private:
    static void Add(LocationId id, Maker maker);
};

}  // namespace Games
