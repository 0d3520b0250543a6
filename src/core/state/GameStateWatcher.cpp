#include "core/state/GameStateWatcher.h"
#include "core/ABCampaignsManager.h"
#include "core/Game.h"
#include "core/MusicManager.h"
#include "core/PlayerManager.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "foundation/tweens/YarTween.h"
#include "store/PurchasesManager.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"

namespace Games {

void GameStateWatcher::Start(Engine::Call<void()> onChangeSomething) {
    callback = std::move(onChangeSomething);
    SetListening(true);
    if (std::exchange(markedToSave, false)) OnAcceptSomething();
}

void GameStateWatcher::Stop() {
    StopTimer();
    callback = nullptr;
    SetListening(false);
}

void GameStateWatcher::MarkToSave() {
    markedToSave = !listening;
    if (listening) OnAcceptSomething();
}

void GameStateWatcher::OnAcceptSomething() {
    if (timer) return;
    timer = YarTween::Create();
    timer->DoAfter({this, &GameStateWatcher::CallCallback}, 0);
}

void GameStateWatcher::CallCallback() {
    StopTimer();
    if (callback) callback();
}

void GameStateWatcher::StopTimer() {
    if (timer) std::exchange(timer, nullptr)->Kill();
}

void GameStateWatcher::SetListening(bool on) {
    if (listening == on) return Engine::Log::Error("GameStateWatcher already listening: {0}", on ? "True" : "False");
    listening = on;
    auto listen = [this, on](auto&... managers) {
        Engine::Call<void()> listener(this, &GameStateWatcher::OnAcceptSomething);
        (on ? (managers.OnChangeListeners.Add(listener), ...) : (managers.OnChangeListeners.Remove(listener), ...));
    };
    listen(*Game::Player, *Game::Boosters, *Game::Coins, *Game::Lives);
    auto& prestartBoosters = Game::PrestartBoosters->OnChangeListeners;
    if (on) prestartBoosters.Add(this, &GameStateWatcher::OnPrestartBoosterChange);
    else prestartBoosters.Remove(this, &GameStateWatcher::OnPrestartBoosterChange);
    listen(*Game::Tutorial, *Game::Timestamps, *Game::Gems, *Game::Sounds, *Game::Music, *Game::AbCampaigns,
        *Game::VideoAdvertise, *Game::Purchases, *Game::Albums);
}

}  // namespace Games
