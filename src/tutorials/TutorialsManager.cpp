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
    if (System) return;
    System = Res::Prefabs->Instantiate<TutorialSystem>("TutorialManager", Game::Interfaces->Panels()->GetParent());
    if (!System) return;
    System->Init(&Settings);
    System->OnCompleteListeners.Add(this, &TutorialsManager::OnComplete);
}

TutorialsManager::~TutorialsManager() {
    if (System) System->GetObject().Destroy();
}

// ---- What runs

int TutorialsManager::ActiveId() const { return System ? System->GetCurrentTutorialId() : 0; }
bool TutorialsManager::IsFading() const { return System && System->IsFading(); }
bool TutorialsManager::AllowsCell(int col, int row) const {
    return !IsActive() || System->IsCellInActiveArea(col, row);
}

void TutorialsManager::Show(int id) {
    if (Disabled || !System) return OnComplete();
    Locker.Lock();
    System->StartTutorialById(id);
}

Engine::Async<> TutorialsManager::ShowAsunc(int id) {
    if (!CompleteTask) CompleteTask = std::make_unique<Engine::Source<>>();
    Engine::Source<>& task = *CompleteTask;
    Show(id);
    if (CompleteTask) co_await task;
}

void TutorialsManager::OnComplete() {
    Locker.Unlock();
    if (auto task = std::move(CompleteTask)) task->Set();
    OnCompleteListeners();
}

void TutorialsManager::SkipCurrent() {
    if (System) System->SkipTutorialAsync();
}
void TutorialsManager::FinishCurrentTutorial() {
    if (System) System->FinishTutorialAsync();
}
void TutorialsManager::Abort() {
    offered.clear();
    if (System) System->Abort();
}
void TutorialsManager::SetDisabled(bool to) {
    Disabled = to;
    if (to) Abort();
}

bool TutorialsManager::OnLevelStart(int number, std::string_view levelName) {
    Engine::Log::Info("Try Start Tutorial {0}", number);
    offered.clear();
    return System && !Disabled && (System->OnLevelStart(levelName) || TryStartUnseen(levelName));
}

bool TutorialsManager::TryStartOnMap() {
    return TryStartUnseen("map_" + Game::Levels->GetLevelName(Game::Levels->GetCurrLevelNumber()));
}

bool TutorialsManager::TryStartUnseen(std::string_view place) {
    if (!System || Disabled || IsActive() || IsFading()) return false;
    for (const auto& [id, tutorial] : Settings.CheatGetAll()) {
        if (tutorial.StartCondition != StartCondition::None || tutorial.StartLevel != place || IsShowed(id)) continue;
        // One that was skipped, or can't be shown, doesn't come again at once.
        if (!offered.insert(id).second) continue;
        Show(id);
        return true;
    }
    return false;
}

void TutorialsManager::OnMatch() {
    if (System) System->OnMatch();
}
void TutorialsManager::OnFieldCalm() {
    if (System) System->OnFieldCalm();
}

// ---- What was shown

bool TutorialsManager::IsShowed(int id) const {
    return std::find(ShowedIds.begin(), ShowedIds.end(), id) != ShowedIds.end();
}

void TutorialsManager::SetShowed(int id) {
    if (!IsShowed(id)) ShowedIds.push_back(id);
    OnChangeListeners();
}

void TutorialsManager::ReadStates(const Engine::Json& data) {
    ShowedIds.clear();
    for (const Engine::Json& id : DictUtils::ReadList(data, "showed_ids")) ShowedIds.push_back(id.Int());
}

Engine::Json TutorialsManager::GetStates() const {
    Engine::Json ids = Engine::Json::Array();
    for (int id : ShowedIds) ids.Add(id);
    return Engine::Json::Object().Set("showed_ids", std::move(ids));
}

}  // namespace Games
