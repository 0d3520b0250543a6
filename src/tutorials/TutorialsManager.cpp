#include "tutorials/TutorialsManager.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/utils/DictUtils.h"
#include "interface/InterfacesManager.h"
#include "tutorials/TutorialSystem.h"
#include "wealth/LevelsManager.h"

namespace Games {

void TutorialsManager::Init() {
    if (system) return;
    system = Res::Prefabs->Instantiate<TutorialSystem>("TutorialManager", Game::Interfaces->Panels()->GetParent());
    if (!system) return;
    system->Init(&Settings);
    system->OnCompleteListeners.Add(this, &TutorialsManager::OnComplete);
}

TutorialsManager::~TutorialsManager() {
    if (system) system->GetObject().Destroy();
}

// ---- What runs

int TutorialsManager::ActiveId() const { return system ? system->GetCurrentTutorialId() : 0; }
bool TutorialsManager::IsFading() const { return system && system->IsFading(); }
bool TutorialsManager::IsDarkFading() const { return system && system->IsDarkFading(); }
bool TutorialsManager::AllowsCell(int col, int row) const {
    return !IsActive() || system->IsCellInActiveArea(col, row);
}

void TutorialsManager::Show(int id) {
    if (disabled || !system) return OnComplete();
    locker.Lock();
    system->StartTutorialById(id);
}

Engine::Async<> TutorialsManager::ShowAsunc(int id) {
    if (!completeTask) completeTask = std::make_unique<Engine::Source<>>();
    Engine::Source<>& task = *completeTask;
    Show(id);
    if (completeTask) co_await task;
}

void TutorialsManager::OnComplete() {
    locker.Unlock();
    if (auto task = std::move(completeTask)) task->Set();
    OnCompleteListeners();
}

void TutorialsManager::SkipCurrent() {
    if (system) system->SkipTutorialAsync();
}
void TutorialsManager::FinishCurrentTutorial() {
    if (system) system->FinishTutorialAsync();
}
void TutorialsManager::Abort() {
    offered.clear();
    if (system) system->Abort();
}
void TutorialsManager::SetDisabled(bool to) {
    disabled = to;
    if (to) Abort();
}

bool TutorialsManager::OnLevelStart(int number, std::string_view levelName) {
    Engine::Log::Info("Try Start Tutorial {0}", number);
    offered.clear();
    return system && !disabled && (system->OnLevelStart(levelName) || TryStartUnseen(levelName));
}

bool TutorialsManager::TryStartOnMap() {
    return TryStartUnseen("map_" + Game::Levels->GetLevelName(Game::Levels->GetCurrLevelNumber()));
}

bool TutorialsManager::TryStartUnseen(std::string_view place) {
    if (!system || disabled || IsActive() || IsFading()) return false;
    for (const auto& [first, tutorial] : Settings.CheatGetAll()) {
        if (tutorial.StartCondition != StartCondition::None || tutorial.StartLevel != place) continue;
        // Those that follow are looked at too: the game may have been closed between them. One that was skipped, or
        // can't be shown, doesn't come again at once.
        for (int id = first; Settings.Has(id) && offered.insert(id).second; id = Settings.Find(id)->NextTutorial) {
            if (IsShowed(id)) continue;
            Show(id);
            return true;
        }
    }
    return false;
}

void TutorialsManager::OnMatch() {
    if (system) system->OnMatch();
}
void TutorialsManager::OnFieldCalm() {
    if (system) system->OnFieldCalm();
}

// ---- What was shown

bool TutorialsManager::IsShowed(int id) const { return std::ranges::find(showedIds, id) != showedIds.end(); }

void TutorialsManager::SetShowed(int id) {
    if (!IsShowed(id)) showedIds.push_back(id);
    OnChangeListeners();
}

void TutorialsManager::ReadStates(const Engine::Json& data) { showedIds = DictUtils::ReadInts(data, "showed_ids"); }

Engine::Json TutorialsManager::GetStates() const {
    Engine::Json ids = Engine::Json::Array();
    for (int id : showedIds) ids.Add(id);
    return Engine::Json::Object().Set("showed_ids", std::move(ids));
}

}  // namespace Games
