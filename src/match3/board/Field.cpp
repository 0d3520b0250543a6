#include "match3/board/Field.h"
#include "engine/Camera.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "interface/effects/ShakeEffectMono.h"
#include "match3/board/DesignAssets.h"
#include "match3/board/FieldCamouflagedEffect.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldCellsBorders.h"
#include "match3/board/FieldCollectFlying.h"
#include "match3/board/FieldConstructor.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldTweens.h"
#include "match3/board/FieldUpdater.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3ResBridge.h"
#include "match3/items/beet/FieldBeetGenerator.h"
#include "match3/items/bonuses/LightEffect.h"
#include "match3/items/butterflies/FieldButterflies.h"
#include "match3/items/candies/Candy.h"
#include "match3/items/carpets/FieldCarpets.h"
#include "match3/items/caterpillar/FieldCaterpillar.h"
#include "match3/items/cocoons/FieldCocoons.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/fireflies/FieldFireflies.h"
#include "match3/items/keys/FieldKeys.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/loaches/Loach.h"
#include "match3/items/lumps/Lump.h"
#include "match3/items/mails/FieldMails.h"
#include "match3/items/sand/Sand.h"
#include "match3/items/simplechips/FieldSimpleChip.h"
#include "match3/items/snails/FieldSnails.h"
#include "match3/items/soapbubbles/FieldSoapBubbles.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/items/suns/FieldSuns.h"
#include "match3/items/wells/FieldWells.h"
#include "match3/rules/FieldBonusesSpreader.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldColorizer.h"
#include "match3/rules/FieldExitLogic.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldHittings.h"
#include "match3/rules/FieldLayers.h"
#include "match3/rules/FieldLosingLogic.h"
#include "match3/rules/FieldMatches.h"
#include "match3/rules/FieldPreBoosters.h"
#include "match3/rules/FieldReShuffler.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"
#include "match3/rules/FieldWinningLogic.h"

namespace Games {

FieldPart::FieldPart(Games::Field* field) : Field(field) { field->Parts.push_back(this); }

Field::Field()
    : CamouflagedEffect(new FieldCamouflagedEffect(this)),
      Caterpillars(new FieldCaterpillar(this)),
      BeetGenerator(new FieldBeetGenerator(this)),
      Boosters(new FieldBoosters(this)),
      Carpets(new FieldCarpets(this)),
      Cells(new FieldCells(this)),
      CellsBorders(new FieldCellsBorders(this)),
      Cocoons(new FieldCocoons(this)),
      Colorizer(new FieldColorizer(this)),
      Constructor(new FieldConstructor(this)),
      Emitters(new FieldEmitters(this)),
      ExitLogic(new FieldExitLogic(this)),
      Faller(new FieldFaller(this)),
      Fireflies(new FieldFireflies(this)),
      Hints(new FieldHints(this)),
      Hittings(new FieldHittings(this)),
      Items(new FieldItems(this)),
      Keys(new FieldKeys(this)),
      Lifts(new FieldLifts(this)),
      Loaches(new FieldLoaches(this)),
      LosingLogic(new FieldLosingLogic(this)),
      Mails(new FieldMails(this)),
      Matches(new FieldMatches(this)),
      Spinners(new FieldSpinners(this)),
      PreBoosters(new FieldPreBoosters(this)),
      BonusesSpreader(new FieldBonusesSpreader(this)),
      ReShuffler(new FieldReShuffler(this)),
      SimpleChips(new FieldSimpleChip(this)),
      Snails(new FieldSnails(this)),
      SoapBubbles(new FieldSoapBubbles(this)),
      Butterflies(new FieldButterflies(this)),
      Statistics(new FieldStatistics(this)),
      Steps(new FieldSteps(this)),
      Suns(new FieldSuns(this)),
      Swaps(new FieldSwaps(this)),
      Tasks(new FieldTasks(this)),
      UserListener(new FieldUserListener(this)),
      View(new FieldView(this)),
      WinningLogic(new FieldWinningLogic(this)),
      Wells(new FieldWells(this)),
      CollectInfo(new FieldCollectInfo(this)),
      Layers(new FieldLayers(this)),
      CollectFlying(new FieldCollectFlying(this)) {
    if (!DesignAssets::Read(IM3ResBridge::Current().FieldSettingsFile, Settings))
        Engine::Log::Error("No board settings");
    ItemsSettings::TryInit();
    ItemsViewsSettings::TryInit();
    Cells->Init();
    TweensHandler.reset(new FieldTweens(this));
}

Field::~Field() { Clear(); }

/// In the order of making, but those named come after all others, in the order of their names.
template <class... Last>
static void CallParts(const Field& field, void (FieldPart::*call)(), const std::unique_ptr<Last>&... last) {
    const std::array<FieldPart*, sizeof...(last)> named = {last.get()...};
    for (FieldPart* part : field.Parts)
        if (std::ranges::find(named, part) == named.end()) (part->*call)();
    for (FieldPart* part : named) (part->*call)();
}

/// The goals come first: others ask them what is wanted.
void Field::PrepareItems() {
    CallParts(*this, &FieldPart::Prepare, SoapBubbles, Emitters, Fireflies, Cocoons, Lifts, Mails, Wells, Spinners,
        BeetGenerator, Carpets, Butterflies, CollectFlying, Suns, Layers);
    SetDirty();
}

void Field::OnStep() {
    CallParts(*this, &FieldPart::OnStep, Lifts, Fireflies, Cocoons, Emitters, SoapBubbles, Colorizer);
}

void Field::Draw(const FieldJson& json) {
    userPlaying = true;
    status = FieldStatus::None;
    Constructor->ConstructLevel(json);
    PrepareItems();
    Constructor->Draw();
    UserListener->UpdateArea();
    CamouflagedEffect->Clear();
    CamouflagedEffect->InitAll();
    CamouflagedEffect->HideAll();
    PreBoosters->TryActivate();
}

void Field::Play() {
    userPlaying = true;
    status = FieldStatus::None;
    UserListener->Start();
    SimpleChips->StartCycle();
    StartUpdating();
}

void Field::StartUpdating() {
    wasStable = false;
    if (View->Updater) View->Updater->Field = this;
}

void Field::StopUpdating() {
    wasStable = false;
    if (View->Updater) View->Updater->Field = nullptr;
}

void Field::Clear() {
    StopUpdating();
    Tasks->Clear();  // what still flies to them tells nobody that it has come home
    LightEffect::StopAll(this);
    // Until they are cleared themselves, others look at the ground.
    CallParts(*this, &FieldPart::Clear, TweensHandler, Layers, CollectFlying, Cells, Items, Faller, View);

    userPlaying = false;
    dirty = dirtySand = dirtyLoach = dirtyLifts = dirtyFireflies = dirtyCandies = dirtyButterflies = false;
    activities = activitiesDelayed = 0;
    wasStable = hintsStarted = false;
    Hitting::Reset();
}

// ---- Busy and stable

bool Field::IsStable() const { return activities <= 0 && !Faller->Moving() && !dirty; }

bool Field::HasRested() const { return IsStable() && wasStable && restedFrame == Engine::Time::FrameNumber(); }

/// A lock that is left over freezes its cell, and nobody would know why.
void Field::CheckForLeaks() const {
#if GLINTMERE_DEBUG
    for (const Cell* cell : Cells->List)
        if (cell->Locks != CellLocks::None || cell->Activity.Active())
            Engine::Log::Error(
                "The board is still, but cell ({0},{1}) is locked: {2}", cell->Col, cell->Row, cell->Locks);
#endif
}

void Field::StopHint() {
    if (!hintsStarted) return;
    hintsStarted = false;
    Hints->Stop();
}

void Field::SetDirty(bool to) {
    dirty = to;
    StopHint();
}

void Field::IncActivity(bool delayed) {
    (delayed ? activitiesDelayed : activities)++;
    StopHint();
}

void Field::DecActivity(bool delayed) {
    if (delayed) {
        if (activitiesDelayed <= 0) throw std::logic_error("DecActivity: Field ActivitiesDelayed already <= 0!");
        activitiesDelayed--;
    } else if (activities <= 0) {
        Engine::Log::Error("DecActivity: Field Activities already <= 0!");
    } else {
        activities--;
    }
}

void Field::LateStep() {
    if (dirty) {
        dirty = false;
        Hit();
        Faller->TryDrop();
    }
    if (Faller->Moving()) {
        Faller->Move();
        if (!Faller->Moving() || Engine::Time::Frame() - hittingLastTime >= Settings.MatchHittingPeriod) Hit();
    }
    if (std::exchange(dirtySand, false)) RedrawSands();
    if (std::exchange(dirtyButterflies, false)) Butterflies->DirtyUpdate();
    if (std::exchange(dirtyLoach, false)) RedrawLoaches();

    if (!IsStable()) {
        wasStable = false;
        return;
    }
    restedFrame = Engine::Time::FrameNumber();
    if (!wasStable) {
        wasStable = true;
        CheckForLeaks();
        OnFieldBecameStable();
        OnFieldStable();
    }
}

void Field::Hit() {
    hittingLastTime = Engine::Time::Frame();
    Matches->Hit();
    if (dirtyCandies) {
        if (Items->Any(ItemType::Candy)) Candy::Collect(this);
        else dirtyCandies = false;
    }
}

void Field::OnFieldBecameStable() {
    if (WinningLogic->Active()) {
        // Theirs may have been the last goal: the player must not wait for what has no turn any more.
        PreBoosters->Clear();
        BonusesSpreader->Clear();
        if (activitiesDelayed > 0) StopActivitiesDelayed();
        return WinningLogic->OnFieldBecameStable();
    }
    if (PreBoosters->Active()) {
        PreBoosters->OnFieldBecameStable();
        if (IsBusy()) return;
    }
    if (BonusesSpreader->Active()) {
        BonusesSpreader->OnFieldBecameStable();
        if (IsBusy()) return;
    }
    if (LosingLogic->Active()) return;
    if (std::exchange(dirtyFireflies, false)) Fireflies->SwitchColors();
    if (std::exchange(dirtyLifts, false)) return Lifts->Move();

    if (!hintsStarted && !TryOfferMove()) return;
    if (Steps->Left() <= 0 && !TryExecuteActivitiesDelayed()) Lose(FieldStatus::NoSteps);
}

/// Hints at a move, if need be after a reshuffle. False when the board is busy again, or lost.
bool Field::TryOfferMove() {
    hintsStarted = Hints->TryStartEnabledHint();
    if (hintsStarted) {
        Hints->SetAfterReshuffle(false);
        return true;
    }
    if (TryExecuteActivitiesDelayed()) return false;
    if (Hints->AfterReShuffle()) {
        Hints->SetAfterReshuffle(false);
    } else if (ReShuffler->TryFindScheme()) {
        Hints->SetAfterReshuffle(true);
        ReShuffler->PlayEffect();
        return false;
    }
    hintsStarted = Hints->TryStartAdditionalEnabledHint();
    if (hintsStarted) return true;
    if (TryExecuteActivitiesDelayed()) return false;
    if (levelNumber > 0) Lose(FieldStatus::NoSwapsAndShuffles);
    else Engine::Log::Info("NO SWAPS, NO SHUFFLE! -- LEVEL LOSE");
    return false;
}

bool Field::TryExecuteActivitiesDelayed() {
    if (activitiesDelayed <= 0) return false;
    ExecuteActivitiesDelayed();
    return IsBusy();
}

void Field::ExecuteActivitiesDelayed() {
    if (SoapBubbles->IsWaitingToMove()) SoapBubbles->Move();
    if (Cocoons->IsWaitingToCreateCocoon()) Cocoons->TryCreateCocoon();
    for (Lump* lump : Items->Find<Lump>(ItemType::Lump).Copy())
        if (lump->IsWaitingToCreateStones()) lump->CreateStones2();
    OnExecuteActivitiesDelayed();
}

void Field::StopActivitiesDelayed() {
    if (SoapBubbles->IsWaitingToMove()) SoapBubbles->StopWaitingToMove();
    if (Cocoons->IsWaitingToCreateCocoon()) Cocoons->StopWaitingToCreateCocoon();
}

// ---- End of play

void Field::TryWin() {
    if (status == FieldStatus::Win || !Tasks->AllCompleted()) return;
    StopUserPlaying(FieldStatus::Win);
    Boosters->TryCompleteFaster();
    wasStable = false;
    WinningLogic->Start();
}

void Field::OnStepsComplete() {
    UserListener->Stop();
    Boosters->TryCompleteFaster();
    wasStable = false;
}

void Field::AddStepsAndResume(int steps) {
    LosingLogic->Clear();
    Steps->Add(steps);
    Play();
}

void Field::StopUserPlaying(FieldStatus to) {
    userPlaying = false;
    status = to;
    StopHint();
    ExitLogic->Stop();
    UserListener->Stop();
    if (activitiesDelayed > 0) StopActivitiesDelayed();
}

void Field::Lose(FieldStatus to) {
    StopUserPlaying(to);
    Boosters->Clear();
    LosingLogic->Start();
}

// ---- Cells and redrawing

Cell* Field::FindCellUnderMouse(Engine::Vec2 pixels) const {
    if (!View->SceneTransform) return nullptr;
    // While a blast shakes the board a finger means what lay under it before.
    const Engine::Vec2 world = Engine::Camera::ScreenToWorld(pixels) + View->ShakeEffect->Offset().XY();
    const Engine::Vec2 local = View->SceneTransform->InverseTransformPoint(world);
    auto part = [](float distance) { return int(std::floor((distance + Cell::SizeHalf) / Cell::Size)); };
    return Cells->Find(part(local.x), -part(local.y));
}

std::vector<Cell*> Field::GetChildCellsFromSettings(const Cell* cell, ItemSize size) const {
    std::vector<Cell*> cells;
    for (int dx = 0; dx != size.x; dx += size.x < 0 ? -1 : 1)
        for (int dy = 0; dy != size.y; dy += size.y < 0 ? -1 : 1)
            if (dx || dy) cells.push_back(Cells->Find(cell->Col + dx, cell->Row + dy));
    return cells;
}

void Field::RedrawSands() {
    for (Sand* sand : Items->Find<Sand>(ItemType::Sand)) sand->Redraw(false);
}

void Field::RedrawLoaches() {
    for (Loach* loach : Items->Find<Loach>(ItemType::Loach)) loach->Redraw();
}

}  // namespace Games
