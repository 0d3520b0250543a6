#pragma once
#include "engine/Call.h"

namespace Games {

/// Asks a new player to accept the privacy policy.
class PrivacyPolicyPopup {
public:
    static void Open(Engine::Call<void()> onComplete);
};

}  // namespace Games
