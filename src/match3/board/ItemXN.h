#pragma once
#include "match3/board/MultiCellItem.h"

namespace Games {

/// An item over a rectangle that the level file tells and the editor changes. Each piece shows its own cell.
class ItemXN : public MultiCellItem {
public:
    Games::Cell* LastCell = nullptr;
    bool DrawComplete = false;

    void Kill() override;
    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void SetPower(int power) override;
    void AddToCell(Games::Cell* cell) override;
    void CreateParts(Games::Cell* headCell) override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void Hit() override;

    void ClearViewAll();
    /// This piece only.
    void KillAfterHit();
    /// In the editor.
    void ChangeSize(ItemSize size);
    static bool ExpandSettingsIsRight(ItemXN* item, ItemSize size);

    // The middle of all its views.
    Engine::Vec3 GetGlobalCenter() const;
    Engine::Vec3 GetLocalCenterInside() const;
    Engine::Vec3 GetLocalInFieldCenter() const;

protected:
    /// Of the head, when all pieces have been drawn.
    virtual void OnAllDrawComplete() {}
    virtual void OnKillAfterHitComplete() {}
};

}  // namespace Games
