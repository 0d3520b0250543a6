/*
 * Turns one tutorial's JSON record into settings. The constructor reads the plain values itself
 * and leaves areas, characters and steps to the static readers, while Parse maps names to
 * enumerators. An unknown name throws out of the constructor, so no half-read tutorial comes into
 * being. IsEmpty works on the raw record, so a caller can pass over a record before it builds
 * anything.
 */
#include "tutorials/TutorialSettings.h"
#include "engine/Enum.h"
#include <stdexcept>

namespace Games {

using Engine::Json;

// An empty name gives the fallback, a misspelt one throws. For a bubble's Direction, "" gives
// Left, but "Lefft" ends the reading of the whole tutorial.
template <class E> static E Parse(const Json& name, E otherwise) {
    if (name.Text().empty()) return otherwise;
    if (auto value = Engine::EnumParse<E>(name.Text())) return *value;
    throw std::invalid_argument("Unknown name in a tutorial: " + name.Text());
}

static TutorialBubbleSettings ReadBubble(const Json& json) {
    return {json["Text"].Text(), Parse(json["Direction"], BubbleDirection::Left), json["MaxWidth"].Float()};
}

static TutorialArrowSettings ReadArrow(const Json& json) {
    // One number serves both axes: 0.5 gives a scale of {0.5, 0.5}.
    const float scale = json["Scale"].Float();
    return {Parse(json["Type"], ArrowType::Single), Parse(json["Direction"], ArrowDirection::Down),
        json["OffsetX"].Float(), json["OffsetY"].Float(), {scale, scale}};
}

static TutorialAnimSettings ReadAnim(const Json& json) {
    return {json["Name"].Text(), json["Delay"].Float(), json["Duration"].Float(), json["OffsetX"].Float(),
        json["OffsetY"].Float(), json["Scale"].Float()};
}

static TutorialAreaSettings ReadArea(const Json& json) {
    TutorialAreaSettings area;
    area.Type = Parse(json["Type"], AreaType::Unknown);
    area.X = json["X"].Float(), area.Y = json["Y"].Float();
    area.Width = json["Width"].Float(), area.Height = json["Height"].Float();
    area.IsActive = json["Active"].Bool();
    area.UseStretching = json["UseStretching"].Bool();
    area.MaskSpritePath = json["Mask"].Text();
    area.SpecCoords = json["SpecCoords"].Text();
    // Either name is enough for an arrow, and ReadArrow fills in the other: Direction "Up" alone
    // gives a Single arrow that points up. Offsets or a scale alone give none.
    if (const Json& arrow = json["Arrow"]; !arrow["Type"].Text().empty() || !arrow["Direction"].Text().empty())
        area.Arrow = ReadArrow(arrow);
    if (const Json& anim = json["Anim"]; !anim["Name"].Text().empty()) area.Anim = ReadAnim(anim);
    return area;
}

static bool IsEmptyCharacter(const Json& json) { return json["Type"].Text().empty() && json["Sprite"].Text().empty(); }

static TutorialCharacterSettings ReadCharacter(const Json& json) {
    TutorialCharacterSettings character;
    character.Type = Parse(json["Type"], CharacterType::Unknown);
    character.X = json["X"].Float(), character.Y = json["Y"].Float();
    character.Width = json["Width"].Float(), character.Height = json["Height"].Float();
    character.Sprite = json["Sprite"].Text();
    character.IsFlipped = json["Flip"].Bool();
    // The key decides here, not its content, so a bubble with an empty Text still counts.
    if (json["Bubble"].Has("Text")) character.Bubble = ReadBubble(json["Bubble"]);
    return character;
}

bool TutorialSettings::IsEmpty(const Json& json) {
    return json["Areas"].Size() == 0 && json["Characters"].Size() == 0 && IsEmptyCharacter(json["Character"]);
}

// Inside the class StartCondition and EndCondition name the members, so the enumerations need
// Games:: before them.
TutorialSettings::TutorialSettings(const Json& json)
    : Id(json["Id"].Int()),
      NextTutorial(json["NextTutorial"].Int()),
      StartCondition(Parse(json["StartCondition"], Games::StartCondition::None)),
      StartLevel(json["StartLevel"].Text()),
      EndCondition(Parse(json["EndCondition"], Games::EndCondition::OnActiveAreaClick)),
      EndTimeout(json["EndTimeout"].Float()),
      SourceWidth(json["SourceWidth"].Float()),
      SourceHeight(json["SourceHeight"].Float()),
      CanBeSkipped(json["CanBeSkipped"].Bool()) {
    for (const Json& area : json["Areas"].Items()) Areas.push_back(ReadArea(area));
    // The single Character goes in ahead of the list, so it has index 0 when there is one.
    if (!IsEmptyCharacter(json["Character"])) Characters.push_back(ReadCharacter(json["Character"]));
    for (const Json& character : json["Characters"].Items())
        if (!IsEmptyCharacter(character)) Characters.push_back(ReadCharacter(character));
    // A step without a bubble text is left out and the later ones move up: of three steps whose
    // second has no Text, Steps keeps two.
    for (const Json& step : json["Steps"].Items())
        if (step["Bubble"].Has("Text"))
            Steps.push_back({step["HeadId"].Int(), ReadBubble(step["Bubble"]), step["Emotion"].Text()});
}

}  // namespace Games
