#pragma once
#include "engine/Async.h"
#include "engine/Component.h"
#include "engine/Event.h"
#include "tutorials/TutorialPresenter.h"
#include "tutorials/TutorialSettingsDict.h"

namespace Games {

/// Runs one tutorial at a time, and the one that follows it.
class TutorialSystem : public Engine::Component {
public:
    Engine::Event<> OnCompleteListeners;

    TutorialSystem() = default;
    /// A copy runs nothing.
    TutorialSystem(const TutorialSystem& o) : Component(o) {}
    void Init(const TutorialSettingsDict* settings);
    /// True when a tutorial starts with that level.
    bool OnLevelStart(std::string_view levelName);
    void StartTutorialById(int id);
    /// Ends the current one as if the player had done what it asks for.
    void FinishTutorialAsync();
    /// Hides it and forgets it: it isn't marked as shown, and none follows.
    void SkipTutorialAsync();
    /// At once, with all that is under way: the level or the screen it belongs to is over.
    void Abort();

    int GetCurrentTutorialId() const { return currentTutorialId; }
    bool IsFading() const { return fading; }
    bool IsDarkFading() const { return presenter && presenter->IsFading(); }

    /// The player has made a move.
    void OnMatch();
    /// The board has come to rest.
    void OnFieldCalm() { waitingForFieldCalm = false; }
    /// Cells from the upper left one of the playable part.
    bool IsCellInActiveArea(int col, int row) const { return presenter && presenter->IsCellInActiveArea(col, row); }

protected:
    void Update() override;
    void Destroyed() override;

private:
    /// A lesson that can't be shown is left out, and lets go of what it held.
    void Play(Engine::Async<> routine);
    Engine::Async<> PlayOrDrop(Engine::Async<> routine);
    void Drop();
    Engine::Async<> StartTutorialByIdAsync(int id);
    Engine::Async<> StartNextTutorial();
    Engine::Async<> FinishCurrentTutorial(float timeout);
    Engine::Async<> SkipCurrent();
    void Complete();
    /// It stands there whole, and listens.
    bool IsRunning() const { return currentTutorialId != 0 && !fading; }
    bool IsPlaceGone() const;
    enum class Move { None, Match, Blast };
    Move FindMove() const;
    static bool BoostersLand();
    bool IsConditionMet() const;

    const TutorialSettingsDict* settings = nullptr;
    std::unique_ptr<TutorialPresenter> presenter;
    int currentTutorialId = 0;
    Move move{};      // that the current one asks for
    int showing = 0;  // goes up with each start, so that an old time limit doesn't end a new showing
    bool fading = false, waitingForFieldCalm = false, onBoard = false;
};

}  // namespace Games
