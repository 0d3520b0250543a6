/*
 * Tries the editor's tools one after another and reads the outcome back from editor->Level. A
 * chosen tool receives the touched cells and changes the level's Json; the settings panel then
 * shows the touched item, rule, group or goals and writes into the same level. The chosen tool,
 * the marked item, the group and the values last set outlive a touch, so the result of a tap
 * depends on what was chosen and set before it. New() gives a fresh level within a test.
 */
#include "devtools/editor/M3EditorScreen.h"
#include "engine/Enum.h"
#include "match3/board/FieldItems.h"
#include "match3/board/M3View.h"

using namespace Games;

// ---- Painting

TEST_F(M3EditorScreenTest, AStrokePaintsOrTakesALayerOffEachCell) {
    Choose(Stone);
    Stroke({{3, 5}, {4, 5}, {5, 5}});
    Choose(Ice);
    Stroke({{4, 5}, {5, 5}});
    // Layers are named from the top down: the ice was painted later and lies over the stone.
    EXPECT_EQ(At(3, 5) + " " + At(4, 5) + " " + At(5, 5), "Stone Ice+Stone Ice+Stone");
    Engine::Input::PushKey(Engine::Key::Control, true);
    Choose(Stone);
    Tap(4, 5);
    EXPECT_EQ(At(4, 5), "Ice") << "Control takes off what the tool lays";
    Engine::Input::PushKey(Engine::Key::Control, false);
    Press("Remove layer", editor->ToolsPanel);
    // Within a stroke a cell gives up one layer at most, so only the ice goes. The two taps that
    // follow are touches of their own and take the stone and then the floor.
    Stroke({{5, 5}, {5, 5}, {5, 5}});
    EXPECT_EQ(At(5, 5), "Stone") << "one layer, however the finger trembles";
    Tap(5, 5);
    EXPECT_TRUE(At(5, 5).empty() && HasFloor(5, 5));
    Tap(5, 5);
    EXPECT_FALSE(HasFloor(5, 5));
    Choose(Bg);
    Tap(5, 5);
    EXPECT_TRUE(HasFloor(5, 5)) << "another tool paints again";
    Choose(Sand);
    Tap(0, 5);
    EXPECT_TRUE(At(0, 5) == "Sand" && HasFloor(0, 5)) << "it brings its own floor";
    Choose(Stone);
    // Each press turns removing on or off. In the first round it is on and the tap at (7, 7) lays
    // nothing; in the second it is off again and (7, 8) gets its stone.
    for (int times : {1, 2}) Press("Remove layer", editor->ToolsPanel), Tap(7, 6 + times);
    EXPECT_EQ(At(7, 8), "Stone") << "the button pressed again paints again";
    // The whole level is compared as text, so a change in any cell would show.
    const std::string before = editor->Level->CreateText();
    Touch(Engine::TouchPhase::Began, {540, 1800});
    Touch(Engine::TouchPhase::Moved, PixelsOf({6, 6}));
    Touch(Engine::TouchPhase::Ended, PixelsOf({6, 6}));
    EXPECT_EQ(editor->Level->CreateText(), before) << "a drag that begins on a panel scrolls it";
}

TEST_F(M3EditorScreenTest, WhatNoToolLaysIsNotTakenOff) {
    FieldJson level = M3EditorLevel::CreateEmpty(9, 9);
    // It is put in through the Json, as no tool lays it, and Remove layer leaves it where it is.
    level.Items = {{.I = 4, .J = 4, .Type = "Well", .Power = 1}};
    level.Parse();
    editor->Open(level, "");
    Press("Remove layer", editor->ToolsPanel), Tap(4, 4);
    EXPECT_EQ(At(4, 4), "Well");
}

TEST_F(M3EditorScreenTest, ColoursWhatLiesThere) {
    Choose(Flowers), Tap(3, 3);
    Choose(BoxColored), Tap(6, 3);
    Choose(Caterpillar), Tap(6, 6);
    Choose(SimpleChip, 2);
    // The tap at (3, 4) falls inside the bed laid at (3, 3) and colours the one flower under it.
    // At (8, 8) there is nothing to colour, so a chip is laid.
    for (auto [col, row] : {Place(3, 4), Place(6, 3), Place(6, 6), Place(8, 8)}) Tap(col, row);
    // The caterpillar can't take this colour and keeps 2, while the chip changes from 2 to 5.
    Choose(SimpleChip, 5);
    for (auto [col, row] : {Place(6, 6), Place(8, 8)}) Tap(col, row);
    EXPECT_EQ(Find(Flowers, 3, 3).Ints1, (std::vector{1, 2, 2, 4})) << "each flower of a bed by itself";
    EXPECT_EQ(Find(BoxColored, 6, 3).Color, 2);
    EXPECT_EQ(Find(Caterpillar, 6, 6).Color, 2) << "none is purple";
    EXPECT_EQ(Find(SimpleChip, 8, 8).Color, 5);
}

TEST_F(M3EditorScreenTest, LaysTeleportsFromEitherEnd) {
    Choose(TeleportOut);
    // The tap at (0, 0) has no floor and is passed over, so (3, 3) and (6, 6) make the pair. It is
    // stored as one item at the entrance, with the exit's column and row in Int1 and Int2.
    for (auto [col, row] : {Place(3, 3), Place(0, 0), Place(6, 6)}) Tap(col, row);
    const ItemJson way = Find(TeleportIn, 6, 6);
    EXPECT_EQ(Place(way.Int1, way.Int2), Place(3, 3));
    // A stroke over two cells makes no pair. A lone end isn't in the level's items yet, so after
    // the next choice and tap only the first pair is counted.
    Choose(TeleportIn), Stroke({{4, 7}, {4, 8}});
    Choose(TeleportIn), Tap(5, 7);
    EXPECT_EQ(editor->Level->Json.Items.size(), 1u) << "a new choice forgets the lone end";
    Tap(7, 7);
    const ItemJson back = Find(TeleportIn, 5, 7);
    EXPECT_EQ(Place(back.Int1, back.Int2), Place(7, 7));
    // This would be the first end of a third pair. The tab opened after it drops the end, so the
    // tap at (2, 4) begins anew and completes nothing.
    Tap(2, 2);
    Press("Open", editor->Up);
    Tap(2, 4);
    EXPECT_EQ(editor->Level->Json.Items.size(), 2u) << "so does another tab, which takes its mark";
}

TEST_F(M3EditorScreenTest, ButterfliesGrowByTheirSigns) {
    Choose(ButterflyGround), Tap(4, 5);
    // The sign stands nearer to the ground that grows.
    Touch(Engine::TouchPhase::Began, PixelsOf({4, 5}) * .2f + PixelsOf({5, 5}) * .8f);
    Touch(Engine::TouchPhase::Ended, PixelsOf({4, 5}) * .2f + PixelsOf({5, 5}) * .8f);
    Tap(8, 5);
    auto chain = [this](
                     int col) { return Place(Find(ButterflyGround, col, 5).Int1, Find(ButterflyGround, col, 5).Int2); };
    EXPECT_EQ(chain(5), Place(0, 1));
    EXPECT_EQ(chain(8), Place(1, 0));
    Press("Remove layer", editor->ToolsPanel), Tap(8, 5);
    EXPECT_EQ(At(8, 5), "");
    Choose(ButterflyGround), Tap(8, 5);
    EXPECT_TRUE(Engine::Scene::Find("M3EditorAreaBuilder"));
    Press("Tasks");
    // The signs need not be gone at once, so one frame passes before they are looked for.
    Frame();
    EXPECT_FALSE(Engine::Scene::Find("M3EditorAreaBuilder")) << "the signs go with their tab";
}

TEST_F(M3EditorScreenTest, PaintsOneToolOfAKindOverAnother) {
    M3EditorPainter& painter = editor->Painter;
    // Begins at 1 because each tool is compared with the one before it in the list.
    for (int tool = 1; tool < int(painter.Tools.size()); tool++) {
        const M3EditorTool &one = painter.Tools[tool - 1], &other = painter.Tools[tool];
        // Only neighbours that lay the same kind of item are of interest. Tools of the type None
        // stand for emitter rules and are passed over.
        if (one.ItemType != other.ItemType || one.ItemType == None) continue;
        New();
        const Cell* cell = editor->GetCells()->Find(4, 4);
        // The second tool presses the very cell where the first has just laid its item, and has to
        // leave its own power and colour there.
        for (int chosen : {tool - 1, tool}) {
            painter.Select(chosen);
            painter.Press(cell);
        }
        const ItemJson* laid = editor->Level->Find(other.ItemType, cell);
        ASSERT_TRUE(laid) << other.GetName();
        EXPECT_EQ(std::pair(laid->Power, laid->Color), std::pair(other.Power, other.Color)) << other.GetName();
    }
}

// ---- What is set of an item

TEST_F(M3EditorScreenTest, TheNextItemStartsAsTheLastWasSet) {
    Choose(Lump), Tap(2, 2);
    Set("Power", 3);
    // Nothing is set for this lump; it takes the 3 that was given to the one before.
    Tap(4, 2);
    EXPECT_EQ(Find(Lump, 2, 2).Power, 3);
    EXPECT_EQ(Find(Lump, 4, 2).Power, 3);
    Tap(2, 2);
    EXPECT_EQ(Marked(), Place(2, 2)) << "a touch on what lies there shows its settings";
    Set("Power", 5);
    // Only the marked lump changes to 5. Place serves here, as in later checks, as a plain pair of
    // numbers to compare.
    EXPECT_EQ(Place(Find(Lump, 2, 2).Power, Find(Lump, 4, 2).Power), Place(5, 3));
    Choose(CandyGenerator), Tap(9, 6);
    Set("Power", 9);
    EXPECT_EQ(Find(CandyGenerator, 9, 6).Power, 6) << "more candies it can't hold";

    Choose(Caterpillar), Tap(6, 9);
    // A direction is refused if the whole item wouldn't lie on floor, and the old one stays. Left
    // is possible and is stored as 1 in Int1, which the next caterpillar takes over.
    Press("Up");
    EXPECT_TRUE(Says("canceled") && Find(Caterpillar, 6, 9).Int1 == 0) << "there is no floor for its tail";
    Press("Left");
    Set("Order", 2);
    Tap(2, 7);
    EXPECT_EQ(Place(Find(Caterpillar, 6, 9).Int1, Find(Caterpillar, 6, 9).Int2), Place(1, 2));
    EXPECT_EQ(Find(Caterpillar, 2, 7).Int1, 1);

    Choose(BlowZone);
    // Set while no zone is marked, the id waits for the one laid next.
    Set("Id", 4);
    Tap(9, 9);
    EXPECT_EQ(Find(BlowZone, 9, 9).Int1, 4);

    Choose(Fireflies), Tap(6, 2);
    PressIcon(3);
    Press("With blue");
    Tap(8, 2);
    EXPECT_EQ(Find(Fireflies, 8, 2).Int1, 3);
    EXPECT_EQ(Find(Fireflies, 8, 2).Ints1, (std::vector{1, 2, 3}));
    // The second press takes the choice back before the count is changed, and with 4 the choice
    // isn't offered at all.
    Press("With blue");
    PressIcon(4);
    EXPECT_FALSE(Says("With blue")) << "the first colour always comes again";
    PressIcon(2);
    // Two are laid in a row to show that the new count lasts beyond the first.
    for (int col : {2, 4}) {
        Tap(col, 4);
        EXPECT_EQ(Find(Fireflies, col, 4).Int1, 2);
    }
}

TEST_F(M3EditorScreenTest, DragonsAreAsLongAsTheFloor) {
    Choose(StoneDragon), Tap(7, 4);
    // The length is cut to what fits. From column 7 to the right there are columns 7, 8 and 9, so
    // 3; to the left there are columns 7 down to 1, so 7.
    Set("Length", 9);
    EXPECT_EQ(Find(StoneDragon, 7, 4).Power, 3);
    Press("Left");
    Set("Length", 9);
    EXPECT_EQ(Find(StoneDragon, 7, 4).Power, 7);
    // Turning cuts the length by itself: upwards from row 4 there are only 4 rows.
    Press("Up");
    EXPECT_EQ(Place(Find(StoneDragon, 7, 4).Int1, Find(StoneDragon, 7, 4).Power), Place(3, 4));
    Choose(StoneDragon), Tap(3, 3);
    // The first dragon stands in column 7 from row 4 up to row 1, so in row 3 only columns 3 to 6
    // are free, which makes 4.
    Set("Length", 9);
    EXPECT_EQ(Find(StoneDragon, 3, 3).Power, 4) << "the other is in its way";
    // Both dragons now share the cell (7, 4), and the length goes to the one whose tool is chosen.
    Choose(MetalDragon), Tap(7, 4);
    Set("Length", 2);
    EXPECT_EQ(Find(MetalDragon, 7, 4).Power, 2);
    EXPECT_EQ(Find(StoneDragon, 7, 4).Power, 4) << "the tool tells which of two is meant";
}

/// What an emitter shows on the board: its rule, its kind and a plus for a queue.
static std::string GetEmitterLabel(const M3Editor& editor, int col, int row) {
    // Call it only for a cell with an emitter, as the item and its view are used without a check.
    const Engine::SceneObject* view =
        editor.GetCells()->Find(col, row)->Items.Get(ItemType::Emitter)->View->SceneObject;
    return view->GetBelow<Engine::Text>()->GetText() + (view->Need("Queue")->IsActive() ? "+" : "");
}

TEST_F(M3EditorScreenTest, EmittersObeyRulesAndBringAQueue) {
    auto emitter = [this](int col, int row) { return editor->Level->FindEmitter(editor->GetCells()->Find(col, row)); };
    // The stroke starts at (4, 1) and gives only that emitter rule 2; the second cell is left
    // alone.
    Choose(None, 2), Stroke({{4, 1}, {4, 2}});
    EXPECT_TRUE(Says("R3", editor->ToolsPanel)) << "four tools have one picture";
    // With one picture for several tools, the mark has to follow the tool itself; going by the
    // picture, both icons would be lit.
    for (int tool : {3, 4})
        EXPECT_EQ(Icons(editor->ToolsPanel)[tool]->GetObject().Find("Selected")->IsActive(), tool == 4);
    EXPECT_FALSE(emitter(4, 2)) << "a rule is for the emitter that was touched";
    Choose(Emitter), Tap(5, 5);
    EXPECT_TRUE(emitter(5, 5) && Says("Emitter (5, 5)"));
    // The tap on (4, 1) also marks that emitter, so the buttons pressed below change this one.
    Tap(0, 0), Tap(4, 1);
    EXPECT_FALSE(emitter(0, 0)) << "it needs a floor";
    EXPECT_EQ(emitter(4, 1)->Int1, 2) << "its own tool only shows it";

    auto label = [this] { return GetEmitterLabel(*editor, 4, 1); };
    Press("Destroyable");
    EXPECT_EQ(label(), "2d");
    // The two kinds exclude each other, so "d" gives way to "s". Pressing the active one again
    // leaves neither, which is 0 in Int2.
    Press("Stationary");
    EXPECT_EQ(label(), "2s");
    EXPECT_EQ(emitter(4, 1)->Int2, 2);
    Press("Stationary");
    EXPECT_EQ(label(), "2");
    EXPECT_EQ(emitter(4, 1)->Int2, 0);

    // Writes the queue as text: each item with its colour, and a slash after each entry, so items
    // that come together stand before the same slash.
    auto queue = [&] {
        std::string text;
        for (const ItemJsonList& entry : emitter(4, 1)->Queue) {
            for (const ItemJson& item : entry.Items) text += item.Type + std::to_string(item.Color) + " ";
            text += "/ ";
        }
        return text;
    };
    // The chip opens the first entry, the ice joins it and the candy opens the second. The press
    // on icon 4 with the stone leaves the queue as it is.
    Choose(SimpleChip, 2), PressIcon(0);
    Choose(Ice), PressIcon(1);
    Choose(Candy), PressIcon(2);
    Choose(Stone), PressIcon(4);
    EXPECT_EQ(queue(), "SimpleChip2 Ice0 / Candy0 / ");
    EXPECT_EQ(label(), "2+");
    EXPECT_TRUE(Icons(editor->SettingsPanel)[0]->Texture().ends_with("2"));
    EXPECT_TRUE(Says("use tool"));
    Press("Remove layer", editor->ToolsPanel);
    PressIcon(1);
    EXPECT_EQ(queue(), "SimpleChip2 / Candy0 / ");
    // The chip was the last item of its entry, so the entry goes too and the candy moves up to the
    // first place.
    PressIcon(0);
    EXPECT_EQ(queue(), "Candy0 / ");
}

TEST_F(M3EditorScreenTest, RulesTellWhatEmittersBring) {
    Choose(None, 1), Tap(4, 1);
    // After the tap the settings are those of the touched emitter; choosing the tool again brings
    // up the rule itself.
    Choose(None, 1);
    auto rule = [this] { return editor->Level->GetRule(1); };
    // Icon n stands for colour n + 1. The first press adds colour 5, the other two take colour 1
    // out and put it back, and it returns to its place in order, not to the end.
    PressIcon(4), PressIcon(0), PressIcon(0);
    EXPECT_EQ(rule().Colors, (std::vector{1, 2, 3, 4, 5}));
    // Colours 1 to 4 are switched off in turn. The last press would leave none and is refused, so
    // 5 stays.
    for (int color : {0, 1, 2, 3, 4}) PressIcon(color);
    EXPECT_EQ(rule().Colors, std::vector{5});
    EXPECT_TRUE(Says("needs a colour"));
    for (int color : {0, 4})
        EXPECT_EQ(Icons(editor->SettingsPanel)[color]->GetObject().Find("Selected")->IsActive(), color == 4);
    Press("Candies come");
    EXPECT_EQ(GetEmitterLabel(*editor, 4, 1), "1*") << "it brings more than chips";
    // The last argument picks one of several fields with the same caption, counted from 0. Only
    // values that were set are written, so Coconut has a limit but no count.
    Set("Each time", 2), Set("In all", 7), Set("In all", 3, 2);
    EXPECT_EQ(rule().Shooters.Dump(),
        R"({"Candy":{"Enabled":true},"Stone":{"CountToCreate":2,"Limit":7},"Coconut":{"Limit":3}})");
    // Switched off, the candy's entry disappears from the text altogether and isn't written as
    // disabled.
    Press("Candies come");
    EXPECT_EQ(editor->Level->CreateText().find("Candy"), std::string::npos);
}

// ---- The level's goals and groups

TEST_F(M3EditorScreenTest, GoalsAreGivenByTools) {
    auto goals = [this] {
        std::string text;
        for (const TaskJson& goal : editor->Level->CreateFieldJson().Tasks)
            text += Engine::Format("{0}:{1} x{2} ", goal.Item, goal.Color, goal.Count);
        return text;
    };
    Set("Steps", 33);
    Choose(SimpleChip, 2), PressIcon(0);
    // A goal names what has to be collected and not the item that gives it: the mail box becomes
    // Mail, and the beet generator becomes a chip of colour 5.
    Choose(MailBox), PressIcon(1);
    Choose(BeetGenerator), PressIcon(2);
    Choose(Stone), PressIcon(3);
    // The third goal is number 2, as the fields are counted from 0. Goals left at 0 ask for all
    // there are.
    Set("0 = all", 12), Set("0 = all", 9, 2);
    EXPECT_EQ(editor->Level->Json.Steps, 33);
    EXPECT_EQ(goals(), "SimpleChip:2 x12 Mail:0 x0 SimpleChip:5 x9 Stone:0 x0 ");
    EXPECT_TRUE(Icons(editor->SettingsPanel)[0]->Texture().ends_with("2")) << "a strawberry isn't any chip";
    for (ItemType none : {Emitter, Key, AntiBooster, Lift}) {
        Choose(none);
        // Choosing such a tool can turn the panel to the tool's own settings, so the goals are
        // brought back before the press.
        editor->Settings.SetTab(M3EditorTab::Tasks);
        PressIcon(0);
        EXPECT_TRUE(Says("create task")) << Engine::EnumName(none);
    }
    Press("Remove layer", editor->ToolsPanel);
    PressIcon(0);
    EXPECT_EQ(goals(), "Mail:0 x0 SimpleChip:5 x9 Stone:0 x0 ");
    // The goal that was taken off asked for 12, and the next one put in the first place gets that
    // count.
    Choose(Candy), PressIcon(0);
    EXPECT_TRUE(goals().starts_with("Candy:0 x12 ")) << "a count outlives its goal";
    // The goals are changed behind the panel's back, so Fill has to be called to show them. It
    // must have an icon for each, even for six.
    editor->Level->Json.Tasks.resize(6, editor->Level->Json.Tasks[0]);
    editor->Settings.Fill();
    EXPECT_EQ(Icons(editor->SettingsPanel).size(), 6u);
}

TEST_F(M3EditorScreenTest, LiftsRideInGroupsThatSwitchesMove) {
    // Gives a lift's group and its place within the group; (0, 0) means no group.
    auto lift = [this](int col) { return Place(Find(Lift, col, 5).Int1, Find(Lift, col, 5).Int2); };
    Choose(Lift), Tap(3, 5);
    EXPECT_TRUE(Says("Choose Lift Rule") && At(3, 5).empty());
    Press("New");
    EXPECT_TRUE(Says("Skip") && !Says("x")) << "a group keeps its last step";
    // The stroke comes back over column 5, whose lift already belongs to the group and keeps its
    // place 1.
    Stroke({{5, 5}, {4, 5}, {3, 5}, {5, 5}});
    EXPECT_EQ(std::vector({lift(5), lift(4), lift(3)}), std::vector({Place(1, 1), Place(1, 2), Place(1, 3)}));
    Press("New");
    // Both lifts leave the first group for the new one and are numbered there from 1, in the order
    // in which they were touched.
    Stroke({{4, 5}, {3, 5}});
    EXPECT_EQ(std::vector({lift(5), lift(4), lift(3)}), std::vector({Place(1, 1), Place(2, 1), Place(2, 2)}));
    Press("Snake");
    Press("Add step"), Press("Add step");
    // A lift is being shown in motion if its view stands away from its cell.
    auto moves = [&](int col) {
        const Cell* cell = editor->GetCells()->Find(col, 5);
        return (cell->Items.Get(Lift)->View->PosGlobal().XY() - cell->PosGlobal().XY()).Length() > .1f;
    };
    Set("Right", -2, 0);
    EXPECT_TRUE(moves(4)) << "a changed step is shown at once";
    Set("Down", 3, 2);
    Press("Skip", 2);
    // Taking out the middle one of three steps moves the last up, so what was set for step 2 is
    // found at index 1 below.
    Press("x", 1);
    // Refers into the level's own list, so it may be used only until a group is added or removed.
    const LiftGroupJson& group = editor->Level->Json.Lifts.at(1);
    ASSERT_EQ(group.Steps.size(), 2u);
    Press("Show", 0);
    EXPECT_TRUE(moves(4));
    EXPECT_TRUE(group.Snake && group.Steps[0].Di == -2 && group.Steps[1].Dj == 3 && group.Steps[1].Skip);

    Choose(LiftSwitch);
    std::vector<Place> row;
    for (int col = 1; col <= 9; col++) row.emplace_back(col, 8);
    // The nine switches of the row use up colours 1 to 9, so the tenth begins again at 1.
    Stroke(row), Tap(1, 9);
    EXPECT_EQ(Find(LiftSwitch, 9, 8).Color, 9) << "each has a colour of its own";
    EXPECT_EQ(Find(LiftSwitch, 1, 9).Color, 1) << "while there are any";
    // Each press connects a group to the switch or takes it off, so after 1, 2 and 1 again only
    // group 2 is left.
    Press("1"), Press("2"), Press("1");
    EXPECT_EQ(Find(LiftSwitch, 1, 9).Ints1, std::vector{2});
    Set("Power", 3);
    EXPECT_EQ(Find(LiftSwitch, 1, 9).Power, 3);
    Tap(2, 9);
    EXPECT_EQ(Find(LiftSwitch, 2, 9).Power, 3) << "the next starts as this one";
    // Marks the first switch again; the tap before had moved the settings to its neighbour.
    Tap(1, 9);

    Choose(Lift);
    Press("Remove layer", editor->ToolsPanel);
    // With Remove layer on, the button takes away the group itself. Group 2 becomes group 1, both
    // in its lifts and in the switch that moves it.
    Press("1");
    EXPECT_EQ(std::vector({lift(5), lift(4), lift(3)}), std::vector({Place(0, 0), Place(1, 1), Place(1, 2)}));
    EXPECT_EQ(Find(LiftSwitch, 1, 9).Ints1, std::vector{1});
    Choose(Lift), Tap(5, 5);
    EXPECT_EQ(lift(5), Place(1, 3)) << "the last group left is chosen";
    Press("New");
    Press("Remove layer", editor->ToolsPanel);
    // The new group is taken away before it has a lift, and the choice falls back to the group
    // that is left, where the next lift is the fourth.
    Press("2");
    Choose(Lift), Tap(6, 5);
    EXPECT_EQ(lift(6), Place(1, 4));
    New();
    Choose(Lift), Tap(5, 5);
    EXPECT_TRUE(At(5, 5).empty()) << "another level has groups of its own";
}

TEST_F(M3EditorScreenTest, PoolsOfAGroupAreAlike) {
    // Writes a pool as "group: columns x rows counter colour", or nothing where there is no pool.
    auto pool = [this](int col, int row) {
        const ItemJson found = Find(Carpets, col, row);
        return found.Ints1.empty()
            ? ""
            : Engine::Format("{0}: {1}x{2} {3} {4}", found.Ints1[0], found.Int1, found.Int2, found.Power, found.Color);
    };
    Choose(Carpets), Tap(2, 2);
    EXPECT_TRUE(Says("Choose Carpet Rule") && At(2, 2).empty());
    Press("New");
    Tap(2, 2), Tap(5, 2);
    // The first three go to both pools of the group, while the opacity is kept once for the whole
    // level.
    Set("Columns", 3), Set("Rows", 3), Set("Counter", 9), Set("Opacity %", 10);
    EXPECT_EQ(editor->Level->PoolsOpacity, 10);
    PressIcon(2);
    EXPECT_EQ(pool(2, 2), "1: 3x3 9 3");
    EXPECT_EQ(pool(5, 2), "1: 3x3 9 3");
    // The pools begin in columns 2 and 5 and are 3 wide, so they just touch. With 4 columns the
    // first would reach column 5, and the change is refused for both.
    Set("Columns", 4);
    EXPECT_TRUE(Says("no room") && pool(2, 2) == "1: 3x3 9 3") << "they would overlap";
    for (int row : {5, 8}) {
        Press("New");
        Tap(2, row);
    }
    Press("New");
    // The width waits for the group's first pool, which gets 1 column and the usual 2 rows.
    Set("Columns", 1);
    Tap(9, 5);
    EXPECT_EQ(pool(9, 5), "4: 1x2 1 1") << "also set before the first is laid";
    Press("Remove layer", editor->ToolsPanel);
    // Takes group 2 away together with its pool at (2, 5). The groups behind it move up: 3 becomes
    // 2 and 4 becomes 3.
    Press("2");
    EXPECT_EQ(At(2, 5), "");
    EXPECT_EQ(pool(2, 8), "2: 2x2 1 1") << "groups are numbered anew";
    Choose(Carpets), Tap(6, 8);
    EXPECT_EQ(pool(6, 8), pool(9, 5)) << "the last group left is chosen";
}
