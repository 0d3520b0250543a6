#include "store/VideoAdvertiseManager.h"
#include "foundation/utils/DictUtils.h"

namespace Games {

void VideoAdvertiseManager::Clear()
{
    status = VideoAdvertiseStatus::Available;
    videos = Engine::Json::Object();
}

void VideoAdvertiseManager::ReadStates(const Engine::Json& data)
{
    Clear();
    if (data.IsNull()) return;
    status = static_cast<VideoAdvertiseStatus>(DictUtils::ReadInt(data, "status"));
    if (data["videos"].IsObject()) videos = data["videos"];
}

Engine::Json VideoAdvertiseManager::GetStates() const
{
    return Engine::Json::Object().Set("status", static_cast<int>(status)).Set("videos", videos);
}

void VideoAdvertiseManager::SetStatus(VideoAdvertiseStatus to)
{
    status = to;
    OnChangeListeners();
}

}  // namespace Games
