#pragma once
#include <initializer_list>
#include <map>
#include <memory>

namespace Games {

/// Which class makes which kind of a Base. Who owns a kind declares it in a source file of its own, for all to find:
///     using AccessKinds = Kinds<AccessType, Access>;
///     static const AccessKinds kinds{{AccessType::CoinsBalance, New<AccessCoinsBalance>}, …};
template <class Id, class Base> class Kinds {
public:
    using Maker = std::unique_ptr<Base> (*)();
    struct Kind {
        Id id;
        Maker make;
    };
    Kinds(std::initializer_list<Kind> kinds) {
        for (const Kind& kind : kinds) All()[kind.id] = kind.make;
    }
    /// None when nobody declared it.
    static std::unique_ptr<Base> Create(Id id) {
        auto found = All().find(id);
        return found == All().end() ? nullptr : found->second();
    }

private:
    static std::map<Id, Maker>& All() {
        static std::map<Id, Maker> all;  // filled before main
        return all;
    }
};

template <class T> struct MakerOf {
    template <class Base> using Maker = std::unique_ptr<Base> (*)();
    template <class Base> constexpr operator Maker<Base>() const {
        return [] { return std::unique_ptr<Base>(new T()); };
    }
};
template <class T> inline constexpr MakerOf<T> New;

}  // namespace Games
