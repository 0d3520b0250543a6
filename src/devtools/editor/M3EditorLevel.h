#pragma once
#include "match3/board/FieldJson.h"
#include "match3/board/ItemType.h"
#include <string>
#include <vector>

namespace Games {

class Cell;
class Field;
struct ItemSize;
struct M3EditorTool;

/// The level on the designer's table. Changes are made in its records, and the board is built anew from them; what the
/// board refuses leaves the records too. So what one sees is what is saved, and no item outlives a change.
class M3EditorLevel {
public:
    FieldJson Json;
    double Ver = 1;
    int PoolsOpacity = 50;  // in percent; what lies below them shows the more the less they do

    explicit M3EditorLevel(Field& field) : field(field) {}

    /// Gives what the board refused, as "Altar (4, 5)"; the log tells why.
    std::vector<std::string> Read(FieldJson json);
    /// A plain board with emitters along its upper edge.
    static FieldJson CreateEmpty(int cols, int rows);
    /// For saving and playing: without empty goals, and rules that no emitter uses.
    FieldJson CreateFieldJson() const;
    /// The text of a level file.
    std::string CreateText() const;
    /// Shows the records as they are now. To be called after each change.
    void Refresh();
    /// Marks the pools of that group; 0 marks none.
    void SelectPools(int group);
    /// Above all that lies on them, while they are edited.
    void RaiseLifts(bool on);

    /// The record of the item of that type that covers the cell; none when there is none. Valid until the next change.
    ItemJson* Find(ItemType type, const Cell* cell);
    EmitterJson* FindEmitter(const Cell* cell);
    /// All records of a type.
    std::vector<ItemJson*> FindAll(ItemType type);
    /// Whether the board has room for it, other items of its type left aside.
    bool Fits(const ItemJson& record) const;
    /// Replaces the cell's chip when it is one. False when there is no room.
    bool TryAdd(const ItemJson& record);
    void Remove(ItemType type, const Cell* cell);
    /// What a click takes off first; none when nothing is left.
    ItemType FindTop(const Cell* cell) const;

    void SetBg(const Cell* cell, bool on);
    EmitterRuleJson& GetRule(int id);
    /// Gives the lift groups the numbers 1 … n again, and their lifts and switches with them.
    void RemoveLiftGroup(int id);
    /// A group obeys one switch: with two the second would stay for ever. None lets it move freely.
    void SetSwitch(int group, ItemJson* lever);
    void RemoveCarpetsGroup(int id);
    /// Takes an end off a chain of grounds, or the whole chain when it is hit in the middle.
    void RemoveButterfly(const Cell* cell);
    /// Starts a chain there and gives its group, or that of the ground that lies there; -1 when there is no room.
    int AddButterfly(const Cell* cell);
    /// Makes the chain that ends there longer by a cell.
    void GrowButterfly(const Cell* end, const Cell* to);
    /// The free cells beside a ground that its chain can grow to; none in its middle.
    std::vector<const Cell*> GetButterflyWays(const Cell* ground) const;

private:
    void TakeFromBoard();
    void ShowBelowPools();
    static ItemJson MakeButterfly(const Cell* cell);
    Field& field;
    int selectedPools = 0;
    bool liftsRaised = false;
};

}  // namespace Games
