#pragma once
#include "engine/Event.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldSettings.h"
#include "match3/board/Item.h"
#include <memory>

namespace Games {

class FieldBeetGenerator;
class FieldBonusesSpreader;
class FieldBoosters;
class FieldButterflies;
class FieldCamouflagedEffect;
class FieldCarpets;
class FieldCaterpillar;
class FieldCells;
class FieldCellsBorders;
class FieldCocoons;
class FieldCollectFlying;
class FieldCollectInfo;
class FieldColorizer;
class FieldConstructor;
class FieldEmitters;
class FieldExitLogic;
class FieldFaller;
class FieldFireflies;
class FieldHints;
class FieldHittings;
class FieldItems;
class FieldKeys;
class FieldLayers;
class FieldLifts;
class FieldLoaches;
class FieldLosingLogic;
class FieldMails;
class FieldMatches;
class FieldPart;
class FieldPreBoosters;
class FieldReShuffler;
class FieldSimpleChip;
class FieldSnails;
class FieldSoapBubbles;
class FieldSpinners;
class FieldStatistics;
class FieldSteps;
class FieldSuns;
class FieldSwaps;
class FieldTasks;
class FieldTweens;
class FieldUserListener;
class FieldView;
class FieldWells;
class FieldWinningLogic;
class IM3Level;

enum class FieldStatus { None, Win, NoSteps, NoSwapsAndShuffles };

/// The board of one level. Each mechanic has its manager here. Late in every frame the board settles hits and falls;
/// each time it comes to rest it decides what happens next: the last blast, boosters, hints, a reshuffle, a loss. One
/// object serves level after level; without a view it only tells what a level holds.
class Field {
public:
    static constexpr int Cols = 12, Rows = 12;

    IM3Level* Level = nullptr;      // set by its owner; without one nobody is asked or told
    std::vector<FieldPart*> Parts;  // each enters itself

    // In order of making.
    std::unique_ptr<FieldCamouflagedEffect> CamouflagedEffect;
    std::unique_ptr<FieldCaterpillar> Caterpillars;
    std::unique_ptr<FieldBeetGenerator> BeetGenerator;
    std::unique_ptr<FieldBoosters> Boosters;
    std::unique_ptr<FieldCarpets> Carpets;
    std::unique_ptr<FieldCells> Cells;
    std::unique_ptr<FieldCellsBorders> CellsBorders;
    std::unique_ptr<FieldCocoons> Cocoons;
    std::unique_ptr<FieldColorizer> Colorizer;
    std::unique_ptr<FieldConstructor> Constructor;
    std::unique_ptr<FieldEmitters> Emitters;
    std::unique_ptr<FieldExitLogic> ExitLogic;
    std::unique_ptr<FieldFaller> Faller;
    std::unique_ptr<FieldFireflies> Fireflies;
    std::unique_ptr<FieldHints> Hints;
    std::unique_ptr<FieldHittings> Hittings;
    std::unique_ptr<FieldItems> Items;
    std::unique_ptr<FieldKeys> Keys;
    std::unique_ptr<FieldLifts> Lifts;
    std::unique_ptr<FieldLoaches> Loaches;
    std::unique_ptr<FieldLosingLogic> LosingLogic;
    std::unique_ptr<FieldMails> Mails;
    std::unique_ptr<FieldMatches> Matches;
    std::unique_ptr<FieldSpinners> Spinners;
    std::unique_ptr<FieldPreBoosters> PreBoosters;
    std::unique_ptr<FieldBonusesSpreader> BonusesSpreader;
    std::unique_ptr<FieldReShuffler> ReShuffler;
    std::unique_ptr<FieldSimpleChip> SimpleChips;
    std::unique_ptr<FieldSnails> Snails;
    std::unique_ptr<FieldSoapBubbles> SoapBubbles;
    std::unique_ptr<FieldButterflies> Butterflies;
    std::unique_ptr<FieldStatistics> Statistics;
    std::unique_ptr<FieldSteps> Steps;
    std::unique_ptr<FieldSuns> Suns;
    std::unique_ptr<FieldSwaps> Swaps;
    std::unique_ptr<FieldTasks> Tasks;
    std::unique_ptr<FieldUserListener> UserListener;
    std::unique_ptr<FieldView> View;  // its scene object is made by the location
    std::unique_ptr<FieldWinningLogic> WinningLogic;
    std::unique_ptr<FieldWells> Wells;
    std::unique_ptr<FieldCollectInfo> CollectInfo;
    std::unique_ptr<FieldLayers> Layers;
    std::unique_ptr<FieldCollectFlying> CollectFlying;
    std::unique_ptr<FieldTweens> TweensHandler;
    FieldSettings Settings;

    bool Editing = false;
    Engine::Event<int, int> OnDebugActivitiesListeners;
    /// The board is still and lets those go on who waited for it.
    Engine::Event<> OnExecuteActivitiesDelayed;
    Engine::Event<> OnFieldStable;

    Field();
    ~Field();
    Field(const Field&) = delete;

    void SetLevelNumber(int number) { levelNumber = number; }
    /// 0 or below: sent from the editor, or a file.
    int LevelNumber() const { return levelNumber; }
    /// Builds the level and shows it.
    void Draw(const FieldJson& json);
    /// The player may act, and time runs.
    void Play();
    /// Every mechanic learns that the player has spent a move.
    void OnStep();
    void Clear();

    bool UserPlaying() const { return userPlaying; }
    FieldStatus Status() const { return status; }

    /// Nothing moves and nothing is pending.
    bool IsStable() const;
    /// A late step of this very frame has found it still, and it still is.
    bool HasRested() const;
    /// Lets the still board decide anew.
    void SetUnstable() { wasStable = false; }
    // For FieldActivity.
    void IncActivity(bool delayed);
    void DecActivity(bool delayed);
    int CountActivities() const { return activities; }
    int CountActivitiesDelayed() const { return activitiesDelayed; }

    /// Asks for a pass of hits and drops in the next late step. Whoever unlocks cells or drops items does.
    void SetDirty(bool dirty = true);
    void SetDirtySand(bool dirty = true) { dirtySand = dirty; }
    void SetDirtyLoach(bool dirty = true) { dirtyLoach = dirty; }
    void SetDirtyLifts(bool dirty = true) { dirtyLifts = dirty; }
    void SetDirtyFireflies(bool dirty = true) { dirtyFireflies = dirty; }
    void SetDirtyCandies(bool dirty = true) { dirtyCandies = dirty; }
    void SetDirtyButterflies(bool dirty = true) { dirtyButterflies = dirty; }
    void StopHint();

    /// One pass of matches and pending hits.
    void Hit();
    void TryWin();
    void OnStepsComplete();
    void AddStepsAndResume(int steps);
    void StopUserPlaying(FieldStatus status);
    void Lose(FieldStatus status);
    void StopActivitiesDelayed();
    /// True when it has made the board busy.
    bool TryExecuteActivitiesDelayed();
    void ExecuteActivitiesDelayed();

    Cell* FindCellUnderMouse(Engine::Vec2 pixels) const;
    /// The cells besides the first that an item of that size would cover; none where the board ends. Sizes may be
    /// negative.
    std::vector<Cell*> GetChildCellsFromSettings(const Cell* cell, ItemSize size) const;
    void RedrawSands();
    void RedrawLoaches();

    /// Late in each frame, after all that moves.
    void LateStep();

private:
    void PrepareItems();
    void StartUpdating();
    void StopUpdating();
    void OnFieldBecameStable();
    bool TryOfferMove();
    void CheckForLeaks() const;
    bool IsBusy() const { return !IsStable(); }

    int levelNumber = 0;
    bool userPlaying = false;
    FieldStatus status = FieldStatus::None;
    int activities = 0, activitiesDelayed = 0;
    float hittingLastTime = 0;
    int restedFrame = -1;
    bool wasStable = false, hintsStarted = false;
    bool dirty = false, dirtySand = false, dirtyLoach = false, dirtyLifts = false, dirtyFireflies = false,
         dirtyCandies = false, dirtyButterflies = false;
};

}  // namespace Games
