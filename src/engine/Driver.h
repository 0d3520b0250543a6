#pragma once
#include "engine/Call.h"
#include "engine/Json.h"
#include "engine/Math.h"
#include <string_view>

namespace Engine {

/// Plays the game by a script: a JSON object a line in, one a line out. The game adds what only it knows.
class Driver {
public:
    /// An answer to {"do":"state","of":NAME}.
    static void AddState(std::string_view name, Call<Json()> state);
    /// A condition of {"do":"until","is":NAME}; gets what follows "NAME:". True when it holds.
    static void AddCondition(std::string_view name, Call<bool(std::string_view)> condition);
    /// Another word. Gives the answer; a member "error" fails the line.
    static void AddWord(std::string_view name, Call<Json(const Json&)> word);
    /// Where {"cell":[column,row]} lies, in pixels from the lower left.
    static void SetCellPlace(Call<Vec2(int, int)> place);

    /// Does one line and gives its answer; tests play by it too.
    static Json Do(const std::string& line);
    /// A file, or "-" for standard input. Gives the exit status: 1 when a line failed.
    static int Run(std::string_view script);
};

}  // namespace Engine
