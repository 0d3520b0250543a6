/*
 * Shows one tab of settings at a time and writes what is entered there into the records of
 * editor.Level. SetTab picks the tab and its cell, and Fill then clears the panel and builds it
 * again from the records. The callbacks of the controls look their record up anew by cell, group
 * or index, change it and have the level refreshed; Fill follows where other controls must show
 * the change. A single item is changed through Change and a group of carpets through
 * ChangeCarpets, and both also prepare what the next item laid will be like. Item tabs that find
 * no record fall back to Tasks.
 */
#include "devtools/editor/M3EditorSettings.h"
#include "devtools/editor/M3Editor.h"
#include "devtools/editor/M3EditorFiles.h"
#include "engine/Enum.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "match3/board/Cell.h"
#include "match3/board/FieldCells.h"
#include "match3/board/ItemsSettings.h"
#include <algorithm>

namespace Games {

// The index is the direction kept in Int1, and the steps in GetDragonRoom must keep the same
// order.
static constexpr const char* Directions[] = {"Right", "Left", "Down", "Up"};

// A chip goal of colour 3 takes the chip's icon name with "3" after it. A goal with a colour but
// no item counts as a chip, and one with neither is a free place with a plus.
static std::string TaskIcon(ItemType type, int color) {
    if (type == ItemType::SimpleChip || (type == ItemType::None && color > 0))
        return ItemsViewsSettings::Get(ItemType::SimpleChip).TaskIcon + std::to_string(color);
    return type == ItemType::None ? "m3_editor_add" : ItemsViewsSettings::Get(type).TaskIcon;
}

// The tab and the cell are set before FindItem, which goes by both. The message is cleared here,
// so a caller with something to tell must call Tell after this and not before.
void M3EditorSettings::SetTab(M3EditorTab to, const Cell* ofCell) {
    tab = to;
    cell = ofCell;
    message.clear();
    editor.Painter.ForgetTeleport();  // its mark goes
    editor.Select(cell);
    if (const ItemJson* record = FindItem()) UpdateTool(*record);
    Fill();
}

void M3EditorSettings::Tell(const std::string& text) {
    // The message stays through later fillings, until SetTab or ForgetMessage clears it.
    message = text;
    Engine::Log::Info("LevelEditor: {0}", text);
    Fill();
}

void M3EditorSettings::ForgetMessage() {
    message.clear();
    if (shownMessage) shownMessage->SetText("");  // what stands beside it may be under the finger
}

void M3EditorSettings::Fill() {
    DevPanel& panel = editor.SettingsPanel;
    panel.Clear();
    std::string title = Engine::EnumName(tab);
    if (cell) title += " (" + std::to_string(cell->Col) + ", " + std::to_string(cell->Row) + ")";
    panel.AddText(title, 300);
    if (tab != M3EditorTab::Tasks) panel.AddButton("Tasks", 130, [this] { SetTab(M3EditorTab::Tasks); });
    // The panel has just been cleared, so the pointer is renewed or set to null at each filling.
    // Otherwise ForgetMessage would write to a text that is gone.
    shownMessage = message.empty() ? nullptr : panel.AddText(message, 590);
    panel.StartRow();
    // These three run for each tab, because they also take away what the last tab showed: 0
    // unmarks the pools and -1 hides the ways of the butterflies.
    editor.Level->SelectPools(tab == M3EditorTab::Carpets ? editor.Painter.CarpetsGroup : 0);
    editor.Level->RaiseLifts(tab == M3EditorTab::Lifts);
    editor.ShowButterflyWays(tab == M3EditorTab::Butterflies ? editor.Painter.ButterflyGroup : -1);
    switch (tab) {
        case M3EditorTab::Tasks:
            return FillTasks();
        case M3EditorTab::Emitter:
            return FillEmitter();
        case M3EditorTab::EmitterRule:
            return FillEmitterRule();
        case M3EditorTab::Lifts:
            return FillLifts();
        case M3EditorTab::LiftSwitch:
            return FillLiftSwitch();
        case M3EditorTab::Carpets:
            return FillCarpets();
        case M3EditorTab::BlowZones:
            // The number is only stored. Lay writes it into the zones laid from then on, and those
            // on the board keep theirs.
            return panel.AddNumber(
                "Id", editor.Painter.BlowZone, 0, 99, [this](int id) { editor.Painter.BlowZone = id; });
        case M3EditorTab::Butterflies:
            panel.AddText("The + at its ends make the chain longer. Another place starts another chain.", 1000);
            return;
        case M3EditorTab::Open:
            return FillOpen();
        case M3EditorTab::Save:
            return FillSave();
        case M3EditorTab::ConfirmSave:
            return FillConfirmSave();
        case M3EditorTab::BeetGenerator:
            return;
        default:
            return FillItem();
    }
}

// ---- Changes of the item at hand

ItemJson* M3EditorSettings::FindItem() const {
    using enum ItemType;
    static constexpr struct {
        M3EditorTab tab;
        ItemType type;
    } edited[] = {{M3EditorTab::Caterpillars, Caterpillar}, {M3EditorTab::CandyGenerator, CandyGenerator},
        {M3EditorTab::Dragons, StoneDragon}, {M3EditorTab::Dragons, MetalDragon}, {M3EditorTab::Fireflies, Fireflies},
        {M3EditorTab::Lump, Lump}, {M3EditorTab::LiftSwitch, LiftSwitch}};
    // The table is walked to its end. Where a stone and a metal dragon share the cell, the stone
    // one is found first and gives way only if the metal dragon's tool is chosen.
    ItemJson* found = nullptr;
    for (const auto& [ofTab, type] : edited)
        if (ItemJson* record = cell && ofTab == tab ? editor.Level->Find(type, cell) : nullptr)
            // Two dragons may share a cell: the one whose tool is chosen is meant.
            if (!found || type == editor.Painter.GetTool().ItemType) found = record;
    return found;
}

/// The next one starts as this one is.
void M3EditorSettings::UpdateTool(const ItemJson& record) {
    using enum ItemType;
    const ItemType type = record.TypeParsed;
    M3EditorTool* tool = editor.Painter.FindTool(type);
    // A dragon passes nothing on here, and fireflies are copied by way of GetLastFireflies
    // instead.
    if (type == Lump || type == CandyGenerator || type == LiftSwitch) tool->Power = record.Power;
    if (type == Caterpillar) tool->Int1 = record.Int1;
}

// Pass refill when other controls depend on the value, such as the button that is lit. A number
// field already shows its new value and can do without.
void M3EditorSettings::Change(Engine::Call<void(ItemJson&)> change, bool refill) {
    ItemJson* record = FindItem();
    if (!record) return SetTab(M3EditorTab::Tasks);
    change(*record);
    // The record is read for the last time here: the pointer from Find isn't valid after the level
    // has changed.
    UpdateTool(*record);
    editor.Level->Refresh();
    if (refill) Fill();
}

void M3EditorSettings::ChangeAndFill() {
    editor.Level->Refresh();
    Fill();
}

// ---- Goals

void M3EditorSettings::FillTasks() {
    DevPanel& panel = editor.SettingsPanel;
    FieldJson& json = editor.Level->Json;
    panel.AddNumber("Steps", json.Steps, 0, 999, [this](int steps) { editor.Level->Json.Steps = steps; });
    const TaskJson none;
    // Four places are shown at least, so i may lie past the end of the list; TakeTask makes the
    // list longer when such a place is touched.
    for (std::size_t i = 0; i < std::max<std::size_t>(json.Tasks.size(), 4); i++) {
        if (i % 2 == 0) panel.StartRow();  // or a number would stand below its icon
        const TaskJson& task = i < json.Tasks.size() ? json.Tasks[i] : none;
        panel.AddIcon(TaskIcon(task.ItemTypeParsed, task.Color), "", [this, i] { TakeTask(i); }, false, task.IsEmpty());
        if (!task.IsEmpty())
            panel.AddNumber(
                "0 = all", task.Count, 0, 9999, [this, i](int count) { editor.Level->Json.Tasks[i].Count = count; });
    }
    panel.StartRow();
    panel.AddText("A touch on a goal gives it the chosen tool's item; with Remove on it takes the goal away.", 1000);
}

void M3EditorSettings::TakeTask(std::size_t index) {
    using enum ItemType;
    auto& tasks = editor.Level->Json.Tasks;
    if (editor.Painter.IsRemoving()) {
        // The goal is emptied and not erased, so that the others keep their places in the panel.
        if (index < tasks.size()) tasks[index] = {.Count = tasks[index].Count};  // for the next one there
        return Fill();
    }
    const M3EditorTool& tool = editor.Painter.GetTool();
    ItemType type = tool.ItemType;
    // Only boxes and chips keep the tool's colour. Two tools stand for what they bring: a MailBox
    // gives a goal of Mail, a BeetGenerator one of chips of colour 5. The test against Loach goes
    // by the order of the enum, so a type added after it is refused as a goal.
    int color = type == BoxColored || type == SimpleChip ? tool.Color : 0;
    if (type == MailBox) type = Mail;
    else if (type == BeetGenerator) type = SimpleChip, color = 5;
    else if (type == None || type > Loach || type == AntiBooster || type == Well || type == Butterfly || type == Key ||
        type == LightX || (type == SimpleChip && !color))
        return Tell("Cant create task! ItemType=" + Engine::EnumName(type));
    // A touch on the fourth place with one goal in the list makes it four long and leaves two
    // empty goals between; CreateFieldJson leaves those out.
    if (index >= tasks.size()) tasks.resize(index + 1);
    tasks[index].Item = Engine::EnumName(type);
    tasks[index].ItemTypeParsed = type;
    tasks[index].Color = color;
    Fill();
}

// ---- Emitters

void M3EditorSettings::FillEmitter() {
    DevPanel& panel = editor.SettingsPanel;
    const EmitterJson* emitter = cell ? editor.Level->FindEmitter(cell) : nullptr;
    if (!emitter) return SetTab(M3EditorTab::Tasks);
    auto kind = [&](const char* name, int value) {
        panel.AddButton(
            name, 180,
            [this, value] {
                // The emitter is looked up again, since the records may have moved since the tab
                // was filled. A click on the lit kind puts Int2 back to 0, so with Int2 at 1
                // "Stationary" gives 2, and a second click gives 0.
                EmitterJson* emitter = editor.Level->FindEmitter(cell);
                emitter->Int2 = emitter->Int2 == value ? 0 : value;
                ChangeAndFill();
            },
            emitter->Int2 == value);
    };
    kind("Destroyable", 1);
    kind("Stationary", 2);
    panel.StartRow();
    panel.AddText("First come (chips, ice or candies by touch; Remove takes them away):", 1000);
    // The loop goes one past the end, so that the last row number has nothing but a plus, where a
    // new entry begins.
    for (std::size_t i = 0; i <= emitter->Queue.size(); i++) {
        const std::size_t count = i < emitter->Queue.size() ? emitter->Queue[i].Items.size() : 0;
        if (i % 5 == 0) panel.StartRow();  // no number is parted from its pieces
        panel.AddText(std::to_string(i + 1) + ".", 40);
        // A chip and what rides on it; a file may hold more.
        for (std::size_t k = 0; k < std::max<std::size_t>(count, 2); k++) {
            const ItemJson* item = k < count ? &emitter->Queue[i].Items[k] : nullptr;
            const std::string icon = !item                 ? "m3_editor_add"
                : item->TypeParsed == ItemType::SimpleChip ? "m3_chip_0_" + std::to_string(item->Color)
                                                           : TaskIcon(item->TypeParsed, 0);
            panel.AddIcon(
                icon, item && item->Power > 0 ? std::to_string(item->Power) : "", [this, i, k] { TakeQueueItem(i, k); },
                false, !item);
            // One plus is enough: an entry with one piece shows the piece and a plus, one with two
            // shows no plus, and the entry past the end shows a single plus.
            if (!item) break;
        }
    }
}

void M3EditorSettings::TakeQueueItem(std::size_t entry, std::size_t index) {
    auto& queue = editor.Level->FindEmitter(cell)->Queue;
    if (editor.Painter.IsRemoving()) {
        if (entry >= queue.size() || index >= queue[entry].Items.size()) return;
        queue[entry].Items.erase(queue[entry].Items.begin() + std::ptrdiff_t(index));
        // No entry is left without pieces; the later ones move up, and the refill gives their
        // buttons the new indexes.
        if (queue[entry].Items.empty()) queue.erase(queue.begin() + std::ptrdiff_t(entry));
        return ChangeAndFill();
    }
    // The tool is checked before the queue grows, so a refusal leaves no empty entry behind.
    const M3EditorTool& tool = editor.Painter.GetTool();
    if (tool.ItemType != ItemType::Ice && tool.ItemType != ItemType::SimpleChip && tool.ItemType != ItemType::Candy)
        return Tell("Cant use tool to EmitterQueue!");
    if (entry >= queue.size()) queue.emplace_back();
    auto& items = queue[entry].Items;
    if (index >= items.size()) items.emplace_back();
    // A piece in a queue has no cell yet, so its record is made for (0, 0).
    items[index] = tool.CreateRecord(0, 0);
    ChangeAndFill();
}

void M3EditorSettings::FillEmitterRule() {
    DevPanel& panel = editor.SettingsPanel;
    const int id = editor.Painter.EmitterRule;
    const EmitterRuleJson& rule = editor.Level->GetRule(id);
    panel.AddText("Rule " + std::to_string(id), 140);
    for (int color = 1; color <= 5; color++) {
        const bool on = std::ranges::count(rule.Colors, color);
        panel.AddIcon(
            "m3_chip_0_" + std::to_string(color), "",
            [this, id, color] {
                auto& colors = editor.Level->GetRule(id).Colors;
                // The colours stay sorted and at least one is kept: 3 added to {1, 4} gives {1, 3,
                // 4}, and the last colour of a rule can't be switched off.
                if (auto found = std::ranges::find(colors, color); found == colors.end()) {
                    colors.push_back(color);
                    std::ranges::sort(colors);
                } else if (colors.size() > 1) {
                    colors.erase(found);
                } else {
                    return Tell("A rule needs a colour");
                }
                ChangeAndFill();
            },
            on, !on);
    }
    const bool candies = rule.Shooters["Candy"]["Enabled"].Bool();
    panel.AddButton(
        "Candies come", 240,
        [this, id, candies] {
            Engine::Json& shooters = editor.Level->GetRule(id).Shooters;
            shooters.Set("Candy", Engine::Json::Object().Set("Enabled", !candies));
            ChangeAndFill();
        },
        candies);
    struct Setting {
        const char *shooter, *name, *caption;
    };
    // The settings of one shooter must stand together, since a row and its heading begin where the
    // name differs from the one before. The table is static because the callbacks keep pointers
    // into it after this method has returned.
    static constexpr Setting settings[] = {{"Stone", "Limit", "In all"}, {"Stone", "MaxCountOnField", "At once"},
        {"Stone", "CountToCreate", "Each time"}, {"Stone", "StepsDelay", "After move"},
        {"Stone", "StepsInterval", "Then every"}, {"Snail", "Limit", "In all"}, {"Snail", "MaxCountOnField", "At once"},
        {"Coconut", "Limit", "In all"}, {"Coconut", "MaxCountOnField", "At once"}, {"TinCan", "Limit", "In all"},
        {"TinCan", "MaxCountOnField", "At once"}};
    const char* shown = "";
    for (const Setting& setting : settings) {
        if (std::string_view(shown) != setting.shooter) {
            panel.StartRow();
            panel.AddText(shown = setting.shooter, 130);
        }
        const int value = int(rule.Shooters[setting.shooter][setting.name].Int());
        panel.AddNumber(setting.caption, value, 0, 9999, [this, id, set = &setting](int to) {
            Engine::Json& shooters = editor.Level->GetRule(id).Shooters;
            // The shooter's object is copied and one name in it changed, so a new Limit doesn't
            // wipe out MaxCountOnField. A shooter that isn't there yet starts as an empty object.
            Engine::Json shooter = shooters[set->shooter].IsObject() ? shooters[set->shooter] : Engine::Json::Object();
            shooters.Set(set->shooter, shooter.Set(set->name, to));
            editor.Level->Refresh();
        });
    }
}

// ---- Lifts

/// The chosen one; none when it is gone.
LiftGroupJson* M3EditorSettings::FindLiftGroup() const {
    // The pointer leads into the vector, so it mustn't be kept while groups are added or removed.
    auto& groups = editor.Level->Json.Lifts;
    const auto found = std::ranges::find(groups, editor.Painter.LiftGroup, &LiftGroupJson::Id);
    return found == groups.end() ? nullptr : &*found;
}

void M3EditorSettings::FillLifts() {
    DevPanel& panel = editor.SettingsPanel;
    auto& groups = editor.Level->Json.Lifts;
    int& chosen = editor.Painter.LiftGroup;
    panel.AddText("Group", 110);
    for (const LiftGroupJson& group : groups)
        panel.AddButton(
            std::to_string(group.Id), 56,
            [this, id = group.Id] {
                const bool removes = editor.Painter.IsRemoving();
                if (removes) editor.Level->RemoveLiftGroup(id);
                // After a removal the groups are numbered 1 to n again, so their count is also the
                // number of the last one. Of three groups two remain and 2 is chosen; with none
                // left it is 0, which means no group.
                editor.Painter.LiftGroup = removes ? int(editor.Level->Json.Lifts.size()) : id;
                Fill();
            },
            group.Id == chosen);
    panel.AddButton("New", 110, [this] {
        auto& groups = editor.Level->Json.Lifts;
        // One more than the highest number in use, or 1 for the first group. The new group already
        // has one step to fill in.
        int free = 1;
        for (const LiftGroupJson& group : groups) free = std::max(free, group.Id + 1);
        groups.push_back({free, false, {{}}});
        editor.Painter.LiftGroup = free;
        ChangeAndFill();
    });
    const LiftGroupJson* group = FindLiftGroup();
    if (!group) return;
    panel.AddButton(
        "Snake", 130,
        [this] {
            FindLiftGroup()->Snake ^= true;
            ChangeAndFill();
        },
        group->Snake);
    panel.AddButton("Add step", 160, [this] {
        FindLiftGroup()->Steps.emplace_back();
        ChangeAndFill();
    });
    for (std::size_t i = 0; i < group->Steps.size(); i++) FillLiftStep(*group, i);
}

void M3EditorSettings::FillLiftStep(const LiftGroupJson& group, std::size_t index) {
    DevPanel& panel = editor.SettingsPanel;
    const LiftStepJson& step = group.Steps[index];
    // Group and step are found again at each use, as references to them would not outlive a change
    // of the vectors. The index fits the chosen group because another choice fills the tab anew.
    auto find = [this, index]() -> LiftStepJson& { return FindLiftGroup()->Steps[index]; };
    panel.StartRow();
    // Both numbers may be negative: -2 for "Right" is two to the left, and -2 for "Down" is two
    // up.
    for (const auto& [caption, way] : {std::pair("Right", &LiftStepJson::Di), std::pair("Down", &LiftStepJson::Dj)})
        panel.AddNumber(caption, step.*way, -11, 11, [this, find, way = way, id = group.Id, index](int to) {
            // The lifts are shown after Refresh, which builds the board anew.
            find().*way = to;
            editor.Level->Refresh();
            editor.ShowLifts(id, int(index));
        });
    panel.AddButton("Show", 110, [this, id = group.Id, index] { editor.ShowLifts(id, int(index)); });
    panel.AddButton(
        "Skip", 110,
        [this, find] {
            find().Skip ^= true;
            ChangeAndFill();
        },
        step.Skip);
    // The only step left has no "x", so a group can't lose all its steps here.
    if (group.Steps.size() == 1) return;
    panel.AddButton("x", 56, [this, index] {
        auto& steps = FindLiftGroup()->Steps;
        steps.erase(steps.begin() + std::ptrdiff_t(index));
        ChangeAndFill();
    });
}

void M3EditorSettings::FillLiftSwitch() {
    DevPanel& panel = editor.SettingsPanel;
    const ItemJson* lever = FindItem();
    if (!lever) return SetTab(M3EditorTab::Tasks);
    panel.AddNumber("Power", lever->Power, 1, 5,
        [this](int power) { Change([power](ItemJson& record) { record.Power = power; }); });
    panel.AddText("Groups", 120);
    for (const LiftGroupJson& group : editor.Level->Json.Lifts) {
        const bool on = std::ranges::count(lever->Ints1, group.Id);
        panel.AddButton(
            std::to_string(group.Id), 56,
            [this, on, id = group.Id] {
                // A lit group is let go by passing nullptr, and another one is given to this
                // switch. The callback holds the state from the last filling, so without the
                // refill a second click would repeat the first.
                Change([this, on, id](ItemJson& record) { editor.Level->SetSwitch(id, on ? nullptr : &record); }, true);
            },
            on);
    }
}

// ---- Carpets

ItemJson M3EditorSettings::GetCarpet(int group) const {
    // The first carpet found speaks for its whole group, since ChangeCarpets gives the same change
    // to all of them.
    for (const ItemJson* carpet : editor.Level->FindAll(ItemType::Carpets))
        if (!carpet->Ints1.empty() && carpet->Ints1[0] == group) return *carpet;
    ItemJson carpet = editor.Painter.FindTool(ItemType::Carpets)->CreateRecord(0, 0);
    // Power tells whether newCarpet was ever filled in, as the counter in the tab starts at 1.
    // Without it a group begins with carpets of colour 1 and counter 1, two cells by two.
    const bool kept = newCarpet.Power > 0;
    carpet.Color = kept ? newCarpet.Color : 1;
    carpet.Power = kept ? newCarpet.Power : 1;
    carpet.Int1 = kept ? newCarpet.Int1 : 2;
    carpet.Int2 = kept ? newCarpet.Int2 : 2;
    carpet.Ints1 = {group};
    return carpet;
}

void M3EditorSettings::ChangeCarpets(Engine::Call<void(ItemJson&)> change) {
    const int group = editor.Painter.CarpetsGroup;
    // The change is kept in newCarpet too, so it isn't lost for a group that has no carpet on the
    // board yet; LayCarpet gets it from GetCarpet.
    newCarpet = GetCarpet(group);
    change(newCarpet);
    std::vector<ItemJson*> carpets;
    for (ItemJson* carpet : editor.Level->FindAll(ItemType::Carpets))
        if (!carpet->Ints1.empty() && carpet->Ints1[0] == group) carpets.push_back(carpet);
    // The change is tried on copies first. If one of three carpets has no room for it, none of the
    // three is changed.
    for (const ItemJson* carpet : carpets) {
        ItemJson changed = *carpet;
        change(changed);
        if (!HasRoom(changed)) return Tell("There is no room for that size");
    }
    for (ItemJson* carpet : carpets) change(*carpet);
    ChangeAndFill();
}

void M3EditorSettings::FillCarpets() {
    DevPanel& panel = editor.SettingsPanel;
    std::vector<int> groups;
    for (const ItemJson* carpet : editor.Level->FindAll(ItemType::Carpets))
        if (!carpet->Ints1.empty()) groups.push_back(carpet->Ints1[0]);
    int& chosen = editor.Painter.CarpetsGroup;
    // A group just made with "New" has no carpet, so it is added by hand to be seen in the row. It
    // may then be there twice, which the sort and unique below put right: {2, 1, 2} gives {1, 2}.
    if (chosen > 0) groups.push_back(chosen);
    std::ranges::sort(groups);
    groups.erase(std::ranges::unique(groups).begin(), groups.end());
    panel.AddText("Group", 110);
    for (int group : groups)
        panel.AddButton(
            std::to_string(group), 56,
            [this, group, left = groups]() mutable {
                editor.Painter.CarpetsGroup = group;
                if (editor.Painter.IsRemoving()) {
                    editor.Level->RemoveCarpetsGroup(group);
                    // With groups 1, 2 and 3, removing 2 leaves {1, 3}; the old 3 has become 2, so
                    // 3 - 1 is chosen. Removing 3 leaves {1, 2}, and 2 stays as it is.
                    std::erase(left, group);
                    // The last of those left; the ones after it have moved up.
                    editor.Painter.CarpetsGroup = left.empty() ? 0 : left.back() - (left.back() > group);
                }
                Fill();
            },
            group == chosen);
    panel.AddButton("New", 110, [this, next = groups.empty() ? 1 : groups.back() + 1] {
        // An empty newCarpet has a Power of 0, so the new group starts from the defaults in
        // GetCarpet and not from the shape set last.
        newCarpet = {};
        editor.Painter.CarpetsGroup = next;
        Fill();
    });
    panel.AddNumber(
        "Opacity %", editor.Level->PoolsOpacity, 0, 100,
        [this](int to) {
            editor.Level->PoolsOpacity = to;
            editor.Level->Refresh();
        },
        25);
    if (chosen <= 0) return;
    const ItemJson carpet = GetCarpet(chosen);
    panel.StartRow();
    panel.AddNumber(
        "Columns", carpet.Int1, 1, 12, [this](int to) { ChangeCarpets([to](ItemJson& record) { record.Int1 = to; }); });
    panel.AddNumber(
        "Rows", carpet.Int2, 1, 12, [this](int to) { ChangeCarpets([to](ItemJson& record) { record.Int2 = to; }); });
    panel.AddNumber("Counter", carpet.Power, 1, 999,
        [this](int to) { ChangeCarpets([to](ItemJson& record) { record.Power = to; }); });
    for (int color = 1; color <= 5; color++)
        panel.AddIcon(
            "m3_chip_0_" + std::to_string(color), "",
            [this, color] { ChangeCarpets([color](ItemJson& record) { record.Color = color; }); },
            color == carpet.Color);
}

// ---- Single items

/// Whether an item that lies on the board can take that shape there.
bool M3EditorSettings::HasRoom(const ItemJson& record) const {
    // The record's place must be a cell of the board. Its type and place also tell which item is
    // asking, so those two mustn't have been changed in the copy.
    const FieldCells& cells = *editor.GetCells();
    const Cell* at = cells.Find(record.I, record.J);
    const Item* self = at->Items.Get(record.TypeParsed);
    const ItemSize size = SizeData::GetSize(record);
    // A size may be negative for an item that reaches left or up from its cell. With size.x at -3
    // the loop covers 0, -1 and -2.
    for (int x = 0; x != size.x; x += size.x < 0 ? -1 : 1)
        for (int y = 0; y != size.y; y += size.y < 0 ? -1 : 1) {
            const Cell* covered = cells.Find(at->Col + x, at->Row + y);
            if (!covered || !covered->Items.Has(ItemType::Bg)) return false;
            Item* other = covered->Items.Get(record.TypeParsed);
            // Cells that the item itself covers now count as free, because their head is the item.
            // Items of other types aren't looked at.
            if (other && other->GetHead() != self) return false;
        }
    return true;
}

void M3EditorSettings::FillItem() {
    DevPanel& panel = editor.SettingsPanel;
    ItemJson* record = FindItem();
    if (!record) return SetTab(M3EditorTab::Tasks);
    const ItemType type = record->TypeParsed;
    panel.AddIcon(TaskIcon(type, 0), "", [] {});
    if (type == ItemType::Fireflies) return FillFireflies(*record);
    const bool dragon = type == ItemType::StoneDragon || type == ItemType::MetalDragon;
    const int most = type == ItemType::CandyGenerator ? 6 : type == ItemType::Lump ? 8 : dragon ? 12 : 99;
    panel.AddNumber(dragon ? "Length" : "Power", record->Power, 1, most, [this, dragon](int power) {
        // A dragon gets only the length that fits: when 12 is asked for and five cells are free,
        // it becomes 5. That is why a dragon's tab is filled again, so that the field shows the 5.
        Change([this, dragon, power](
                   ItemJson& record) { record.Power = dragon ? GetDragonRoom(record, record.Int1, power) : power; },
            dragon);
    });
    if (type == ItemType::Caterpillar)
        panel.AddNumber("Order", record->Int2, 0, 99,
            [this](int order) { Change([order](ItemJson& record) { record.Int2 = order; }); });
    if (dragon || type == ItemType::Caterpillar) FillDirection(*record);
}

void M3EditorSettings::FillDirection(ItemJson& record) {
    editor.SettingsPanel.StartRow();
    for (int direction = 0; direction < 4; direction++)
        editor.SettingsPanel.AddButton(
            Directions[direction], 120,
            [this, direction] {
                ItemJson turned = *FindItem();
                turned.Int1 = direction;
                // A dragon is shortened to fit its new direction, while a caterpillar is either
                // turned whole or left as it was. A dragon of 6 turned to where four cells are
                // free becomes 4, and keeps 4 when it is turned back.
                if (turned.TypeParsed != ItemType::Caterpillar)
                    turned.Power = GetDragonRoom(turned, direction, turned.Power);
                else if (!HasRoom(turned)) return Tell("Rotate canceled");
                // The reference to turned holds because Change calls the function before it
                // returns.
                Change([&turned](ItemJson& record) { record = turned; }, true);
            },
            record.Int1 == direction);
}

/// How long a dragon can be there: its cells need a floor.
int M3EditorSettings::GetDragonRoom(const ItemJson& record, int direction, int wanted) const {
    static constexpr int steps[][2] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    const Cell* head = editor.GetCells()->Find(record.I, record.J);
    const Item* self = head->Items.Get(record.TypeParsed);
    int length = 0;
    // The head's own cell is the first one counted. From column 2 to the right, with floor up to
    // column 5 and 6 wanted, the cells 2, 3, 4 and 5 pass and the length is 4.
    while (length < wanted) {
        const Cell* next =
            editor.GetCells()->Find(record.I + steps[direction][0] * length, record.J + steps[direction][1] * length);
        if (!next || !next->Items.Has(ItemType::Bg)) break;
        // The dragon's present cells don't block it; another one of the same type does.
        if (Item* other = next->Items.Get(record.TypeParsed); other && other->GetHead() != self) break;
        length++;
    }
    // A dragon keeps at least its head, which is also the least that the "Length" field allows.
    return std::max(1, length);
}

const ItemJson* M3EditorSettings::GetLastFireflies() {
    const std::vector<ItemJson*> all = editor.Level->FindAll(ItemType::Fireflies);
    if (all.empty()) return nullptr;
    // The fireflies edited last are remembered by their cell, since a pointer to a record doesn't
    // outlive a change. When none lie there now, one record is picked at random.
    for (const ItemJson* record : all)
        if (lastFireflies == std::pair(record->I, record->J)) return record;
    return all[std::size_t(Engine::Random::Range(0, int(all.size())))];
}

void M3EditorSettings::FillFireflies(const ItemJson& record) {
    lastFireflies = {record.I, record.J};
    DevPanel& panel = editor.SettingsPanel;
    panel.AddText("First:", 100);
    for (int color : record.Ints1)
        panel.AddIcon(
            TaskIcon(ItemType::SimpleChip, color), "",
            [this, color] { Change([color](ItemJson& record) { record.Int1 = color; }, true); }, color == record.Int1);
    // The first colour always belongs to the cycle, and only blue can leave it.
    static constexpr int blue = 4;
    if (record.Int1 == blue) return;
    const bool has = std::ranges::count(record.Ints1, blue);
    panel.AddButton(
        "With blue", 180,
        [this, has] {
            Change(
                [has](ItemJson& record) {
                    // Sorting keeps the colours in their order in the row: {1, 2, 5} with blue
                    // becomes {1, 2, 4, 5}.
                    if (has) std::erase(record.Ints1, blue);
                    else record.Ints1.push_back(blue), std::ranges::sort(record.Ints1);
                },
                true);
        },
        has);
}

// ---- Files

void M3EditorSettings::FillOpen() {
    // OpenFile is given a copy of the name, because a refill on the way could destroy the button
    // together with the name its callback holds.
    for (const std::string& name : M3EditorFiles::List())
        editor.SettingsPanel.AddButton(
            name, 200, [this, name] { editor.OpenFile(std::string(name)); }, name == editor.FileName);
}

// If "a" was offered and "b" typed, offering "a" again keeps "b", while offering "c" replaces it.
// An empty name gives way to the offered one as well.
void M3EditorSettings::OpenSave(const std::string& name) {
    // What was typed stays until another file is at hand.
    if (std::exchange(offeredName, name) != name || savedName.empty()) savedName = name;
    SetTab(M3EditorTab::Save);
}

void M3EditorSettings::FillSave() {
    DevPanel& panel = editor.SettingsPanel;
    auto save = [this] {
        // Saves at once only when the version was changed and no other level would be lost;
        // otherwise ConfirmSave asks first.
        if (editor.VersionWasChanged() && !editor.Replaces(savedName)) editor.SaveFile(std::string(savedName));
        else SetTab(M3EditorTab::ConfirmSave);
    };
    panel.AddText("File name", 160);
    InputField* field = panel.AddField(savedName, 500);
    // The name is stored as it is typed, so it is still there when "No" in ConfirmSave leads back
    // to this tab.
    field->OnChangeListeners.Add([this](const std::string& text) { savedName = text; });
    field->OnReturnListeners.Add(save);
    panel.AddButton("Save", 160, save, true);
}

void M3EditorSettings::FillConfirmSave() {
    DevPanel& panel = editor.SettingsPanel;
    // When both reasons hold, only the one about the other level is asked, and one "Yes" settles
    // both.
    panel.AddText(editor.Replaces(savedName) ? "There is another level of that name. Replace it?"
                                             : "The version wasn't raised. Save all the same?",
        660);
    panel.AddButton("Yes", 130, [this] { editor.SaveFile(std::string(savedName)); }, true);
    panel.AddButton("No", 130, [this] { SetTab(M3EditorTab::Save); });
}

}  // namespace Games
