#include "core/Game.h"
#include "core/access/AccessShapes.h"
#include "foundation/utils/EnumUtils.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

using Engine::Json, Engine::Log;
using T = AccessType;

using AccessVideoAdvertiseLevelUse = AccessNumberOf<AccessType::VideoAdvertiseLevelUse, VideoAdvertisePlacementType>;
template <> int AccessVideoAdvertiseLevelUse::GetCurrentValue() const {
    return Game::VideoAdvertise->GetPlacementLvlUse(Id, Game::Levels->GetCurrLevelNumber());
}

class AccessVideoAdvertiseStatus : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    VideoAdvertiseStatus status = VideoAdvertiseStatus::Available;
};
using AccessVideoAdvertiseNotStatus = AccessNegated<AccessVideoAdvertiseStatus>;

bool AccessVideoAdvertiseStatus::TryInit(const Json& json) {
    std::string value = Read(json, "Value"), id = Read(json, "Id");
    if (!value.empty()) {
        status = EnumUtils::ToEnum<VideoAdvertiseStatus>(value);
        return true;
    }
    auto found = EnumUtils::TryParseAnyCase<VideoAdvertiseStatus>(id);
    if (found) status = *found;
    else Log::Error("AccessVideoAdvertiseStatus cant fields value ({0}) or id ({1})", value, id);
    return found.has_value();
}
bool AccessVideoAdvertiseStatus::IsEnabled() const { return Game::VideoAdvertise->Status() == status; }

static const AccessKinds kinds{
    {T::VideoAdvertiseLevelUse, New<AccessVideoAdvertiseLevelUse>},
    {T::VideoAdvertiseStatus, New<AccessVideoAdvertiseStatus>},
    {T::VideoAdvertiseNotStatus, New<AccessVideoAdvertiseNotStatus>},
};

}  // namespace Games
