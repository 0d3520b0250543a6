/*
 * Checks how the system's language picks paths and number formats, how a table of texts is read,
 * and whether the shipped texts are complete. The first tests use small data written here, while
 * the last one walks the real files under assets/texts, so it must run from the folder that holds
 * assets.
 */
#include "core/GameTest.h"
#include "core/Localization.h"
#include "core/LocalizationNumbers.h"
#include "core/TextsManager.h"
#include "engine/Font.h"
#include "engine/Json.h"
#include "engine/Recording.h"
#include <filesystem>
#include <map>
#include <set>

using namespace Games;

namespace {

class TextsTests : public GameTest {};

TEST_F(TextsTests, LanguageOfTheSystem) {
    // uk and be keep the paths as they are and group digits with no-break spaces, while pl gets
    // the English files and commas. The prefix goes before the whole path of a text, but before
    // the file name of a bundle, which is asked for with a third argument.
    struct {
        const char* system;
        const char *path, *bundle, *number;
    } cases[] = {
        {"uk", "texts/a.json", "data/bundles/x", "1\u00A0234\u00A0567"},
        {"be", "texts/a.json", "data/bundles/x", "1\u00A0234\u00A0567"},
        {"pl", "localizations_en_texts/a.json", "data/bundles/localizations_en_x", "1,234,567"},
    };
    for (auto& c : cases) {
        Game::Localization->Init(Localization::Choose(c.system));
        EXPECT_EQ(Game::Localization->PreparePath("texts/a.json", true), c.path);
        EXPECT_EQ(Game::Localization->PreparePath("texts/a.json", false), "texts/a.json");
        EXPECT_EQ(Game::Localization->PreparePath("data/bundles/x", true, true), c.bundle);
        EXPECT_EQ(LocalizationNumbers::ToStringLocalized(1234567), c.number);
    }
    // Still in the language of the last case, hence the commas. -100 gets none, because the sign
    // is not counted as a digit.
    for (auto [number, text] : {std::pair(0, "0"), {-100, "-100"}, {1000, "1,000"}, {-1000, "-1,000"}})
        EXPECT_EQ(LocalizationNumbers::ToStringLocalized(number), text);
}

TEST_F(TextsTests, ReadsFiles) {
    TextsManager& texts = *Game::Texts;
    texts.Read(
        R"({"List": [{"Id": "A", "Text": "first"}, {"Id": "B"}, {"Id": "A", "Text": "again"}, {"Id": "C", "Text": "last"}]})");
    EXPECT_EQ(texts.Get("A"), "first");
    EXPECT_TRUE(texts.Has("B"));
    EXPECT_EQ(texts.Get("B") + texts.Get("C"), "last");
    ASSERT_EQ(errors.size(), 2u);
    // Errors come in the order of the list: B has no text, then A is repeated. Neither stops the
    // reading: B exists with an empty text, A keeps its first one and C is still read.
    EXPECT_TRUE(errors[0].ends_with(" B") && errors[1].ends_with(" A")) << errors[0] << "\n" << errors[1];
    EXPECT_THROW(texts.Read("{"), std::runtime_error);

    texts.Read(
        R"({"List": [{"Id": "Line1", "Text": "x"}, {"Id": "Line2", "Text": "y"}, {"Id": "Line4", "Text": "z"}]})");
    std::string lines;
    for (const std::string& line : texts.FindWithPrefixes("Line")) lines += line;
    // The search counts up from 1 and ends at the first gap: Line3 is absent, so Line4 is not
    // reached.
    EXPECT_EQ(lines, "xy");
}

TEST_F(TextsTests, EveryTextIsThereInBothLanguages) {
    namespace fs = std::filesystem;
    // Kept across the files, since an id may stand in only one of them.
    std::set<std::string> all;
    for (const auto& entry : fs::directory_iterator("assets/texts")) {
        if (!entry.is_regular_file()) continue;
        std::string name = entry.path().filename();
        std::map<std::string, std::string> languages[2];
        for (int english : {0, 1}) {
            std::string path = std::string("assets/texts/") + (english ? "en/" : "") + name, error;
            ASSERT_TRUE(fs::exists(path)) << name << " has no English file";
            auto json = Engine::Json::Parse(ReadFile(path), &error);
            ASSERT_EQ(error, "") << path;
            for (const auto& text : json["List"].Items()) {
                EXPECT_FALSE(text["Text"].Text().empty()) << path << ": " << text["Id"].Text();
                EXPECT_TRUE(Engine::Font::Knows(text["Text"].Text())) << path << ": " << text["Id"].Text();
                languages[english][text["Id"].Text()] = text["Text"].Text();
            }
        }
        for (auto& [id, text] : languages[0]) {
            EXPECT_TRUE(languages[1].contains(id)) << name << " has no English " << id;
            EXPECT_TRUE(all.insert(id).second) << name << " repeats " << id;
            // Placeholders are the same in both.
            for (char digit = '0'; digit <= '9'; digit++)
                EXPECT_EQ(text.find(std::string("{") + digit) == std::string::npos,
                    languages[1][id].find(std::string("{") + digit) == std::string::npos)
                    << id;
        }
        // The lookups above have added an empty entry for any id that English lacked, so a
        // difference here means an id that only English has.
        EXPECT_EQ(languages[0].size(), languages[1].size()) << name;
    }
}

}  // namespace
