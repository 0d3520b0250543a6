#pragma once
#include "match3/board/FieldPart.h"
#include "match3/items/emitters/EmitterRule.h"
#include <memory>

namespace Games {

struct FieldEmittersJson;
struct FieldJson;

/// The emitters' rules.
class FieldEmitters : public FieldPart {
public:
    using FieldPart::FieldPart;
    ~FieldEmitters();

    void Read(const FieldJson& json);
    void AddRule(std::unique_ptr<EmitterRule> rule);
    FieldEmittersJson CreateJson() const;
    void Clear() override;

    /// None when no rule has that id.
    EmitterRule* FindRule(int id) const;
    /// The level's first one; for a level that has none, all colours but the beets'.
    EmitterRule* DefaultRule() const { return defaultRule; }
    /// All colours, whatever the level says.
    const EmitterRule& AllColors() const { return *allColors; }
    /// In the level file's order.
    const std::vector<std::unique_ptr<EmitterRule>>& GetRules() const { return rules; }

    void Prepare() override;
    void OnStep() override;
    void TryShoot();

    int CalcNumColors() const;
    /// Obstacle layers that shooters still have to bring.
    int CalcLayersFromEmitters(ItemType type) const;
    int CalcLayersFromEmitters() const;

private:
    template <class F> void EachShooters(F&& visit);

    std::vector<std::unique_ptr<EmitterRule>> rules;
    std::unique_ptr<EmitterRule> allColors;
    std::unique_ptr<EmitterRule> spare;
    EmitterRule* defaultRule = nullptr;
    bool hasShooters = false;
};

}  // namespace Games
