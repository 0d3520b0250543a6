/*
 * Drives the level editor from outside, as a hand on the screen would, and reads back what came of
 * it. SetUp enters the editor's location and opens an empty level; strokes then go through the
 * camera as touches in pixels, while panel helpers click real buttons and fill real fields.
 * Results are read from the level's records, from the marking sprite or from the texts on a panel.
 * The helpers rely on the editor pointer that SetUp fills.
 */
#pragma once
#include "devtools/editor/M3Editor.h"
#include "engine/Input.h"
#include "engine/Typing.h"
#include "locations/LevelFixture.h"
#include "match3/board/Cell.h"
#include "match3/board/FieldCells.h"

/// The editor as a designer has it: a finger on the board, and panels.
class M3EditorScreenTest : public LevelFixture {
protected:
    using enum Games::ItemType;
    using Place = std::pair<int, int>;
    // Null until SetUp; helpers dereference it without a check.
    Games::M3Editor* editor = nullptr;

    void SetUp() override {
        LevelFixture::SetUp();
        Engine::Files::SetFolders(Engine::Files::ShippedFolder(), {});  // without another test's levels
        editor = static_cast<Games::M3Editor*>(Games::Game::Locations->FindOrCreate(Games::LocationId::M3Editor));
        // The location is entered before a level is opened in it, and each test begins with that
        // empty level.
        Enter();
        New();
    }
    void Enter() {
        Games::Game::Locations->Goto(Games::LocationId::M3Editor);
        // Goto alone isn't enough: the mouse may still be locked, so frames run until it is free.
        Until([] { return !Games::Game::Mouse->Locked(); });
    }
    /// Nine by nine, in the middle of the twelve by twelve cells.
    void New() { editor->Open(Games::M3EditorLevel::CreateEmpty(9, 9), ""); }
    // Row 5 lies on the floor of the empty level. A refused item fails the test, but the assertion
    // leaves only this helper, so the test itself goes on.
    void Lay(Games::ItemType type, int col) {
        ASSERT_TRUE(editor->Level->TryAdd(editor->Painter.FindTool(type)->CreateRecord(col, 5)));
    }

    // ---- The board

    Engine::Vec2 PixelsOf(Place place) const {
        return Engine::Camera::WorldToScreen(editor->GetCells()->Find(place.first, place.second)->PosGlobal().XY());
    }
    // Needs at least one cell. For 4,5 then 5,5 then 6,5 the finger goes down at the first, moves
    // to the other two and goes up at 6,5; with a single cell it goes down and up on the spot,
    // which is a tap.
    void Stroke(const std::vector<Place>& way) {
        Touch(Engine::TouchPhase::Began, PixelsOf(way.front()));
        for (std::size_t i = 1; i < way.size(); i++) Touch(Engine::TouchPhase::Moved, PixelsOf(way[i]));
        Touch(Engine::TouchPhase::Ended, PixelsOf(way.back()));
    }
    void Tap(int col, int row) { Stroke({{col, row}}); }
    /// What a saved level would have there, as "Stone+Ice".
    std::string At(int col, int row) const {
        // Kinds come in the order of the records, and stay empty where there are none. A large
        // item counts only at the cell its record names, not at the others it covers.
        std::string kinds;
        for (const Games::ItemJson& item : editor->Level->Json.Items)
            if (item.I == col && item.J == row) kinds += (kinds.empty() ? "" : "+") + item.Type;
        return kinds;
    }
    Games::ItemJson Find(Games::ItemType type, int col, int row) const {
        // Gives a copy, and a default record when nothing is found, so a caller can read its
        // fields without a null check.
        const Games::ItemJson* found = editor->Level->Find(type, editor->GetCells()->Find(col, row));
        return found ? *found : Games::ItemJson();
    }
    // The row comes first here, unlike in the parameters.
    bool HasFloor(int col, int row) const { return editor->Level->Json.Background[row][col] == '1'; }

    /// The cell that is marked.
    Place Marked() const {
        // Stays at -1, -1 when no cell is marked.
        Place place(-1, -1);
        editor->GetObject()->Each<Engine::SpriteRenderer>(
            [&](const Engine::SpriteRenderer& mark) {
                if (!mark.GetSprite() || mark.GetSprite()->name != "m3_editor_selected") return;
                for (const Games::Cell* cell : editor->GetCells()->List)
                    if ((cell->PosGlobal().XY() - mark.GetTransform().GetPosition().XY()).Length() < .01f)
                        place = {cell->Col, cell->Row};
            },
            false);
        return place;
    }

    // ---- The panels

    static std::vector<Games::YarButton*> Icons(const Games::DevPanel& panel) {
        std::vector<Games::YarButton*> icons;
        panel.SceneObject()->Each<Games::YarButton>([&](Games::YarButton& button) {
            // Only buttons with a "Selected" child count as icons. Their order in the walk is the
            // index that PressIcon and Choose go by.
            if (button.GetObject().Find("Selected")) icons.push_back(&button);
        });
        return icons;
    }
    void PressIcon(int index) const { Icons(editor->SettingsPanel).at(std::size_t(index))->Click(); }
    /// The tool of that kind and colour; of emitter rules by its number.
    void Choose(Games::ItemType type, int color = 0) const {
        const auto& tools = editor->Painter.Tools;
        for (std::size_t i = 0; i < tools.size(); i++)
            if (tools[i].ItemType == type && (type == None ? tools[i].Power : color ? tools[i].Color : 0) == color)
                return Icons(editor->ToolsPanel).at(i)->Click();
        FAIL() << "there is no such tool";
    }
    bool Says(std::string_view words) const { return Says(words, editor->SettingsPanel); }
    static bool Says(std::string_view words, const Games::DevPanel& panel) {
        bool found = false;
        panel.SceneObject()->Each<Engine::Text>([&](const Engine::Text& text) {
            // A part of a text is enough here, while Press wants the whole caption.
            if (text.GetText().find(words) != std::string::npos) found = true;
        });
        return found;
    }
    void Press(std::string_view caption, int number = 0) const { Press(caption, editor->SettingsPanel, number); }
    static void Press(std::string_view caption, const Games::DevPanel& panel, int number = 0) {
        std::vector<Games::YarButton*> found;
        panel.SceneObject()->Each<Games::YarButton>([&](Games::YarButton& button) {
            if (button.Text() && button.Text()->TextField()->GetText() == caption) found.push_back(&button);
        });
        // Number counts from 0 among equal captions, so one button satisfies 0 but not 1. The
        // click comes after the walk, so it can't change the panel while it is being walked.
        ASSERT_GT(int(found.size()), number) << caption;
        found[std::size_t(number)]->Click();
    }
    static void Type(Games::InputField& field, std::string_view text) {
        field.Click();
        // Goes byte by byte, as from a keyboard, so the text should be ASCII. The click before
        // gives the field the input, and the line break after ends it.
        for (std::size_t i = 0; i < text.size(); i++) Engine::Typing::OnText()(text.substr(i, 1));
        Engine::Typing::OnText()("\n");
    }
    /// Types a number into the field of that caption.
    void Set(std::string_view caption, int value, int number = 0) const {
        std::vector<Games::NumberField*> found;
        editor->SettingsPanel.SceneObject()->Each<Games::NumberField>([&](Games::NumberField& field) {
            if (field.GetObject().Need<Engine::Text>("Caption")->GetText() == caption) found.push_back(&field);
        });
        ASSERT_GT(int(found.size()), number) << caption;
        Type(*found[std::size_t(number)]->GetObject().Need<Games::InputField>("Field"), std::to_string(value));
    }
};
