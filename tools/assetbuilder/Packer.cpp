/*
 * Keeps the empty space of a page as overlapping rectangles and puts each new one in the top left
 * corner of the highest room that is large enough, the leftmost among equals. Every room it
 * touches is then replaced by the strips around it.
 */
#include "Packer.h"

#include <algorithm>
#include <tuple>

bool Packer::Add(int w, int h, int& x, int& y) {
    const Room* best = nullptr;
    for (const Room& room : free)
        if (room.Right - room.Left >= w && room.Bottom - room.Top >= h &&
            (!best || std::tie(room.Top, room.Left) < std::tie(best->Top, best->Left)))
            best = &room;
    if (!best) return false;
    x = best->Left, y = best->Top;
    const int right = x + w, bottom = y + h;
    used = std::max(used, bottom);

    // What is left of each room beside, above and below the new one.
    std::vector<Room> left;
    for (const Room& r : free) {
        if (x >= r.Right || right <= r.Left || y >= r.Bottom || bottom <= r.Top) {
            left.push_back(r);
            continue;
        }
        if (x > r.Left) left.push_back({r.Left, r.Top, x, r.Bottom});
        if (right < r.Right) left.push_back({right, r.Top, r.Right, r.Bottom});
        if (y > r.Top) left.push_back({r.Left, r.Top, r.Right, y});
        if (bottom < r.Bottom) left.push_back({r.Left, bottom, r.Right, r.Bottom});
    }
    free.clear();
    // A strip inside another adds nothing. Of two equal strips the one with the lower index stays,
    // so they don't remove each other.
    for (std::size_t i = 0; i < left.size(); ++i) {
        bool needed = true;
        for (std::size_t k = 0; k < left.size() && needed; ++k)
            needed = k == i || !left[k].Holds(left[i]) || (left[i].Holds(left[k]) && i < k);
        if (needed) free.push_back(left[i]);
    }
    return true;
}
