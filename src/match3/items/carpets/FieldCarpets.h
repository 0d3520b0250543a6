#pragma once
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"
#include <memory>
#include <vector>

namespace Games {

class Carpets;
class Chip;
class Item;

/// Pools that collect together: each chip of their colour flies into every one of them.
struct CarpetsGroup {
    int Id = 0, Color = 0;
    int Flying = 0;  // chips on their way
    std::vector<Games::Carpets*> Carpets;

    int Power() const;
    /// In the editor: marks its pools as chosen.
    void ActivateParticleSelected(bool show);
};

/// The pools.
class FieldCarpets : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() override;
    void Clear() override;
    /// Sends copies of a destroyed chip to the first group that wants it.
    bool TryCollect(Item* chip);
    CarpetsGroup* FindGroup(int id) const;
    const std::vector<std::unique_ptr<CarpetsGroup>>& Groups() const { return groups; }

private:
    void FlyChip(Chip* chip, CarpetsGroup* group);
    void FlyCopy(Chip* chip, Carpets* pool, CarpetsGroup* group, bool last);

    std::vector<std::unique_ptr<CarpetsGroup>> groups;  // by id
    FieldActivity activity;
    int copies = 0;  // chips in the air, of all groups
};

}  // namespace Games
