#pragma once
#include "match3/board/FieldPart.h"
#include "match3/board/ItemType.h"
#include <cstdint>
#include <vector>

namespace Games {

/// Where an area hit came from, for items of several cells that ask which of their parts it reached.
struct HittingData {
    std::int64_t Id = 0;
    Games::ItemType ItemType = Games::ItemType::None;  // the bonus that hit
    int Col = 0, Row = 0, Radius = 0;                  // of a bomb; 0 for a light
};

/// The area hits of this level by their ids.
class FieldHittings : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Add(std::int64_t id, ItemType type, int col, int row, int radius) {
        list.push_back({id, type, col, row, radius});
    }
    bool Has(std::int64_t id) const { return Find(id); }
    HittingData Get(std::int64_t id) const {
        const HittingData* data = Find(id);
        return data ? *data : HittingData();
    }
    void Clear() override { list.clear(); }

private:
    /// From the newest: who asks has just been hit.
    const HittingData* Find(std::int64_t id) const {
        for (std::size_t i = list.size(); i-- > 0;)
            if (list[i].Id == id) return &list[i];
        return nullptr;
    }
    std::vector<HittingData> list;
};

}  // namespace Games
