/*
 * Makes the chips that enter the board at an emitter's cell, and carries the emitter between level
 * data and play. Read takes the rule id and type, ReadQueue the prescribed chips;
 * EmitChipWithItems then works through the queue by QueueIndex and gives plain chips once it runs
 * out. The chips carry the emitter and its rule in their path, where shooters look for them. While
 * the field is being edited, a labelled view takes the place of the plain sprite.
 */
#include "match3/items/emitters/Emitter.h"
#include "engine/Log.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/emitters/EmitterViewEditor.h"
#include "match3/items/emitters/FieldEmitters.h"

namespace Games {

static ItemKind<Emitter> emitter(ItemType::Emitter, {.Views = {ViewType::M3EmitterView}});

// ---- Level files

void Emitter::Read(const ItemJson& json) {
    Item::Read(json);
    RuleId = json.Int1;
    // A number that names no type becomes Normal: 2 gives Stationary, 7 gives Normal.
    EmitterType = json.Int2 == 1 || json.Int2 == 2 ? Games::EmitterType(json.Int2) : Games::EmitterType::Normal;
}

void Emitter::ReadQueue(const EmitterJson& json) {
    for (const ItemJsonList& entry : json.Queue) {
        // The entry is kept even if none of its records pass, so later chips don't move up in the
        // queue. An empty one yields a plain chip.
        ItemJsonList& kept = Queue.emplace_back();
        for (const ItemJson& record : entry.Items) {
            const ItemSettings& settings = ItemsSettings::Get(record.TypeParsed);
            if (ItemsFactory::Has(record.TypeParsed) && (settings.IsChip() || settings.OnChip()))
                kept.Items.push_back(record);
            else Engine::Log::Error("Level: the emitter at ({0}, {1}) can't emit {2}", json.I, json.J, record.Type);
        }
    }
}

bool Emitter::CreateJson(ItemJson& json) const {
    Item::CreateJson(json);
    json.Int1 = RuleId;
    json.Int2 = int(EmitterType);
    return true;
}

EmitterJson Emitter::CreateEmitterJson() const {
    EmitterJson json;
    CreateJson(json);
    json.Queue = Queue;
    // Type is written anew from TypeParsed, the field that reading and emitting go by.
    for (ItemJsonList& entry : json.Queue)
        for (ItemJson& record : entry.Items) record.Type = Engine::EnumName(record.TypeParsed);
    return json;
}

void Emitter::Clear() {
    EmitterType = Games::EmitterType::Normal;
    RuleId = QueueBegins = QueueIndex = 0;
    Queue.clear();
    editorView = nullptr;
    Item::Clear();
}

// ---- Chips

Chip* Emitter::EmitChip(ItemType type) {
    Chip* chip = Field->Items->Create<Chip>(type);
    chip->Path->Emitted = true;
    chip->Path->Emitter = this;
    // Stays null when RuleId names no rule.
    chip->Path->Rule = Field->Emitters->FindRule(RuleId);
    return chip;
}

Chip* Emitter::EmitChipWithItems() {
    Chip* chip = EmitChip();
    if (!HasQueued()) return chip;
    for (const ItemJson& record : Queue[QueueIndex].Items) {
        if (!ItemsSettings::Get(record.TypeParsed).IsChip()) {
            // A rider of a type that the chip already carries is skipped, not stacked.
            if (chip->Items.Has(record.TypeParsed)) continue;
            Item* rider = Field->Items->Create(record.TypeParsed);
            rider->Read(record);
            chip->Items.Add(rider);
            continue;
        }
        // The chip's own record needn't come first. Riders added before it sit on the plain chip,
        // so the special one takes over both them and the path before the plain chip is killed.
        if (record.TypeParsed != chip->Type) {
            Chip* special = EmitChip(record.TypeParsed);
            special->RemoveItemsFromChip(chip);
            special->SwapPaths(chip);
            chip->Kill();
            chip = special;
        }
        chip->Read(record);
    }
    // QueueBegins stays behind until the chip has entered, so Reset can bring this entry again in
    // the next plan.
    QueueIndex++;
    chip->Path->Queued = true;
    return chip;
}

// ---- Looks

M3View* Emitter::CreateView() {
    if (!Field->Editing) return M3View::Create<SpriteView>(ViewType::M3EmitterView);
    return editorView = M3View::Create<EmitterViewEditor>(ViewType::M3EmitterViewEditor);
}

void Emitter::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(Field->Editing ? ViewDepth::EditorLift + 1 : ViewDepth::Emitters);
}

void Emitter::UpdateVisibility() {
    bool shown = Cell->Items.Has(ItemType::Bg);
    // A view that is already there isn't drawn anew, so repeated calls change nothing.
    if (shown && !View) Draw(Field->View->SceneObject, Cell->Pos);
    if (!shown) ClearView();
}

void Emitter::UpdateEditorView() {
    if (!editorView) return;
    // Rule 3 on a destroyable emitter, with shooters in the rule, reads 3d*.
    std::string label = std::to_string(RuleId);
    if (Destroyable()) label += 'd';
    if (Stationary()) label += 's';
    const EmitterRule* rule = Field->Emitters->FindRule(RuleId);
    if (rule && !rule->Shooters.IsEmpty()) label += '*';
    editorView->SetLabel(label);
    editorView->SetQueue(!Queue.empty());
}

}  // namespace Games
