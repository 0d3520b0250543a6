#pragma once
#include <string>

namespace Engine {

/// A stage for whoever draws and animates: shows templates, clips and particle effects by themselves, again and again.
class Show {
public:
    /// Names with commas between stand side by side.
    static void Start(const std::string& names);
};

}  // namespace Engine
