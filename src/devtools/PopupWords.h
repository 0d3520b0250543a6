#pragma once

namespace Games {

/// Scripts can open the popups of a level at any time: {"do":"popup","name":"LevelWinPopup", "coins": 120}. Its answer
/// to the caller is read with {"do":"state","of":"popup"}.
class PopupWords {
public:
    static void Add();
};

}  // namespace Games
