#pragma once
#include "engine/Fields.h"
#include "match3/board/ItemType.h"
#include <optional>
#include <string>
#include <vector>

namespace Games {

// The records of a level file. Keys stand as the fields' names; what a kind keeps in Int1, Int2 and Ints1 is its own
// matter.

struct ItemJson {
    int I = 0, J = 0;  // column, row
    std::string Type;
    int Color = 0, Power = 0, Int1 = 0, Int2 = 0;
    std::vector<int> Ints1;
    ItemType TypeParsed = ItemType::None;  // not stored

    /// Logs a type that isn't one; it stays None.
    void Parse();
    void SetTypeParsed(ItemType type) { TypeParsed = type; }
    void Clear();
    void Describe(Engine::Fields& f);
};

struct ItemJsonList {
    std::vector<ItemJson> Items;
    void Describe(Engine::Fields& f) { f("Items", Items); }
};

struct EmitterJson : ItemJson {
    std::vector<ItemJsonList> Queue;
    void Parse();
    void Describe(Engine::Fields& f);
};

struct EmitterRuleJson {
    int Id = 0;
    std::vector<int> Colors;
    Engine::Json Shooters;  // read by EmitterShooters
    void Parse() {}
    void Describe(Engine::Fields& f) { f("Id", Id)("Colors", Colors)("Shooters", Shooters); }
};

struct FieldEmittersJson {
    std::vector<EmitterJson> Items;
    std::vector<EmitterRuleJson> Rules;
    void Parse();
    void Describe(Engine::Fields& f) { f("Items", Items)("Rules", Rules); }
};

struct LiftStepJson {
    int Di = 0, Dj = 0;
    bool Skip = false;
    void Describe(Engine::Fields& f) { f("Di", Di)("Dj", Dj)("Skip", Skip); }
};
struct LiftGroupJson {
    int Id = 0;
    bool Snake = false;
    std::vector<LiftStepJson> Steps;
    void Describe(Engine::Fields& f) { f("Id", Id)("Snake", Snake)("Steps", Steps); }
};

/// A goal.
struct TaskJson {
    int Count = 0;  // 0: all that the board holds
    std::string Item;
    int Color = 0;
    ItemType ItemTypeParsed = ItemType::None;  // not stored
    bool IsEmpty() const { return ItemTypeParsed == ItemType::None && Color <= 0; }
    void Parse();
    void Describe(Engine::Fields& f) { f("Count", Count)("Item", Item)("Color", Color); }
};

/// As older files name the shooters.
enum class ShooterType { Unknown, Candy, Stone, Snail, Coconut, TinCan };

/// A whole level.
struct FieldJson {
    int Version = 0;
    float Ver = 0;
    int Steps = 0;
    std::vector<std::string> Background;  // rows from the top; '1' is a cell
    std::vector<ItemJson> Items;
    std::vector<TaskJson> Tasks;
    std::vector<LiftGroupJson> Lifts;
    std::optional<FieldEmittersJson> Emitters;

    /// To be called once after reading, before the board takes it.
    void Parse();
    void Describe(Engine::Fields& f);
    /// Reads the older layout, whose fields are named in lower case.
    void Read(const Engine::Json& older, std::string_view where);
    /// 0 for a chip that takes any colour.
    static int ParseColor(const std::string& name);
    static ShooterType ParseShooterType(std::string_view name);
    /// Reads and parses the text of a level in either layout; none, with a log line, when it is no JSON object.
    static std::optional<FieldJson> Load(std::string_view text, std::string_view where);
};

}  // namespace Games
