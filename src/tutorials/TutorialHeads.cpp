#include "tutorials/TutorialHeads.h"
#include "engine/Fields.h"
#include <stdexcept>

namespace Games {

using Engine::Json;

const TutorialEmotionSettings* TutorialEmotionsSetSettings::Find(std::string_view emotion) const {
    const TutorialEmotionSettings* usual = nullptr;
    for (const TutorialEmotionSettings& face : Emotions) {
        if (face.Name == emotion) return &face;
        if (face.Name == TutorialHeads::DefaultEmotion) usual = &face;
    }
    return usual;
}

static TutorialEmotionsSetSettings ReadSet(const Json& json, LocationId location) {
    auto offset = [&](const char* name) { return Engine::Vec2(json[name]["x"].Float(), json[name]["y"].Float()); };
    TutorialEmotionsSetSettings set{json["Name"].Text(), json["NameText"].Text(), json["HiddenName"].Bool(),
        offset("ArrowOffset"), offset("SpriteOffset"), {}, location};
    for (const Json& face : json["Emotions"].Items())
        set.Emotions.push_back(
            {face["Name"].Text(), face["SpriteName"].Text(), face["OffsetX"].Float(), face["OffsetY"].Float()});
    return set;
}

void TutorialHeads::Read(const Json& json) {
    LocationId location = LocationId::None;
    if (const std::string& name = json["LocName"].Text(); !name.empty()) {
        auto known = Engine::EnumParse<LocationId>(name);
        if (!known) throw std::invalid_argument("Unknown location of tutorial heads: " + name);
        location = *known;
    }
    for (const Json& record : json["Emotions"].Items()) emotions[record["Name"].Text()] = ReadSet(record, location);
    for (const Json& record : json["Animations"].Items()) {
        AnimsLogicJson data;
        Engine::Fields::Read(record, data, "tutorial heads");
        if (auto logic = AnimsLogicFactory::TryCreateByData(data)) anims[data.Name] = std::move(logic);
    }
}

void TutorialHeads::Clear() {
    emotions.clear();
    anims.clear();
}

const TutorialEmotionsSetSettings* TutorialHeads::FindEmotions(std::string_view name) const {
    auto found = emotions.find(name);
    return found == emotions.end() ? nullptr : &found->second;
}

std::vector<std::string> TutorialHeads::GetAnimationIds(std::string_view name) const {
    std::vector<std::string> ids;
    auto found = anims.find(name);
    if (found == anims.end()) return ids;
    McsQueue queue;
    found->second->FillMcsQueue(queue);
    for (const AnimsLogicMc* clip : queue) ids.push_back(clip->Mc);
    return ids;
}

}  // namespace Games
