#pragma once
#include "match3/board/FieldPart.h"
#include "match3/rules/FieldUserListenerLocker.h"
#include "wealth/BoosterId.h"
#include <map>
#include <memory>

namespace Games {

class IM3BoostersPanel;
class M3Booster;

/// The tools that the player picks on the panel and uses on the board, one at a time. Meanwhile the board takes no
/// moves.
class FieldBoosters : public FieldPart {
public:
    explicit FieldBoosters(Games::Field* field);
    ~FieldBoosters();

    void SetPanel(IM3BoostersPanel* panel);
    void OnUserSelectBooster(BoosterId id);
    /// Calls off one that is only chosen.
    void TryCompleteFaster();
    /// Ends one at any stage.
    void Clear() override;
    const M3Booster* Current() const { return current; }

private:
    void OnExecute();
    void OnComplete();

    std::map<BoosterId, std::unique_ptr<M3Booster>> boosters;
    FieldUserListenerLocker userLocker;
    M3Booster* current = nullptr;
    IM3BoostersPanel* panel = nullptr;
};

}  // namespace Games
