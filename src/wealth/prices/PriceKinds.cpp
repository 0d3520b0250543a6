/*
 * Pays with coins or gems through their managers, or with nothing, and lists these kinds for
 * PriceFactory. CanSpend compares the balance and Spend takes the amount without testing again.
 */
#include "wealth/prices/PriceKinds.h"
#include "core/Game.h"
#include "core/LocalizationNumbers.h"
#include "core/TextsManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/prices/PriceFactory.h"

namespace Games {

bool PriceCoins::CanSpend() const { return Game::Coins->Count() >= Count; }
void PriceCoins::Spend() { Game::Coins->Spend(Count); }
std::string PriceCoins::GetBtnText() const { return "<sprite=2>" + LocalizationNumbers::ToStringLocalized(Count); }

bool PriceGems::CanSpend() const { return Game::Gems->Count() >= Count; }
void PriceGems::Spend() { Game::Gems->Spend(Count); }
std::string PriceGems::GetBtnText() const { return "<sprite=4>" + LocalizationNumbers::ToStringLocalized(Count); }

// The Init of the base isn't called, so Count stays 0 even if the JSON has one.
void PriceFree::Init(PriceType type, const Engine::Json& json) {
    Type = type;
    Name = json["Name"].Text();
}
std::string PriceFree::GetBtnText() const { return Game::Texts->Get("Purchase_Free"); }

// Cash and Ads have no maker in this list.
static const PriceKinds kinds{
    {PriceType::Coins, New<PriceCoins>},
    {PriceType::Gems, New<PriceGems>},
    {PriceType::Free, New<PriceFree>},
};

}  // namespace Games
