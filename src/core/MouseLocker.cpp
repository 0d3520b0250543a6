#include "core/MouseLocker.h"
#include "engine/Log.h"
#include "engine/Static.h"

namespace Games {

namespace {
struct Actions {
    Engine::Call<void()> lock, unlock;
};
Engine::Static<Actions> actions;
}  // namespace

MouseLocker::~MouseLocker()
{
    if (!locked || !actions->unlock) return;
    Engine::Log::Error("MouseLocker {0} dropped while it locks input", name);
    Unlock();
}

void MouseLocker::Lock()
{
    if (locked) return;
    locked = true;
    if (actions->lock) actions->lock();
}

void MouseLocker::Unlock()
{
    if (!locked) return;
    locked = false;
    if (actions->unlock) actions->unlock();
}

void MouseLocker::Init(Engine::Call<void()> lock, Engine::Call<void()> unlock) { *actions = {std::move(lock), std::move(unlock)}; }

}  // namespace Games
