#pragma once
#include "engine/Component.h"

namespace Games {

/// Keeps an object of the world as small as the view is narrow, so that its sides are never cut off.
class FitWidth : public Engine::Component {
public:
    /// Units of the world that must be seen.
    float Width = 10.8f;
    void Describe(Engine::Fields& f) override;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    void Fit();
};

}  // namespace Games
