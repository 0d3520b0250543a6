#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include "wealth/rewards/RewardItem.h"
#include <memory>
#include <vector>

namespace Games {

/// What was bought leaves the popup that showed it, and flies to where the player will find it: the panel that counts
/// it, its place in the popup that a level starts with, whose button waits for lives, the button of a tool in a level,
/// or else the home tab.
class BoughtFlights {
public:
    BoughtFlights();
    BoughtFlights(const BoughtFlights&) = delete;
    ~BoughtFlights();

private:
    struct Flight {
        Engine::Ref<Engine::SceneObject> view, target;
        std::unique_ptr<RewardItem> item;
        OwnTween tween;
    };
    void Fly(const RewardItem& item, Engine::Vec2 from);
    void Start(std::string_view view, const RewardItem& item, Engine::Vec2 from);
    static void Land(Flight& flight);
    std::vector<std::unique_ptr<Flight>> flights;
};

}  // namespace Games
