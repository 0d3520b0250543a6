/*
 * Keeps a list of the live petards, so that clearing the board can kill those still under way.
 * CreatePetard adds to it and OnPetardComplete removes.
 */
#include "match3/items/snails/FieldSnails.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/snails/SnailPetardView.h"

namespace Games {

SnailPetardView* FieldSnails::CreatePetard(const Cell* cell, int color) {
    auto* petard = M3View::Create<SnailPetardView>(ViewType::M3SnailPetardView);
    petard->Draw(Field->View->SceneObject, cell->Pos);
    petard->DrawColor(color);
    petard->SetDepth(ViewDepth::Spinners);
    // Comes after Draw, as it moves, turns and hides what was drawn.
    petard->Init(Field, cell);
    petards.push_back(petard);
    return petard;
}

void FieldSnails::OnPetardComplete(SnailPetardView* petard) {
    std::erase(petards, petard);
    petard->Kill();
}

void FieldSnails::Clear() {
    for (SnailPetardView* petard : petards) petard->Kill();
    petards.clear();
}

}  // namespace Games
