// Stands in for parts that are still being written; their own files take over as soon as they exist.
#include "engine/Audio.h"

namespace Engine {

[[gnu::weak]] void Audio::Open(bool, const std::string&) {}
[[gnu::weak]] void Audio::Close() {}
[[gnu::weak]] void Audio::SetPaused(bool) {}
[[gnu::weak]] void Audio::Update(float) {}

}  // namespace Engine
