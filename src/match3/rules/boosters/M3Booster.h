#pragma once
#include "engine/Call.h"
#include "engine/Math.h"
#include "wealth/BoosterId.h"

namespace Games {

class Cell;
class Field;

/// A tool of the level: chosen first, then applied by taps on the board. It costs one of the stock when it is applied,
/// and never a move.
class M3Booster {
public:
    M3Booster() = default;
    M3Booster(const M3Booster&) = delete;
    virtual ~M3Booster() = default;

    void SetBoosterId(BoosterId id) { boosterId = id; }
    void SetField(Field* field) { this->field = field; }
    bool Active() const { return active; }
    /// Applied, and playing out.
    bool Executing() const { return executing; }

    /// From now on it waits for taps. It tells when it is applied, and when it has ended or was called off.
    void Start(Engine::Call<void()> onExecute, Engine::Call<void()> onComplete);
    /// Ends it at any stage without telling.
    void Stop();
    void Complete();
    /// The player doesn't want it after all.
    void PutBack();
    /// Calls it off unless it is applied already.
    void TryCompleteFaster();

protected:
    virtual void Clear() { executing = false; }
    virtual void Activate();
    virtual void Deactivate();
    virtual void Execute();
    /// The player has tapped a cell; none for a tap beside the board.
    virtual void OnTap(Cell* cell) = 0;

    BoosterId boosterId = BoosterId::None;
    Field* field = nullptr;

private:
    void OnMouseDown(Engine::Vec2 point);

    bool active = false, executing = false;
    Engine::Call<void()> onExecute, onComplete;
};

}  // namespace Games
