#pragma once
#include "core/LocationId.h"
#include "engine/Math.h"
#include "foundation/clips/AnimsLogic.h"
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class Json;
}

namespace Games {

struct TutorialEmotionSettings {
    std::string Name, SpriteName;
    float OffsetX = 0, OffsetY = 0;  // design pixels
};

/// The faces of a speaking head, by their names. Each set has one named "default".
struct TutorialEmotionsSetSettings {
    std::string Name, NameText;
    bool HiddenName = false;
    Engine::Vec2 ArrowOffset, SpriteOffset;
    std::vector<TutorialEmotionSettings> Emotions;
    Games::LocationId LocationId = Games::LocationId::None;  // None is any

    /// Its default face when it has none of that name; none when there isn't even that.
    const TutorialEmotionSettings* Find(std::string_view emotion) const;
};

/// What the heads of characters can do: faces to change between, and clips that follow one another.
class TutorialHeads {
public:
    static constexpr std::string_view DefaultEmotion = "default";

    /// Adds what a heads file tells. Throws for a name that is none.
    void Read(const Engine::Json& json);
    void Clear();
    /// None when there is no such set.
    const TutorialEmotionsSetSettings* FindEmotions(std::string_view name) const;
    bool CheckAnim(std::string_view name) const { return anims.contains(name); }
    /// The clips that the head plays next, in their order; empty for an unknown one.
    std::vector<std::string> GetAnimationIds(std::string_view name) const;

private:
    std::map<std::string, TutorialEmotionsSetSettings, std::less<>> emotions;
    std::map<std::string, std::unique_ptr<AnimsLogic>, std::less<>> anims;
};

}  // namespace Games
