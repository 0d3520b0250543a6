#pragma once
#include "match3/board/Item.h"

namespace Games {

class ButterflyView;

/// Sits on its ground and leaves at the first hit.
class Butterfly final : public Item {
public:
    bool CreateJson(ItemJson&) const override { return false; }  // its ground brings it
    void Clear() override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;

private:
    ButterflyView* butterflyView = nullptr;
};

}  // namespace Games
