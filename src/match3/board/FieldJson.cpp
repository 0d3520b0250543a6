#include "match3/board/FieldJson.h"
#include "engine/Log.h"
#include <charconv>

namespace Games {

using Engine::Log;

static ItemType ParseType(const std::string& text) {
    if (auto type = Engine::EnumParse<ItemType>(text)) return *type;
    int number = -1;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size() && number >= 0 && number < ItemTypesCount)
        return ItemType(number);
    Log::Error("Unknown ItemType: {0}", text);
    return ItemType::None;
}

// Far more than any level needs, and small enough to be added up.
static constexpr int Most = 100000;

void ItemJson::Parse() {
    TypeParsed = ParseType(Type);
    Power = std::clamp(Power, 0, Most);
    for (int* number : {&Int1, &Int2}) *number = std::clamp(*number, -Most, Most);
    for (int& number : Ints1) number = std::clamp(number, -Most, Most);
}

void ItemJson::Clear() {
    TypeParsed = ItemType::None;
    I = J = Color = Power = Int1 = Int2 = 0;
    Type.clear();
}

void ItemJson::Describe(Engine::Fields& f) {
    f("I", I)("J", J)("Type", Type)("Color", Color)("Power", Power)("Int1", Int1)("Int2", Int2)("Ints1", Ints1);
}

void EmitterJson::Parse() {
    ItemJson::Parse();
    for (ItemJsonList& entry : Queue)
        for (ItemJson& item : entry.Items) item.Parse();
}

void EmitterJson::Describe(Engine::Fields& f) {
    ItemJson::Describe(f);
    f("Queue", Queue);
}

void FieldEmittersJson::Parse() {
    for (EmitterJson& item : Items) item.Parse();
    for (EmitterRuleJson& rule : Rules) rule.Parse();
}

void TaskJson::Parse() {
    ItemTypeParsed = Item.empty() ? ItemType::None : ParseType(Item);
    Count = std::clamp(Count, 0, Most);
}

void FieldJson::Parse() {
    Steps = std::clamp(Steps, 0, Most);
    for (ItemJson& item : Items) item.Parse();
    for (TaskJson& task : Tasks) task.Parse();
    if (Emitters) Emitters->Parse();
}

void FieldJson::Describe(Engine::Fields& f) {
    f("Ver", Ver)("Steps", Steps);
    if (f.IsReading()) {
        f("Version", Version);
        // A row that is no text stays an empty row: the others must not move up.
        std::vector<Engine::Json> rows;
        f("Background", rows);
        Background.clear();
        for (const Engine::Json& row : rows) Background.push_back(row.Text());
    } else {
        f("Background", Background);
    }
    f("Items", Items)("Tasks", Tasks)("Lifts", Lifts)("Emitters", Emitters);
}

std::optional<FieldJson> FieldJson::Load(std::string_view text, std::string_view where) {
    std::string error;
    Engine::Json json = Engine::Json::Parse(text, &error, 4 << 20);
    if (!json.IsObject()) {
        Log::Error("{0}: no level: {1}", where, error.empty() ? "not a JSON object" : error);
        return {};
    }
    FieldJson level;
    Engine::Fields::Read(json, level, where);
    level.Parse();
    return level;
}

}  // namespace Games
