/*
 * Runs the life of a booster: Start listens for mouse presses, a subclass turns taps into Execute,
 * and Complete or Stop ends it. Active spans the whole time, while executing is set only once the
 * booster is applied, and from then on taps are ignored.
 */
#include "match3/rules/boosters/M3Booster.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "interface/PopupsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldUserListener.h"
#include "wealth/BoostersManager.h"
#include <stdexcept>

namespace Games {

void M3Booster::Start(Engine::Call<void()> execute, Engine::Call<void()> complete) {
    if (active) throw std::logic_error("Booster already started!");
    onExecute = std::move(execute);
    onComplete = std::move(complete);
    Activate();
}

void M3Booster::Stop() {
    if (!active) throw std::logic_error("Booster already stopped!");
    onExecute = {};
    onComplete = {};
    Deactivate();
}

void M3Booster::Complete() {
    // Taken out first because Stop empties both callbacks. It is called last, when the booster is
    // inactive again, so the callback may call Start without the exception.
    Engine::Call<void()> complete = std::move(onComplete);
    Stop();
    if (complete) complete();
}

void M3Booster::PutBack() {
    Game::Sounds->Play("click_sound");  // as when it was chosen
    Complete();
}

void M3Booster::TryCompleteFaster() {
    if (!executing) Complete();
}

void M3Booster::Activate() {
    active = true;
    Game::Mouse->OnMouseDownListeners.Add(this, &M3Booster::OnMouseDown);
}

void M3Booster::Deactivate() {
    if (Game::Mouse)
        Game::Mouse->OnMouseDownListeners.Remove(this, &M3Booster::OnMouseDown);  // else the game is being emptied
    Clear();
    active = false;
}

void M3Booster::Execute() {
    executing = true;
    Game::Boosters->UseOne(boosterId, field->LevelNumber());
    field->Statistics->OnUseBooster(boosterId);
    // Emptying the field before the call means one Start reports its use at most once.
    if (Engine::Call<void()> execute = std::exchange(onExecute, {})) execute();
}

void M3Booster::OnMouseDown(Engine::Vec2 point) {
    if (executing || Game::Popups->CountOpened() > 0) return;
    OnTap(field->UserListener->FindEnabledCellByMousePos(point));
}

}  // namespace Games
