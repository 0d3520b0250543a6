#pragma once

namespace Games {

/// The panels of the home screen that rewards fly to.
enum class HomeScreenPanelsName { Lives, Coins, Gems, PickingRubies, BtnPlay };

}  // namespace Games
