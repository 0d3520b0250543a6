#pragma once
#include "engine/Fields.h"
#include <vector>

namespace Games {

/// A drawn curve: points (x, y) by rising x, straight between them and level outside. Stands in settings as [[0, 1],
/// [1, 0]].
class Curve {
public:
    std::vector<Engine::Vec2> Points;
    float operator()(float x) const {
        if (Points.empty()) return 0;
        if (x <= Points[0].x) return Points[0].y;
        for (std::size_t i = 1; i < Points.size(); i++)
            if (x < Points[i].x) {
                auto [x0, y0] = Points[i - 1];
                return y0 + (Points[i].y - y0) * (x - x0) / (Points[i].x - x0);
            }
        return Points.back().y;
    }
};

}  // namespace Games
