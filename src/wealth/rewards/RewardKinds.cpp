/*
 * Connects each kind of reward with the manager that credits it. The factory makes an empty item
 * from the list at the end, Init reads its fields, and Take passes them on. Coins, gems and lives
 * can also be hidden from their panels: HideValue and ShowValue move the same Count in and out of
 * the hidden amount, so they must come in pairs with Count unchanged between them.
 */
#include "wealth/rewards/RewardKinds.h"
#include "core/Game.h"
#include "core/LocalizationNumbers.h"
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "engine/Ascii.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/Numbers.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"
#include "wealth/rewards/RewardItemFactory.h"
#include <stdexcept>

namespace Games {

using Engine::Json;

void RewardCoins::Init(const Json& json) {
    RewardCount::Init(json);
    // A missing or negative number becomes 1, so the icon name has at least that.
    SaleIconId = std::max(1, json["SaleIconId"].Int());
}
void RewardCoins::Take() { Game::Coins->Add(Count); }
void RewardCoins::HideValue() { Game::Coins->AddHidden(Count); }
void RewardCoins::ShowValue() { Game::Coins->RemoveHidden(Count); }
// The number stands alone, without the "×" of the base.
std::string RewardCoins::GetIconText() const { return LocalizationNumbers::ToStringLocalized(Count); }

void RewardGems::Take() { Game::Gems->Add(Count); }
void RewardGems::HideValue() { Game::Gems->AddHidden(Count); }
void RewardGems::ShowValue() { Game::Gems->RemoveHidden(Count); }

void RewardLives::Take() { Game::Lives->Add(Count); }
void RewardLives::HideValue() { Game::Lives->AddHidden(Count); }
void RewardLives::ShowValue() { Game::Lives->RemoveHidden(Count); }

void RewardLivesInfin::Take() { Game::Lives->AddInfin(Count); }
// Credits and hides in a single call to the manager, instead of the two steps of the base.
void RewardLivesInfin::TakeAndHide() { Game::Lives->AddInfin(Count, true); }
void RewardLivesInfin::ShowValue() { Game::Lives->RemoveHiddenInfin(Count); }

// There is no count to pass: how many lives are added is up to the manager.
void RewardLivesRefill::Take() { Game::Lives->TryRefill(); }

void RewardPrestartBoosterInfin::Init(const Json& json) {
    RewardCount::Init(json);
    id = EnumUtils::ToEnum<PrestartBoosterId>(json["Id"].Text());
}
void RewardPrestartBoosterInfin::Take() { Game::PrestartBoosters->AddInfin(id, Count); }
std::string RewardPrestartBoosterInfin::GetIconTexture() const { return PrestartBoostersManager::GetIconBtn(id); }

void RewardBooster::Init(const Json& json) {
    RewardCount::Init(json);
    // An unknown name is logged and doesn't throw here, so the rest of the reward is still read.
    if (!EnumHelper::Parse(json["Id"].Text(), id)) Engine::Log::Error("Unknown BoosterId {0}", json["Id"].Text());
}
void RewardBooster::Take() { Game::Boosters->Add(id, Count); }
std::string RewardBooster::GetIconTexture() const { return BoostersManager::GetIcon(id); }

void RewardPrestartBooster::Init(const Json& json) {
    RewardCount::Init(json);
    id = EnumUtils::ToEnum<PrestartBoosterId>(json["Id"].Text());
}
void RewardPrestartBooster::Take() { Game::PrestartBoosters->Add(id, Count); }
std::string RewardPrestartBooster::GetIconTexture() const { return PrestartBoostersManager::GetIconBtn(id); }

void RewardTimestamp::Init(const Json& json) {
    const std::string& id = json["Id"].Text();
    // An "Id" of "12" gives 12; without one, "Value" is read as the name of a TimestampId.
    Id = id.empty() ? int(EnumUtils::ToEnum<TimestampId>(json["Value"].Text())) : Numbers::Parse<int>(id);
}
void RewardTimestamp::Take() { Game::Timestamps->Set(Id); }
// Reward::Merge doesn't get here, because CanMerge refuses every item.
void RewardTimestamp::Merge(const RewardItem&) { throw std::logic_error("Timestamps can't be merged"); }
std::unique_ptr<RewardItem> RewardTimestamp::Clone() const {
    // Made directly, as there is no Clone in RewardItem to build on.
    auto clone = std::make_unique<RewardTimestamp>();
    clone->Id = Id;
    return clone;
}

template <RewardType Kind> void RewardSwitch<Kind>::Init(const Json& json) {
    // "True" and "TRUE" switch on too; other texts, and an empty one, switch off.
    Value = Engine::ToLower(json["Value"].Text()) == "true";
}
// Take has no general body, so a further kind of switch needs its own here. These must stand
// before the instantiations below.
template <> void RewardMusic::Take() { Game::Music->SetEnabled(Value); }
template <> void RewardSounds::Take() { Game::Sounds->SetEnabled(Value); }
// The body of Init is visible in this file alone; instantiating it here lets other files link to
// it.
template class RewardSwitch<RewardType::Music>;
template class RewardSwitch<RewardType::Sounds>;

// The constructors must work without arguments and set the type they are listed under:
// RewardCount::Clone comes back here with that type and casts the result.
static const RewardKinds kinds{
    {RewardType::Coins, New<RewardCoins>},
    {RewardType::Gems, New<RewardGems>},
    {RewardType::Lives, New<RewardLives>},
    {RewardType::LivesInfin, New<RewardLivesInfin>},
    {RewardType::LivesRefill, New<RewardLivesRefill>},
    {RewardType::PrestartBoosterInfin, New<RewardPrestartBoosterInfin>},
    {RewardType::Booster, New<RewardBooster>},
    {RewardType::PrestartBooster, New<RewardPrestartBooster>},
    {RewardType::TimeStamp, New<RewardTimestamp>},
    {RewardType::Music, New<RewardMusic>},
    {RewardType::Sounds, New<RewardSounds>},
    {RewardType::Match3Steps, New<RewardMatch3Steps>},
    {RewardType::Match3Spinners, New<RewardMatch3Spinners>},
    {RewardType::Match3CoinsMult, New<RewardMatch3CoinsMult>},
};

}  // namespace Games
