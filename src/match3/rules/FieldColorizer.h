#pragma once
#include "core/HelpType.h"
#include "engine/Event.h"
#include "match3/board/FieldCells.h"

namespace Games {

class EmitterRule;
struct M3Cross;

/// Chooses the colours of new chips, and with them how hard the level is: each wave of chips is coloured at random, so
/// that nothing matches, or with a line planted.
class FieldColorizer : public FieldPart {
public:
    using FieldPart::FieldPart;

    /// Raised with each new wave.
    Engine::Event<> OnRecolorize;

    /// Colours all that has none, without a ready match but with a possible swap.
    void ColorizeAtStartLevel();
    /// Colours the chips that the fall just planned brings in.
    void Colorize();
    /// The player has moved: the next wave is the first.
    void OnStep() override { ResetCascadeNum(); }
    void ResetCascadeNum();
    void Clear() override;

    int CascadeNum() const { return cascadeNum; }
    ColorizingType FirstType() const { return firstType; }
    ColorizingType LastType() const { return lastType; }
    const EmitterRule* GetRule(int col, int row) const;

private:
    void StartWave(float now);
    ColorizingType ChooseColorizingType() const;
    void CalcColors(ColorizingType type);
    void CalcColorsSimple(ColorizingType type);
    int GetColor(ColorizingType type, int col, int row) const;
    bool TryCreateMatch(int length);
    bool TryCreateMatch(int length, int col, int row);
    bool TryCreateSwap();
    bool TryCreateSwap(const Cell* from, const Cell* to);
    void ColorizeCross(const M3Cross& cross, int col, int row, Grid<int>& grid, int color) const;

    Grid<int> colors;  // -1 takes no part, 0 has no colour yet
    Grid<int> colorsBeforeColorizing;
    Grid<int> fallerColors;
    Grid<const EmitterRule*> rules;
    int cascadeNum = 0;  // waves since the player's move
    ColorizingType firstType = ColorizingType::None, lastType = ColorizingType::None;
    float lastTime = -1000;
};

}  // namespace Games
