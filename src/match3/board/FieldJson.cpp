/*
 * Turns the text of a level into records the board can use. Load parses the JSON and tells the
 * layout by its key: a lower-case "background" sends it through Read, which rewrites the older
 * tree into today's shape and then reads it like any other. Describe maps fields to keys for both
 * reading and writing. Parse runs last in either case; it resolves type names and limits numbers,
 * so that later sums can't overflow.
 */
#include "match3/board/FieldJson.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"

namespace Games {

using Engine::Log;

// The range is checked as well as the name, because the result serves as an index into arrays of
// ItemTypesCount entries, as in FieldItems.
static ItemType ParseType(const std::string& text) {
    const auto type = EnumUtils::TryParse<ItemType>(text);
    if (type && int(*type) >= 0 && int(*type) < ItemTypesCount) return *type;
    Log::Error("Unknown ItemType: {0}", text);
    return ItemType::None;
}

// Far more than any level needs, and small enough to be added up.
static constexpr int Most = 100000;

// I, J and Color are not limited here; the constructor checks the place against the board.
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

// Queued items are records of their own, so their types have to be resolved too.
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
    // An empty name is no error, as a goal may be set by colour alone; ParseType would log it.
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
    // Version is only read, never written. The background is read as loose JSON values but written
    // as plain strings.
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

// ---- The older layout
//
// It names its fields in lower case, and colours by words. What a kind keeps in Int1, Int2 and Ints1 has names of its
// own there, an entry of a queue is a plain list, and the shooters are one list. Each step of a snake starts where the
// one before has ended. Such a level becomes one of today before it is read.

using Engine::Json;

// "NONE" and "EMITTER" are known words for 0. An unknown word gives 0 too, but is logged.
int FieldJson::ParseColor(const std::string& name) {
    static constexpr std::pair<std::string_view, int> colors[] = {
        {"RED", 1}, {"YELLOW", 2}, {"GREEN", 3}, {"BLUE", 4}, {"PURPLE", 5}, {"NONE", 0}, {"EMITTER", 0}};
    for (const auto& [color, number] : colors)
        if (color == name) return number;
    Log::Error("Unknown Color: {0}", name);
    return 0;
}

ShooterType FieldJson::ParseShooterType(std::string_view name) {
    return name == "STUFF" ? ShooterType::Candy
        : name == "STONE"  ? ShooterType::Stone
        : name == "SNAIL"  ? ShooterType::Snail
                           : ShooterType::Unknown;
}

// Names in the table get their new name, others just a capital first letter: "ito" becomes "Int1"
// and "items" becomes "Items". A name that already starts with a capital stays as it is.
static std::string PresentName(std::string name) {
    static constexpr std::pair<std::string_view, std::string_view> others[] = {{"ito", "Int1"}, {"jto", "Int2"},
        {"liftRuleId", "Int1"}, {"order", "Int2"}, {"liftRulesIds", "Ints1"}, {"isSnake", "Snake"},
        {"skipReverse", "Skip"}};
    for (const auto& [older, present] : others)
        if (older == name) return std::string(present);
    if (!name.empty() && name[0] >= 'a' && name[0] <= 'z') name[0] += 'A' - 'a';
    return name;
}

// Works down through lists and objects and builds a new tree. A colour given as text becomes its
// number on the way: "color": "GREEN" turns into "Color": 3, while a number is kept.
static Json Rename(const Json& older) {
    if (older.IsArray()) {
        Json list = Json::Array();
        for (const Json& item : older.Items()) list.Add(Rename(item));
        return list;
    }
    if (!older.IsObject()) return older;
    Json record = Json::Object();
    for (const auto& [name, value] : older.Entries())
        record.Set(PresentName(name),
            name == "color" && value.IsText() ? Json(FieldJson::ParseColor(value.Text())) : Rename(value));
    return record;
}

// Expects keys that Rename has already changed, such as "Type". The list becomes an object keyed
// by the shooter's name, and kinds that ParseShooterType doesn't know are skipped.
static Json ReadShooters(const Json& list) {
    Json shooters = Json::Object();
    for (const Json& older : list.Items()) {
        const ShooterType type = FieldJson::ParseShooterType(older["Type"].Text());
        if (type == ShooterType::Unknown) continue;
        Json shooter = Json::Object();
        if (type == ShooterType::Candy) {
            shooter.Set("Enabled", true);
        } else {
            // The weights add up to the limit: a MaxFieldCount of 3 with weights 2 and 5 gives
            // Limit 7 and MaxCountOnField 3. An endless shooter keeps its 3 with Limit 0.
            int atOnce = older["MaxFieldCount"].Int(), inAll = 0;
            if (atOnce != 0 && !older["IsInfin"].Bool()) {
                for (const Json& color : older["Colors"].Items())
                    inAll = std::min(inAll + std::clamp(color["Weight"].Int(), 0, Most), Most);
                // With nothing to shoot, the count on the field must be 0 as well, or the shooter
                // would look the same as an endless one.
                if (inAll == 0) atOnce = 0;
            }
            shooter.Set("Limit", inAll).Set("MaxCountOnField", atOnce);
            if (type == ShooterType::Stone)
                for (const char* name : {"CountToCreate", "StepsDelay", "StepsInterval"})
                    shooter.Set(name, older[name].Int());
        }
        shooters.Set(Engine::EnumName(type), std::move(shooter));
    }
    return shooters;
}

void FieldJson::Read(const Json& older, std::string_view where) {
    Json level = Rename(older);
    Json* emitters = level.Find("Emitters");
    Json* rules = emitters ? emitters->Find("Rules") : nullptr;
    if (!emitters) Log::Error("Cant find Emitters");
    else if (!rules) Log::Error("Cant find Emitters Rules");
    // Elements can't be changed in place.
    auto change = [](Json* list, auto&& each) {
        if (!list) return;
        Json changed = Json::Array();
        for (Json item : list->Items()) {
            each(item);
            changed.Add(std::move(item));
        }
        *list = std::move(changed);
    };
    change(rules, [&](Json& rule) {
        // Each entry is an object in the older layout, and only its colour is kept: one with Color
        // 3 becomes plain 3.
        change(rule.Find("Colors"), [](Json& color) { color = Json(color["Color"].Int()); });
        rule.Set("Shooters", ReadShooters(rule["Shooters"]));
    });
    change(emitters ? emitters->Find("Items") : nullptr, [&](Json& emitter) {
        // Wraps the plain list in an object, the shape that ItemJsonList reads.
        change(emitter.Find("Queue"), [](Json& entry) { entry = Json::Object().Set("Items", Json(entry)); });
    });
    Engine::Fields::Read(level, *this, where);
    // Turns steps counted from the one before into steps counted from the start: Di of 1, 2, -1
    // becomes 1, 3, 2. It must run forwards, since each sum uses the finished one before it. Both
    // sides are limited first, so the sum can't overflow.
    for (LiftGroupJson& group : Lifts)
        for (std::size_t i = 1; group.Snake && i < group.Steps.size(); i++) {
            LiftStepJson& step = group.Steps[i];
            const LiftStepJson& before = group.Steps[i - 1];
            step.Di = std::clamp(step.Di, -Most, Most) + std::clamp(before.Di, -Most, Most);
            step.Dj = std::clamp(step.Dj, -Most, Most) + std::clamp(before.Dj, -Most, Most);
        }
}

std::optional<FieldJson> FieldJson::Load(std::string_view text, std::string_view where) {
    std::string error;
    Engine::Json json = Engine::Json::Parse(text, &error, 4 << 20);
    if (!json.IsObject()) {
        // Valid JSON that is not an object leaves the parser's error empty, hence the text of its
        // own.
        Log::Error("{0}: no level: {1}", where, error.empty() ? "not a JSON object" : error);
        return {};
    }
    FieldJson level;
    if (json.Has("background")) level.Read(json, where);
    else Engine::Fields::Read(json, level, where);
    level.Parse();
    return level;
}

}  // namespace Games
