/*
 * Takes a tutorial from its start through its showing to its end, and on to the next in the chain.
 * The steps are coroutines started through Play, while Update watches every frame for a lost place
 * or a met condition. A nonzero currentTutorialId means that one is starting or standing, and
 * fading keeps input from counting while it comes or goes. Normal ends, skips and failures all
 * meet in Complete, which tells the listeners.
 */
#include "tutorials/TutorialSystem.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "interface/MobileAdaptationScreen.h"
#include "interface/PopupsManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldPreBoosters.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/FieldUserListener.h"
#include "tutorials/TutorialsManager.h"

namespace Games {

static Engine::Registered<TutorialSystem> registered("TutorialSystem");

void TutorialSystem::Init(const TutorialSettingsDict* settings) {
    this->settings = settings;
    presenter = std::make_unique<TutorialPresenter>();
    presenter->OnSkipButtonClickListeners().Add(this, &TutorialSystem::SkipTutorialAsync);
}

// IsDarkFading and IsCellInActiveArea test for the null that this leaves.
void TutorialSystem::Destroyed() { presenter.reset(); }

// ---- Starting

bool TutorialSystem::OnLevelStart(std::string_view levelName) {
    const int id = settings->GetOnLevelStart(levelName);
    if (id <= 0) return false;
    // Comes after the lookup, so a level without a tutorial of its own leaves the running one
    // alone.
    Abort();
    StartTutorialById(id);
    return true;
}

void TutorialSystem::StartTutorialById(int id) { Play(StartTutorialByIdAsync(id)); }

Engine::Async<> TutorialSystem::StartTutorialByIdAsync(int id) {
    if (settings->Has(id)) {
        currentTutorialId = id;
        co_await StartNextTutorial();
        co_return;
    }
    // An id of 0 stands for no tutorial: nothing is logged, but the listeners still hear that it
    // is over.
    if (id != 0) Engine::Log::Error("Cant find tutorial id = {0}", id);
    Complete();
}

Engine::Async<> TutorialSystem::StartNextTutorial() {
    const TutorialSettings& tutorial = *settings->Find(currentTutorialId);
    const int now = ++showing;
    fading = true;
    onBoard = MobileAdaptationScreen::IsMatch3();
    // OnMatch raises the flag and OnFieldCalm lowers it, so this holds back a lesson that follows
    // a match. With no match before it, the loop is passed at once.
    if (tutorial.StartCondition == StartCondition::OnFieldCalm)
        while (waitingForFieldCalm) co_await Engine::NextFrame();
    // What was taken along would land in the dark, and a popup that the player has opened meanwhile lie in it.
    while (onBoard && (BoostersLand() || Game::Popups->CountOpened() > 0)) co_await Engine::NextFrame();
    // A chosen tool would strike where the lesson asks for a tap.
    if (const Field* field = GlintmereM3Location::FindPlayedField()) field->Boosters->TryCompleteFaster();
    // Must come before FindMove, which asks the presenter which cells are lit.
    presenter->SetSettings(tutorial);
    move = FindMove();
    if (tutorial.EndCondition == EndCondition::OnMatch && move == Move::None) {
        Drop();
        co_return;
    }
    Game::Statistics->TrackTutorialShow(tutorial.Id);
    co_await presenter->Show();
    // The time runs from the end of Show, not from the start: an EndTimeout of 3000 waits 3
    // seconds from here.
    if (tutorial.EndCondition == EndCondition::OnTimeout && now == showing)
        Play(FinishCurrentTutorial(tutorial.EndTimeout / 1000));
    fading = false;
}

bool TutorialSystem::BoostersLand() {
    const Field* field = GlintmereM3Location::FindPlayedField();
    return field && field->PreBoosters->Placing();
}

/// What is there to do in the lit cells? What falls in is chance, and may have taken it away.
TutorialSystem::Move TutorialSystem::FindMove() const {
    const Field* field = GlintmereM3Location::FindPlayedField();
    if (!field) return Move::None;
    FieldCells& cells = *field->Cells;
    const IntRect playable = field->UserListener->GetCellsAreaForView();
    // Areas count from the playable part, cells from the whole board: with playable.x at 3, column
    // 5 is asked for as 2. The null test covers neighbours that Find doesn't have.
    auto lit = [&](const Cell* cell) {
        return cell && IsCellInActiveArea(cell->Col - playable.x, cell->Row - playable.y);
    };
    for (const Cell* cell : cells.List) {
        if (!lit(cell) || cell->Locked()) continue;
        if (cell->Cans().HitByDoubleClick()) return Move::Blast;
        // A swap pair is tested from the cell with the lower column or row, so two of the four
        // neighbours are enough.
        for (const Cell* other : {cells.Find(cell->Col + 1, cell->Row), cells.Find(cell->Col, cell->Row + 1)})
            if (lit(other) && field->Swaps->CanExecute(cell, other) &&
                FieldHints::CalcMatchTypeAfterSwap(cells.MatchColors, cell, other) != ItemType::None)
                return Move::Match;
    }
    return Move::None;
}

// ---- Every frame

void TutorialSystem::Update() {
    if (currentTutorialId == 0) return;
    // Checked while fading too, so a tutorial that still waits for its start can be dropped. Taps
    // count only further down.
    if (IsPlaceGone() || presenter->HasLostTarget()) return Abort();
    presenter->Follow();
    if (fading || presenter->IsBubbleScaling() || !IsConditionMet()) return;
    // Read before the click moves the bubbles on; otherwise the tap that brings up the last bubble
    // could also end the tutorial.
    const bool last = presenter->AreStepsCompleted();
    presenter->OnActiveAreaClick();
    if (last) FinishTutorialAsync();
}

bool TutorialSystem::IsPlaceGone() const {
    // onBoard was noted at the start, so a change in either direction, onto the board or away from
    // it, counts as leaving.
    if (onBoard != MobileAdaptationScreen::IsMatch3()) return true;
    const Field* field = GlintmereM3Location::FindPlayedField();
    return onBoard && field && !field->UserPlaying();
}

bool TutorialSystem::IsConditionMet() const {
    const Engine::Touch* touch = Engine::Input::FindTouch(0);
    if (!touch) return false;
    const bool pressed = touch->phase == Engine::TouchPhase::Began;
    switch (presenter->GetSettings()->EndCondition) {
        case EndCondition::OnClickAnywhere:
        case EndCondition::OnActiveAreaClick:
        // A tap in the lit areas also works here, so the player needn't wait for the time to run
        // out.
        case EndCondition::OnTimeout:
            return pressed && !Game::Mouse->Locked() && presenter->IsPointInActiveAreas(touch->position);
        case EndCondition::OnPressAndRelease:
            return pressed && presenter->IsPointInActiveAreas(touch->position);
        case EndCondition::OnActiveAreaOver:
            return presenter->IsPointInActiveAreas(touch->position);
        // OnMatch lands here, since that condition is met through the OnMatch method and not by a
        // touch.
        default:
            return false;
    }
}

void TutorialSystem::OnMatch() {
    if (!IsRunning() || presenter->GetSettings()->EndCondition != EndCondition::OnMatch) return;
    // Set before the finish, so that a following OnFieldCalm tutorial finds it raised.
    waitingForFieldCalm = true;
    FinishTutorialAsync();
}

// ---- Ending

void TutorialSystem::FinishTutorialAsync() {
    if (IsRunning()) Play(FinishCurrentTutorial(0));
}

Engine::Async<> TutorialSystem::FinishCurrentTutorial(float timeout) {
    const int now = showing;
    co_await Engine::Delay(timeout);
    // The wait may outlast its tutorial. A changed count means that another has started or this
    // one was dropped; a zero id means that a tap or a skip has already ended it.
    if (now != showing || currentTutorialId == 0) co_return;
    fading = true;
    const int next = settings->Find(currentTutorialId)->NextTutorial;
    // The id goes to 0 before the fade, so Update and a second finish do nothing meanwhile.
    // NextTutorial has to be looked up before that.
    Game::Tutorial->SetShowed(std::exchange(currentTutorialId, 0));
    co_await presenter->Hide(move == Move::Blast);
    presenter->Reset();
    fading = false;
    if (next > 0) co_await StartTutorialByIdAsync(next);
    else Complete();
}

void TutorialSystem::SkipTutorialAsync() {
    if (IsRunning()) Play(SkipCurrent());
}

Engine::Async<> TutorialSystem::SkipCurrent() {
    fading = true;
    currentTutorialId = 0;
    co_await presenter->Hide();
    fading = false;
    Complete();
}

void TutorialSystem::Abort() {
    // During a closing fade the id is already 0, and only fading tells that there is something to
    // stop.
    if (currentTutorialId == 0 && !fading) return;
    // Routines end with their component.
    SetEnabled(false);
    SetEnabled(true);
    Drop();
}

void TutorialSystem::Play(Engine::Async<> routine) { Run(PlayOrDrop(std::move(routine))); }
Engine::Async<> TutorialSystem::PlayOrDrop(Engine::Async<> routine) {
    try {
        // Success returns here, so the Drop at the end runs only after an exception, including one
        // from a nested routine.
        co_return co_await routine;
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
    }
    Drop();
}

// The state is cleared before Complete calls the listeners, so one that starts a new tutorial
// doesn't get it wiped. The raised count makes pending time limits void.
void TutorialSystem::Drop() {
    presenter->HideFast();
    currentTutorialId = 0;
    showing++;
    fading = waitingForFieldCalm = false;
    Complete();
}

void TutorialSystem::Complete() {
    presenter->Reset();
    OnCompleteListeners();
}

}  // namespace Games
