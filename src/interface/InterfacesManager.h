#pragma once
#include "interface/SafeArea.h"

namespace Games {

/// The canvases and what all interfaces share.
class InterfacesManager {
public:
    Games::SafeArea SafeArea;

    void Init() {}
};

}  // namespace Games
