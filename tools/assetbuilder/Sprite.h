#pragma once

#include "Picture.h"

// One drawing, rendered and cut to what is visible. Sizes in design pixels are those of the SVG.
struct Sprite {
    fs::path File;
    std::string Name;
    std::string Svg;
    bool First = false;  // packed before others, so that what is drawn together shares a page
    double Density = 1;  // rendered pixels for one design pixel

    double SourceWidth = 0;
    double SourceHeight = 0;
    int Left = 0;  // the cut picture's place in the whole one, in rendered pixels
    int Top = 0;
    Picture Image;

    int Page = 0;
    int X = 0;
    int Y = 0;

    // From the cache if the file was drawn before. What can't be drawn is reported and becomes a marked placeholder,
    // and the answer is false.
    bool Draw(const fs::path& cache);
};
