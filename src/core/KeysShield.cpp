#include "core/KeysShield.h"
#include "engine/Static.h"
#include <vector>

namespace Games {

static Engine::Registered<KeysShield> registered("KeysShield");
static Engine::Static<std::vector<KeysShield*>> shields;

bool KeysShield::IsAnyShown() { return !shields->empty(); }
void KeysShield::Enabled() { shields->push_back(this); }
void KeysShield::Disabled() { std::erase(*shields, this); }

}  // namespace Games
