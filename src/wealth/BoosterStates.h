#pragma once
#include "engine/Json.h"
#include "foundation/utils/DictUtils.h"
#include "foundation/utils/Numbers.h"
#include "wealth/CountManager.h"
#include "wealth/ServerTimer.h"
#include <map>

namespace Games {

/// Stock of one booster.
struct BoosterStates {
    int Count = 0, NumUsed = 0;

    void ReadStates(const Engine::Json& data) {
        Count = DictUtils::ReadCount(data, "count", CountManager::Max);
        NumUsed = DictUtils::ReadCount(data, "num_used");
    }
    Engine::Json GetStates() const { return Engine::Json::Object().Set("count", Count).Set("num_used", NumUsed); }
};

struct PrestartBoosterStates : BoosterStates {
    InfinManager Infin;  // while it is free of charge

    void ReadStates(const Engine::Json& data) {
        BoosterStates::ReadStates(data);
        Infin.ReadStates(data["infin"]);
    }
    Engine::Json GetStates() const { return BoosterStates::GetStates().Set("infin", Infin.GetStates()); }
};

/// The stock of all boosters of a family, saved by the number of their id.
template <class Id, class States> class StatesDict {
public:
    /// Added when it is missing.
    States& Get(Id id) { return items[id]; }
    const States* Find(Id id) const {
        auto found = items.find(id);
        return found == items.end() ? nullptr : &found->second;
    }
    void Clear() { items.clear(); }
    void ReadStates(const Engine::Json& data) {
        items.clear();
        for (const auto& [id, states] : data.Entries()) {
            const int number = Numbers::Parse<int>(id);
            if (states.Size()) items[static_cast<Id>(number)].ReadStates(states);  // or every save would carry it along
        }
    }
    Engine::Json GetStates() const {
        Engine::Json all = Engine::Json::Object();
        for (const auto& [id, states] : items) all.Set(std::to_string(int(id)), states.GetStates());
        return all;
    }

private:
    std::map<Id, States> items;
};

}  // namespace Games
