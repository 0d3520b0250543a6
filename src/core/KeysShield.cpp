#include "core/KeysShield.h"
#include "engine/Static.h"

namespace Games {

static Engine::Registered<KeysShield> registered("KeysShield");
static Engine::Static<std::vector<KeysShield*>> shields;

KeysShield* KeysShield::Top() { return shields->empty() ? nullptr : shields->back(); }
void KeysShield::Enabled() { shields->push_back(this); }
void KeysShield::Disabled() { std::erase(*shields, this); }

}  // namespace Games
