#pragma once
#include "tutorials/TutorialHeads.h"
#include "tutorials/TutorialSettings.h"
#include <map>
#include <set>
#include <string_view>

namespace Games {

/// All tutorials by their ids.
class TutorialSettingsDict {
public:
    /// Of the characters.
    TutorialHeads Heads;

    /// Adds the tutorials of a shipped file; the second time it does nothing. A faulty one is logged, the others stay.
    void Read(std::string_view fileName);
    void ReadText(std::string_view fileName, std::string_view text);
    /// The same for a file of heads.
    void ReadHeads(std::string_view fileName);
    bool Has(int id) const { return byIds.contains(id); }
    /// None when there is no such tutorial.
    const TutorialSettings* Find(int id) const;
    /// The one that starts with that level, or 0.
    int GetOnLevelStart(std::string_view levelName) const;
    const std::map<int, TutorialSettings>& CheatGetAll() const { return byIds; }
    void Clear();

private:
    std::map<int, TutorialSettings> byIds;
    std::map<std::string, int, std::less<>> byLevelStart;
    std::set<std::string, std::less<>> fileRead;
};

}  // namespace Games
