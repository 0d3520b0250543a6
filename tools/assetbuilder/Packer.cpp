#include "Packer.h"

#include <algorithm>

bool Packer::Add(int w, int h, int& x, int& y) {
    int best = -1, bestY = height - h + 1;
    for (size_t i = 0; i < skyline.size() && skyline[i].X + w <= width; ++i) {
        int top = 0;
        for (size_t k = i; k < skyline.size() && skyline[k].X < skyline[i].X + w; ++k)
            top = std::max(top, skyline[k].Y);
        if (top < bestY) best = int(i), bestY = top;
    }
    if (best < 0) return false;

    x = skyline[best].X, y = bestY;
    used = std::max(used, y + h);
    int end = x + w;
    auto step = skyline.insert(skyline.begin() + best, {x, y + h, w}) + 1;
    while (step != skyline.end() && step->X + step->Width <= end) step = skyline.erase(step);
    if (step != skyline.end() && step->X < end) {
        step->Width -= end - step->X;
        step->X = end;
    }
    return true;
}
