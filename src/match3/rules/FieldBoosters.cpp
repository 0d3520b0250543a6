/*
 * Runs one booster from the panel's choice to its end. A choice locks the player's input and
 * starts the booster with two callbacks: OnExecute only drops the panel's highlight, while
 * OnComplete also frees the slot and the input. Boosters are made on first use and kept in the map
 * to be used again.
 */
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/IM3Panels.h"
#include "match3/rules/boosters/M3Booster.h"
#include "match3/rules/boosters/M3BoosterFactory.h"

namespace Games {

FieldBoosters::FieldBoosters(Games::Field* field) : FieldPart(field) {}
FieldBoosters::~FieldBoosters() { SetPanel(nullptr); }

void FieldBoosters::SetPanel(IM3BoostersPanel* to) {
    if (panel) panel->OnBoosterSelectListeners.Remove(this, &FieldBoosters::OnUserSelectBooster);
    panel = to;
    if (panel) panel->OnBoosterSelectListeners.Add(this, &FieldBoosters::OnUserSelectBooster);
}

void FieldBoosters::OnUserSelectBooster(BoosterId id) {
    if (current || !Field->UserPlaying() || Field->Steps->Left() <= 0) return;
    auto& booster = boosters[id];
    if (!booster) {
        booster = M3BoosterFactory::Create(id);
        booster->SetField(Field);
    }
    userLocker.TryStart(Field);
    panel->SetSelectedBooster(id);
    // Set before Start, so that an OnComplete raised from inside Start has its null kept.
    current = booster.get();
    current->Start({this, &FieldBoosters::OnExecute}, {this, &FieldBoosters::OnComplete});
}

void FieldBoosters::OnExecute() { panel->SetSelectedBooster(BoosterId::None); }

void FieldBoosters::OnComplete() {
    current = nullptr;
    userLocker.TryStop(Field);
    panel->SetSelectedBooster(BoosterId::None);
}

void FieldBoosters::TryCompleteFaster() {
    if (current) current->TryCompleteFaster();
}

void FieldBoosters::Clear() {
    if (!current) return;
    current->Stop();
    OnComplete();
}

}  // namespace Games
