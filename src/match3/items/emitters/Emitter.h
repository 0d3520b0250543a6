#pragma once
#include "match3/board/FieldJson.h"
#include "match3/board/Item.h"

namespace Games {

class Chip;
class EmitterViewEditor;

/// Destroyable ones go as soon as their cell can be filled otherwise; stationary ones stay when a lift carries the cell
/// away.
enum class EmitterType : std::uint8_t { Normal, Destroyable, Stationary };

/// Marks a cell as a source of chips. A queue may say which come first.
class Emitter : public Item {
public:
    int RuleId = 0;  // may name no rule
    Games::EmitterType EmitterType = EmitterType::Normal;
    std::vector<ItemJsonList> Queue;  // each entry is a chip with what rides on it
    int QueueBegins = 0;              // chips that have entered the board
    int QueueIndex = 0;               // the entry for the next chip of the present plan

    bool Destroyable() const { return EmitterType == EmitterType::Destroyable; }
    bool Stationary() const { return EmitterType == EmitterType::Stationary; }
    void SetRule(int id) { RuleId = id; }
    void SetEmitterType(Games::EmitterType type) { EmitterType = type; }

    /// A chip without colour that starts above the emitter's cell.
    Chip* EmitChip(ItemType type = ItemType::SimpleChip);
    /// The next one during play.
    Chip* EmitChipWithItems();
    bool HasQueued() const { return QueueIndex < int(Queue.size()); }
    /// A new plan begins: what hasn't entered comes again.
    void Reset() { QueueIndex = QueueBegins; }
    /// A chip has entered the board.
    void DecQueue() { QueueBegins++; }

    /// A stationary one shows only while its cell is there.
    void UpdateVisibility();
    void UpdateEditorView();

    void Clear() override;
    void Read(const ItemJson& json) override;
    void ReadQueue(const EmitterJson& json);
    /// Without the queue; levels keep emitters in a section of their own.
    bool CreateJson(ItemJson& json) const override;
    EmitterJson CreateEmitterJson() const;
    M3View* CreateView() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    bool EnabledMoveOnLift() const override { return !Stationary(); }

private:
    EmitterViewEditor* editorView = nullptr;
};

}  // namespace Games
