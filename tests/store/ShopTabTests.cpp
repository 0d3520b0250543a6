#include "locations/PlayedLevel.h"

using namespace Games;

/// The shop as a tab of the home screen.
class ShopTabTest : public LevelTest {};

TEST_F(ShopTabTest, WhoGoesOnToAnotherTabStaysThere) {
    GoHome();
    Tap("ShopPanelItem");
    ASSERT_NO_FATAL_FAILURE(Until([] { return IsOpen("ShopPopup"); }));
    Tap("CardsPanelItem");
    ASSERT_NO_FATAL_FAILURE(Until([] { return IsOpen("ComingSoonPopup"); }));
    Pass(2);
    EXPECT_TRUE(IsOpen("ComingSoonPopup"));
}
