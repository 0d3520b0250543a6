/*
 * Builds a fixed nine-by-nine level picture from sprites as soon as the object is constructed. The
 * constructor loads the atlases, creates the root object, then walks the grid, placing
 * backgrounds, sand, pieces and border corners through one shared helper. The character table
 * decides both the board's outline and what stands on each cell, and one mapping turns row and
 * column into scene positions. The root has to exist before the first sprite is placed, since
 * every sprite is parented to it.
 */
#pragma once
#include "engine/Renderer.h"
#include "engine/SceneObject.h"
#include <string_view>

/// A level as a player sees it, out of bare sprites: something to draw and to measure with before, and without, the
/// game.
class DrawnBoard {
public:
    static constexpr float Cell = 1.12f;
    static constexpr std::string_view Rows[] = {".1234521.", "314523142", "25s142c35", "143CCC251", "521CKC413",
        "3451h2534", "24v3b5142", ".13524p3.", "..45123.."};

    DrawnBoard() {
        using namespace Engine;
        for (const char* atlas : {"backgrounds", "board", "interface"})
            Sprites::LoadAtlas("atlases/" + std::string(atlas) + ".json");
        Root = SceneObject::Create("Board");
        Put("bg_level", {0, 0}, -10);
        // Runs one past the last row and column because borders sit on cell corners, and nine
        // cells have ten corner lines.
        for (int row = 0; row <= 9; row++)
            for (int column = 0; column <= 9; column++) {
                if (IsCell(row, column)) {
                    Put("cell_bg", At(row, column), 1, Cell / 1.28f);
                    if ((row > 5 && column > 2 && column < 6) || (row == 7 && column == 2))
                        Put("item_sand", At(row, column), 7, Cell / 1.28f);
                    PutChip(row, column);
                }
                std::string corners;
                // Digits go top-left, top-right, bottom-left, bottom-right around the corner. At
                // row 0, column 1 only the last neighbour is a cell, giving "0001".
                for (int i = 0; i < 4; i++) corners += IsCell(row - 1 + i / 2, column - 1 + i % 2) ? '1' : '0';
                if (corners != "0000" && corners != "1111")
                    Put("cell_border_" + corners, At(row, column) + Engine::Vec2(-Cell / 2, Cell / 2), 5, Cell / 1.28f);
            }
    }

    static bool IsCell(int row, int column) {
        // The range checks must come first: the border loop asks about row -1 and row 9.
        return row >= 0 && row < 9 && column >= 0 && column < 9 && Rows[row][column] != '.';
    }
    static Engine::Vec2 At(int row, int column) { return {(column - 4) * Cell, (4 - row) * Cell - .16f}; }

    Engine::SpriteRenderer* Put(std::string_view sprite, Engine::Vec2 place, int order, float scale = 1) {
        auto* object = Engine::SceneObject::Create(sprite, Root);
        object->GetTransform().SetLocalPosition(place);
        object->GetTransform().SetLocalScale(scale);
        auto* renderer = object->Add<Engine::SpriteRenderer>();
        renderer->SetSprite(sprite);
        renderer->SetOrder(order);
        return renderer;
    }
    void PutChip(int row, int column) {
        static constexpr std::pair<char, const char*> names[] = {{'1', "chip_1_red"}, {'2', "chip_2_yellow"},
            {'3', "chip_3_green"}, {'4', "chip_4_blue"}, {'5', "chip_5_purple"}, {'s', "bonus_sun"},
            {'b', "bonus_bomb"}, {'h', "bonus_light_h"}, {'v', "bonus_light_v"}, {'p', "bonus_spinner"},
            {'c', "item_crate_1"}, {'C', "item_crate_3"}, {'K', "item_crate_2"}};
        for (auto [letter, name] : names)
            if (letter == Rows[row][column]) {
                Put("shadow_chip", At(row, column), 99, Cell / 1.28f);
                auto* chip = Put(name, At(row, column), 100, Cell / 1.28f * .95f);
                // Replaces the flat position set by Put. All pieces share order 100, so depth
                // tells rows apart: row 2 gets -0.256.
                chip->GetTransform().SetLocalPosition(Engine::Vec3(At(row, column), -.128f * row));
                Chips.push_back(chip);
            }
    }

    Engine::SceneObject* Root;
    // Filled row by row, left to right, with crates and bonuses included.
    std::vector<Engine::SpriteRenderer*> Chips;
};
