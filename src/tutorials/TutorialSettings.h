#pragma once
#include "engine/Json.h"
#include "engine/Math.h"
#include <optional>
#include <string>
#include <vector>

namespace Games {

enum class StartCondition { Unknown, None, OnLevelStart, OnFieldCalm };
enum class EndCondition {
    Unknown,
    OnClickAnywhere,
    OnActiveAreaClick,
    OnPressAndRelease,
    OnActiveAreaOver,
    OnMatch,
    OnTimeout
};
enum class AreaType { Unknown, Rect, Circle, Custom, Field };
enum class CharacterType { Unknown, Sprite, Swf, Country, AnimHead, EmotionHead };
enum class BubbleDirection { Unknown, Left, Right };
enum class ArrowType { Single, Double };
enum class ArrowDirection { UNKNOWN, Up, Down, Left, Right };

// Lengths are in design pixels, places count from the screen's middle. In a Field area both are in cells, from the
// upper left one of the playable part.

struct TutorialArrowSettings {
    ArrowType Type = ArrowType::Single;
    ArrowDirection Direction = ArrowDirection::Down;
    float OffsetX = 0, OffsetY = 0;
    Engine::Vec2 Scale;
};

struct TutorialAnimSettings {
    std::string Name;                // a template
    float Delay = 0, Duration = 0;   // seconds; no duration is the clip's own
    float OffsetX = 0, OffsetY = 0;  // world units
    float Scale = 0;
};

struct TutorialBubbleSettings {
    std::string Text;  // its id
    BubbleDirection Direction = BubbleDirection::Left;
    float MaxWidth = 0;  // world units; 0 leaves it to the bubble
};

struct TutorialAreaSettings {
    AreaType Type = AreaType::Unknown;
    float X = 0, Y = 0, Width = 0, Height = 0;
    bool IsActive = false, UseStretching = false;
    std::optional<TutorialArrowSettings> Arrow;
    std::optional<TutorialAnimSettings> Anim;
    std::string MaskSpritePath;  // shape of a Custom area, or of each cell of a Field area
    std::string SpecCoords;      // the object that it stands at
};

struct TutorialCharacterSettings {
    CharacterType Type = CharacterType::Unknown;
    float X = 0, Y = 0, Width = 0, Height = 0;
    std::string Sprite;
    std::optional<TutorialBubbleSettings> Bubble;
    bool IsFlipped = false;
};

struct TutorialStepSettings {
    int HeadId = 0;  // which character speaks
    TutorialBubbleSettings Bubble;
    std::string Emotion;
};

/// One tutorial as its file tells it.
struct TutorialSettings {
    int Id = 0, NextTutorial = 0;
    Games::StartCondition StartCondition = Games::StartCondition::None;
    std::string StartLevel;
    Games::EndCondition EndCondition = Games::EndCondition::OnActiveAreaClick;
    float EndTimeout = 0;  // milliseconds
    float SourceWidth = 0, SourceHeight = 0;
    bool CanBeSkipped = false;
    std::vector<TutorialAreaSettings> Areas;
    std::vector<TutorialCharacterSettings> Characters;
    std::vector<TutorialStepSettings> Steps;

    /// Shows nothing: no area and no character.
    static bool IsEmpty(const Engine::Json& json);
    /// Throws for a name that none of the enumerations has.
    explicit TutorialSettings(const Engine::Json& json);
    TutorialSettings() = default;
};

}  // namespace Games
