#pragma once
#include "foundation/utils/Slab.h"
#include <string>
#include <string_view>

namespace Games {

/// What can be ended early: groups and loose tweens, kept in one list.
class ITween {
public:
    virtual void Kill() = 0;

protected:
    ~ITween() = default;
};

/// An animated property, driven by a tic.
class Tween : public ITween {
public:
    /// A label for log messages.
    std::string Name;

    Tween& SetName(std::string_view name) {
        Name = name;
        return *this;
    }
    /// Applies the property; the progress is eased already.
    virtual void Update(float progress) = 0;

protected:
    ~Tween() = default;

private:
    friend class Tic;
    bool updating = false, ended = false;
};

/// Base of each kind of tween: gives it a pool of its own. A kind has a static Create that takes one and fills it,
/// Update, and Clear, which drops what it refers to.
template <class Kind> class TweenKind : public Tween {
public:
    void Kill() override {
        static_cast<Kind*>(this)->Clear();
        nextFree = firstFree;
        firstFree = static_cast<Kind*>(this);
    }

protected:
    ~TweenKind() = default;
    static Kind* Take() {
        if (!firstFree) return slab.New();
        Kind* taken = firstFree;
        firstFree = taken->nextFree;
        return taken;
    }

private:
    Kind* nextFree = nullptr;
    static inline Kind* firstFree = nullptr;
    static inline Slab<Kind> slab;
};

}  // namespace Games
