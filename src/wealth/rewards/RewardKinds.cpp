#include "wealth/rewards/RewardKinds.h"
#include "core/Game.h"
#include "core/LocalizationNumbers.h"
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/Numbers.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"
#include <stdexcept>

namespace Games {

using Engine::Json;

void RewardCoins::Init(const Json& json) {
    RewardCount::Init(json);
    SaleIconId = std::max(1, json["SaleIconId"].Int());
}
void RewardCoins::Take() { Game::Coins->Add(Count); }
void RewardCoins::HideValue() { Game::Coins->AddHidden(Count); }
void RewardCoins::ShowValue() { Game::Coins->RemoveHidden(Count); }
std::string RewardCoins::GetIconText() const { return LocalizationNumbers::ToStringLocalized(Count); }

void RewardGems::Take() { Game::Gems->Add(Count); }
void RewardGems::HideValue() { Game::Gems->AddHidden(Count); }
void RewardGems::ShowValue() { Game::Gems->RemoveHidden(Count); }

void RewardLives::Take() { Game::Lives->Add(Count); }
void RewardLives::HideValue() { Game::Lives->AddHidden(Count); }
void RewardLives::ShowValue() { Game::Lives->RemoveHidden(Count); }

void RewardLivesInfin::Take() { Game::Lives->AddInfin(Count); }
void RewardLivesInfin::TakeAndHide() { Game::Lives->AddInfin(Count, true); }
void RewardLivesInfin::ShowValue() { Game::Lives->RemoveHiddenInfin(Count); }

void RewardLivesRefill::Take() { Game::Lives->TryRefill(); }

static std::string PrestartBoosterIcon(PrestartBoosterId id) {
    return "icon_prestart_booster_" + std::to_string(static_cast<int>(id));
}

void RewardPrestartBoosterInfin::Init(const Json& json) {
    RewardCount::Init(json);
    Id_ = EnumUtils::ToEnum<PrestartBoosterId>(json["Id"].Text());
}
void RewardPrestartBoosterInfin::Take() { Game::PrestartBoosters->AddInfin(Id_, Count); }
std::string RewardPrestartBoosterInfin::GetIconTexture() const { return PrestartBoosterIcon(Id_); }

void RewardBooster::Init(const Json& json) {
    RewardCount::Init(json);
    if (!EnumHelper::Parse(json["Id"].Text(), Id_)) Engine::Log::Error("Unknown BoosterId {0}", json["Id"].Text());
}
void RewardBooster::Take() { Game::Boosters->Add(Id_, Count); }
std::string RewardBooster::GetIconTexture() const { return "icon_booster_" + std::to_string(static_cast<int>(Id_)); }

void RewardPrestartBooster::Init(const Json& json) {
    RewardCount::Init(json);
    Id_ = EnumUtils::ToEnum<PrestartBoosterId>(json["Id"].Text());
}
void RewardPrestartBooster::Take() { Game::PrestartBoosters->Add(Id_, Count); }
std::string RewardPrestartBooster::GetIconTexture() const { return PrestartBoosterIcon(Id_); }

void RewardYarEventsX2::Take() { Game::YarEvents->X2.Add(Count); }
void RewardYarEventsX2::HideValue() { Game::YarEvents->X2.AddHidden(Count); }
void RewardYarEventsX2::ShowValue() { Game::YarEvents->X2.RemoveHidden(Count); }

static void ForEvent(void (PickingRubies::*change)(int), int count) {
    if (auto* event = Game::YarEvents->Storage.FindFirst<PickingRubies>()) (event->*change)(count);
}
void RewardYarEventPickingRubies::Take() { ForEvent(&PickingRubies::CollectReward, Count); }
void RewardYarEventPickingRubies::HideValue() { ForEvent(&PickingRubies::HideCollectedReward, Count); }
void RewardYarEventPickingRubies::ShowValue() { ForEvent(&PickingRubies::ShowCollectedReward, Count); }

void RewardYarEventPickingRubies::Init(const Json& json) {
    RewardCount::Init(json);
    Icon = json["Value"].Text();
}
std::unique_ptr<RewardItem> RewardYarEventPickingRubies::Clone() const {
    auto clone = RewardCountWithMultiply::Clone();
    static_cast<RewardYarEventPickingRubies&>(*clone).Icon = Icon;
    return clone;
}

void RewardTimestamp::Init(const Json& json) {
    const std::string& id = json["Id"].Text();
    Id = id.empty() ? static_cast<int>(EnumUtils::ToEnum<TimestampId>(json["Value"].Text())) : Numbers::Parse<int>(id);
}
void RewardTimestamp::Take() { Game::Timestamps->Set(Id); }
void RewardTimestamp::Merge(const RewardItem&) { throw std::logic_error("Timestamps can't be merged"); }
std::unique_ptr<RewardItem> RewardTimestamp::Clone() const {
    auto clone = std::make_unique<RewardTimestamp>();
    clone->Id = Id;
    return clone;
}

template <RewardType Kind> void RewardSwitch<Kind>::Init(const Json& json) {
    std::string value = json["Value"].Text();
    for (char& c : value) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    Value = value == "true";
}
template <> void RewardMusic::Take() { Game::Music->SetEnabled(Value); }
template <> void RewardSounds::Take() { Game::Sounds->SetEnabled(Value); }
template class RewardSwitch<RewardType::Music>;
template class RewardSwitch<RewardType::Sounds>;

void RewardVideoAdvertiseStatus::Init(const Json& json) {
    Value = EnumUtils::ToEnum<Games::VideoAdvertiseStatus>(json["Value"].Text());
}
void RewardVideoAdvertiseStatus::Take() { Game::VideoAdvertise->SetStatus(Value); }
std::unique_ptr<RewardItem> RewardVideoAdvertiseStatus::Clone() const {
    auto clone = std::make_unique<RewardVideoAdvertiseStatus>();
    clone->Value = Value;
    return clone;
}

}  // namespace Games
