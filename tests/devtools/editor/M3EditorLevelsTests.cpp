/*
 * Checks how the level editor keeps, names and reads levels, from a try on the board to damaged
 * files. What is laid on the table lives in editor->Level, goes to the game for a try and comes
 * back when the editor is entered again. Work without a file of its own goes to
 * levels/unsaved.json as soon as something else takes its place or the app pauses, and a save
 * under a name clears that file. The tests therefore watch the file, the name on the upper bar and
 * the messages together.
 */
#include "devtools/editor/M3EditorFiles.h"
#include "devtools/editor/M3EditorScreen.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/FieldSteps.h"

using namespace Games;

TEST_F(M3EditorScreenTest, PlaysWhatLiesOnTheTable) {
    Lay(Altar, 3);
    EXPECT_NE(Engine::Driver::Do(R"({"do":"state","of":"board"})").Dump().find("Altar"), std::string::npos)
        << "scripts see it";
    Press("Play", editor->Up);
    Until([this] { return IsPlaying(); });
    // Find gives four entries for the one altar that was laid.
    EXPECT_EQ(level->Field->Items->Find(Altar).size(), 4u);
    EXPECT_GT(level->Field->Items->Find(SimpleChip).size(), 60u) << "chips come from above";
    EXPECT_EQ(level->Field->Steps->Left(), 20);
    EXPECT_FALSE(Game::Lives->LevelWasStartedButNotCompleted()) << "a try costs nothing";
    EXPECT_FALSE(editor->Up.Showed());
    Enter();
    EXPECT_EQ(At(3, 5), "Altar");
    Lay(Stone, 6);
    Press("Remove layer", editor->ToolsPanel), Tap(6, 5);
    // One touch takes one layer: the stone goes and the floor stays. Counted twice, it would have
    // taken the floor as well.
    EXPECT_TRUE(At(6, 5).empty() && HasFloor(6, 5)) << "a touch counts once";
    New();
    EXPECT_TRUE(Says("unsaved")) << "playing doesn't save it";
}

TEST_F(M3EditorScreenTest, OpensLevelsByNumberAndEmptyOnes) {
    editor->SaveFile("mine");
    InputField* number = nullptr;
    // Each visits all the fields and the last one stays in the pointer: the field for the level's
    // number.
    editor->Down.SceneObject()->Each<InputField>([&](InputField& field) { number = &field; });
    Type(*number, "seven");
    EXPECT_TRUE(Says("Enter LevelNumber", editor->Down));
    number->SetText("");
    // Letters are passed over, so "x7" opens level 7, while "seven" above held no digit and only
    // brought the request for a number.
    Type(*number, "x7");
    std::string error;
    const auto seventh = M3EditorFiles::Read(Game::Levels->GetLevelFileName(7), error);
    ASSERT_TRUE(seventh) << error;
    EXPECT_EQ(editor->Level->Json.Background, seventh->Background);
    EXPECT_TRUE(Says(Game::Levels->GetLevelFileName(7), editor->Up));
    EXPECT_EQ(editor->FileName, "mine") << "saving doesn't offer the game's own level";
    Press("Open", editor->Up);
    Press("mine");
    EXPECT_TRUE(Says("mine", editor->Up));
    editor->OpenFile("nobody");
    EXPECT_TRUE(Says("There is no level") && Says("mine", editor->Up));
    editor->SaveFile("a/b");
    EXPECT_TRUE(Says("can't be a level's name") && !Says("Saved"));
    // Writing a file below it makes "taken.json" a folder, so a level of that name can't be
    // written. The level at hand keeps its old name.
    Engine::Files::Write("levels/taken.json/file", "");
    editor->SaveFile("taken");
    EXPECT_TRUE(Says("can't be written") && Says("mine", editor->Up)) << "a folder is in the way";
    Press("12x9", editor->Down);
    int cells = 0;
    // Each '1' in a background row is a cell with a floor, so a full field of 12 by 9 has 108 of
    // them.
    for (const std::string& row : editor->Level->Json.Background) cells += int(std::ranges::count(row, '1'));
    EXPECT_EQ(cells, 12 * 9);
}

TEST_F(M3EditorScreenTest, TheVersionRisesWithEachSave) {
    Press("+", editor->Up);
    EXPECT_TRUE(Says("v. 1.01", editor->Up));
    // The first press goes from 1.01 to 1.00 and the second has no effect: it doesn't sink below
    // 1.00.
    Press("-", editor->Up), Press("-", editor->Up);
    EXPECT_TRUE(Says("v. 1.00", editor->Up));
    Press("+", editor->Up);
    Press("Save", editor->Up);
    InputField* name = nullptr;
    editor->SettingsPanel.SceneObject()->Each<InputField>([&](InputField& field) { name = &field; });
    name->SetText("");
    Type(*name, "mine");
    EXPECT_TRUE(Engine::Files::Exists("levels/mine.json"));
    // The file was just written as version 1.01, so saving again without raising the version
    // brings the question.
    Press("Save", editor->Up);
    Press("Save");
    EXPECT_TRUE(Says("version wasn't raised"));
    Press("No");
    EXPECT_TRUE(Says("File name"));
    // The panel has been filled anew since, so the field is looked up again and the old pointer
    // isn't used.
    editor->SettingsPanel.SceneObject()->Each<InputField>([&](InputField& field) { name = &field; });
    name->Click();
    // The name is typed but not confirmed, so it is a mere draft when the tab changes.
    Engine::Typing::OnText()("2");
    Press("Tasks");
    Press("Save", editor->Up);
    EXPECT_TRUE(Says("mine2")) << "what was typed stays";
    editor->SaveFile("unsaved");
    EXPECT_FALSE(Engine::Files::Exists("levels/unsaved.json")) << "the next level left without saving goes there";
}

TEST_F(M3EditorScreenTest, KeepsALevelThatIsLeftWithoutSaving) {
    // A missing file reads as an empty text and so keeps nothing.
    auto keeps = [](const char* item) {
        return Engine::Files::Read("levels/unsaved.json").value_or("").find(item) != std::string::npos;
    };
    Lay(Stone, 3);
    editor->SaveFile("mine");
    // The first New leaves a level that was just saved and the second one that was never touched,
    // so neither writes the file.
    New();
    New();
    EXPECT_FALSE(Engine::Files::Exists("levels/unsaved.json")) << "nothing would be lost";
    Lay(Altar, 3);
    New();
    EXPECT_TRUE(keeps("Altar"));
    EXPECT_TRUE(Says("unsaved"));
    Lay(Lump, 3);
    // The file has to be read before the table's level is written over it; otherwise the altar
    // would be lost and the lump would come back.
    editor->OpenFile("unsaved");
    EXPECT_TRUE(editor->Level->Json.Items.at(0).Type == "Altar" && keeps("Lump")) << "they change places";
    EXPECT_EQ(editor->FileName, "mine") << "under which it can be saved";
    Lay(Stone, 6);
    editor->SetPause(true);
    EXPECT_TRUE(keeps("Stone")) << "the app may not come back";
    editor->OpenFile("unsaved");
    New();
    EXPECT_TRUE(Says("unsaved")) << "it still has no other file";
    editor->OpenFile("unsaved");
    // Going off to play replaces nothing on the table, but it is also a way of leaving, so the
    // work is kept here too.
    Game::Locations->Goto(LocationId::M3);
    EXPECT_TRUE(keeps("Altar"));
}

TEST_F(M3EditorScreenTest, AsksBeforeItReplacesAnotherLevel) {
    auto saves = [this] {
        editor->Settings.OpenSave("mine");
        // The raised version keeps the other question away, so only the one about replacing can
        // appear.
        editor->Level->Ver += .01;
        Press("Save");
        return !Says("Replace");
    };
    EXPECT_TRUE(saves());
    EXPECT_TRUE(saves()) << "the same level again";
    New();
    EXPECT_FALSE(saves());
    // Once replaced, "mine" is the file of the level on the table, and the next save asks nothing.
    Press("Yes");
    EXPECT_TRUE(saves());
    editor->OpenFile("level_7");
    Press("Save", editor->Up);
    EXPECT_FALSE(Says("mine")) << "each file is saved under its own name";
}

TEST_F(M3EditorScreenTest, NamesTheLevelAtHand) {
    editor->SaveFile("mine");
    EXPECT_TRUE(Says("mine", editor->Up));
    editor->Play();
    Enter();
    EXPECT_TRUE(Says("mine", editor->Up)) << "after a try";
    // The game now holds level 7 while the editor still has "mine", changed by a stone. On
    // entering, the editor takes the level last played and keeps the changed one as unsaved.
    level->Data.Reset(7);
    Lay(Stone, 3);
    Game::Locations->Goto(LocationId::M3);
    Enter();
    EXPECT_TRUE(Says(level->Data.LevelFileName, editor->Up)) << "from another level";
    EXPECT_TRUE(Says("unsaved"));
    EXPECT_EQ(editor->Level->Json.Steps, level->Data.Json->Steps);
}

TEST_F(M3EditorScreenTest, TellsWhatADamagedFileLoses) {
    FieldJson level = M3EditorLevel::CreateEmpty(9, 9);
    // The first item lies outside the field and the third has a misspelt type. Both are left out
    // and reported with their places; the second is laid as usual.
    level.Items = {
        {.I = 4, .J = 40, .Type = "Stone"}, {.I = 4, .J = 4, .Type = "Stone"}, {.I = 5, .J = 4, .Type = "Stome"}};
    level.Parse();
    editor->Open(level, "");
    EXPECT_TRUE(Says("Stone (4, 40), Stome (5, 4)"));
    Tap(4, 4);
    EXPECT_FALSE(Says("Stone")) << "it has been read by the next touch";
    // One row of three cells for a field of 9 by 9: (2, 0) is its last floor, (3, 0) lies past the
    // row's end and (0, 1) past the last row. The version 0 is shown as 1.00.
    level.Background = {"111"};
    level.Ver = 0;
    editor->Open(level, "");
    EXPECT_TRUE(Says("v. 1.00", editor->Up));
    EXPECT_TRUE(HasFloor(2, 0) && !HasFloor(3, 0) && !HasFloor(0, 1)) << "what isn't there is no floor";
}
