#pragma once
#include "engine/Json.h"

namespace Engine {

/// Reads one JSON text from front to back. Most of what a start and a level read is JSON, so it has to be quick.
class JsonReader {
public:
    static constexpr int MaxDepth = 200;

    explicit JsonReader(std::string_view text) : start(text.data()), at(start), end(start + text.size()) {}
    /// False when it isn't sound JSON and nothing else; GetProblem tells why, GetPlace how far it came.
    bool Read(Json& to);
    const char* GetProblem() const { return problem; }
    std::string_view GetPlace() const { return {start, at}; }

private:
    bool Fail(const char* why) { return problem = why, false; }
    /// The next character that isn't space; 0 at the end.
    char Look();
    bool Take(char wanted) { return Look() == wanted && (at++, true); }

    bool ReadValue(Json& to);
    bool ReadMember(Json& to);
    bool ReadElement(Json& to);
    bool ReadList(Json& to, char closing, bool (JsonReader::*readOne)(Json&));
    bool ReadWord(std::string_view word);
    bool ReadNumber(Json& to);
    bool ReadText(std::string& to);
    bool ReadEscaped(std::string& to);
    bool ReadHex(unsigned& to);
    bool ReadLetter(std::string& to);

    const char *start, *at, *end;
    const char* problem = "";
    int depth = 0;
};

}  // namespace Engine
