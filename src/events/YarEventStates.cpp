#include "events/YarEventStates.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/state/GameStateSaver.h"
#include "engine/Log.h"
#include "foundation/utils/DictUtils.h"

namespace Games {

using Engine::Json;

YarEventStates::YarEventStates(YarEventSharedId sid, const Json& record)
    : SharedId(sid),
      Status(static_cast<YarEventStatus>(DictUtils::ReadInt(record, "status"))),
      StartTime(Game::ServerTime->ReadPeriod(record, "start_time")),
      EndTime(Game::ServerTime->ReadPeriod(record, "end_time")),
      NumOfStarts(DictUtils::ReadCount(record, "num_starts")),
      read(record) {}

void YarEventStates::ClearForStart() {
    Status = YarEventStatus::None;
    StartTime = EndTime = 0;
}

Json YarEventStates::GetStates() const {
    Json record = read.IsObject() ? read : Json::Object();
    record.Set("id", SharedId.EventId()).Set("event_type", int(SharedId.Type())).Set("status", int(Status));
    record.Set("start_time", StartTime).Set("end_time", EndTime).Set("num_starts", NumOfStarts);
    return record;
}

void YarEventStates::Save() { Game::Saver->MarkToSave(); }

bool YarEventStates::TryGetSharedId(const Json& record, YarEventSharedId& sid) {
    try {
        // Saves of old versions name the type otherwise.
        int type = DictUtils::ReadInt(record, record.Has("sale_type") ? "sale_type" : "event_type");
        sid = {static_cast<YarEventType>(type), DictUtils::ReadInt(record, "id")};
        return true;
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
        return false;
    }
}

}  // namespace Games
