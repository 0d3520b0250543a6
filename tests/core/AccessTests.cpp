/*
 * Checks how JSON conditions are turned into access objects and what those objects answer for a
 * known player state. Each test first puts values into the managers behind Game, then parses
 * conditions with Access::TryCreate and asks IsEnabled, or searches the resulting tree. Faulty
 * conditions are compared with the messages gathered in errors, while a few malformed ones must
 * throw instead. Campaigns uses the same conditions to decide availability, and the last test runs
 * the parser over the JSON files under assets/settings. The clock has to be set before anything
 * that depends on time.
 */
#include "core/ABCampaignsManager.h"
#include "core/GameTest.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "core/access/AccessFactory.h"
#include "core/access/AccessKinds.h"
#include "engine/Recording.h"
#include "foundation/resources/Res.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AccessWealth.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"
#include <filesystem>

using namespace Games;
using Engine::Json;

namespace {

class AccessTests : public GameTest {
protected:
    // With TZ at UTC, local time and UTC agree, so a fixed second gives the same weekday and hour
    // on every machine, whichever of the two a condition reads. The base SetUp runs first because
    // the clock started here belongs to the game it prepares.
    void SetUp() override {
        GameTest::SetUp();
        setenv("TZ", "UTC", 1);
        // The C library may keep using the old zone until tzset makes it read TZ again.
        tzset();
        Game::ServerTime->Start();
    }
};

constexpr std::int64_t Noon = 1767225600 + 12 * 3600;  // Thursday, 1 January 2026

// Builds one player state and checks each condition against it twice, with a yes row and a no row.
// Many pairs sit on both sides of a boundary, so a Min or Max that stopped being inclusive would
// show: 100 coins pass Min 100 with Max 100, yet fail Min 101.
TEST_F(AccessTests, EveryKind) {
    Engine::Time::SetUtc(Noon);
    // SetUp has already started the clock at another moment, and moving the device clock alone
    // does not move server time. Starting again makes it take Noon.
    Game::ServerTime->Start();
    Game::Coins->SetCount(100);
    Game::Gems->SetCount(7);
    Game::Lives->ReadSettings(R"({"MaxCount": 5, "RecoverDuration": 1800})");
    Game::Lives->SetCount(3);
    Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 15}]})");
    // The groups just read have to be chosen before progress is counted against them. With 15
    // levels in total and 12 completed, 3 are left, which passes LevelsLeft Min 1 and fails Max 0.
    Game::Levels->ChooseSettings();
    Game::Levels->SetNumCompleted(12);
    Game::Player->SessionNum = 4;
    // One second short of two days: 172799 seconds hold only one whole day, so DaysSinceInstall is
    // 1 and Min 2 fails. Without the added second it would be exactly 2.
    Game::Player->InstallTime = Noon - 2 * 86400 + 1;
    Game::Player->IsNewUser = true;
    Game::Boosters->Add(BoosterId::Glove, 3);
    // Three gloves minus one leaves 2 for the BoosterBalance row, and the use counter becomes 1
    // for the BoosterNumUsed rows.
    Game::Boosters->UseOne(BoosterId::Glove, 99);
    Game::PrestartBoosters->Add(PrestartBoosterId::Sun, 3);
    // The rows with Min 600 and Min 601 need exactly 600 seconds left, so no time may pass between
    // this call and the checks.
    Game::PrestartBoosters->AddInfin(PrestartBoosterId::Bomb, 600);
    Game::Timestamps->Set(TimestampId::DisplayRatingPopup);
    Game::Tutorial->SetShowed(5);
    Game::AbCampaigns->SetGroup(ABCampaignId::M3Help, 2);
    // Group 0 still counts as taking part: ABCampaignActive holds for 22. Campaign 23 gets no
    // group at all, and asking whether its group is 0 must give no, so absent and 0 are different
    // states.
    Game::AbCampaigns->SetGroup(22, 0);

    // The bounds are built from the current version code, so Min version passes and Min version +
    // 1 fails whatever the build number is.
    const int version = Game::AndroidBundleVersionCode;
    struct {
        std::string yes, no;
    } cases[] = {
        {R"("Type": "True")", R"("Type": "False")"},
        {R"("Type": "And", "Children": [{"Type": "True"}, {"Type": "1"}])",
            R"("Type": "And", "Children": [{"Type": "True"}, {"Type": "False"}])"},
        {R"("Type": "Or", "Children": [{"Type": "False"}, {"Type": "True"}])",
            R"("Type": "Or", "Children": [{"Type": "False"}])"},
        {R"("Type": "Not", "Children": [{"Type": "True"}, {"Type": "False"}])",
            R"("Type": "Not", "Children": [{"Type": "True"}, {"Type": "True"}])"},
        {R"("Type": "Not", "Children": [{"Type": "UnityEditor"}])", R"("Type": "UnityEditor")"},
        {R"("Type": "ABCampaignActive", "Id": "22")", R"("Type": "ABCampaignActive", "Id": "23")"},
        {R"("Type": "ABCampaignNotActive", "Id": "23")", R"("Type": "ABCampaignNotActive", "Id": "21")"},
        {R"("Type": "ABCampaignGroup", "Id": "21", "Value": "2")",
            R"("Type": "ABCampaignGroup", "Id": "23", "Value": "0")"},
        {R"("Type": "Android")", R"("Type": "AndroidApiLevel", "Max": "1")"},
        {Engine::Format(R"("Type": "AppVersionCode", "Min": {0})", version),
            Engine::Format(R"("Type": "AppVersionCode", "Min": {0})", version + 1)},
        {R"("Type": "BoosterBalance", "Id": "glove", "Min": "2")",
            R"("Type": "BoosterBalance", "Id": "Rake", "Min": "1")"},
        {R"("Type": "BoosterNumUsed", "Id": "4", "Min": "1")", R"("Type": "BoosterNumUsed", "Id": "4", "Max": "0")"},
        {R"("Type": "CoinsBalance", "Min": "100", "Max": "100")", R"("Type": "CoinsBalance", "Min": "101")"},
        {R"("Type": "CurrentLocation", "Value": "None")", R"("Type": "CurrentLocation", "Id": "5")"},
        {R"("Type": "DaysSinceInstall", "Min": 1, "Max": 1)", R"("Type": "DaysSinceInstall", "Min": "2")"},
        {R"("Type": "DayOfWeek", "Value": "Friday, Thursday")", R"("Type": "DayOfWeek", "Value": "Monday, Friday")"},
        {R"("Type": "NowInTimeInterval", "Duration": "54000", "Delay": "32400")",
            R"("Type": "NowInTimeInterval", "Duration": "3600", "Delay": "82800")"},
        {R"("Type": "NowInTimeInterval", "Duration": "60", "Delay": "60", "Value": "0")",
            R"("Type": "NowInTimeInterval", "Duration": "10", "Delay": "50", "Value": "30")"},
        {R"("Type": "GemsBalance", "Max": "7")", R"("Type": "GemsBalance", "Max": "6")"},
        {R"("Type": "LevelsLeft", "Min": "1")", R"("Type": "LevelsLeft", "Max": "0")"},
        {R"("Type": "levelscompleted", "Min": "12")", R"("Type": "LevelsCompleted", "Min": "13")"},
        {R"("Type": "LivesBalance", "Min": "3")", R"("Type": "LivesBalance", "Min": "4")"},
        {R"("Type": "LivesInfinNotActive")", R"("Type": "LivesInfinActive")"},
        {R"("Type": "YarEventNotActive", "Value": "PickingRubies")",
            R"("Type": "YarEventActive", "Value": "PickingRubies.3")"},
        {R"("Type": "YarEventDelayBetweenStart", "Value": "PickingRubies.3", "Min": "99")", R"("Type": "False")"},
        {R"("Type": "YarEventDelayBetweenEnd", "Value": "PickingRubies.3", "Min": "99")", R"("Type": "False")"},
        {R"("Type": "NewUser", "Value": "true")", R"("Type": "NewUser", "Value": "True")"},
        {R"("Type": "NewUser", "Value": "1")", R"("Type": "NewUser", "Value": "2")"},
        {R"("Type": "PreBoosterBalance", "Id": "Sun", "Max": "3")",
            R"("Type": "PreBoosterBalance", "Id": "Sun", "Max": "2")"},
        {R"("Type": "PreBoosterInfinActive", "Id": "Bomb")", R"("Type": "PreBoosterInfinActive", "Id": "Light")"},
        {R"("Type": "PreBoosterInfinNotActive", "Id": "Light")", R"("Type": "PreBoosterInfinNotActive", "Id": "Bomb")"},
        {R"("Type": "PreBoosterInfinSecsLeft", "Id": "Bomb", "Min": "600")",
            R"("Type": "PreBoosterInfinSecsLeft", "Id": "Bomb", "Min": "601")"},
        {R"("Type": "ResPreloadGroup")", R"("Type": "SessionLevelPlayed")"},
        {R"("Type": "SessionNum", "Min": "4")", R"("Type": "SessionNum", "Max": "3")"},
        {R"("Type": "HasTimestamp", "Id": "DisplayRatingPopup")", R"("Type": "HasTimestamp", "Id": "13")"},
        {R"("Type": "NotHasTimestamp", "Id": "RateFromRatingPopup")", R"("Type": "NotHasTimestamp", "Id": "12")"},
        {R"("Type": "TutorialShowed", "Id": "5")", R"("Type": "TutorialShowed", "Id": "6")"},
        {R"("Type": "TutorialNotShowed", "Id": "6")", R"("Type": "TutorialNotShowed", "Id": "5")"},
        {R"("Type": "Random", "Id": "10", "Value": "1")", R"("Type": "Random", "Id": "10", "Min": "1")"},
        {R"("Type": "Random", "Id": "10", "Min": "1", "Max": "9")", R"("Type": "Random", "Id": "0", "Value": "1")"},
        {R"("Type": "VideoAdvertiseLevelUse", "Id": "Match3Hand", "Max": "0")",
            R"("Type": "VideoAdvertiseLevelUse", "Id": "Match3Hand", "Min": "1")"},
        {R"("Type": "VideoAdvertiseStatus", "Value": "Available")",
            R"("Type": "VideoAdvertiseStatus", "Id": "purchased")"},
        {R"("Type": "VideoAdvertiseNotStatus", "Value": "Purchased")",
            R"("Type": "VideoAdvertiseNotStatus", "Id": "0")"},
    };
    // Value 0 is left out. A newly added AccessType without a class fails here by name, even if
    // nobody wrote a row for it.
    for (int i = 1; i < Engine::EnumCount<AccessType>; i++)
        EXPECT_TRUE(AccessKinds::Create(AccessType(i))) << Engine::EnumName(AccessType(i)) << " has no class";
    // The table leaves out the outer braces, which are added when parsing. Some rows fix less
    // obvious rules: Not denies all its children taken together, so True with False gives yes;
    // type names ignore case, but NewUser takes "true" and not "True"; an interval of 54000
    // seconds after a delay of 32400 runs from 9:00 to midnight and holds noon.
    for (auto& c : cases)
        for (bool expected : {true, false}) {
            const std::string& text = expected ? c.yes : c.no;
            auto access = Access::TryCreate(Json::Parse("{" + text + "}"));
            // ASSERT leaves the test at once, since the next check dereferences access.
            ASSERT_TRUE(access) << text;
            EXPECT_EQ(access->IsEnabled(), expected) << text;
        }
    // Good conditions must also be silent: one that answers correctly but logs a complaint fails
    // here.
    EXPECT_EQ(errors, std::vector<std::string>());
}

// A condition that cannot be built gives an empty result, or the default kind when the caller
// names one. Missing and empty types are quiet, the other rows log. One bad child spoils its whole
// parent, and Not reports this under the name And.
TEST_F(AccessTests, FaultyOnesBecomeTheDefault) {
    struct {
        const char *json, *logged;
    } cases[] = {
        {"{}", ""},
        {R"({"Type": ""})", ""},
        {R"({"Type": "Moon"})", "Unknown AccessType: Moon"},
        {R"({"Type": "And"})", "Access And has NO children!"},
        {R"({"Type": "Not", "Children": [{"Type": "True"}, {"Type": "CoinsBalance", "Min": "x"}]})",
            "Access And has NOT VALID child!"},
        {R"({"Type": "BoosterBalance", "Id": "Spoon"})", "AccessBoosterBalance cant parse Id: Spoon"},
        {R"({"Type": "HasTimestamp"})", "AccessHasTimestamp cant parse Id: "},
        {R"({"Type": "YarEventActive", "Id": "7"})", "AccessYarEventActive cant parse value: 7"},
        {R"({"Type": "VideoAdvertiseStatus", "Id": "x"})", "AccessVideoAdvertiseStatus cant fields value () or id (x)"},
        {R"({"Type": "CurrentLocation", "Value": "Moon"})", "AccessCurrentLocation cant parse Value: Moon"},
    };
    for (auto& c : cases) {
        // Messages of the previous row would otherwise be taken for this one's, above all in rows
        // that expect none.
        errors.clear();
        Json json = Json::Parse(c.json);
        EXPECT_FALSE(Access::TryCreate(json)) << c.json;
        // Only the last message is compared, as a faulty child may log its own before the parent
        // does. The check comes before the calls with a default, which parse the same JSON again.
        EXPECT_EQ(errors.empty() ? "" : errors.back(), c.logged);
        EXPECT_TRUE(Access::TryCreate(json, AccessType::True)->IsEnabled());
        EXPECT_FALSE(Access::TryCreate(json, AccessType::False)->IsEnabled());
    }
    // These throw and never reach a default, so a caller has to be ready for both outcomes. In
    // "Monday," the trailing comma leaves an empty day name.
    for (const char* json :
        {R"({"Type": "None"})", R"({"Type": "9999"})", R"({"Type": "DayOfWeek", "Value": "Monday,"})",
            R"({"Type": "NowInTimeInterval", "Duration": "x", "Delay": "1"})"})
        EXPECT_THROW((void)Access::TryCreate(Json::Parse(json)), std::exception) << json;
}

TEST_F(AccessTests, FindsConditionsInATree) {
    auto access = Access::TryCreate(Json::Parse(R"({"Type": "Or", "Children": [
        {"Type": "Not", "Children": [{"Type": "LevelsCompleted", "Min": "3"}]},
        {"Type": "LevelsCompleted", "Min": "7"}, {"Type": "NotHasTimestamp", "Id": "12"}]})"));
    ASSERT_TRUE(access);
    // The search goes depth first: the condition with Min 3 lies inside Not, yet comes before its
    // parent's sibling with Min 7.
    EXPECT_EQ(access->FindFirst<AccessLevelsCompleted>()->Min, 3);
    EXPECT_EQ(access->Find<AccessLevelsCompleted>().size(), 2u);
    EXPECT_EQ(access->FindFirst<AccessNotHasTimestamp>()->Id, TimestampId::DisplayRatingPopup);
    // The tree holds only the NotHasTimestamp condition, so a search for AccessHasTimestamp finds
    // the negated kind too. Code that looks for the plain kind must allow for that.
    EXPECT_TRUE(access->FindFirst<AccessHasTimestamp>());
    EXPECT_FALSE(access->FindFirst<AccessNewUser>());
}

TEST_F(AccessTests, Campaigns) {
    bool inited = false;
    Game::AbCampaigns->OnInited.Add([&](bool good) { inited = good; });
    // The clock stands at 1767225600, and the windows differ from it by a second. Start is
    // inclusive and Finish exclusive: campaign 1 starts at this very second and is available,
    // campaign 4 finishes at it and is over. The file and the listener must both be in place
    // before Init.
    Res::TextFiles->Add("abcampaigns_settings", R"({"List": [
        {"Id": 1, "Start": 1767225600, "Finish": 1767225601, "Enabled": true, "Access": {"Type": "True"}, "Groups": [{"Id": 2}]},
        {"Id": 2, "Start": 1767225600, "Finish": 1767225601, "Enabled": true},
        {"Id": 3, "Start": 1767225601, "Finish": 1767225602, "Enabled": true, "Access": {"Type": "True"}},
        {"Id": 4, "Start": 1767225599, "Finish": 1767225600, "Enabled": true, "Access": {"Type": "True"}},
        {"Id": 6, "Start": 1767225600, "Finish": 1767225601, "Enabled": false, "Access": {"Type": "True"}}]})");
    Game::AbCampaigns->Init();
    EXPECT_TRUE(inited);
    EXPECT_TRUE(Game::AbCampaigns->GetSettings(1)->IsAvailable());
    EXPECT_FALSE(Game::AbCampaigns->GetSettings(2)->IsAvailable());  // no condition
    EXPECT_FALSE(Game::AbCampaigns->GetSettings(3)->IsAvailable());  // tomorrow
    EXPECT_FALSE(Game::AbCampaigns->GetSettings(4)->IsAvailable());  // over
    EXPECT_FALSE(Game::AbCampaigns->GetSettings(5));
    EXPECT_FALSE(Game::AbCampaigns->GetSettings(6)->IsAvailable());  // switched off

    Game::AbCampaigns->SetGroup(ABCampaignId::M3Help, 2);
    EXPECT_EQ(Game::AbCampaigns->GetStates()["21"]["group"].Dump(), "2");
    // States are kept apart from settings: campaign 5 has no settings, and its state is null, but
    // it exists once its key has been read.
    Game::AbCampaigns->ReadStates(Json::Parse(R"({"5": null, "6": {"group": 3}})"));
    EXPECT_TRUE(Game::AbCampaigns->ExistsCampaign(5));
    EXPECT_EQ(Game::AbCampaigns->GetGroup(6), 3);
}

// Every condition that any shipped file holds can be read.
TEST_F(AccessTests, ShippedSettingsHoldGoodConditions) {
    // A struct rather than a lambda, because it calls itself for nested values and carries the
    // file name for the failure message.
    struct Walk {
        std::string file;
        void operator()(const Json& json) {
            for (const auto& [name, value] : json.Entries()) {
                // Conditions are recognised by their key, so one stored under a key without
                // "Access" is passed over unless it is AboutPopup. Children in a list are checked
                // through their parent.
                bool isCondition = name.find("Access") != std::string::npos || name == "AboutPopup";
                if (isCondition && value.IsObject() && value["Type"].IsText())
                    EXPECT_TRUE(Access::TryCreate(value)) << file << ": " << name << " " << value.Dump();
                (*this)(value);
            }
            for (const Json& value : json.Items()) (*this)(value);
        }
    };
    // The path is relative to the working directory. If the folder isn't there the iterator
    // throws, so a run from the wrong place fails instead of passing with no files.
    for (const auto& entry : std::filesystem::recursive_directory_iterator("assets/settings")) {
        if (entry.path().extension() != ".json") continue;
        std::string error;
        Json json = Json::Parse(ReadFile(entry.path()), &error);
        EXPECT_EQ(error, "") << entry.path();
        Walk{entry.path()}(json);
    }
}

}  // namespace
