#pragma once
#include "match3/board/Item.h"

namespace Games {

class TeleportView;

/// One end of a pair: chips that fall into the entrance come out of the exit. Levels store only entrances.
class Teleport : public Item {
public:
    Teleport* Link = nullptr;  // the other end; none when the level names no good exit
    int ViewColor = 0;         // 0 … 3, shared by both ends

    /// Pairs take the colours in turn, on each board anew.
    static int ChooseNewViewColor(const Games::Field* field);
    void SetLink(Teleport* link) { Link = link; }
    void SetViewColor(int color);

    /// The sorting order of chips that pass this end.
    int GetMaskDepth() const;
    /// A chip starts to pass.
    void Start(int maskDepth);
    void Stop() {}

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;

private:
    TeleportView* teleportView = nullptr;
};

}  // namespace Games
