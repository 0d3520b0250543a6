#pragma once
#include "core/HelpType.h"
#include "engine/Fields.h"
#include "foundation/tweens/EaseFunctions.h"
#include "match3/board/Curve.h"

namespace Games {

/// How chips near a blast are pushed away. The curves run over the distance (0 at the centre, 1 at the radius), Offset
/// over time.
struct ChipDeformByBlowSettings {
    float Radius = 0;  // in cells
    Curve Delay, Duration, Strength, Offset;
    // Of one push:
    float RadiusProgress = 0;
    Engine::Vec3 PosStarted;
    void Describe(Engine::Fields& f);
};

/// The flight of candies and beets from their generator.
struct CandyMoveEffectData {
    float KoefDurationMin = 1, KoefDurationMax = 1, Acceleration = 0, DelayAcceleration = 0, DurationFly = 0;
    float ScaleMin = 1, ScaleBetween = 1, ScaleMax = 1, DurationMinToBetween = 0, DurationBetweenToMax = 0,
          DurationMaxToBase = 0;
    float DurationRotation1 = 0, DurationRotation2 = 0, SpeedRotation1 = 0, SpeedRotation2 = 0;
    void Describe(Engine::Fields& f);
};

/// The waves of pools.
struct WaveSpawnerData {
    float FrequancyMin = 0, FrequancyMax = 0;  // a second for each cell
    float LifeTimeMin = 0, LifeTimeMax = 0, SizeScaleMin = 1, SizeScaleMax = 1;
    float MaxKoef = 0;  // a second at most
    Engine::Vec2 Offset;
    void Describe(Engine::Fields& f);
};

/// The board's timings, eases and tuning: "FieldSettings" in settings/board/field.json. Times are seconds, Fps frames a
/// second, offsets cells.
struct FieldSettings {
    float MatchHittingPeriod = 0;

    EaseType ChipCollectEase = EaseType::Linear;
    float ChipCollectCellOffset = 0;

    float ChipCollectDuration = 0;

    bool DebugMarkedCells = false;

    float SpeedDuration = 0, FallingScaleOffset = 0, FallingScaleDuration = 0, DeformKoeffMin = 0, DeformKoeffMax = 0,
          DeformDownDuration = 0, DeformDownDY = 0, DeformUpDuration = 0, DeformUpDY = 0, DeformEndDuration = 0;
    EaseType SpeedEase = EaseType::Linear, FallingScaleEase = EaseType::Linear;
    Engine::Vec2 DeformDownScale, DeformUpScale;

    float DelayMin = 0, DelayMax = 0;

    float SpeedMin = 0, SpeedMax = 0;

    float CellsGlowPower = 0, CellsGlowDuration = 0;
    EaseType CellsGlowEase = EaseType::Linear;

    float CoconutUpdateDuration = 0, CoconutLockFallerDuration = 0;

    float CoconutTapDuration = 0;

    float SwapDuration = 0;

    float MatchBonusMovingDuration = 0;

    float HintDelay = 0, ShuffleDurationMin = 0, ShuffleDurationMax = 0, ShuffleAngleFrom = 0, ShuffleAngleTo = 0,
          ShuffleScale = 0;
    EaseType ShuffleEase = EaseType::Linear;

    float LastBlastMaxProc = 0;

    float BonusChipCreateDuration = 0;

    float LastBlastCreatingDelay = 0;

    HelpType Help = HelpType::None;

    float ChipDestroyDuration = 0;

    float ShovelDuration = 0, RakeSoundDelay = 0, GloveAppearDuration = 0, GloveDuration = 0, GloveChipScale = 0;

    bool LightBlockFallingV = false, LightBlockFallingH = false;

    float LumpCreateStoneDelay = 0;

    float BonusChipCreateByAdsDuration = 0;

    float MatchBonusScaleMin = 0, MatchBonusScaleMax = 0, MatchBonusScaleToMaxDuration = 0,
          MatchBonusScaleToNormalDuration = 0;
    EaseType MatchBonusScaleEaseToMax = EaseType::Linear, MatchBonusScaleEaseToNormal = EaseType::Linear;

    float BombBetweenCellsDelay = 0, BombShakeDuration = 0, BombShakeStrength = 0, BombAppearDuration = 0,
          BombIdleDurationMin = 0, BombIdleDurationMax = 0, BombPrepareBlowDuration = 0, BombBombShakeDuration = 0,
          BombBombShakeStrength = 0;
    ChipDeformByBlowSettings BombBombReact;

    ChipDeformByBlowSettings BombReact;

    float LightAppearDuration = 0;
    ChipDeformByBlowSettings LightReact;

    float LightFlyCellDuration = 0;

    float SunAppearDuration = 0, SunFlyDurationMin = 0, SunFlyDurationMax = 0, SunFlyDelay = 0,
          SunShakeChipsStrength = 0, SunHitChipsDelay = 0, SunHitBonusesDelay = 0, SunHitBonusesDelayBetween = 0;
    EaseType SunFlyEase = EaseType::Linear;

    float SunsUnionBetweenCellsDelay = 0;

    float BUnionDuration = 0, BUnionScaleNormal = 0, BUnionScaleOver = 0, BUnionScaleUnder = 0,
          BUnionShadowAlphaMin = 0, BUnionShadowAlphaMax = 0;
    EaseType BUnionEase = EaseType::Linear;
    Engine::Vec2 BUnionShadowOffsetMin, BUnionShadowOffsetMax;

    float SpinnerScaleMin = 0, SpinnerScaleMax = 0;

    float CandyGeneratorTapDuration = 0, CandyGeneratorHitDuration = 0, CandyGeneratorFallingDelay = 0,
          CandyGeneratorAbortDelay = 0;
    Games::CandyMoveEffectData CandyMoveEffectData;

    float SpinnerLockFallingDuration = 0, SpinnerUpdateTargetsPeriod = 0, SpinnerUpdateDepthPeriod = 0;
    ChipDeformByBlowSettings SpinnerReact;

    float SpinnerAppearDuration = 0, SpinnerFlyStartDuration = 0, SpinnerFlyDurationMin = 0, SpinnerFlyDurationMax = 0,
          SpinnerScaleDurationIn = 0, SpinnerScaleDurationOut = 0, SpinnerUpdateSmoothing = 0,
          SpinnerFlyBezierMiddlePos = 0, SpinnerFlyBezierBeginOffset = 0, SpinnerFlyBezierMiddleOffset = 0,
          SpinnerFlyBezierEndOffset = 0, SpinnerFlyParticlesLifeTime = 0;
    bool SpinnerFlyBezierRandomXRevert = false;
    EaseType SpinnerFlyBezierBeginToMiddleEase = EaseType::Linear, SpinnerFlyBezierMiddleToEndEase = EaseType::Linear;

    int BoxSwfAnimsFps = 0, BoxSpinnersHitFps = 0, BoxSpinnersTapFps = 0;
    float BoxLockFallingDuration = 0, BoxSpinnersHit1ParticlesDelay = 0, BoxSpinnersHit2ParticlesDelay = 0,
          BoxSpinnersHit3ParticlesDelay = 0, BoxSpinnersHit4ParticlesDelay = 0, BoxSpinnersFirstShootDelay = 0,
          BoxSpinnersShootFallLockDuration = 0;

    float ButterflyGroundDestroyDuration = 0, ButterflyFlyOffset = 0, ButterflyFlyDuration = 0,
          ButterflyFlyMaxRandomDelay = 0, ButterflyFlyParticlesDelay = 0, ButterflyFlyParticlesLifeTime = 0;
    EaseType ButterflyFlyUpEase = EaseType::Linear, ButterflyFlyBottomEase = EaseType::Linear;
    bool ButterflyFlyRandom = false;

    float PoolDelayFalling = 0;

    float PoolDestroyDuration = 0;

    Games::WaveSpawnerData WaveSpawnerData;
    float PoolTapDelay = 0, PoolTapDuration = 0;

    float CaterpillarIdleDuration = 0, CaterpillarTapDuration = 0, CaterpillarBlinkDuration = 0,
          CaterpillarBlinkDelayMin = 0, CaterpillarBlinkDelayMax = 0;
    bool CaterpillarBlockFallingV = false, CaterpillarBlockFallingH = false;

    float ChipCollectDelay = 0;

    float BeetGeneratorTapDuration = 0, BeetGeneratorHitDuration = 0, BeetGeneratorLastHitDuration = 0,
          BeetGeneratorDisappearDuration = 0;
    Games::CandyMoveEffectData BeetMoveEffectData;

    float ShellBoxDestroyDuration = 0, ShellBoxDissapearDelay = 0;

    float TaskFlyEffectDuration = 0;

    float CocoonCreateDelay = 0;

    float AltarEffectDelay1 = 0, AltarEffectDelay2 = 0, CocoonCreateDuration = 0, DragonTapDuration = 0,
          DragonDestroyDuration = 0, DragonHitDuration = 0, DragonSmokeDuration = 0, DragonSmokeDelay = 0,
          DragonFallLockDuration = 0, FireflyBasketShadowChangeDuration = 0, FireflyBasketShadowDisappearDuration = 0,
          FireflyBasketDestroyDuration = 0, FireflyBasketDestroyDelay = 0, FireflyBasketDestroyParticlesDelay = 0,
          FireflyNoTaskDisappearDuration = 0, FireflyHitOrTapAnimDelay = 0, FireflyFlyDuration = 0, FireflyFlyDelay = 0,
          FireflyFlyParticlesLifeTime = 0, FireflyFlyBezierMiddlePos = 0, FireflyFlyBezierBeginOffset = 0,
          FireflyFlyBezierMiddleOffset = 0, FireflyFlyBezierEndOffset = 0, FireflyFlyParticlesDelay = 0,
          FireflyFlyMaxRandomDelay = 0, FlowersLockFallingDuration = 0, FlowersDestroyDelay = 0,
          FlowerFlyEffectDelay = 0, FlowersDestroyDuration = 0, FlowerBlowEffectDelay = 0, FlowerMinTapDelay = 0,
          FlowerMaxTapDelay = 0, IceUpdateDuration = 0, IceDestroyDuration = 0, KeyAnimsDelayMin = 0,
          KeyAnimsDelayMax = 0, LiftNormalDuration = 0, LiftSnakeCellDuration = 0, LiftSwitchOffDuration = 0,
          LoachGrowDuration = 0, LoachActiveDuration = 0, LumpLockFallingDuration = 0, LumpMatchDuration = 0,
          LumpDestroyDuration = 0, LumpIdleDelayMin = 0, LumpIdleDelayMax = 0, MatchSimpleScale = 0,
          MatchSimpleScaleDuration = 0, MatchSimpleParticlesDelay = 0, MatchSimpleLockFallingDuration = 0,
          MatchBonusLockFallingDuration = 0, SandUpdateDuration = 0, SandCreatorLockFallingDuration = 0,
          VortexAnimationDuration = 0, SpriteChangeDelayForVortex = 0, SandCreatorFirstSandDelay = 0,
          SandCreatorSecondSandDelay = 0, SandCreatorDestroyParticlesDelay = 0, SandCreatorCreateSandParticlesDelay = 0,
          SandCreatorDestroyViewDelay = 0, SandCreatorDestroyDelay = 0, SandCreatorDropDelay = 0,
          ShellBoxLockFallingDuration = 0, SnailBetweenPetardsDelay = 0, PetardSpeed = 0, PetardTurnDuration = 0,
          PetardFirstTargetDelay = 0, SnailIdleDelayMin = 0, SnailIdleDelayMax = 0, SoapBubbleDestroyDuration = 0,
          SoapBubbleMovingDelay = 0, SoapBubbleMovingDuration = 0, SoapBubbleIdleDurationMin = 0,
          SoapBubbleIdleDurationMax = 0, DeformDownDurationStone = 0, DeformUpDurationStone = 0,
          DeformEndDurationStone = 0;
    EaseType FireflyBasketDestroyEase = EaseType::Linear, FireflyNoTaskDisappearEase = EaseType::Linear,
             FireflyHitOrTapAnimDelayEase = EaseType::Linear, FireflyFlyBezierBeginToMiddleEase = EaseType::Linear,
             FireflyFlyBezierMiddleToEndEase = EaseType::Linear, MatchBonusMovingEase = EaseType::Linear;
    bool FireflyTapParticles = false, FireflySwitchColorParticles = false, FireflyFlyBezierRandomYRevert = false;
    int SandJarHitFps = 0;
    Engine::Vec2 DeformDownScaleStone, DeformUpScaleStone;

    float TimeScale = 0, DelayShadowAppearsOnButton = 0, BoxColoredLockFallingDuration = 0, PetardTurnSpeed = 0,
          PetardTurnSpeedMax = 0, SpinnerBonusIconScale = 0;
    bool ChipsDebugShadow = false, SpinnerDebug = false;
    ColorizingType Colorizing = ColorizingType::None;

    /// The longest step of a fall: nine tenths of a cell at full speed.
    float DtMax() const { return 1.152f / SpeedMax; }
    void Describe(Engine::Fields& f);
};

}  // namespace Games
