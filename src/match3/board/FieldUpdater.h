#pragma once
#include "engine/Component.h"

namespace Games {

/// Calls the board's late step in every frame while it has a board.
class FieldUpdater : public Engine::Component {
public:
    class Field* Field = nullptr;

protected:
    void LateUpdate() override;
};

}  // namespace Games
