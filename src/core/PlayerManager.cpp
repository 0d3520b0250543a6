#include "core/PlayerManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "engine/App.h"
#include "foundation/utils/DictUtils.h"

namespace Games {

void PlayerManager::ReadStates(const Engine::Json& data) {
    SessionNum = 0;
    InstallTime = 0;
    RequireAcceptPolicy = true;
    if (data.IsNull()) return;
    InstallTime = ServerTime::Read(data, "install_time");
    SessionNum = DictUtils::ReadCount(data, "session_num");
    IsAcceptedPolicy = DictUtils::ReadInt(data, "policy_accepted", 1) == 1;
    RequireAcceptPolicy = !IsAcceptedPolicy;
}

Engine::Json PlayerManager::GetStates() const {
    Engine::Json states = Engine::Json::Object();
    states.Set("install_time", InstallTime)
        .Set("session_num", SessionNum)
        .Set("policy_accepted", IsAcceptedPolicy ? 1 : 0);
    return states;
}

void PlayerManager::IncSessionNum() {
    SessionNum++;
    OnChangeListeners();
}

void PlayerManager::DecSessionNum() {
    SessionNum--;
    OnChangeListeners();
}

void PlayerManager::SetInstallTime() {
    if (InstallTime) return;
    InstallTime = SessionNum > 1 ? OldInstallTime : Game::ServerTime->Now();
    OnChangeListeners();
}

void PlayerManager::CheatSetInstallTime() { InstallTime = Game::ServerTime->Now() - 7 * 86400; }

bool PlayerManager::Cheater() { return Engine::App::IsDebugBuild() && Engine::App::Options().cheats; }

// The level of the devices that the game is made for; a phone build asks the system.
int PlayerManager::GetAndroidApiLevel() { return 33; }

}  // namespace Games
