#pragma once
#include "engine/Call.h"
#include <string>

namespace Games {

class GameState;

enum class ChooseSavingType { Local, Server };
struct ChooseSavingData {
    ChooseSavingType Type;
    const GameState* State;
    Engine::Call<void()> OnChoose;
    std::string DebugMessage;
};

/// Lets the player choose between two saves. It closes only through a choice.
class ChooseSavingPopup {
public:
    static void Open(ChooseSavingData first, ChooseSavingData second);
};

}  // namespace Games
