#pragma once
#include "engine/Life.h"
#include "engine/Ref.h"
#include "foundation/tweens/Tween.h"
#include <type_traits>

namespace Games {

/// Tells the tweens' log that a target is gone.
void LogMissingTarget(std::string_view kind, std::string_view name);

/// Animates one number of a target that may go meanwhile; then the tween only runs to its end.
/// A property names itself and has `static float Get(T&)` and `static void Set(T&, float)`.
template <class T, class Property> class TweenProperty final : public TweenKind<TweenProperty<T, Property>> {
public:
    using Holder = std::conditional_t<std::is_base_of_v<Engine::Object, T>, Engine::Ref<T>,
        std::conditional_t<std::is_base_of_v<Engine::Lived, T>, Engine::Life<T>, T*>>;
    Holder Target{};
    float From = 0, To = 0;
    bool FromIsSet = false;

    static TweenProperty* Create(T* target, float to) {
        auto* tween = TweenProperty::Take();
        tween->Target = Holder(target);
        tween->To = to;
        return tween;
    }
    TweenProperty* SetFrom(float from) {
        From = from;
        FromIsSet = true;
        return this;
    }
    void Update(float progress) override {
        T* target;
        if constexpr (std::is_pointer_v<Holder>) target = Target;
        else target = Target.Get();
        if (!target) return LogMissingTarget(Property::Name, this->Name);
        if (!FromIsSet) SetFrom(Property::Get(*target));
        Property::Set(*target, From + (To - From) * progress);
    }
    void Clear() {
        Target = Holder();
        FromIsSet = false;
    }
};

struct AlphaProperty {
    static constexpr std::string_view Name = "TweenAlpha";
    template <class T> static float Get(T& target) { return target.GetAlpha(); }
    template <class T> static void Set(T& target, float alpha) { target.SetAlpha(alpha); }
};
struct HighlightProperty {
    static constexpr std::string_view Name = "TweenHighlight";
    template <class T> static float Get(T& target) { return target.GetLook().highlight; }
    template <class T> static void Set(T& target, float power) { target.SetHighlight(power); }
};

/// For renderers, canvas groups, and lists of renders: whatever has an alpha.
template <class T> using TweenAlpha = TweenProperty<T, AlphaProperty>;
template <class T> using TweenHighlight = TweenProperty<T, HighlightProperty>;

}  // namespace Games
