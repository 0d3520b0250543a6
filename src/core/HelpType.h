#pragma once

namespace Games {

/// How a level's difficulty is steered; chosen at its start.
enum class HelpType { None, Curve, Good, Bad, Random, CurveSineOld, CurveLinear };
/// How one wave of new chips is coloured.
enum class ColorizingType { None, Random, NoMatchesHard, NoMatchesSoft, NoBonusMatches, WithMatches, WithBonusMatches };

}  // namespace Games
