#include "devtools/editor/M3EditorLevel.h"
#include "devtools/editor/M3EditorTool.h"
#include "engine/Enum.h"
#include "engine/Log.h"
#include "foundation/utils/JsonReducer.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCamouflagedEffect.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldConstructor.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/butterflies/ButterflyGround.h"
#include "match3/items/carpets/Carpets.h"
#include "match3/items/carpets/FieldCarpets.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/lifts/Lift.h"
#include <algorithm>
#include <cmath>

namespace Games {

// ---- As a whole

std::vector<std::string> M3EditorLevel::Read(FieldJson json) {
    Json = json;
    // A file keeps it as a short float.
    Ver = std::max(1., std::round(double(Json.Ver) * 100) / 100);
    Json.Background.resize(FieldCells::Rows);
    for (std::string& row : Json.Background) row.resize(FieldCells::Cols, '0');
    if (!Json.Emitters) Json.Emitters.emplace();
    for (EmitterRuleJson& rule : Json.Emitters->Rules)
        if (!rule.Shooters.IsObject()) rule.Shooters = Engine::Json::Object();
    Refresh();
    std::vector<std::string> refused;
    auto compare = [&refused](const auto& read, const auto& taken) {
        for (const ItemJson& record : read)
            if (std::ranges::none_of(taken, [&record](const ItemJson& item) {
                    return item.TypeParsed == record.TypeParsed && item.I == record.I && item.J == record.J;
                }))
                refused.push_back(Engine::Format("{0} ({1}, {2})", record.Type, record.I, record.J));
    };
    compare(json.Items, Json.Items);
    if (json.Emitters) compare(json.Emitters->Items, Json.Emitters->Items);
    return refused;
}

void M3EditorLevel::Refresh() {
    field.Clear();
    field.Constructor->ConstructLevelForEditor(CreateFieldJson());
    TakeFromBoard();
    ShowBelowPools();
    SelectPools(selectedPools);
    RaiseLifts(liftsRaised);
}

void M3EditorLevel::RaiseLifts(bool on) {
    liftsRaised = on;
    for (const Lift* lift : field.Items->Find<Lift>(ItemType::Lift))
        if (lift->View) lift->View->SetDepth(on ? ViewDepth::EditorLift : ViewDepth::Lifts);
}

void M3EditorLevel::SelectPools(int group) {
    selectedPools = group;
    for (const auto& pools : field.Carpets->Groups()) pools->ActivateParticleSelected(group > 0 && pools->Id == group);
}

void M3EditorLevel::ShowBelowPools() {
    for (Carpets* pool : field.Items->Find<Carpets>(ItemType::Carpets)) {
        if (!pool->IsHead() || !pool->View) continue;
        pool->View->SetAlpha(float(PoolsOpacity) / 100);
        M3CamouflagedEffect(pool).SetAlpha(1 - float(PoolsOpacity) / 100);
    }
}

void M3EditorLevel::TakeFromBoard() {
    Json.Items.clear();
    Json.Emitters->Items.clear();
    for (const Cell* cell : field.Cells->List) {
        Json.Background[std::size_t(cell->Row)][std::size_t(cell->Col)] = cell->Items.Has(ItemType::Bg) ? '1' : '0';
        cell->Items.GetAll([this](const Item* item) {
            if (item->Type == ItemType::Bg || item->Type == ItemType::TeleportOut) return;
            if (item->Type == ItemType::Emitter)
                return Json.Emitters->Items.push_back(static_cast<const Emitter*>(item)->CreateEmitterJson());
            if (ItemJson record; item->CreateJson(record)) Json.Items.push_back(std::move(record));
        });
    }
    for (ItemJson& record : Json.Items)
        record.SetTypeParsed(Engine::EnumParse<ItemType>(record.Type).value_or(ItemType::None));
    for (ItemJson& record : Json.Emitters->Items) record.SetTypeParsed(ItemType::Emitter);
}

FieldJson M3EditorLevel::CreateEmpty(int cols, int rows) {
    FieldJson json;
    json.Ver = 1;
    json.Steps = 20;
    const int left = (FieldCells::Cols - cols) / 2, top = (FieldCells::Rows - rows) / 2;
    json.Background.assign(FieldCells::Rows, std::string(FieldCells::Cols, '0'));
    json.Emitters.emplace().Rules.push_back({0, {1, 2, 3, 4}, Engine::Json::Object()});
    for (int row = top; row < top + rows; row++)
        json.Background[std::size_t(row)].replace(std::size_t(left), std::size_t(cols), std::size_t(cols), '1');
    for (int col = left; col < left + cols; col++) {
        EmitterJson& emitter = json.Emitters->Items.emplace_back();
        emitter.I = col, emitter.J = top, emitter.Type = "Emitter";
    }
    json.Parse();
    return json;
}

FieldJson M3EditorLevel::CreateFieldJson() const {
    FieldJson json = Json;
    json.Ver = float(Ver);
    std::erase_if(json.Tasks, [](const TaskJson& task) { return task.IsEmpty(); });
    std::erase_if(json.Emitters->Rules, [&](const EmitterRuleJson& rule) {
        return std::ranges::none_of(
            json.Emitters->Items, [&](const EmitterJson& emitter) { return emitter.Int1 == rule.Id; });
    });
    return json;
}

std::string M3EditorLevel::CreateText() const {
    FieldJson level = CreateFieldJson();
    // What never shoots isn't written.
    for (EmitterRuleJson& rule : level.Emitters->Rules)
        if (const EmitterRule* onBoard = field.Emitters->FindRule(rule.Id))
            rule.Shooters = onBoard->Shooters.CreateJson();
    Engine::Json json = Engine::Fields::Write(level);
    json.Set("Ver", Ver);
    return JsonReducer::Reduce(json.Dump(true), true, true);
}

// ---- Items

ItemJson* M3EditorLevel::Find(ItemType type, const Cell* cell) {
    Item* item = cell->Items.Get(type);
    if (item) item = item->GetHead();
    if (!item || !item->Cell) return nullptr;
    for (ItemJson& record : Json.Items)
        if (record.TypeParsed == type && record.I == item->Cell->Col && record.J == item->Cell->Row) return &record;
    return nullptr;
}

EmitterJson* M3EditorLevel::FindEmitter(const Cell* cell) {
    for (EmitterJson& emitter : Json.Emitters->Items)
        if (emitter.I == cell->Col && emitter.J == cell->Row) return &emitter;
    return nullptr;
}

std::vector<ItemJson*> M3EditorLevel::FindAll(ItemType type) {
    std::vector<ItemJson*> found;
    for (ItemJson& record : Json.Items)
        if (record.TypeParsed == type) found.push_back(&record);
    return found;
}

bool M3EditorLevel::Fits(const ItemJson& record) const {
    if (record.TypeParsed == ItemType::BlowZone) return true;  // marks any cell
    return Item::CreateSettingsIsRight(
        field.Cells->Find(record.I, record.J), record.TypeParsed, SizeData::GetSize(record));
}

bool M3EditorLevel::TryAdd(const ItemJson& record) {
    if (!Fits(record)) return false;
    // Looked up before anything is taken away: a refused chip leaves the old one.
    if (ItemsSettings::Get(record.TypeParsed).IsChip())
        std::erase_if(Json.Items, [&](const ItemJson& old) {
            return old.I == record.I && old.J == record.J && ItemsSettings::Get(old.TypeParsed).IsChip();
        });
    Json.Items.push_back(record);
    Refresh();
    return true;
}

void M3EditorLevel::Remove(ItemType type, const Cell* cell) {
    if (type == ItemType::Bg) return SetBg(cell, false);
    if (type == ItemType::ButterflyGround || type == ItemType::Butterfly) return RemoveButterfly(cell);
    if (type == ItemType::Emitter) {
        std::erase_if(Json.Emitters->Items,
            [=](const EmitterJson& emitter) { return emitter.I == cell->Col && emitter.J == cell->Row; });
        return Refresh();
    }
    // Both ends of a teleport are one record, that of the entrance.
    if (type == ItemType::TeleportOut)
        std::erase_if(Json.Items, [=](const ItemJson& record) {
            return record.TypeParsed == ItemType::TeleportIn && record.Int1 == cell->Col && record.Int2 == cell->Row;
        });
    else if (const ItemJson* record = Find(type, cell))
        Json.Items.erase(Json.Items.begin() + (record - Json.Items.data()));
    else return;
    Refresh();
}

ItemType M3EditorLevel::FindTop(const Cell* cell) const {
    for (ItemType type : cell->Items.GetHitQueueTypesIndexes()) return type;
    return ItemType::None;
}

void M3EditorLevel::SetBg(const Cell* cell, bool on) {
    char& floor = Json.Background[std::size_t(cell->Row)][std::size_t(cell->Col)];
    if ((floor == '1') == on) return;
    // Play shows nothing that has no floor, or leaves it out.
    std::vector<ItemType> lost;
    if (!on)
        cell->Items.GetAll([&lost](const Item* item) {
            if (item->Type != ItemType::Bg) lost.push_back(item->Type);
        });
    for (ItemType type : lost) Remove(type, cell);
    floor = on ? '1' : '0';
    Refresh();
}

EmitterRuleJson& M3EditorLevel::GetRule(int id) {
    auto& rules = Json.Emitters->Rules;
    auto found = std::ranges::find_if(rules, [id](const EmitterRuleJson& rule) { return rule.Id == id; });
    return found != rules.end() ? *found : rules.emplace_back(id, std::vector<int>{1, 2, 3, 4}, Engine::Json::Object());
}

// ---- Groups and chains

void M3EditorLevel::RemoveCarpetsGroup(int id) {
    auto group = [](const ItemJson& record) { return record.Ints1.empty() ? 0 : record.Ints1[0]; };
    std::erase_if(Json.Items,
        [&](const ItemJson& record) { return record.TypeParsed == ItemType::Carpets && group(record) == id; });
    for (ItemJson* carpet : FindAll(ItemType::Carpets))
        if (group(*carpet) > id) carpet->Ints1[0]--;
    Refresh();
}
void M3EditorLevel::RemoveLiftGroup(int id) {
    std::erase_if(
        Json.Items, [=](const ItemJson& record) { return record.TypeParsed == ItemType::Lift && record.Int1 == id; });
    std::erase_if(Json.Lifts, [=](const LiftGroupJson& group) { return group.Id == id; });
    for (ItemJson* lever : FindAll(ItemType::LiftSwitch)) std::erase(lever->Ints1, id);
    // From the lowest on, each takes a number that is free already.
    std::ranges::sort(Json.Lifts, [](const auto& a, const auto& b) { return a.Id < b.Id; });
    for (std::size_t i = 0; i < Json.Lifts.size(); i++) {
        const int old = std::exchange(Json.Lifts[i].Id, int(i) + 1), now = Json.Lifts[i].Id;
        for (ItemJson* lift : FindAll(ItemType::Lift))
            if (lift->Int1 == old) lift->Int1 = now;
        for (ItemJson* lever : FindAll(ItemType::LiftSwitch)) std::ranges::replace(lever->Ints1, old, now);
    }
    Refresh();
}

void M3EditorLevel::SetSwitch(int group, ItemJson* lever) {
    for (ItemJson* other : FindAll(ItemType::LiftSwitch)) std::erase(other->Ints1, group);
    if (lever) lever->Ints1.push_back(group);
}

void M3EditorLevel::RemoveButterfly(const Cell* cell) {
    const ItemJson* hit = Find(ItemType::ButterflyGround, cell);
    if (!hit) return;
    const int group = hit->Int1, order = hit->Int2;
    int first = order, last = order;
    for (const ItemJson* ground : FindAll(ItemType::ButterflyGround))
        if (ground->Int1 == group) first = std::min(first, ground->Int2), last = std::max(last, ground->Int2);
    const bool end = order == first || order == last;
    std::erase_if(Json.Items, [=](const ItemJson& record) {
        return record.TypeParsed == ItemType::ButterflyGround && record.Int1 == group && (!end || record.Int2 == order);
    });
    if (order == first)
        for (ItemJson* ground : FindAll(ItemType::ButterflyGround))
            if (ground->Int1 == group) ground->Int2 -= order + 1;
    Refresh();
}

ItemJson M3EditorLevel::MakeButterfly(const Cell* cell) {
    ItemJson record;
    record.I = cell->Col, record.J = cell->Row;
    record.Type = "ButterflyGround";
    record.SetTypeParsed(ItemType::ButterflyGround);
    record.Power = 1;
    return record;
}

int M3EditorLevel::AddButterfly(const Cell* cell) {
    if (const ItemJson* there = Find(ItemType::ButterflyGround, cell)) return there->Int1;
    ItemJson record = MakeButterfly(cell);
    const auto grounds = FindAll(ItemType::ButterflyGround);
    while (std::ranges::count(grounds, record.Int1, &ItemJson::Int1)) record.Int1++;
    return TryAdd(record) ? record.Int1 : -1;
}

void M3EditorLevel::GrowButterfly(const Cell* end, const Cell* to) {
    const ItemJson* from = Find(ItemType::ButterflyGround, end);
    if (!from) return;
    ItemJson record = MakeButterfly(to);
    if (!Fits(record)) return;  // the floor may be gone by now
    record.Int1 = from->Int1, record.Int2 = from->Int2 + 1;
    std::vector<ItemJson*> chain = FindAll(ItemType::ButterflyGround);
    std::erase_if(chain, [&](const ItemJson* ground) { return ground->Int1 != record.Int1; });
    if (std::ranges::count(chain, record.Int2, &ItemJson::Int2)) {  // it was the first
        record.Int2--;
        for (ItemJson* ground : chain) ground->Int2++;
    }
    TryAdd(record);
}

std::vector<const Cell*> M3EditorLevel::GetButterflyWays(const Cell* cell) const {
    auto find = [](const Cell* at) { return static_cast<ButterflyGround*>(at->Items.Get(ItemType::ButterflyGround)); };
    const ButterflyGround* ground = find(cell);
    std::vector<const Cell*> free;
    int joined = 0;
    for (auto [x, y] : {std::pair(-1, 0), std::pair(0, -1), std::pair(1, 0), std::pair(0, 1)}) {
        const Cell* beside = field.Cells->Find(cell->Col + x, cell->Row + y);
        if (!beside || !beside->Items.Has(ItemType::Bg)) continue;
        const ButterflyGround* other = find(beside);
        if (!other) free.push_back(beside);
        else joined += other->Group == ground->Group && std::abs(other->GroupOrder - ground->GroupOrder) <= 1;
    }
    return joined > 1 ? std::vector<const Cell*>() : free;
}

}  // namespace Games
