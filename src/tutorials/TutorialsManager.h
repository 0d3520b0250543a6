#pragma once
#include "core/TutorialId.h"
#include "engine/Async.h"
#include "engine/Event.h"
#include "engine/Json.h"
#include "engine/Ref.h"
#include "interface/slides/InterfaceLocker.h"
#include "tutorials/TutorialSettingsDict.h"
#include <memory>
#include <set>
#include <string_view>
#include <vector>

namespace Games {

class TutorialSystem;

/// Tutorials: which there are, which the player has seen, and the one that runs.
class TutorialsManager {
public:
    Engine::Event<> OnChangeListeners, OnCompleteListeners;
    TutorialSettingsDict Settings;

    TutorialsManager() = default;
    TutorialsManager(const TutorialsManager&) = delete;
    ~TutorialsManager();
    void Init();

    /// One runs and leads the player.
    bool IsActive() const { return ActiveId() != 0; }
    int ActiveId() const;
    /// One comes or goes.
    bool IsFading() const;
    /// Its dark comes or goes, and may take a button from under the finger. One that still waits has none.
    bool IsDarkFading() const;
    /// While one runs, only the cells that it lights take touches. Counted from the upper left one of the playable
    /// part.
    bool AllowsCell(int col, int row) const;

    bool IsShowed(int id) const;
    bool IsShowed(TutorialId id) const { return IsShowed(int(id)); }
    void SetShowed(int id);

    void Show(int id);
    /// Ends when that one and those after it have.
    Engine::Async<> ShowAsunc(int id);
    void SkipCurrent();
    void FinishCurrentTutorial();
    /// Takes it away at once: what it was about is over.
    void Abort();
    /// None starts any more.
    void SetDisabled(bool to);
    bool IsDisabled() const { return disabled; }

    /// May start the one of that level.
    bool OnLevelStart(int number, std::string_view levelName);
    /// On the home screen, with nothing else going on: may start the one that belongs before the next level.
    bool TryStartOnMap();
    void OnMatch();
    void OnFieldCalm();

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    void OnComplete();
    /// What has a place but doesn't start with it every time is shown there once.
    bool TryStartUnseen(std::string_view place);

    std::vector<int> showedIds;
    Engine::Ref<TutorialSystem> system;
    std::unique_ptr<Engine::Source<>> completeTask;
    InterfaceLocker locker{"Tutorials"};
    std::set<int> offered;  // since the home screen or the level was entered
    bool disabled = false;
};

}  // namespace Games
