#pragma once

#include <vector>

// Places rectangles on a page, each as high up as it fits. Best given the tallest first.
class Packer {
public:
    Packer(int width, int height) : width(width), height(height), skyline{{0, 0, width}} {}

    // False if the page has no room left for it.
    bool Add(int w, int h, int& x, int& y);
    int UsedHeight() const { return used; }

private:
    struct Step {
        int X, Y, Width;
    };
    int width, height, used = 0;
    std::vector<Step> skyline;  // the lower edge of what is placed, from the left
};
