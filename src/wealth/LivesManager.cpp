#include "wealth/LivesManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include "events/YarEventsManager.h"
#include <stdexcept>

namespace Games {

static std::int64_t Now() { return Game::ServerTime->Now(); }

void LivesManager::ReadSettings(std::string_view text) {
    Engine::Json json = SettingsJson::Parse(text);
    Settings.MaxCount = json["MaxCount"].Int();
    Settings.RecoverDuration = json["RecoverDuration"].Int();
    Settings.Buying.Init(json["Buying"]);
    maxLives = Settings.MaxCount;
}

void LivesManager::SetMaxCount(int max, bool useClamp) {
    maxLives = max;
    if (useClamp) SetCount(std::clamp(count, 0, maxLives));
}

void LivesManager::Clear() {
    count = 0;
    recoverStartTime = occupyTime = 0;
}

void LivesManager::ReadStates(const Engine::Json& data) {
    CountManager::ReadStates(data);
    if (data.IsNull()) return;
    recoverStartTime = ServerTime::Read(data, "recover");
    occupyTime = ServerTime::Read(data, "occupy");
    Infin.ReadStates(data["infin"]);
}

Engine::Json LivesManager::GetStates() const {
    return CountManager::GetStates()
        .Set("recover", recoverStartTime)
        .Set("occupy", occupyTime)
        .Set("infin", Infin.GetStates());
}

void LivesManager::SetCount(int value) {
    if (value < 0) throw std::logic_error(Engine::Format("GameLives cant set count {0} < 0", value));
    if (count >= maxLives && value < maxLives) recoverStartTime = Now();
    count = value;
    OnChange();
}

void LivesManager::StartUpdating(ServerTime* clock) {
    if (serverTime) return;
    serverTime = clock;
    serverTime->OnChangeListeners.Add(this, &LivesManager::Update);
    Verify();
}

void LivesManager::Update() {
    if (TryRecover()) OnChange();
}

bool LivesManager::TryRecover() {
    if (!IsRecovering() || Settings.RecoverDuration <= 0) return false;
    std::int64_t regained = std::max<std::int64_t>(0, Now() - recoverStartTime) / Settings.RecoverDuration;
    if (regained < 1) return false;
    regained = std::min<std::int64_t>(regained, maxLives - count);
    count += int(regained);
    recoverStartTime += regained * Settings.RecoverDuration;  // what has passed of the next life's time stays
    return true;
}

void LivesManager::Verify() {
    if (recoverStartTime > Now()) {
        recoverStartTime = Now();
        Engine::Log::Error("Lives: recovering out of sync");
    }
    if (occupyTime > Now()) {
        occupyTime = Now();
        Engine::Log::Error("Lives: occupy out of sync");
    }
    TryRecover();
    if (occupyTime > 0) SettleOccupied();
}

/// The app ended during a level: that level is lost.
void LivesManager::SettleOccupied() {
    Game::YarEvents->Logic.UpdateAfterLoseLevel();
    if (HasOccupied()) {
        if (count < maxLives) {
            count = std::max(0, count - 1);
        } else if (std::int64_t start = std::max(occupyTime, recoverStartTime);
            Now() - start < Settings.RecoverDuration) {
            count--;
            recoverStartTime = start;
        }  // else the life would have come back by now
    }
    occupyTime = 0;
}

std::int64_t LivesManager::GetRecoverSecsLeft() const { return recoverStartTime + Settings.RecoverDuration - Now(); }

void LivesManager::TryRefill() {
    if (count < maxLives) SetCount(maxLives);
}

void LivesManager::Occupy() {
    if (occupyTime > 0) throw std::logic_error("Cant LivesManager.Occupy, live is already occupied!");
    occupyTime = Now();
    OnChange();
}

void LivesManager::ReturnOccupied() {
    if (occupyTime <= 0) throw std::logic_error("Cant LivesManager.R\u0435turnOccupied, live is not occupied!");
    occupyTime = 0;
    OnChange();
}

void LivesManager::SpendOccupied() {
    if (occupyTime <= 0) throw std::logic_error("Cant LivesManager.SpendOccupied, live is not occupied!");
    bool costs = HasOccupied();
    occupyTime = 0;
    if (costs) SetCount(std::max(0, count - 1));
    else OnChange();  // or a save would still hold the occupied life
}

void LivesManager::AddInfin(std::int64_t secs, bool isHidden) {
    Infin.Add(secs);
    if (isHidden) Infin.AddHidden(secs);
    if (count >= maxLives) return OnChange();
    if (isHidden) SetHidden(hidden + maxLives - count);
    SetCount(maxLives);
}

void LivesManager::RemoveHiddenInfin(std::int64_t secs) {
    Infin.RemoveHidden(secs);
    SetHidden(0);
}

}  // namespace Games
