#pragma once
#include "match3/board/Item.h"
#include "match3/board/ItemsContainer.h"

namespace Games {

class LiftBordersView;

/// One cell of moving floor. On its way it carries all that lies on it.
class Lift final : public Item {
public:
    struct Place {
        int col = 0, row = 0;
        bool operator==(const Place&) const = default;
    };

    int GroupId = 0;
    int Index = 0;  // in the group, from 1; the first of a snake leads
    bool Snake = false;
    Place FirstCell;  // where the level has put it: steps count from here
    Place LastCell;   // where it stands, or has come to on the present way
    Place NextCell;   // where it goes

    /// Takes up what it carries and leaves its cell. All lifts of a move do before any sets down.
    void PrepareMoving();
    void FinaliseMoving();
    /// Shows its group's outline about it when a switch holds the group.
    void DrawBorders();
    void SetBordersAlpha(float alpha);
    void TryUpdateEditorView();

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void AddToCell(Games::Cell* cell) override;
    void RemoveFromCell() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;

private:
    ItemsContainer items;  // carried now
    bool closed = false;   // to shovels, by one of them
    LiftBordersView* bordersView = nullptr;
};

}  // namespace Games
