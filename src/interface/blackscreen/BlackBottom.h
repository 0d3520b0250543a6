#pragma once
#include "interface/blackscreen/DarkScreen.h"

namespace Games {

/// A dark screen that nobody touches. Pooled: Create, Show, Hide, Kill.
class BlackBottom : public DarkScreen {
public:
    BlackBottom() : DarkScreen("BlackBottom") { color = {5 / 255.f, 5 / 255.f, 30 / 255.f, 1}; }
    static BlackBottom* Create();
    void Kill();
};

}  // namespace Games
