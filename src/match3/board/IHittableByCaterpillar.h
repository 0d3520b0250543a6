#pragma once

namespace Games {

struct Hitting;

/// An item that deals with a caterpillar's strike itself; others are hit as often as they have power.
class IHittableByCaterpillar {
public:
    virtual void HitByCaterpillar(const Hitting& hitting) = 0;

protected:
    ~IHittableByCaterpillar() = default;
};

}  // namespace Games
