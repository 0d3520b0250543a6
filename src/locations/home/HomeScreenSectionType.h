/*
 * Names the home screen's tabs; the spelling also builds names of prefabs and tab objects.
 */
#pragma once

namespace Games {

enum class HomeScreenSectionType { Shop, Cards, Home, Teams, Camera };

}  // namespace Games
