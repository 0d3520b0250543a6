#include "foundation/clips/AnimsLogic.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "foundation/utils/ListUtils.h"

namespace Games {

void AnimsLogicJson::Describe(Engine::Fields& f) {
    f("Type", Type)("Name", Name)("Repeat", Repeat)("Mass", Mass)("Sound", Sound)("SoundCountPlay", SoundCountPlay);
    f("Mc", Mc)("Fps", Fps)("OnClick", OnClick)("Children", Children);
}

void AnimsLogic::Init(const AnimsLogicJson& data) {
    Name = data.Name;
    Mass = data.Mass;
    OnClick = data.OnClick;
}

void AnimsLogicMc::Init(const AnimsLogicJson& data) {
    AnimsLogic::Init(data);
    Sound = data.Sound;
    SoundCountPlay = data.SoundCountPlay;
    Mc = data.Mc;
    Fps = data.Fps;
    Repeat = data.Repeat;
}

void AnimsLogicMc::FillMcsQueue(McsQueue& queue) { queue.insert(queue.end(), std::size_t(std::max(Repeat, 1)), this); }

void AnimsLogicWithChildren::Init(const AnimsLogicJson& data) {
    AnimsLogic::Init(data);
    for (const AnimsLogicJson& record : data.Children)
        if (auto child = AnimsLogicFactory::TryCreateByData(record)) {
            SumMass += child->Mass;
            Children.push_back(std::move(child));
        }
}

AnimsLogic* AnimsLogicWithChildren::Find(std::string_view name) {
    if (Name == name) return this;
    for (auto& child : Children)
        if (AnimsLogic* found = child->Find(name)) return found;
    return nullptr;
}

void AnimsLogicWithChildren::GetIdsToLoad(std::vector<std::string>& to) const {
    for (auto& child : Children) child->GetIdsToLoad(to);
}

void AnimsLogicDict::Init(const AnimsLogicJson& data) {
    AnimsLogicWithChildren::Init(data);
    for (std::size_t i = 0; i < Children.size(); i++) {
        if (Children[i]->Name.empty()) throw std::invalid_argument("A state without a name");
        for (std::size_t j = 0; j < i; j++)
            if (Children[i]->Name == Children[j]->Name)
                throw std::invalid_argument("Two states named " + Children[i]->Name);
    }
}

AnimsLogic* AnimsLogicDict::FindState(std::string_view state) const {
    for (auto& child : Children)
        if (child->Name == state) return child.get();
    throw std::out_of_range(Engine::Format("State {0} not found in dict", state));
}

void AnimsLogicQueue::FillMcsQueue(McsQueue& queue) {
    for (auto& child : Children) {
        for (int i = 0; i < child->Mass; i++) child->FillMcsQueue(queue);
        // Inner nodes get one turn more; stored logics are tuned to it.
        if (dynamic_cast<AnimsLogicWithChildren*>(child.get())) child->FillMcsQueue(queue);
    }
}

void AnimsLogicRandom::Init(const AnimsLogicJson& data) {
    AnimsLogicWithChildren::Init(data);
    for (auto& child : Children)
        childrenByMasses.insert(childrenByMasses.end(), std::size_t(std::max(child->Mass, 0)), child.get());
}

void AnimsLogicRandom::FillMcsQueue(McsQueue& queue) {
    if (childrenByMasses.size() > 1) ListUtils::Shuffle(childrenByMasses);
    for (AnimsLogic* child : childrenByMasses) child->FillMcsQueue(queue);
}

void AnimsLogicRandomOne::FillMcsQueue(McsQueue& queue) {
    int left = Engine::Random::Range(0, SumMass);
    for (auto& child : Children)
        if ((left -= child->Mass) < 0) return child->FillMcsQueue(queue);
}

void AnimsLogicOnClick::Init(const AnimsLogicJson& data) {
    AnimsLogicWithChildren::Init(data);
    for (auto& child : Children) nodes.push_back(child.get());
}
void AnimsLogicOnClick::Init(AnimsLogic& logic) {
    if (logic.OnClick) nodes.push_back(&logic);
    if (auto* inner = dynamic_cast<AnimsLogicWithChildren*>(&logic))
        for (auto& child : inner->Children) Init(*child);
}

void AnimsLogicOnClick::FillMcsQueue(McsQueue& queue) {
    if (!Empty()) nodes[std::size_t(Engine::Random::Range(0, int(nodes.size())))]->FillMcsQueue(queue);
}

std::unique_ptr<AnimsLogic> AnimsLogicFactory::TryCreateByData(const AnimsLogicJson& data) {
    if (data.Type.empty()) return nullptr;
    auto same = [&](std::string_view name) {
        return std::equal(name.begin(), name.end(), data.Type.begin(), data.Type.end(),
            [](char a, char b) { return std::tolower(a) == std::tolower(b); });
    };
    for (int i = 0; i <= int(AnimsLogicType::OnClick); i++)
        if (auto type = static_cast<AnimsLogicType>(i); same(Engine::EnumName(type))) {
            auto logic = Create(type);
            logic->Init(data);
            return logic;
        }
    throw std::invalid_argument("Unknown AnimsLogicType " + data.Type);
}

std::unique_ptr<AnimsLogic> AnimsLogicFactory::Create(AnimsLogicType type) {
    std::unique_ptr<AnimsLogic> logic;
    switch (type) {
        case AnimsLogicType::Mc:
            logic = std::make_unique<AnimsLogicMc>();
            break;
        case AnimsLogicType::Dict:
            logic = std::make_unique<AnimsLogicDict>();
            break;
        case AnimsLogicType::Queue:
            logic = std::make_unique<AnimsLogicQueue>();
            break;
        case AnimsLogicType::Random:
            logic = std::make_unique<AnimsLogicRandom>();
            break;
        case AnimsLogicType::RandomOne:
            logic = std::make_unique<AnimsLogicRandomOne>();
            break;
        case AnimsLogicType::OnClick:
            logic = std::make_unique<AnimsLogicOnClick>();
            break;
        default:
            throw std::invalid_argument("Cant create AnimLogic. Unknown AnimsLogicType " + Engine::EnumName(type));
    }
    logic->SetType(type);
    return logic;
}

}  // namespace Games
