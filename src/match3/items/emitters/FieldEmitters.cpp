/*
 * Holds the level's emitter rules and hands them out by id. Read turns level data into rules,
 * refuses unusable ones and makes sure that a default rule exists, so it has to run before
 * DefaultRule or AllColors is used. In play, Prepare, OnStep and TryShoot go to the shooters of
 * the rules in level order. The layer counts add up what those shooters still have to bring.
 */
#include "match3/items/emitters/FieldEmitters.h"
#include "engine/Log.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/rules/DebugsInfo.h"

namespace Games {

FieldEmitters::~FieldEmitters() = default;

void FieldEmitters::Read(const FieldJson& json) {
    if (json.Emitters)
        for (const EmitterRuleJson& record : json.Emitters->Rules) {
            // Rules live on the heap because their shooters, the paths of chips and defaultRule
            // point at them. Growth of the vector must not move them.
            auto rule = std::make_unique<EmitterRule>(Field);
            rule->Read(record);
            // The pickers divide by the number of colours and index the list, so an empty one
            // can't be let in.
            if (rule->Colors.empty())
                Engine::Log::Error("Level: emitter rule {0} has no colours and is left out", record.Id);
            else if (FindRule(record.Id)) Engine::Log::Error("Level: a second emitter rule {0} is left out", record.Id);
            else AddRule(std::move(rule));
        }
    allColors = std::make_unique<EmitterRule>(Field);
    allColors->Colors = {1, 2, 3, 4, 5};
    // Still null here means that no rule was accepted. The spare stays out of the list, so
    // FindRule doesn't return it and CreateJson doesn't write it.
    if (!defaultRule) {
        spare = std::make_unique<EmitterRule>(Field);
        spare->Colors = {1, 2, 3, 4};
        defaultRule = spare.get();
    }
}

void FieldEmitters::AddRule(std::unique_ptr<EmitterRule> rule) {
    // Looked at once, on adding: a shooter that joins a rule afterwards wouldn't set the flag, and
    // EachShooters would pass it by.
    if (!rule->Shooters.IsEmpty()) hasShooters = true;
    if (!defaultRule) defaultRule = rule.get();
    rules.push_back(std::move(rule));
}

FieldEmittersJson FieldEmitters::CreateJson() const {
    FieldEmittersJson json;
    for (const auto& rule : rules) json.Rules.push_back(rule->CreateJson());
    return json;
}

void FieldEmitters::Clear() {
    for (auto& rule : rules) rule->Clear();
    rules.clear();
    spare.reset();
    // It pointed into the rules or at the spare, both gone now. Being null also lets the next Read
    // choose a new default.
    defaultRule = nullptr;
    hasShooters = false;
}

EmitterRule* FieldEmitters::FindRule(int id) const {
    for (const auto& rule : rules)
        if (rule->Id == id) return rule.get();
    return nullptr;
}

template <class F> void FieldEmitters::EachShooters(F&& visit) {
    // Saves the walk over the rules in levels without shooters.
    if (!hasShooters) return;
    for (auto& rule : rules) visit(rule->Shooters);
}

void FieldEmitters::Prepare() {
    EachShooters([](EmitterShooters& shooters) { shooters.Prepare(); });
}
void FieldEmitters::OnStep() {
    EachShooters([](EmitterShooters& shooters) { shooters.OnStep(); });
}
void FieldEmitters::TryShoot() {
    EachShooters([](EmitterShooters& shooters) { shooters.TryShoot(); });
}

int FieldEmitters::CalcNumColors() const {
    std::size_t most = 0;
    for (const auto& rule : rules) most = std::max(most, rule->Colors.size());
    return int(most);
}

int FieldEmitters::CalcLayersFromEmitters(ItemType type) const {
    int sum = 0;
    // Rules count whether or not an emitter uses them. Two that have 2 and 1 coconuts left give 6
    // + 3 = 9 layers.
    for (const auto& rule : rules) sum += rule->Shooters.CalcLayers(type);
    if (Debugs->EnabledLayerDebug) Engine::Log::Info("Layers from Emitter: {0} {1}", type, sum);
    return sum;
}

int FieldEmitters::CalcLayersFromEmitters() const {
    int sum = 0;
    using enum ItemType;
    static constexpr std::pair<ItemType, const char*> kinds[] = {
        {Stone, "Stone"}, {Candy, "Candy"}, {TinCan, "TinCan"}, {Coconut, "Coconut"}, {Snail, "Snails"}};
    for (auto [type, name] : kinds) {
        for (const auto& rule : rules) sum += rule->Shooters.CalcLayers(type);
        Engine::Log::Info("Layers from Emitter: {0} {1}", name, sum);
    }
    return sum;
}

}  // namespace Games
