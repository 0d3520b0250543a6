#pragma once
#include "core/SoundsManager.h"
#include "engine/Assets.h"
#include "engine/Clip.h"
#include "engine/Particles.h"
#include "engine/Text.h"
#include "match3/BoardTest.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/keys/FieldKeys.h"
#include <set>

/// Boards drawn as text, from the upper left corner: 1 … 5 a chip of that colour, S sun, B bomb, H and V lights, P
/// spinner, x a box of five layers, _ an empty cell, . no cell.
class TextBoard {
public:
    static Games::ItemType TypeOf(char letter) {
        using Games::ItemType;
        switch (letter) {
            case 'S':
                return ItemType::Sun;
            case 'B':
                return ItemType::Bomb;
            case 'H':
                return ItemType::LightH;
            case 'V':
                return ItemType::LightV;
            case 'P':
                return ItemType::Spinner;
            case 'x':
                return ItemType::Box;
            default:
                return letter >= '1' && letter <= '5' ? ItemType::SimpleChip : ItemType::None;
        }
    }
    /// A level with that board; `more` are further keys.
    static std::string Json(const std::vector<std::string>& rows, const std::string& more = R"("Steps": 9)") {
        std::string background, items;
        for (std::size_t row = 0; row < rows.size(); row++) {
            background += row ? ", \"" : "\"";
            for (std::size_t col = 0; col < rows[row].size(); col++) {
                const char letter = rows[row][col];
                background += letter == '.' ? '0' : '1';
                if (TypeOf(letter) == Games::ItemType::None) continue;
                if (!items.empty()) items += ", ";
                items += Engine::Format(R"({"I": {0}, "J": {1}, "Type": "{2}", "Color": {3}, "Power": {4}})", int(col),
                    int(row), TypeOf(letter), letter <= '5' ? letter - '0' : 0, letter == 'x' ? 5 : 0);
            }
            background += '"';
        }
        return "{" + more + ", \"Background\": [" + background + "], \"Items\": [" + items + "]}";
    }
    static std::vector<std::string> Read(const Games::Field& field, int cols, int rows) {
        std::vector<std::string> text;
        for (int row = 0; row < rows; row++) {
            text.emplace_back();
            for (int col = 0; col < cols; col++) {
                const Games::Cell* cell = field.Cells->Find(col, row);
                char letter = cell->Items.Bg() ? '_' : '.';
                for (char bonus : {'S', 'B', 'H', 'V', 'P'})
                    if (cell->Chip && cell->Chip->Type == TypeOf(bonus)) letter = bonus;
                if (cell->Chip && cell->Chip->Type == Games::ItemType::SimpleChip)
                    letter = char('0' + cell->Chip->Color);
                text.back() += letter;
            }
        }
        return text;
    }
};

/// A board with views that plays.
class DrawnBoardTest : public BoardTest {
protected:
    using Rows = std::vector<std::string>;

    void SetUp() override {
        BoardTest::SetUp();
        for (const char* atlas : {"atlases/board.json", "atlases/effects.json"}) Engine::Sprites::LoadAtlas(atlas);
        field->View->CreateSceneObject(Engine::SceneObject::Create("Root"));
        field->SetLevelNumber(0);
    }
    int maxKeys = 0;  // on the next board
    /// Shows a level that doesn't play yet.
    void Draw(std::string_view json) {
        field->Clear();
        field->Keys->SetMaxNumOnField(maxKeys);
        field->Draw(*Games::FieldJson::Load(json, "test"));
        ForgetDeadStart();
    }
    void Play(const Rows& rows, const std::string& more = R"("Steps": 9)") {
        Draw(TextBoard::Json(rows, more));
        field->Play();
    }
    /// A level with further items, and goals. Rows have two chips of each colour, so that nothing matches by itself.
    void PlayWith(const std::string& items, const std::string& tasks, const Rows& rows = {"12345", "34512"},
        const std::string& more = "") {
        std::string json = TextBoard::Json(rows, more + R"("Steps": 9, "Tasks": [)" + tasks + "]");
        const std::size_t end = json.rfind(']');
        json.insert(end, (json[end - 1] == '[' ? "" : ", ") + items);
        Draw(json);
        field->Play();
        Settle();
    }
    /// Until the board rests; fails after a minute.
    void Settle() {
        int frames = 0;
        do Frame();
        while (!field->HasRested() && ++frames < 3600);
        EXPECT_LT(frames, 3600) << "not still after a minute";
    }
    Rows Read(int cols, int rows) const { return TextBoard::Read(*field, cols, rows); }
    /// The parts of a view that are in sight.
    static std::vector<const Engine::Renderer*> PartsOf(const Games::M3View& view) {
        std::vector<const Engine::Renderer*> parts;
        view.SceneObject->Each<Engine::Renderer>(
            [&](const Engine::Renderer& part) {
                if (part.IsEnabled() && part.GetBounds().width > 0 && part.GetAlpha() > 0) parts.push_back(&part);
            },
            false);
        return parts;
    }
    /// What a player reads off an item: its clips, pictures and numbers.
    static std::multiset<std::string> Look(const Games::Item& item) {
        std::multiset<std::string> shown;
        for (const Engine::Renderer* part : PartsOf(*item.View)) {
            if (auto* text = dynamic_cast<const Engine::Text*>(part)) shown.insert(text->GetText());
            if (auto* clip = dynamic_cast<const Engine::ClipRenderer*>(part)) shown.insert(clip->GetClip()->GetName());
            if (auto* picture = dynamic_cast<const Engine::SpriteRenderer*>(part))
                shown.insert(picture->GetSprite()->name);
        }
        return shown;
    }
    /// The first picture in sight whose name begins so.
    static const Engine::SpriteRenderer* Picture(const Games::Item& item, std::string_view name) {
        const Engine::SpriteRenderer* found = nullptr;
        item.View->SceneObject->Each<Engine::SpriteRenderer>(
            [&](const Engine::SpriteRenderer& part) {
                if (!found && part.GetSprite() && part.GetSprite()->name.starts_with(name)) found = &part;
            },
            false);
        return found;
    }
    /// So many kinds of splinters, sparks or drops fly there.
    int CountBursts(Engine::Vec3 place) const {
        int found = 0;
        field->View->SceneObject->Each<Engine::ParticleSystem>(
            [&](const Engine::ParticleSystem& system) {
                found += (system.GetTransform().GetPosition() - place).XY().Length() < Games::Cell::SizeHalf;
            },
            false);
        return found;
    }
    int CountBursts(const Games::Cell* cell) const { return CountBursts(cell->PosGlobal()); }
    using Places = std::set<std::pair<int, int>>;  // cells by column and row
    /// Where such pictures are seen on the board: the cells that they cover by more than their edge.
    Places CellsWith(std::string_view picture, float alpha = 0) const {
        Places found;
        field->View->SceneObject->Each<Engine::SpriteRenderer>(
            [&](const Engine::SpriteRenderer& part) {
                if (!part.GetSprite() || part.GetSprite()->name != picture || part.GetAlpha() <= alpha) return;
                const Engine::Rect area = part.GetBounds();
                const Engine::Vec2 middle(area.x + area.width / 2, area.y + area.height / 2);
                constexpr float inner = .4f * Games::Cell::Size;
                for (const Games::Cell* cell : field->Cells->List) {
                    const Engine::Vec2 place = cell->PosGlobal().XY(), way = middle - place;
                    const Engine::Vec2 nearest(std::clamp(way.x, -inner, inner), std::clamp(way.y, -inner, inner));
                    if (area.Contains(place + nearest)) found.insert({cell->Col, cell->Row});
                }
            },
            false);
        return found;
    }
    /// Plays on until the board rests. Gives the longest way that one of them went within a frame, in cells.
    float FollowUntilStill(const std::vector<Games::Chip*>& chips) {
        std::vector<Engine::Life<Games::Item>> lives(chips.begin(), chips.end());
        std::vector<Engine::Vec3> places;
        for (const Games::Chip* chip : chips) places.push_back(chip->View->PosGlobal());
        float longest = 0;
        for (int frames = 0; frames < 3600; frames++) {
            Frame();
            for (std::size_t i = 0; i < chips.size(); i++) {
                if (!lives[i] || !chips[i]->View) continue;
                const Engine::Vec3 now = chips[i]->View->PosGlobal();
                longest = std::max(longest, (now - places[i]).XY().Length() / Games::Cell::Size);
                places[i] = now;
            }
            if (field->HasRested()) return longest;
        }
        ADD_FAILURE() << "not still after a minute";
        return longest;
    }
    /// The particle effects that play now, by name, and whatever holds them.
    static std::set<std::string> GetEffects() {
        std::set<std::string> names;
        for (const Engine::SceneObject* root : Engine::Scene::GetRoots())
            root->Each<Engine::ParticleSystem>(
                [&](const Engine::ParticleSystem& system) {
                    for (auto* object = &system.GetObject(); object; object = object->GetParent())
                        names.insert(object->GetName());
                },
                false);
        return names;
    }
    using GameTest::Heard;
    /// The sounds that start in this very frame.
    static std::set<std::string> Heard() {
        std::set<std::string> names;
        for (const auto& [name, time] : Games::Game::Sounds->StartTimes())
            if (time == Engine::Time::Frame()) names.insert(name);
        return names;
    }
    int Count(Games::ItemType type) const { return int(field->Items->Find(type).size()); }
    int CountChips(int color) const {
        return int(std::ranges::count(field->Items->Find(Games::ItemType::SimpleChip), color, &Games::Item::Color));
    }
    Games::Item* Find(Games::ItemType type, int col, int row) { return At(col, row)->Items.Get(type); }
    /// One bonus hits them all.
    void Blast(std::initializer_list<Games::Cell*> cells) {
        const Games::Hitting blast = Games::Hitting::Create(Games::HittingType::ByBonus);
        for (Games::Cell* cell : cells) cell->HitByBonus(blast);
    }
    void Blast(int col, int row) { Blast({At(col, row)}); }
    /// A match of that colour hits it.
    void Match(int col, int row, int color, Games::Cell* from = nullptr) {
        At(col, row)->Lock(Games::CellLocks::Hitting);
        At(col, row)->SetHitting(Games::Hitting::Create(Games::HittingType::ByMatch, color, from));
        At(col, row)->Hit();
    }
    void Frames(int count) {
        for (int i = 0; i < count; i++) Frame();
    }
    /// Whoever leaves the level now takes nothing along.
    void ExpectToLeaveNothing() {
        field->Clear();
        EXPECT_TRUE(field->Items->GetAll().empty());
        EXPECT_EQ(field->CountActivities(), 0);
        Pass(1);
        ExpectQuiet();
    }
    /// A chip lies upright on its cell, at its size and among the others; one that has just landed still gives a
    /// little.
    static void ExpectInPlace(const Games::M3View& chip, const Games::Cell& cell) {
        const Engine::Transform& lies = *chip.SceneTransform;
        EXPECT_LT((lies.GetPosition() - cell.PosGlobal()).XY().Length(), .15f) << cell.Col << "," << cell.Row;
        EXPECT_NEAR(std::remainder(lies.GetLocalRotation(), 360.f), 0, .1f) << cell.Col << "," << cell.Row;
        EXPECT_NEAR(lies.GetLocalScale().x, 1, .2f) << cell.Col << "," << cell.Row;
        if (chip.Depth() != Games::ViewDepth::Appearing)  // a bonus that has just been made
            EXPECT_EQ(chip.Depth(), Games::ViewDepth::Chips) << cell.Col << "," << cell.Row;
    }
    /// Nothing goes on, holds a cell, lies askew or was logged as an error.
    void ExpectQuiet() {
        EXPECT_EQ(field->CountActivities(), 0);
        EXPECT_EQ(field->CountActivitiesDelayed(), 0);
        for (const Games::Cell* cell : field->Cells->List)
            EXPECT_EQ(cell->Locks, Games::CellLocks::None) << cell->Col << "," << cell->Row;
        for (const Games::Cell* cell : field->Cells->List)
            if (cell->Chip && cell->Chip->View) ExpectInPlace(*cell->Chip->View, *cell);
        EXPECT_EQ(errors.size(), 0u) << errors[0];
    }
};
