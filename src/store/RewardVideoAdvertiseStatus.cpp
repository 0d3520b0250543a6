#include "core/Game.h"
#include "foundation/utils/EnumUtils.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/rewards/RewardItemFactory.h"

namespace Games {

class RewardVideoAdvertiseStatus : public RewardItem {
public:
    RewardVideoAdvertiseStatus() : RewardItem(RewardType::VideoAdvertiseStatus) {}
    VideoAdvertiseStatus Value = VideoAdvertiseStatus::Available;
    void Init(const Engine::Json& json) override;
    void Take() override;
    void Merge(const RewardItem& item) override { Value = static_cast<const RewardVideoAdvertiseStatus&>(item).Value; }
    std::unique_ptr<RewardItem> Clone() const override;
};

void RewardVideoAdvertiseStatus::Init(const Engine::Json& json) {
    Value = EnumUtils::ToEnum<VideoAdvertiseStatus>(json["Value"].Text());
}
void RewardVideoAdvertiseStatus::Take() { Game::VideoAdvertise->SetStatus(Value); }
std::unique_ptr<RewardItem> RewardVideoAdvertiseStatus::Clone() const {
    auto clone = std::make_unique<RewardVideoAdvertiseStatus>();
    clone->Value = Value;
    return clone;
}

static const RewardKinds kinds{
    {RewardType::VideoAdvertiseStatus, New<RewardVideoAdvertiseStatus>},
};

}  // namespace Games
