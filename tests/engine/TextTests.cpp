/*
 * Checks how text is measured, shrunk, broken into lines and tagged, and how letters and pictures
 * get their places. Most tests make a text object in a chosen area, then compare the size it asks
 * for with the size of the lines it laid out. Expected widths mostly come from measuring other
 * words in the same font, so few numbers depend on the font itself. The last tests leave text
 * objects aside and ask the font and the styles directly.
 */
#include "engine/Assets.h"
#include "engine/Fields.h"
#include "engine/Font.h"
#include "engine/Picture.h"
#include "engine/SceneFixture.h"
#include "engine/Text.h"

using namespace Engine;

namespace {

class TextTests : public SceneFixture {
protected:
    Text* Write(std::string_view words, Vec2 area = {1000, 1000}, float size = 40) {
        auto* text = SceneObject::Create("Text", nullptr, SceneObject::Kind::Rect)->Add<Text>();
        text->GetObject().GetRect()->SetSize(area);
        text->SetSize(size);
        text->SetText(words);
        return text;
    }
    float Width(std::string_view words) { return Write(words)->GetPreferredSize().x; }
    // The widest line gives the width and the heights of the lines add up, so this is the size
    // after shrinking and wrapping, unlike the preferred size.
    static Vec2 Shown(const Text* text) {
        Vec2 all;
        for (const Text::Line& line : text->GetLines()) all = {std::max(all.x, line.width), all.y + line.height};
        return all;
    }
};

TEST_F(TextTests, IsMeasuredBeforeItIsDrawn) {
    Text* text = Write("Возьмите с собой");
    // The second measurement allows 70% of the width the words need in one line, so they must wrap
    // once and stand twice as high.
    const Vec2 one = text->GetPreferredSize(), two = text->GetPreferredSize(one.x * .7f);
    EXPECT_NEAR(one.x, 340, 60);
    EXPECT_FLOAT_EQ(two.y, one.y * 2);
    EXPECT_LT(two.x, one.x * .7f);
    EXPECT_EQ(Write("a < b\nc")->GetLines().size(), 2u);
}

TEST_F(TextTests, ShrinksToFitButStaysLegible) {
    const char* words = "Collect all the strawberries before your moves run out";
    const Vec2 full = Write(words)->GetPreferredSize();
    EXPECT_FLOAT_EQ(Shown(Write(words, {full.x + 1, 60})).x, full.x) << "there is room";
    // Each area is narrower than the whole line, so the words have to wrap or shrink. The last
    // check in the loop keeps them from shrinking too far: what is shown must cover more than half
    // of what the full size covers.
    for (const Vec2 area : {Vec2(full.x * .9f, 50), Vec2(full.x * .47f, 90), Vec2(full.x * .37f, 125)}) {
        const Vec2 shown = Shown(Write(words, area));
        EXPECT_LE(shown.x, area.x + .5f);
        EXPECT_LE(shown.y, area.y + 10) << "the last line needs no room below";
        EXPECT_GT(shown.x * shown.y, full.x * full.y * .5f);
    }
    EXPECT_FLOAT_EQ(Shown(Write("Play", {300, 10})).x, Width("Play")) << "alone in its line it may be higher";
    Text* grown = Write(words, {full.x + 1, 60});
    // Lays the text out at size 40 first, so that the next check fails if these lines were kept
    // after the size has changed.
    grown->GetLines();
    grown->SetSize(60);
    EXPECT_LE(Shown(grown).x, full.x + 1.5f) << "fits anew";
    // A single word can't wrap. Shrinking stops at three quarters, here from 40 to 30, and the
    // word then sticks out of its area.
    const Text* crowded = Write("Unbreakablestrawberries", {60, 60});
    EXPECT_NEAR(Shown(crowded).x, Width("Unbreakablestrawberries") * .75f, 1) << "too small to read";
}

TEST_F(TextTests, LinesBreakBetweenWordsAndAreOfLikeLength) {
    // Five words fit and the sixth doesn't. Filling the first line as far as possible would leave
    // "six" alone, far below 60% of the first line's width.
    const Text* text = Write("one two three four five six", {Width("one two three four five") + 5, 300});
    const auto lines = text->GetLines();
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_GT(lines[1].width, lines[0].width * .6f) << "no word stays behind alone";
    EXPECT_FLOAT_EQ(Shown(Write("first    second", {Width("second") + 2, 300})).x, Width("second"))
        << "blanks between two lines take no room in either";
    Text* price = Write("120 coins", {Width("coins") + 5, 300});
    // The area has room for "coins" but not for both words, so one line proves that the setting
    // was obeyed.
    Fields::Read(Json::Parse(R"({"Wraps": false})"), *price);
    EXPECT_EQ(price->GetLines().size(), 1u);
}

TEST_F(TextTests, TagsReachAsFarAsTheyAreOpen) {
    // The first word has half the size and the second the full one again, which makes 0.5 + 1 =
    // 1.5 widths.
    EXPECT_NEAR(Width("<size=50%>price</size>price"), Width("price") * 1.5f, .1f);
    EXPECT_NEAR(Width("<color=#FF0000>price</color>"), Width("price"), .1f);
    EXPECT_GT(Width("5 < 6 > 4"), Width("5 4")) << "signs that are no tag are text";
    EXPECT_GT(Width("<sprite=2>"), 20);
}

TEST_F(TextTests, APriceShowsWhatItIsPaidIn) {
    int width = 10;
    for (auto [number, name] : {std::pair(0, "icon_heart"), {2, "icon_coin"}, {4, "icon_gem"}, {5, "icon_infinity"}}) {
        width += 10;  // each has its own, so that they are told apart
        // Four bytes a pixel and 20 rows make width * 80 bytes. The widths run 20, 30, 40 and 50.
        Sprites::FromPicture(name, Picture{width, 20, Pixels(std::size_t(width) * 80, 200)}.ToPng());
        // At size 40 a picture is 40 * 1.12 = 44.8 high and as wide as its proportions ask. One of
        // 30 by 20 is thus 44.8 * 10 / 20 = 22.4 wider than a square, and an unknown number serves
        // as that square.
        EXPECT_NEAR(
            Width(Format("<sprite={0}>", number)), Width("<sprite=99>") + 40 * 1.12f * float(width - 20) / 20, .1f)
            << name;
    }
}

TEST_F(TextTests, TellsOfMissingLettersAndStyles) {
    EXPECT_TRUE(Font::Knows("Цена: 5,99 €\nPrice"));
    EXPECT_FALSE(Font::Knows("5 価格"));
    std::string heard;
    Log::Listen([&heard](LogLevel, const std::string& line) { heard += line; });
    TextStyle::Find("Nobody's");
    // The listener refers to a local string, so it has to be replaced before the test returns.
    Log::Listen({});
    EXPECT_NE(heard.find("Nobody's"), heard.npos);
}

// More than fit side by side on their page.
TEST_F(TextTests, EachLetterHasAPlaceOfItsOwn) {
    std::vector<Font::Glyph> letters;
    Font::Shape("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789", 0, letters);
    std::vector<Font::Picture> pictures;
    for (const Font::Glyph& letter : letters) pictures.push_back(Font::Find(letter.id));
    for (std::size_t i = 0; i < pictures.size(); i++) {
        const Rect& uv = pictures[i].uv;
        ASSERT_TRUE(pictures[i].page);
        EXPECT_TRUE(uv.Right() <= 1 && uv.Top() <= 1) << i;
        for (std::size_t j = 0; j < i; j++) {
            // Letters on different pages may share coordinates, and neighbours may touch: it takes
            // both a width and a height above zero to overlap.
            const Rect common = uv.Intersect(pictures[j].uv);
            EXPECT_FALSE(pictures[i].page == pictures[j].page && common.width > 0 && common.height > 0)
                << i << " " << j;
        }
    }
}

}  // namespace
