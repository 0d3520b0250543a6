#pragma once

namespace Games {

/// What fades in and out with the overlay of a tutorial.
class ITransparent {
public:
    virtual ~ITransparent() = default;
    virtual void SetTransparency(float alpha) = 0;
    /// Its alpha when it is fully there.
    virtual float GetTransparency() const = 0;
};

}  // namespace Games
