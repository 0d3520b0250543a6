#pragma once
#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class Fields;
}

namespace Games {

enum class AnimsLogicType { None, Mc, Dict, Queue, Random, RandomOne, OnClick };

/// One node of an animation logic as it is written in files.
struct AnimsLogicJson {
    std::string Type;  // name of an AnimsLogicType in any case; empty for no node
    std::string Name;
    int Repeat = 0;
    int Mass = 0;
    std::string Sound;
    int SoundCountPlay = 0;
    std::string Mc;
    int Fps = 0;
    bool OnClick = false;
    std::vector<AnimsLogicJson> Children;
    void Describe(Engine::Fields& f);
};

class AnimsLogicMc;
using McsQueue = std::deque<const AnimsLogicMc*>;

/// Decides which clips a character plays, and in which order: a tree whose leaves are clips.
class AnimsLogic {
public:
    virtual ~AnimsLogic() = default;
    AnimsLogicType Type = AnimsLogicType::None;
    std::string Name;
    int Mass = 0;  // weight, or number of turns, among its siblings
    bool OnClick = false;

    AnimsLogic* SetType(AnimsLogicType type) { return Type = type, this; }
    virtual void Init(const AnimsLogicJson& data);
    /// The first node of that name: itself, then depth first.
    virtual AnimsLogic* Find(std::string_view name) { return Name == name ? this : nullptr; }
    /// Appends the clips it can play, some perhaps twice.
    virtual void GetIdsToLoad(std::vector<std::string>& to) const {}
    /// Appends what it wants to play next.
    virtual void FillMcsQueue(McsQueue& queue) = 0;
};

/// One clip.
class AnimsLogicMc final : public AnimsLogic {
public:
    std::string Sound, Mc;
    int SoundCountPlay = 0, Fps = 0, Repeat = 0;

    void Init(const AnimsLogicJson& data) override;
    void GetIdsToLoad(std::vector<std::string>& to) const override { to.push_back(Mc); }
    void FillMcsQueue(McsQueue& queue) override;
};

class AnimsLogicWithChildren : public AnimsLogic {
public:
    std::vector<std::unique_ptr<AnimsLogic>> Children;
    int SumMass = 0;

    void Init(const AnimsLogicJson& data) override;
    AnimsLogic* Find(std::string_view name) override;
    void GetIdsToLoad(std::vector<std::string>& to) const override;
};

/// Named states that others look up.
class AnimsLogicDict final : public AnimsLogicWithChildren {
public:
    void Init(const AnimsLogicJson& data) override;
    /// Throws when there is no such state.
    AnimsLogic* FindState(std::string_view state) const;
    void FillMcsQueue(McsQueue&) override {}
};

/// All in their order, each as often as its mass says.
class AnimsLogicQueue final : public AnimsLogicWithChildren {
public:
    void FillMcsQueue(McsQueue& queue) override;
};

/// The same in random order.
class AnimsLogicRandom final : public AnimsLogicWithChildren {
public:
    void Init(const AnimsLogicJson& data) override;
    void FillMcsQueue(McsQueue& queue) override;

private:
    std::vector<AnimsLogic*> childrenByMasses;
};

/// One of them, by mass.
class AnimsLogicRandomOne final : public AnimsLogicWithChildren {
public:
    void FillMcsQueue(McsQueue& queue) override;
};

/// One of its children, or of the nodes of another tree that are marked for clicks.
class AnimsLogicOnClick final : public AnimsLogicWithChildren {
public:
    AnimsLogicOnClick() { Type = AnimsLogicType::OnClick; }
    bool Empty() const { return nodes.empty(); }
    void Clear() { nodes.clear(); }
    void Init(const AnimsLogicJson& data) override;
    /// Adds the marked nodes of a tree, which must outlive this.
    void Init(AnimsLogic& logic);
    void FillMcsQueue(McsQueue& queue) override;

private:
    std::vector<AnimsLogic*> nodes;
};

class AnimsLogicFactory {
public:
    /// None for a record without a type. Throws for an unknown one.
    static std::unique_ptr<AnimsLogic> TryCreateByData(const AnimsLogicJson& data);
    static std::unique_ptr<AnimsLogic> Create(AnimsLogicType type);
};

}  // namespace Games
