/*
 * Checks the tutorials' settings as data, and then plays lessons on a real level through touches.
 * The first tests read faulty samples and the shipped files. TutorialTest enters level 1, waits
 * until Leads names a lesson that takes input, and from there turns cells and scene objects into
 * screen points, pushes touches and runs frames. Tests often read extra lessons, show one, and
 * finish with ExpectFree, which wants the active lesson, the darkness and the locks gone. Lessons
 * fade in and out over game time, so a touch counts once Leads answers.
 */
#include "core/TextsManager.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/Text.h"
#include "interface/MobileAdaptationScreen.h"
#include "interface/PopupsManager.h"
#include "interface/slides/InterfaceLocker.h"
#include "locations/LevelFixture.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/FieldUserListener.h"
#include "popups/LevelStartPopup.h"
#include "tutorials/AreaPresenter.h"
#include "tutorials/LevelOfLesson.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/PrestartBoostersManager.h"

using namespace Games;
using Engine::Vec2;

TEST(TutorialFiles, FaultyRecordsLeaveTheOthers) {
    std::vector<std::string> said;
    // The listener writes into a local vector, so it has to be taken off again before this test
    // returns.
    Engine::Log::Listen([&](Engine::LogLevel, const std::string& line) { said.push_back(line); });
    TutorialSettingsDict dict;
    // Record 1 has words but nobody to say them, and record 2 an unknown area type; both are
    // dropped, and one line is told for the two.
    dict.ReadText("a", R"({"Tutorials": [
        {"Id": 1, "Steps": [{"Bubble": {"Text": "x"}}]},
        {"Id": 2, "Areas": [{"Type": "Triangle"}]},
        {"Id": 3, "StartCondition": "OnLevelStart", "StartLevel": "level_5", "NextTutorial": 4, "Areas": [{"Type": "Rect", "Arrow": {"Type": "Double"}}],
         "Character": {"Type": "Sprite", "Sprite": "a"}, "Characters": [{}, {"Type": "Swf", "Sprite": "b", "Bubble": {"Text": ""}}],
         "Steps": [{"HeadId": 1, "Bubble": {"Text": "y", "Direction": "Right"}}, {"HeadId": 0}]}]})");
    EXPECT_EQ(said.size(), 1u);
    // Two more lines: Id 5 comes twice, and lesson 6 begins at level_6, which the first 5 already
    // holds.
    dict.ReadText("b", R"({"Tutorials": [
        {"Id": 5, "StartCondition": "OnLevelStart", "StartLevel": "level_6", "Areas": [{}]},
        {"Id": 5, "Areas": [{}]},
        {"Id": 6, "StartCondition": "OnLevelStart", "StartLevel": "level_6", "Areas": [{}]}]})");
    EXPECT_EQ(said.size(), 3u) << "a lesson that another one hides is told of";
    Engine::Log::Listen({});
    EXPECT_FALSE(dict.Has(1)) << "nothing to see in it";
    EXPECT_FALSE(dict.Has(2));
    EXPECT_EQ(dict.GetOnLevelStart("level_5"), 3);
    // Names are compared whole: level_50 doesn't find the lesson of level_5. The answer 0 stands
    // for none.
    EXPECT_EQ(dict.GetOnLevelStart("level_50"), 0);
    const TutorialSettings& t = *dict.Find(3);
    // Neither value is in the record: a lesson without an EndCondition waits for a press on its
    // lit area, and an arrow without a Direction points down.
    EXPECT_EQ(t.EndCondition, EndCondition::OnActiveAreaClick);
    EXPECT_EQ(t.Areas[0].Arrow->Direction, ArrowDirection::Down);
    ASSERT_EQ(t.Characters.size(), 2u);
    EXPECT_TRUE(t.Characters[1].Bubble);
    ASSERT_EQ(t.Steps.size(), 1u) << "one has no text";
    EXPECT_EQ(t.Steps[0].HeadId, 1);

    dict.ReadText("a", R"({"Tutorials": [{"Id": 9, "Areas": [{}]}]})");
    EXPECT_FALSE(dict.Has(9)) << "a file is read once";
}

TEST(TutorialFiles, HeadsKnowTheirClipsAndFaces) {
    TutorialHeads heads;
    heads.Read(Engine::Json::Parse(
        R"({"Animations": [{"Type": "Queue", "Name": "A", "Children": [{"Type": "Mc", "Mc": "x", "Mass": 2}, {"Type": "Mc", "Mc": "y", "Mass": 1}]}],
        "Emotions": [{"Name": "B", "Emotions": [{"Name": "default", "SpriteName": "d"}, {"Name": "sad", "SpriteName": "s"}]}]})"));
    // Mass is how often a clip stands in the queue: 2 for x and 1 for y make x, x, y.
    EXPECT_EQ(heads.GetAnimationIds("A"), (std::vector<std::string>{"x", "x", "y"}));
    EXPECT_TRUE(heads.GetAnimationIds("B").empty());
    EXPECT_EQ(heads.FindEmotions("B")->Find("sad")->SpriteName, "s");
    // A face that isn't listed falls back to the one named default, here d.
    EXPECT_EQ(heads.FindEmotions("B")->Find("angry")->SpriteName, "d");
    EXPECT_THROW(heads.Read(Engine::Json::Parse(R"({"LocName": "Moon"})")), std::invalid_argument);
}

TEST(TutorialFiles, ShippedLessonsSpeakEveryLanguage) {
    for (const std::string name : {"match3_tutorials", "map_tutorials"}) {
        TutorialSettingsDict lessons;
        lessons.ReadText(name, Engine::Files::ReadShipped("settings/" + name + ".json").value());
        EXPECT_FALSE(lessons.CheatGetAll().empty());
        for (const std::string folder : {"texts/", "localizations_en_texts/"}) {
            const std::string file = folder + name + "_texts.json";
            // A new manager for each file, since texts of one language would otherwise hide a gap
            // in the other.
            TextsManager texts;
            texts.Read(Engine::Files::ReadShipped(file).value());
            for (const auto& [id, lesson] : lessons.CheatGetAll())
                for (const TutorialStepSettings& step : lesson.Steps)
                    EXPECT_NE(texts.Get(step.Bubble.Text), "") << step.Bubble.Text << " isn't in " << file;
        }
    }
}

TEST(TutorialFiles, ShippedLessonsBeginSomewhereAndSaySomething) {
    TutorialSettingsDict lessons;
    lessons.ReadText("lessons", Engine::Files::ReadShipped("settings/match3_tutorials.json").value());
    std::set<int> following;
    // Gathered before the checks, because a lesson may stand in the list ahead of the one that
    // leads to it. Lessons without a successor put 0 in the set, which no valid Id can match.
    for (const auto& [id, lesson] : lessons.CheatGetAll()) following.insert(lesson.NextTutorial);
    for (const auto& [id, lesson] : lessons.CheatGetAll()) {
        EXPECT_GT(id, 0) << "match3_tutorials.json: a tutorial's Id is no number";
        EXPECT_TRUE(following.contains(id) || Engine::Files::HasShipped("levels/" + lesson.StartLevel + ".json"))
            << "match3_tutorials.json: nothing begins tutorial " << id;
        EXPECT_TRUE(!lesson.NextTutorial || lessons.Has(lesson.NextTutorial))
            << "match3_tutorials.json: there is no tutorial " << lesson.NextTutorial << " after " << id;
        EXPECT_FALSE(lesson.Steps.empty()) << "match3_tutorials.json: tutorial " << id << " has no text";
        // For a field area SpecCoords is either empty or the name of an item; for other areas it
        // may name something in the interface and isn't checked here.
        for (const TutorialAreaSettings& area : lesson.Areas)
            EXPECT_TRUE(
                area.Type != AreaType::Field || area.SpecCoords.empty() || Engine::EnumParse<ItemType>(area.SpecCoords))
                << "match3_tutorials.json: tutorial " << id << ": there is no item " << area.SpecCoords;
    }
}

TEST_F(GameTest, ALessonShowsAToolInTheLevelThatOpensIt) {
    TutorialSettingsDict lessons;
    lessons.ReadText("lessons", Engine::Files::ReadShipped("settings/match3_tutorials.json").value());
    BoostersSettingsDict tools;
    tools.Read(Engine::Files::ReadShipped("settings/boosters_settings.json").value());
    for (const auto& [id, lesson] : lessons.CheatGetAll())
        for (const TutorialAreaSettings& area : lesson.Areas) {
            const auto tool = Engine::EnumParse<BoosterId>(area.SpecCoords);
            if (area.Type != AreaType::Rect || !tool) continue;
            // The lesson that shows the tool may be a later one of a chain, so the level is taken
            // from the chain's first lesson. A FreeAtLevel of 12 is compared as level_12.
            EXPECT_EQ(LevelOfLesson(lessons, id), Engine::Format("level_{0}", tools.Find(*tool)->FreeAtLevel))
                << "match3_tutorials.json shows " << area.SpecCoords << " there, boosters_settings.json opens it here";
        }
}

/// Level 1 as a new player meets it.
class TutorialTest : public LevelFixture {
protected:
    // Texts and lessons have to be there before Init, and Play waits for the first lesson, so a
    // test begins with lesson 101 taking touches.
    void SetUp() override {
        LevelFixture::SetUp();
        Game::Texts->Read(Engine::Files::ReadShipped("texts/match3_tutorials_texts.json").value());
        Game::Tutorial->Settings.ReadText(
            "map_tutorials", Engine::Files::ReadShipped("settings/map_tutorials.json").value());
        Game::Tutorial->Init();
        Play(1);
    }
    void TearDown() override {
        // A test that expects errors has to clear them itself, or it fails here.
        EXPECT_EQ(errors, std::vector<std::string>());
        GameTest::TearDown();
    }
    /// Leaves the level that is played, for another one.
    void Goto(int number) {
        // A running level is ended first, because Data is about to be reset for the next one.
        if (level->Field) level->OnLevelLoseOrExit(false);
        level->Data.Reset(number);
        Game::Locations->Goto(LocationId::M3);
    }
    void Play(int number) {
        Goto(number);
        // Meant for levels with a lesson: where none comes, this would wait in vain, and Goto
        // alone is the one to use.
        Until([] { return Leads() != 0; });
    }
    /// The number of the level before which that lesson comes, or which begins with it.
    static int LevelOf(int lesson) {
        const std::string start = LevelOfLesson(Game::Tutorial->Settings, lesson);
        // The number follows the last underscore: level_12 gives 12.
        return std::stoi(start.substr(start.rfind('_') + 1));
    }
    /// Of those that light cells, all swaps that make a match.
    std::vector<std::pair<const Cell*, const Cell*>> LitSwaps() const {
        const Field& field = *level->Field;
        // Lessons count cells from the corner of the playable area, the field from its own. On
        // level 1 that corner is at 2, 2, so field cell 6, 4 is cell 4, 2 to a lesson.
        const IntRect playable = field.UserListener->GetCellsAreaForView();
        auto lit = [&](const Cell* cell) {
            return cell && Game::Tutorial->AllowsCell(cell->Col - playable.x, cell->Row - playable.y);
        };
        // Looking right and down finds each pair of neighbours once. At the edge a neighbour is
        // null, which lit turns away before CanExecute sees it.
        std::vector<std::pair<const Cell*, const Cell*>> swaps;
        for (const Cell* cell : field.Cells->List)
            for (const Cell* other : {cell->Neighbors[int(Direction::Right)], cell->Neighbors[int(Direction::Bottom)]})
                if (lit(cell) && lit(other) && field.Swaps->CanExecute(cell, other) &&
                    FieldHints::CalcMatchTypeAfterSwap(field.Cells->MatchColors, cell, other) != ItemType::None)
                    swaps.emplace_back(cell, other);
        return swaps;
    }
    /// The tutorial that takes touches now.
    static int Leads() { return Game::Tutorial->IsFading() || Game::Mouse->Locked() ? 0 : Game::Tutorial->ActiveId(); }
    // Takes columns and rows of the whole field, not of the playable area, and follows the board's
    // transform, so it holds wherever the board is drawn.
    Vec2 At(int col, int row) const {
        const Field& field = *level->Field;
        return Engine::Camera::WorldToScreen(
            field.View->SceneTransform->TransformPoint(field.Cells->Find(col, row)->Pos.XY()));
    }
    static Vec2 OnScreen(const char* object) {
        return Engine::Camera::WorldToScreen(Engine::Scene::Find(object)->GetTransform().GetPosition().XY());
    }
    void Drag(Vec2 from, Vec2 to) {
        using Engine::TouchPhase;
        // A frame runs between the phases so that the game sees them one after another, as it
        // would a real finger; Tap is the same with both ends at one point.
        Engine::Input::Push({0, TouchPhase::Began, from});
        Frame();
        Engine::Input::Push({0, TouchPhase::Moved, to});
        Frame();
        Engine::Input::Push({0, TouchPhase::Ended, to});
        Pass(.1f);
    }
    void Tap(Vec2 at) { Drag(at, at); }
    int Moves() const { return level->Field->Steps->Left(); }
    // Finding the button isn't enough, since it may wait off the screen. The screen is 1920 high
    // with its middle at 960: a y of 100 is 860 away and seen, a y of 2000 is 1040 away and not.
    static bool SkipButtonSeen() { return std::abs(OnScreen("SkipButton").y - 960) < 960; }
    /// Does light fall there, through any hole in the dark?
    static bool IsLit(Vec2 world) {
        bool lit = false;
        Engine::Scene::Find("Tutorial")->Each<Engine::SpriteMask>([&](const Engine::SpriteMask& hole) {
            // The point is moved into the mask's own space, where the hole lies around 0. A disc
            // is tested by its distance, with a radius of .45 for a picture 90 wide; a mask
            // without a sprite is a box with half its size to either side.
            const Vec2 at = hole.GetTransform().InverseTransformPoint(world), half = hole.GetSize() / 2;
            const Engine::Sprite* disc = hole.GetSprite();
            lit |= disc ? at.Length() < disc->size.x / 200 : std::abs(at.x) < half.x && std::abs(at.y) < half.y;
        });
        return lit;
    }
    /// In place of the one that shows.
    void ShowInstead(int lesson) {
        Game::Tutorial->SkipCurrent();
        // The second lets the old lesson fade out; after that Show has the screen to itself.
        Pass(1);
        Game::Tutorial->Show(lesson);
        Until([lesson] { return Leads() == lesson; });
    }
    static void ExpectReadable(const char* name = "BubbleRight") {
        const Engine::SceneObject* bubble = Engine::Scene::Find(name);
        ASSERT_TRUE(bubble);
        const auto* words = bubble->FindDeep("Text")->Need<Engine::Text>();
        SCOPED_TRACE(words->GetText());
        const Engine::Rect paper = bubble->FindDeep("Body")->Need<Engine::SpriteRenderer>()->GetBounds();
        // What the view leaves of the paper has to be as wide as the paper itself. The measure is
        // width, so a bubble that sticks out at the side is caught.
        EXPECT_NEAR(paper.Intersect(Engine::Camera::GetView()).width, paper.width, .01f) << "it reaches off the screen";
        EXPECT_GT(paper.width, 1.5f * paper.height) << "many short lines";
        const Engine::Rect box = words->GetObject().GetRect()->GetRect();
        EXPECT_GE(box.height, words->GetPreferredSize(box.width).y - 1) << "there are more words than room";
        for (Vec2 corner : {Vec2(box.x, box.y), Vec2(box.Right(), box.Top())})
            EXPECT_TRUE(paper.Contains(words->GetTransform().TransformPoint(corner))) << "words stand beside the paper";
        EXPECT_NEAR(
            words->GetTransform().GetWorldScale().x, MobileAdaptationScreen::Canvas()->GetWorldScale().x, .0001f)
            << "letters are as large as on buttons";
    }
    /// Nothing of it is left behind: touches reach the board, and other things may come forward.
    void ExpectFree() {
        EXPECT_EQ(Game::Tutorial->ActiveId(), 0);
        EXPECT_FALSE(Game::Tutorial->IsFading() || Game::Tutorial->IsDarkFading());
        EXPECT_TRUE(InterfaceLocker::Empty());
        EXPECT_TRUE(Game::Tutorial->AllowsCell(0, 0));
        EXPECT_EQ(Engine::Scene::Find("PointerLockPanel 1"), nullptr);
    }
};

TEST_F(TutorialTest, ThePlayerMakesTheFirstSwap) {
    EXPECT_NEAR(OnScreen("TutorialHandDown").y, At(6, 4).y, 10) << "it shows how";
    EXPECT_GT(Engine::Scene::Find("CharacterSwf")->GetBelow<Engine::Renderer>()->GetBounds().height, 1);
    ExpectReadable();
    const int moves = Moves();
    // The first drag lies wholly in the dark; the second starts on a lit cell and leaves for a
    // dark one. Neither may cost a move.
    Drag(At(2, 5), At(2, 4));
    Drag(At(6, 4), At(7, 4));
    EXPECT_EQ(Moves(), moves) << "only the lit cells take touches";
    EXPECT_EQ(Leads(), 101);

    Drag(At(6, 4), At(6, 5));
    EXPECT_EQ(Moves(), moves - 1);
    // Lesson 102 becomes the active one while the board still moves, and Leads stays 0 until it
    // rests.
    Until([] { return Game::Tutorial->ActiveId() == 102; });
    EXPECT_FALSE(level->Field->IsStable());
    EXPECT_FALSE(Game::Tutorial->AllowsCell(2, 5)) << "another swap would take away what the next one shows";
    Until([] { return Leads() == 102; });
    EXPECT_TRUE(level->Field->IsStable()) << "it waits for the board";
    Tap({500, 900});
    Pass(1);
    ExpectFree();
    EXPECT_EQ(Game::Tutorial->GetStates()["showed_ids"].Dump(), "[101,102]");
}

TEST_F(TutorialTest, WhatCanBeTouchedIsLitWholeAndAllElseLiesInTheDark) {
    const float dark = Engine::Scene::Find("Tutorial")->Need<Engine::SpriteRenderer>("Shadow")->GetAlpha();
    EXPECT_GT(dark, .3f);
    EXPECT_LT(dark, .9f) << "it can still be seen";
    const Field& field = *level->Field;
    const IntRect playable = field.UserListener->GetCellsAreaForView();
    // Five points of each cell are tried, the middle and four near the corners at .4 of its size,
    // so a hole that cuts into a lit cell or spills into a dark one is found.
    for (const Cell* cell : field.Cells->List)
        for (Vec2 part : {Vec2(), Vec2(.4f, .4f), Vec2(.4f, -.4f), Vec2(-.4f, .4f), Vec2(-.4f, -.4f)})
            EXPECT_EQ(IsLit(field.View->SceneTransform->TransformPoint(cell->Pos.XY() + part * Cell::Size)),
                Game::Tutorial->AllowsCell(cell->Col - playable.x, cell->Row - playable.y))
                << cell->Col << ' ' << cell->Row;
}

TEST_F(TutorialTest, AnExplanationPointsAtWhatItTellsOf) {
    ShowInstead(102);
    ExpectReadable();
    EXPECT_GT(OnScreen("BubbleRight").x, OnScreen("CharacterSwf").x) << "it covers who speaks";
    EXPECT_FALSE(SkipButtonSeen()) << "words go with any tap";
    const auto* picture = Engine::Scene::Find("Arrow")->GetBelow<Engine::SpriteRenderer>();
    const Engine::Transform& arrow = picture->GetTransform();
    EXPECT_EQ(picture->GetAlpha(), 1);
    const float height = arrow.GetPosition().y;
    Pass(.4f);
    EXPECT_GT(std::abs(arrow.GetPosition().y - height), .05f) << "it moves, to catch the eye";
    EXPECT_LT((OnScreen("Arrow") - OnScreen("Task1")).Length(), 170);
    EXPECT_LT(arrow.GetPosition().y, Engine::Scene::Find("Task1")->GetTransform().GetPosition().y);
    // In the picture the tip is at the lower end. For the arrow to point up, its local 0, -1 has
    // to be higher in the world than its 0, 0.
    EXPECT_LT(arrow.TransformPoint({0, 0}).y, arrow.TransformPoint({0, -1}).y) << "it points up at the goal";
}

TEST_F(TutorialTest, AFingerThatLayThereBeforeHasntReadAnExplanation) {
    Game::Tutorial->SkipCurrent();
    Pass(1);
    Game::Tutorial->Show(102);
    // The finger goes down before the lesson takes touches. Its release later completes no tap, so
    // the words stay.
    Engine::Input::Push({0, Engine::TouchPhase::Began, {500, 900}});
    Until([] { return Leads() == 102; });
    EXPECT_EQ(Engine::Scene::Find("BubbleRight")->GetTransform().GetLocalScale().x, 1) << "it can't go unread";
    Pass(.1f);
    Engine::Input::Push({0, Engine::TouchPhase::Ended, {500, 900}});
    Pass(.1f);
    EXPECT_EQ(Leads(), 102);
}

TEST_F(TutorialTest, LightComesBackSoftlyAfterTheWordsHaveGone) {
    ShowInstead(102);
    const auto* shade = Engine::Scene::Find("Tutorial")->Need<Engine::SpriteRenderer>("Shadow");
    auto darkness = [shade] { return shade->GetObject().IsActiveInScene() ? shade->GetAlpha() : 0; };
    const float full = darkness();
    Tap({500, 900});
    Until([] { return !Engine::Scene::Find("BubbleRight"); });
    EXPECT_EQ(darkness(), full);
    float before = full;
    // The condition also measures: each time it is asked, the darkness may have dropped by less
    // than .1 since the last time, until it reaches 0.
    Until([&] {
        EXPECT_LT(before - darkness(), .1f);
        return (before = darkness()) == 0;
    });
}

TEST_F(TutorialTest, OnlyTheSwapThatItAsksForCanBeMade) {
    // LitSwaps finds legal swaps between two lit cells that make a match; a second one would let
    // the player do something else than the lesson shows.
    for (int lesson : {101, 201, 301, 501}) {
        Play(LevelOf(lesson));
        EXPECT_EQ(LitSwaps().size(), 1u) << "in level " << LevelOf(lesson);
    }
}

TEST_F(TutorialTest, ItPointsAtItsSwapAsLongAsThatTakes) {
    // Long enough for the board's own hint to come if nothing held it back.
    Pass(level->Field->Settings.HintDelay + 1);
    EXPECT_EQ(Leads(), 101);
    const auto* hand = Engine::Scene::Find("TutorialHandDown")->GetBelow<Engine::ClipRenderer>();
    const auto* guide = Engine::Scene::Find("CharacterSwf")->GetBelow<Engine::ClipRenderer>();
    const float frame = hand->GetFrame(), nod = guide->GetFrame();
    EXPECT_EQ(hand->GetAlpha(), 1);
    Pass(.2f);
    EXPECT_NE(hand->GetFrame(), frame) << "the hand shows it again and again";
    EXPECT_NE(guide->GetFrame(), nod) << "who speaks isn't frozen";
    level->Field->View->SceneObject->Each<Engine::SpriteRenderer>([](const Engine::SpriteRenderer& picture) {
        EXPECT_FALSE(picture.GetSprite() && picture.GetSprite()->name == "m3_hint_pair") << "a hint points elsewhere";
    });
}

TEST_F(TutorialTest, ATapDoesntUseUpWhatShallBePulled) {
    Play(LevelOf(1101));
    const int moves = Moves();
    Tap(At(4, 3));
    EXPECT_EQ(Moves(), moves) << "the lantern would go off alone";
    EXPECT_EQ(Leads(), 1101);
    Pass(1);
    Tap(At(4, 4));
    EXPECT_EQ(Moves(), moves - 1) << "a second tap unites them, as it swaps fruits, also by a slow thumb";
    Until([] { return Game::Tutorial->ActiveId() == 0; });
    Pass(.25f);
    EXPECT_EQ(Engine::Scene::Find("PointerLockPanel 1"), nullptr) << "the blast would be missed in the dark";
}

TEST_F(TutorialTest, WhatItAsksToTapFires) {
    // Each pair is a lesson and the bonus its swap makes. The lesson after it, 202 after 201 for
    // example, asks for a tap on that bonus.
    for (auto [lesson, makes] : {std::pair(201, ItemType::LightV), {301, ItemType::Spinner}, {501, ItemType::Bomb}}) {
        Play(LevelOf(lesson));
        const auto swaps = LitSwaps();
        ASSERT_FALSE(swaps.empty()) << "in level " << LevelOf(lesson);
        const auto [from, to] = swaps[0];
        Drag(At(from->Col, from->Row), At(to->Col, to->Row));
        Until([next = lesson + 1] { return Leads() == next; });
        const IntRect playable = level->Field->UserListener->GetCellsAreaForView();
        const auto made = level->Field->Items->Find(makes);
        // The board may hold more than one bonus of the kind, so the one that the lesson lights is
        // looked for.
        const auto lit = std::ranges::find_if(made, [&](const Item* bonus) {
            return Game::Tutorial->AllowsCell(bonus->Cell->Col - playable.x, bonus->Cell->Row - playable.y);
        });
        ASSERT_NE(lit, made.end()) << lesson;
        const int moves = Moves();
        Tap(At((*lit)->Cell->Col, (*lit)->Cell->Row));
        EXPECT_EQ(Moves(), moves - 1) << "nobody could go on after lesson " << lesson;
    }
}

TEST_F(TutorialTest, SkippingMarksNothing) {
    Game::Tutorial->Settings.ReadText("more", R"({"Tutorials": [{"Id": 7, "NextTutorial": 102, "CanBeSkipped": true,
        "EndCondition": "OnClickAnywhere", "Character": {"Type": "AnimHead", "Sprite": "Raccoon"}}]})");
    // Lesson 101 is the one that shows already; 7 is brought up by hand and would lead to 102.
    // After the skip neither is marked and no successor comes.
    for (int lesson : {101, 7}) {
        SCOPED_TRACE(lesson);
        if (lesson == 7) Game::Tutorial->Show(7);  // any tap leads on, but for this one
        Until([lesson] { return Leads() == lesson; });
        const Vec2 button = OnScreen("SkipButton");
        EXPECT_TRUE(SkipButtonSeen());
        EXPECT_EQ(Engine::Scene::Find("SkipButton")->GetBelow<Engine::Text>()->GetText(),
            Game::Texts->Get("TutorialSkipButtonLabel"));
        Tap(button);
        Pass(1);
        ExpectFree();
        EXPECT_FALSE(Game::Tutorial->IsShowed(lesson));
    }
    // It can be shown again because skipping didn't mark it. This time a tap beside the button
    // ends it in the ordinary way, and 102 follows.
    Game::Tutorial->Show(7);
    Until([] { return Leads() == 7; });
    Tap({500, 900});
    Until([] { return Leads() == 102; });  // who doesn't skip it gets the next one, too
}

TEST_F(TutorialTest, WhoDoesntWantTheNewToolYetTapsAnywhere) {
    EXPECT_TRUE(SkipButtonSeen());
    Play(LevelOf(1010));
    EXPECT_EQ(Leads(), 1010);
    EXPECT_FALSE(SkipButtonSeen()) << "that was the last lesson's, which went with its level";
    Tap({500, 900});
    Pass(1);
    ExpectFree();
    EXPECT_TRUE(Game::Tutorial->IsShowed(1010));
}

TEST_F(TutorialTest, ALessonShowsWhatANewToolDoes) {
    Play(LevelOf(1010));
    const Engine::ClipRenderer* shown = nullptr;
    Engine::Scene::Find("Tutorial")->Each<Engine::ClipRenderer>([&](const Engine::ClipRenderer& clip) {
        if (clip.GetClip() && clip.GetClip()->GetName() == "tutorial_glove") shown = &clip;
    });
    ASSERT_TRUE(shown);
    EXPECT_GT(shown->GetTransform().ToWorld().a, 0) << "the right way round";
    const float frame = shown->GetFrame();
    Pass(.2f);
    EXPECT_NE(shown->GetFrame(), frame);
}

TEST_F(TutorialTest, WhoWantsTheNewToolTakesItAtOnce) {
    Game::Boosters->Settings.Read(*Engine::Files::ReadShipped("settings/boosters_settings.json"));
    Game::Levels->SetNumCompleted(LevelOf(401) - 1);
    Play(LevelOf(401));
    const float guide = Engine::Scene::Find("CharacterSwf")->GetBelow<Engine::Renderer>()->GetBounds().height;
    // On a view 30 units high the speaker would have to be between 5 and 6 units tall.
    EXPECT_GT(guide, Engine::Camera::GetView().height / 6);
    EXPECT_LT(guide, Engine::Camera::GetView().height / 5) << "it leaves room for the words";
    ExpectReadable();
    Tap({500, 900});
    Until([] { return Leads() == 402; });
    ExpectReadable("BubbleLeft");
    EXPECT_LT(OnScreen("BubbleLeft").x, OnScreen("CharacterSwf").x) << "it doesn't cover who speaks";
    EXPECT_TRUE(IsLit(Engine::Scene::Find("Shovel")->GetTransform().GetPosition().XY()));
    // The same tap ends the lesson and reaches the button under the light, so the shovel is
    // already chosen when the lesson has gone.
    Tap(OnScreen("Shovel"));
    Pass(1);
    ExpectFree();
    EXPECT_TRUE(level->Field->Boosters->Current());
}

TEST_F(TutorialTest, AnyMatchWillDoWhereNoneIsPointedAt) {
    Game::Tutorial->Settings.ReadText("more", R"({"Tutorials": [{"Id": 7, "EndCondition": "OnMatch",
        "Character": {"Type": "AnimHead", "Sprite": "Raccoon"}}]})");
    ShowInstead(7);
    const int moves = Moves();
    Drag(At(6, 4), At(6, 5));
    EXPECT_EQ(Moves(), moves - 1);
    Pass(1);
    ExpectFree();
}

TEST_F(TutorialTest, ALessonThatWasSkippedAtHomeWaitsForTheNextVisit) {
    Game::Levels->SetNumCompleted(LevelOf(1) - 1);
    for (int visit = 0; visit < 2; visit++) {
        // Each visit home is made from a level, and the skipped lesson has to come up both times.
        // The three seconds after skipping show that it doesn't return during the same visit.
        Goto(2);
        Until([] { return Game::Locations->CurrentId() == LocationId::M3 && !Game::Mouse->Locked(); });
        level->OnLevelLoseOrExit(false);
        Game::Locations->Goto(LocationId::Homescreen);
        Until([] { return Leads() == 1; });
        Game::Tutorial->SkipCurrent();
        Pass(3);
        ExpectFree();
    }
}

TEST_F(TutorialTest, TheHomeScreensLessonEndsWithThePressThatItAsksFor) {
    Game::Levels->SetNumCompleted(LevelOf(1) - 1);
    level->OnLevelLoseOrExit(false);
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return Leads() == 1; });
    EXPECT_FALSE(InterfaceLocker::Empty()) << "no event's popup may come over it";
    Game::KeysManager->OnBackListeners();
    Pass(1);
    ASSERT_EQ(Game::Popups->CountOpened(), 0) << "nor the question whether to leave the game";
    Tap(OnScreen("BtnPlay"));
    // After .3 s the fade has to be over while the popup is still on its way; the two seconds more
    // let it open.
    Pass(.3f);
    EXPECT_FALSE(Game::Tutorial->IsFading()) << "what its button opens would come up in the dark";
    Pass(2);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "LevelStartPopup");
    LevelStartPopupController::HidePopup();
    Pass(1);
    ExpectFree();
}

TEST_F(TutorialTest, PressesOnWhatIsLitLeadThroughWhatALessonSays) {
    Game::Tutorial->Settings.ReadText("more", R"({"Tutorials": [
        {"Id": 7, "NextTutorial": 8, "Areas": [{"Type": "Rect", "SpecCoords": "Task1", "Active": true}],
        "Characters": [{"Type": "AnimHead", "Sprite": "Raccoon"}, {"Type": "EmotionHead", "Sprite": "Raccoon", "X": 200}],
        "Steps": [{"Bubble": {"Text": "First"}}, {"HeadId": 1, "Emotion": "sad", "Bubble": {"Text": "Second"}}]},
        {"Id": 8, "NextTutorial": 9, "EndCondition": "OnTimeout", "EndTimeout": 1000,
        "Character": {"Type": "AnimHead", "Sprite": "Raccoon"}},
        {"Id": 9, "Character": {"Type": "AnimHead", "Sprite": "Raccoon"},
        "Steps": [{"Bubble": {"Text": "Second"}}, {"Bubble": {"Text": "First"}}]}]})");
    Game::Texts->Read(R"({"List": [{"Id": "First", "Text": "First"}, {"Id": "Second", "Text": "Second"}]})");
    ShowInstead(7);
    // Each text is met twice: the tap in the dark leaves it standing, the one on Task1 brings the
    // next. The extra tap .25 s later falls into the change and has to be ignored.
    for (const char* text : {"First", "Second"})
        for (Vec2 at : {Vec2(500, 900), OnScreen("Task1")}) {
            const Engine::SceneObject* bubble = Engine::Scene::Find("BubbleLeft");
            ASSERT_TRUE(bubble);
            EXPECT_EQ(bubble->FindDeep("Text")->Need<Engine::Text>()->GetText(), text);
            const auto* face = bubble->GetParent()->GetBelow<Engine::SpriteRenderer>();
            if (text == std::string("Second"))
                EXPECT_EQ(face->GetSprite()->name, "mascot_raccoon_sad") << "who says it";
            Tap(at);
            Pass(.25f);
            Tap(at);  // doesn't skip what still comes
            Pass(.8f);
        }
    Until([] { return Leads() == 8; });
    Until([] { return Leads() == 9; });  // that one goes by itself
    for (const char* text : {"Second", "First"}) {
        EXPECT_EQ(Engine::Scene::Find("BubbleLeft")->FindDeep("Text")->Need<Engine::Text>()->GetText(), text);
        Tap({500, 900});  // nothing is lit: any place will do
        Pass(1);
    }
    ExpectFree();
}

TEST_F(TutorialTest, ALessonMayWaitForAPressOrForAFingerThatComesBy) {
    Game::Tutorial->SkipCurrent();
    Pass(1);
    Game::Tutorial->Settings.ReadText("more", R"({"Tutorials": [
        {"Id": 7, "EndCondition": "OnPressAndRelease", "Areas": [{"Type": "Rect", "SpecCoords": "Task1", "Active": true}]},
        {"Id": 8, "EndCondition": "OnActiveAreaOver", "Areas": [{"Type": "Rect", "SpecCoords": "Task1", "Active": true},
        {"Type": "Rect", "Width": 200, "Height": 200}]}]})");
    // onlySeen is the middle of a 1080 by 1920 screen, inside an area of lesson 8 that is lit but
    // not Active; beside lies in the dark. Neither may end a lesson.
    const Vec2 lit = OnScreen("Task1"), onlySeen(540, 960), beside(100, 700);
    auto show = [&](int lesson) {
        Game::Tutorial->Show(lesson);
        Until([&] { return Leads() == lesson; });
        for (Vec2 other : {onlySeen, beside}) Tap(other);
        EXPECT_EQ(Leads(), lesson);
    };
    show(7);
    Drag(beside, lit);
    Pass(1);
    EXPECT_EQ(Leads(), 7) << "a press begins and ends there";
    Tap(lit);
    Pass(1);
    ExpectFree();

    show(8);
    // The same slide that left lesson 7 standing ends this one, because the finger just has to
    // come over the area.
    Drag(beside, lit);
    Pass(1);
    ExpectFree();
}

TEST_F(TutorialTest, ALessonShowsWhomAndWhatItNames) {
    Game::Tutorial->Settings.ReadText("more", R"({"Tutorials": [{"Id": 7, "EndCondition": "OnClickAnywhere",
        "Areas": [{"Type": "Rect", "SpecCoords": "Task1", "Arrow": {"Type": "Double", "Direction": "Up", "Scale": 1}}],
        "Characters": [{"Type": "Country", "Bubble": {"Text": "Hello"}}, {"Type": "Sprite", "Sprite": "tutorial_plank"},
        {"Type": "EmotionHead", "Sprite": "Raccoon"}, {"Type": "Swf", "Sprite": "tutorial_glove", "Flip": true}]}]})");
    Game::Texts->Read(R"({"List": [{"Id": "Hello", "Text": "Hello"}]})");
    ShowInstead(7);
    EXPECT_EQ(Engine::Scene::Find("BubbleLeft")->FindDeep("Text")->Need<Engine::Text>()->GetText(), "Hello");
    // A multiset, because the double arrow has to be counted twice.
    std::multiset<std::string> seen;
    const Engine::SceneObject* overlay = Engine::Scene::Find("Tutorial");
    overlay->Each<Engine::SpriteRenderer>([&](const Engine::SpriteRenderer& picture) {
        if (picture.GetSprite() && picture.GetAlpha() == 1) seen.insert(picture.GetSprite()->name);
    });
    overlay->Each<Engine::ClipRenderer>([&](const Engine::ClipRenderer& clip) {
        if (!clip.GetClip() || clip.GetAlpha() != 1) return;
        const std::string& name = clip.GetClip()->GetName();
        seen.insert(name);
        const Engine::Affine place = clip.GetTransform().ToWorld();
        // Compares the two halves of the determinant, which is negative just for mirrored places.
        // A quarter turn with a 0, b 1, c -1, d 0 compares 0 with -1, which isn't less, so it is
        // no flip; a -1 and d 1 without a turn compare -1 with 0, which is one.
        const bool flipped = place.a * place.d < place.b * place.c;  // however it is turned
        EXPECT_EQ(flipped, name == "tutorial_glove") << name;
    });
    for (const char* name : {"tutorial_guide_head", "tutorial_plank", "mascot_raccoon", "tutorial_glove"})
        EXPECT_TRUE(seen.contains(name)) << name;
    EXPECT_EQ(seen.count("tutorial_arrow_jump"), 2u);
}

TEST_F(TutorialTest, ALessonMayCutAHoleForEachCell) {
    Game::Tutorial->Settings.ReadText("more", R"({"Tutorials": [{"Id": 7, "EndCondition": "OnClickAnywhere",
        "Areas": [{"Type": "Field", "X": 1, "Y": 2, "Width": 3, "Height": 2, "Mask": "tutorial_disc"}]}]})");
    ShowInstead(7);
    const Field& field = *level->Field;
    const IntRect playable = field.UserListener->GetCellsAreaForView();
    for (const Cell* cell : field.Cells->List) {
        const int col = cell->Col - playable.x, row = cell->Row - playable.y;
        // X 1 and Width 3 name columns 1 to 3, Y 2 and Height 2 rows 2 and 3: six cells in all,
        // counted from the playable corner.
        const bool named = col >= 1 && col < 4 && row >= 2 && row < 4;
        // At .45 of a cell to the side the disc still gives light. The corner point is about .64
        // of a cell from the middle and lies outside it.
        const Vec2 middle = cell->Pos.XY(), edge(.45f * Cell::Size, 0), corner(.45f * Cell::Size, .45f * Cell::Size);
        EXPECT_EQ(IsLit(field.View->SceneTransform->TransformPoint(middle)), named) << col << ' ' << row;
        EXPECT_EQ(IsLit(field.View->SceneTransform->TransformPoint(middle + edge)), named) << col << ' ' << row;
        EXPECT_FALSE(IsLit(field.View->SceneTransform->TransformPoint(middle + corner))) << "they are round";
    }
}

TEST_F(TutorialTest, ALessonWithoutItsPicturesLetsGo) {
    constexpr const char* bubbles[] = {"BubbleLeft", "BubbleRight"};
    // These bubbles have a size and no parts, so a lesson can't build its words. The swap ends
    // 101, and 102 has to give up without leaving a lock.
    for (const char* bubble : bubbles) Engine::Templates::Load(bubble, R"({"size": [9, 9]})");
    Drag(At(6, 4), At(6, 5));  // the next one would follow
    Pass(8);
    ExpectFree();
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_FALSE(errors.empty());
    // The complaints were expected; TearDown fails on any that are left.
    errors.clear();
    for (const char* bubble : bubbles) Engine::Templates::Unload(bubble);
    Game::Tutorial->Show(999);  // there is none
    Pass(.1f);
    ExpectFree();
    errors.clear();
}

TEST_F(TutorialTest, ALessonLetsGoWhenItsMoveOrWhatItPointsAtIsGone) {
    Game::Tutorial->SkipCurrent();
    Pass(1);
    Game::Tutorial->Settings.ReadText("more", R"({"Tutorials": [
        {"Id": 7, "EndCondition": "OnMatch", "Areas": [{"Type": "Field", "X": 4, "Y": 2, "Width": 1, "Height": 1, "Active": true}]},
        {"Id": 8, "EndCondition": "OnMatch", "Areas": [{"Type": "Field", "X": 2, "Y": 3, "Width": 2, "Height": 1, "Active": true}]}]})");
    // Each of the three can't be done on this board and has to end by itself within two seconds,
    // or the player would be stuck behind it.
    for (int lesson : {202, 7, 8}) {  // there is no lantern, only one fruit, and two that don't match
        Game::Tutorial->Show(lesson);
        Pass(2);
        ExpectFree();
    }
    Game::Tutorial->Show(102);
    Until([] { return Leads() == 102; });
    Engine::Scene::Find("LevelTasksViews/Grid/Task1")->SetActive(false);  // it points at this one
    Pass(1);
    ExpectFree();
    Game::Tutorial->Show(101);
    Until([] { return Leads() == 101; });
    EXPECT_EQ(Engine::Scene::Find("Arrow"), nullptr) << "it would point at nothing";
}

TEST_F(TutorialTest, ItGoesWithItsLevelWheneverThatEnds) {
    // In the middle, while it comes, while it goes, and while the next one waits for the board.
    for (int moment = 0; moment < 4; moment++) {
        SCOPED_TRACE(moment);
        // Round 0 leaves while the lesson leads, 1 while it fades in, 2 right after the swap that
        // ends it, and 3 some .35 s later, when 102 is next. The Play(1) at the end prepares the
        // following round.
        if (moment == 1) {
            Goto(1);
            Until([] { return Game::Tutorial->IsFading(); });
        }
        if (moment >= 2) Drag(At(6, 4), At(6, 5));
        if (moment == 3) Pass(.35f);
        level->OnLevelLoseOrExit(false);
        Game::Locations->Goto(LocationId::Homescreen);
        Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
        ExpectFree();
        Play(1);
        EXPECT_TRUE(SkipButtonSeen());
    }
    EXPECT_EQ(Leads(), 101) << "and comes again with the level";

    // Losing opens a popup, so the lesson has a tenth of a second to be gone.
    level->Field->Steps->SetLeft(0);
    level->Field->Lose(FieldStatus::NoSteps);
    Pass(.1f);
    EXPECT_EQ(Game::Tutorial->ActiveId(), 0) << "the popup isn't covered";
    EXPECT_EQ(Engine::Scene::Find("PointerLockPanel 1"), nullptr);
}

TEST_F(TutorialTest, WhileTheNextOneWaitsAFingerThatSlidesOffAButtonDoesntPressIt) {
    Drag(At(6, 4), At(6, 5));
    // Holds the board busy until the end of the test, so 102 stays active without coming up.
    FieldActivity busy;  // it waits for a board at rest
    busy.TryStart(level->Field.get());
    Until([] { return Game::Tutorial->ActiveId() == 102 && !Game::Mouse->Locked(); });
    const Vec2 button = OnScreen("BtnOptions");
    // The check at the head of the second round judges the first drag, which ended on the board.
    // The second drag begins and ends on the button, which makes it a press.
    for (Vec2 end : {At(6, 4), button}) {
        EXPECT_FALSE(level->Panels.Options.Opened());
        Drag(button, end);
    }
    EXPECT_TRUE(level->Panels.Options.Opened());
}

TEST_F(TutorialTest, ExplanationsComeOnce) {
    auto start = [&](int number) {
        Goto(number);
        // Waits for the level and not for Leads, because on the second visit no lesson comes.
        Until([&] {
            return level->Field->UserPlaying() && level->Field->HasRested() &&
                Game::Lives->LevelWasStartedButNotCompleted();
        });
        Pass(1);
    };
    start(LevelOf(2150));
    Game::KeysManager->OnBackListeners();
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "nothing asks over a lesson";
    EXPECT_EQ(Leads(), 2150);
    TutorialAreaSettings ice;
    ice.Type = AreaType::Field;
    ice.SpecCoords = "Ice";
    std::size_t lit = 0;
    // Spread turns the name Ice into rectangles of cells. Their sizes are added up, 3 by 2
    // counting as six, and have to equal the number of ice items.
    for (const TutorialAreaSettings& area : AreaPresenter::Spread(ice)) lit += std::size_t(area.Width * area.Height);
    EXPECT_EQ(lit, level->Field->Items->Find(ItemType::Ice).size()) << "all ice is lit";
    EXPECT_TRUE(Engine::Scene::Find("FieldTutorialArea"));
    // Finger 1 rests on the screen the whole time while finger 0 makes the tap. A lesson that
    // waited for all fingers to lift would not leave here.
    Engine::Input::Push({1, Engine::TouchPhase::Began, {1000, 600}});  // the hand that holds the phone
    Engine::Input::Push({0, Engine::TouchPhase::Began, {500, 900}});
    Pass(.3f);
    Engine::Input::Push({0, Engine::TouchPhase::Ended, {500, 900}});
    Pass(.05f);
    EXPECT_TRUE(Game::Mouse->Locked()) << "while it leaves, also after a slow touch";
    Engine::Input::Push({1, Engine::TouchPhase::Ended, {1000, 600}});
    Pass(1);
    ExpectFree();
    start(LevelOf(2150));
    ExpectFree();
}

TEST_F(TutorialTest, WhatFollowsALessonIsntLostWithTheGame) {
    // The saved state says that 2402 was seen but not 2403, as if the game had closed between
    // them. Entering the level has to go on with the second.
    Game::Tutorial->ReadStates(Engine::Json::Parse(R"({"showed_ids":[2402]})"));
    Play(LevelOf(2402));
    EXPECT_EQ(Leads(), 2403);
}

TEST_F(TutorialTest, TheNextOneWaitsForWhatThePlayerOpensMeanwhile) {
    Drag(At(6, 4), At(6, 5));
    Until([] { return Game::Tutorial->ActiveId() == 102; });
    level->Field->Boosters->OnUserSelectBooster(BoosterId::Shovel);
    // Raises the count of open popups by hand; the lesson waits while it isn't 0. The matching
    // call below lets it come.
    Game::Popups->IncCountOpened();
    Pass(8);
    EXPECT_EQ(Engine::Scene::Find("PointerLockPanel 1"), nullptr) << "a popup can't be closed under a lesson";
    Game::Popups->DecCountOpened();
    Until([] { return Leads() == 102; });
    EXPECT_EQ(level->Field->Boosters->Current(), nullptr) << "the tool would strike instead of a tap";
}

TEST_F(TutorialTest, BoostersLandBeforeAnythingIsExplained) {
    Game::PrestartBoosters->SetCount(PrestartBoosterId::Bomb, 1);
    level->OnLevelLoseOrExit(false);
    level->Data.Reset(LevelOf(2150)).SetPreBoosters(std::array{PrestartBoosterId::Bomb});
    Game::Locations->Goto(LocationId::M3);
    // The lock panel marks the moment the lesson begins to come; by then the bomb has to be on the
    // board and the board at rest.
    Until([] { return Engine::Scene::Find("PointerLockPanel 1"); });
    EXPECT_EQ(level->Field->Statistics->NumBonusesCreatedTotal, 1);
    EXPECT_TRUE(level->Field->IsStable());
    Until([] { return Leads() == 2150; });
}

TEST_F(TutorialTest, WhatIsLitStaysLitOnAnyScreen) {
    for (Vec2 size : {Vec2(1080, 1920), Vec2(1080, 2400), Vec2(1536, 2048)}) {
        Engine::Screen::SetSize(size);
        Pass(.1f);
        TutorialAreaSettings settings;
        settings.Type = AreaType::Field;
        settings.X = 4, settings.Y = 2, settings.Width = 1, settings.Height = 2;
        auto* holder = Engine::SceneObject::Create("Holder");
        AreaPresenter area(holder, settings);
        EXPECT_TRUE(area.IsPointInArea(GameCoords::ScreenToCanvas(At(6, 4))));
        EXPECT_TRUE(area.IsPointInArea(GameCoords::ScreenToCanvas(At(6, 5))));
        for (Vec2 beside : {At(5, 4), At(7, 4), At(6, 3), At(6, 6)})
            EXPECT_FALSE(area.IsPointInArea(GameCoords::ScreenToCanvas(beside)));
    }
}

TEST_F(TutorialTest, AScreenThatTurnsWhileItComesTakesItAlong) {
    Goto(LevelOf(2170));  // its lesson lights nothing
    Until([] { return Engine::Scene::Find("CharacterSwf"); });
    Pass(.1f);
    // The size changes in the middle of the fade, so places worked out at its start would be wrong
    // by its end.
    Engine::Screen::SetSize({1536, 2048});
    Until([] { return Leads() == 2170; });
    const auto* shade = Engine::Scene::Find("Tutorial")->Need<Engine::SpriteRenderer>("Shadow");
    EXPECT_NEAR(shade->GetBounds().width, Engine::Camera::GetView().width, .01f);
    auto guide = [] { return Engine::Scene::Find("CharacterSwf")->GetTransform().GetPosition(); };
    const float came = guide().x;
    for (Vec2 size : {Vec2(1080, 1920), Vec2(1080, 2400), Vec2(1536, 2048)}) {
        Engine::Screen::SetSize(size);
        Pass(.1f);
        EXPECT_NEAR(guide().y, Engine::Camera::GetView().y, .3f) << "it stands at the lower edge";
    }
    // The last size of the loop is the one it came with, so after three changes it has to stand
    // where it stood.
    EXPECT_NEAR(came, guide().x, .01f);
}
