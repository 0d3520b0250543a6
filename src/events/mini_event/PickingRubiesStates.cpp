#include "events/mini_event/PickingRubiesStates.h"
#include "core/ServerTime.h"
#include "foundation/utils/DictUtils.h"

namespace Games {

using Engine::Json;

PickingRubiesStates::PickingRubiesStates(YarEventSharedId sid, const Json& record)
    : YarEventStates(sid, record),
      StartedLevel(DictUtils::ReadCount(record, "started_level")),
      NumberOfCollected(DictUtils::ReadCount(record, "number_of_collected")),
      PopupDisplayTime(ServerTime::Read(record, "popup_display_time")),
      AcceptedRewardIds(DictUtils::ReadInts(record, "accepted_reward_ids")) {}

void PickingRubiesStates::ClearForStart() {
    YarEventStates::ClearForStart();
    StartedLevel = NumberOfCollected = 0;
    PopupDisplayTime = 0;
    AcceptedRewardIds.clear();
}

Json PickingRubiesStates::GetStates() const {
    Json record = YarEventStates::GetStates(), accepted = Json::Array();
    for (int id : AcceptedRewardIds) accepted.Add(id);
    record.Set("started_level", StartedLevel).Set("number_of_collected", NumberOfCollected);
    record.Set("popup_display_time", PopupDisplayTime).Set("accepted_reward_ids", accepted);
    return record;
}

}  // namespace Games
