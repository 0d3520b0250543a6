#include "engine/Typing.h"
#include "engine/Static.h"

namespace Engine {

static Static<Event<std::string_view>> listeners;

Event<std::string_view>& Typing::OnText() { return *listeners; }

}  // namespace Engine
