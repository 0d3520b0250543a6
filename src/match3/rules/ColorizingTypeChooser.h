#pragma once
#include "core/HelpType.h"

namespace Games {

class Field;

/// Steers the colours of new chips along a curve: how many obstacle layers should be left after so many moves?
class ColorizingTypeChooser {
public:
    static ColorizingType ChooseByCurve(const Field& field, HelpType help);
    /// Where the curve ends.
    static int CalcTasksTo(HelpType help, int layersTotal);
    /// Layers that should be left after that part of the moves.
    static int CalcEtalon(HelpType help, int layersTotal, float done);
    static int CalcBonusesOnField(const Field& field);
};

}  // namespace Games
