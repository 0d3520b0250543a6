/*
 * Gathers the board's tuning values into one struct: BoardTimings holds the shared ones, and
 * FieldSettings joins them with those of each kind of item through TimingsOf. Code reads them as
 * plain members, and two helpers derive further times from them. DtMax divides 1.152, nine tenths
 * of a cell 1.28 long, by SpeedMax, so an 11.52 there gives steps of at most 0.1 seconds. SpeedMax
 * starts at 0, so DtMax means something only once the settings are filled in. RetryDelay is half
 * of LumpCreateStoneDelay, so tuning that delay also changes how often a search for a free cell is
 * repeated.
 */
#pragma once
#include "core/HelpType.h"
#include "match3/items/altar/AltarTimings.h"
#include "match3/items/beet/BeetTimings.h"
#include "match3/items/bonuses/BombTimings.h"
#include "match3/items/bonuses/LightTimings.h"
#include "match3/items/boxes/BoxTimings.h"
#include "match3/items/butterflies/ButterflyTimings.h"
#include "match3/items/candies/CandyTimings.h"
#include "match3/items/carpets/CarpetsTimings.h"
#include "match3/items/caterpillar/CaterpillarTimings.h"
#include "match3/items/coconuts/CoconutTimings.h"
#include "match3/items/cocoons/CocoonTimings.h"
#include "match3/items/dragons/DragonTimings.h"
#include "match3/items/fireflies/FirefliesTimings.h"
#include "match3/items/flowers/FlowersTimings.h"
#include "match3/items/ice/IceTimings.h"
#include "match3/items/keys/KeyTimings.h"
#include "match3/items/lifts/LiftTimings.h"
#include "match3/items/loaches/LoachTimings.h"
#include "match3/items/lumps/LumpTimings.h"
#include "match3/items/sand/SandTimings.h"
#include "match3/items/shellboxes/ShellBoxTimings.h"
#include "match3/items/simplechips/SimpleChipTimings.h"
#include "match3/items/snails/SnailTimings.h"
#include "match3/items/soapbubbles/SoapBubbleTimings.h"
#include "match3/items/spinners/SpinnerTimings.h"
#include "match3/items/stones/StoneTimings.h"
#include "match3/items/suns/SunTimings.h"

namespace Games {

/// What belongs to no single kind of item.
struct BoardTimings {
    // Chips fall
    float SpeedDuration = 0, FallingScaleOffset = 0, FallingScaleDuration = 0, DeformKoeffMin = 0, DeformKoeffMax = 0,
          DeformDownDuration = 0, DeformDownDY = 0, DeformUpDuration = 0, DeformUpDY = 0, DeformEndDuration = 0,
          DelayMin = 0, DelayMax = 0, SpeedMin = 0, SpeedMax = 0;
    // Eases start as Linear and numbers as 0, so a value that was never set is still defined; a
    // duration of 0 then means no time at all.
    EaseType SpeedEase = EaseType::Linear, FallingScaleEase = EaseType::Linear;
    // These have no initial value here, so they start as the default constructor of Vec2 leaves
    // them.
    Engine::Vec2 DeformDownScale, DeformUpScale;

    // A swap, a match, a blast
    float MatchHittingPeriod = 0, CellsGlowPower = 0, CellsGlowDuration = 0, SwapDuration = 0, ChipDestroyDuration = 0;
    EaseType CellsGlowEase = EaseType::Linear;

    // Goals: what is collected flies to the panel
    EaseType ChipCollectEase = EaseType::Linear;
    float ChipCollectCellOffset = 0, ChipCollectDuration = 0, ChipCollectDelay = 0, TaskFlyEffectDuration = 0;

    // Help
    float HintDelay = 0, ShuffleDurationMin = 0, ShuffleDurationMax = 0, ShuffleAngleFrom = 0, ShuffleAngleTo = 0,
          ShuffleScale = 0;
    EaseType ShuffleEase = EaseType::Linear;
    // None until set, like the zeros around it.
    HelpType Help = HelpType::None;

    // Boosters, and the last blast
    float LastBlastMaxProc = 0, BonusChipCreateDuration = 0, LastBlastCreatingDelay = 0, ShovelDuration = 0,
          RakeSoundDelay = 0, GloveAppearDuration = 0, GloveDuration = 0, GloveChipScale = 0,
          BonusChipCreateByAdsDuration = 0;

    // Names each field declared above, eases, scales and Help included. The macro knows only what
    // is passed to it, so a field that is added, renamed or removed above has to be changed in
    // this list too. The order here follows the use of the values rather than their declarations,
    // which are grouped by type.
    TIMINGS(SpeedDuration, SpeedEase, FallingScaleOffset, FallingScaleDuration, FallingScaleEase, DeformKoeffMin,
        DeformKoeffMax, DeformDownDuration, DeformDownDY, DeformDownScale, DeformUpDuration, DeformUpDY, DeformUpScale,
        DeformEndDuration, DelayMin, DelayMax, SpeedMin, SpeedMax, MatchHittingPeriod, CellsGlowPower,
        CellsGlowDuration, CellsGlowEase, SwapDuration, ChipDestroyDuration, ChipCollectEase, ChipCollectCellOffset,
        ChipCollectDuration, ChipCollectDelay, TaskFlyEffectDuration, HintDelay, ShuffleDurationMin, ShuffleDurationMax,
        ShuffleEase, ShuffleAngleFrom, ShuffleAngleTo, ShuffleScale, Help, LastBlastMaxProc, BonusChipCreateDuration,
        LastBlastCreatingDelay, ShovelDuration, RakeSoundDelay, GloveAppearDuration, GloveDuration, GloveChipScale,
        BonusChipCreateByAdsDuration)
};

/// The board's timings, eases and tuning: "FieldSettings" in settings/board/field.json. Times are seconds, Fps frames a
/// second, offsets cells. Each kind of item declares its own.
struct FieldSettings : TimingsOf<BoardTimings, AltarTimings, BeetTimings, BombTimings, LightTimings, BoxTimings,
                           ButterflyTimings, CandyTimings, CarpetsTimings, CaterpillarTimings, CoconutTimings,
                           CocoonTimings, DragonTimings, FirefliesTimings, FlowersTimings, IceTimings, KeyTimings,
                           LiftTimings, LoachTimings, LumpTimings, SandTimings, ShellBoxTimings, SimpleChipTimings,
                           SnailTimings, SoapBubbleTimings, SpinnerTimings, StoneTimings, SunTimings> {
    /// The longest step of a fall: nine tenths of a cell at full speed.
    float DtMax() const { return 1.152f / SpeedMax; }
    /// Until what has found no free cell looks for one again.
    float RetryDelay() const { return LumpCreateStoneDelay * .5f; }
};

}  // namespace Games
