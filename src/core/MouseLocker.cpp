#include "core/MouseLocker.h"
#include "engine/Log.h"
#include "engine/Static.h"

namespace Games {

namespace {

struct Actions {
    Engine::Call<void()> lock, unlock;
    std::vector<const MouseLocker*> holders;
};
Engine::Static<Actions> actions;

}  // namespace

MouseLocker::~MouseLocker() {
    if (!locked || !actions->unlock) return;
    Engine::Log::Error("MouseLocker {0} dropped while it locks input", name);
    Unlock();
}

void MouseLocker::Lock() {
    if (locked) return;
    locked = true;
    actions->holders.push_back(this);
    if (actions->lock) actions->lock();
}

void MouseLocker::Unlock() {
    if (!locked) return;
    locked = false;
    std::erase(actions->holders, this);
    if (actions->unlock) actions->unlock();
}

void MouseLocker::Init(Engine::Call<void()> lock, Engine::Call<void()> unlock) {
    actions->lock = std::move(lock);
    actions->unlock = std::move(unlock);
}

std::vector<std::string> MouseLocker::Holders() {
    std::vector<std::string> names;
    for (const MouseLocker* holder : actions->holders) names.push_back(holder->name);
    return names;
}

}  // namespace Games
