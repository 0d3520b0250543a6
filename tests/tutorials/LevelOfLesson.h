#pragma once
#include "tutorials/TutorialSettingsDict.h"

/// The name of the level that begins with that lesson, or with the first of its chain.
inline std::string LevelOfLesson(const Games::TutorialSettingsDict& lessons, int id) {
    for (const auto& [before, lesson] : lessons.CheatGetAll())
        if (lesson.NextTutorial == id) id = before;
    return lessons.Find(id)->StartLevel;
}
