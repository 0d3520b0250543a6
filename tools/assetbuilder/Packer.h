#pragma once

#include <vector>

// Places rectangles on a page, each as high up as it fits. Best given the tallest first.
class Packer {
public:
    Packer(int width, int height) : free{{0, 0, width, height}} {}

    // False if the page has no room left for it.
    bool Add(int w, int h, int& x, int& y);
    int UsedHeight() const { return used; }

private:
    struct Room {
        int Left, Top, Right, Bottom;
        bool Holds(const Room& r) const {
            return Left <= r.Left && Top <= r.Top && Right >= r.Right && Bottom >= r.Bottom;
        }
    };
    int used = 0;
    std::vector<Room> free;  // the largest rectangles without anything in them; they overlap
};
