/*
 * Loads tutorials from JSON texts and finds them by id or by the level they start with. Read
 * fetches a shipped text and ReadText parses it, catching a bad name per record so that the other
 * records still load. The level map holds ids, which Find turns into settings.
 */
#include "tutorials/TutorialSettingsDict.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"

namespace Games {

void TutorialSettingsDict::Read(std::string_view fileName) {
    // Only looks: ReadText makes the entry itself, and would return at once if it were made here.
    if (fileRead.contains(fileName)) return;
    const std::string* text = Res::TextFiles->Find(fileName);
    if (text) ReadText(fileName, *text);
    else Engine::Log::Error("Can't find {0}", fileName);
}

void TutorialSettingsDict::ReadText(std::string_view fileName, std::string_view text) {
    if (!fileRead.emplace(fileName).second) return;
    std::string error;
    const Engine::Json json = Engine::Json::Parse(text, &error);
    if (!error.empty()) Engine::Log::Error("{0}: {1}", fileName, error);
    for (const Engine::Json& record : json["Tutorials"].Items()) {
        if (TutorialSettings::IsEmpty(record)) continue;
        try {
            TutorialSettings tutorial(record);
            if (Has(tutorial.Id)) Engine::Log::Error("{0}: tutorial {1} stands twice", fileName, tutorial.Id);
            // A new level starts at 0 in the map, so the exchange gives 0 and nothing is logged.
            // If 5 held the level and 8 comes, 5 is logged and 8 stays.
            if (tutorial.StartCondition == StartCondition::OnLevelStart)
                if (const int other = std::exchange(byLevelStart[tutorial.StartLevel], tutorial.Id))
                    Engine::Log::Error("{0}: tutorial {1} takes the place of {2}: both begin with {3}", fileName,
                        tutorial.Id, other, tutorial.StartLevel);
            byIds[tutorial.Id] = std::move(tutorial);
        } catch (const std::invalid_argument& fault) {
            Engine::Log::Error("{0}: tutorial {1}: {2}", fileName, record["Id"].Int(), fault.what());
        }
    }
}

void TutorialSettingsDict::ReadHeads(std::string_view fileName) {
    // Marked before reading, so a file that fails isn't tried again.
    if (!fileRead.emplace(fileName).second) return;
    try {
        Heads.Read(Res::TextFiles->ReadJson(fileName));
    } catch (const std::exception& fault) {
        Engine::Log::Error("{0}: {1}", fileName, fault.what());
    }
}

// Points into the map: adding other ids leaves it valid, Clear does not.
const TutorialSettings* TutorialSettingsDict::Find(int id) const {
    auto found = byIds.find(id);
    return found == byIds.end() ? nullptr : &found->second;
}

int TutorialSettingsDict::GetOnLevelStart(std::string_view levelName) const {
    auto found = byLevelStart.find(levelName);
    return found == byLevelStart.end() ? 0 : found->second;
}

void TutorialSettingsDict::Clear() {
    byIds.clear();
    byLevelStart.clear();
    Heads.Clear();
}

}  // namespace Games
