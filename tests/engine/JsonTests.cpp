/*
 * Feeds Json with sound and faulty texts and checks the compact dump or the line and wording of
 * the error. The other tests cover how numbers are written and converted, the limits on depth and
 * size, and objects with very many members. Parse returns a null value on failure and fills the
 * error string if one was passed, so the tests can look at either.
 */
#include "engine/Json.h"
#include "foundation/utils/SmallJson.h"

using namespace Engine;

TEST(JsonTests, ReadsWhatIsSoundAndTellsWhereTheRestIsNot) {
    const struct {
        // These are views because one text contains a character 0: its length of 5 is given, where
        // a plain C string would end early.
        std::string_view text, expected;  // compact, or where the fault is and a word of why
    } cases[]{
        {"\xEF\xBB\xBF {\"a\": [1, -20, 0.5e+1, true, false, null, {}],\r\n\t\"b\": 1} ",
            R"({"a":[1,-20,5.0,true,false,null,{}],"b":1})"},
        {R"("\u00e9\ud83d\ude00\n\"\\\/ж\u0000\u001f")", R"("é😀\n\"\\/ж\u0000\u001f")"},
        // The last value of a name counts, at the first one's place.
        {R"({"c": {"x": 1}, "d": 2, "c": {"y": 3}})", R"({"c":{"y":3},"d":2})"},
        {"9223372036854775807", "9223372036854775807"},
        {"9223372036854775808", "9223372036854775808.0"},
        {"-9223372036854775808", "-9223372036854775808"},
        {"1e-400", "0.0"},
        {"4e-320", "4e-320"},
        {"1e999", "line 1: number overflow"},
        {"", "line 1: "},
        {"{", "line 1: syntax error"},
        {"[1,]", "line 1: syntax error"},
        {"[1 2]", "line 1: syntax error"},
        {"{a:1}", "line 1: syntax error"},
        {"{\n\"a\": 1,\n\"b\" 2}", "line 3: syntax error while parsing object separator"},
        {"[\n'x']", "line 2: syntax error while parsing value - invalid literal"},
        {"01", "line 1: "},
        {"1.", "line 1: "},
        {"+1", "line 1: "},
        {"NaN", "line 1: "},
        {"{} // more", "line 1: syntax error while parsing value - invalid literal"},
        {"[]\n[]", "line 2: syntax error while parsing value - unexpected '['"},
        {{"[]\n\0x", 5}, "line 2: a character 0"},
        {"\xEF\xBB[]", "line 1: "},
        {"\"\n\"", "line 1: syntax error while parsing value - invalid string: control character"},
        {R"("\x")", "line 1: "},
        {R"("\ud800")", "line 1: syntax error while parsing value - invalid string: surrogate"},
        {R"("\ude00")", "line 1: syntax error while parsing value - invalid string: surrogate"},
        {R"("\ud800\u0041")", "line 1: syntax error while parsing value - invalid string: surrogate"},
        {"\"\x80\"", "line 1: syntax error while parsing value - invalid string: ill-formed UTF-8"},
        {"\"\xc0\xaf\"", "line 1: syntax error while parsing value - invalid string: ill-formed UTF-8"},
        {"\"\xed\xa0\x80\"", "line 1: syntax error while parsing value - invalid string: ill-formed UTF-8"},
        {"\"\xf4\x90\x80\x80\"", "line 1: syntax error while parsing value - invalid string: ill-formed UTF-8"},
        {"\"secret", "line 1: syntax error while parsing value - invalid string: missing closing quote"},
    };
    for (const auto& [text, expected] : cases) {
        std::string error;
        const Json json = Json::Parse(text, &error);
        if (error.empty()) EXPECT_EQ(json.Dump(), expected) << text;
        else EXPECT_TRUE(json.IsNull() && error.starts_with(expected)) << text << ": " << error;
        // Errors must not quote the text they were found in, as it may hold private data.
        EXPECT_EQ(error.find("secret"), error.npos);
    }
}

TEST(JsonTests, NumbersAreWrittenAsTheyAreMeantAndReadWithinBounds) {
    // The number is written as the float it was, not as the longer 0.10000000149 that it becomes
    // when widened to double.
    EXPECT_EQ(Json(.1f).Dump(), "0.1");
    EXPECT_EQ(Json(3.).Dump(), "3.0");
    const float endless = std::numeric_limits<float>::infinity();
    // The last one added is infinity minus infinity, which is not a number. JSON has no way to
    // write any of the three, so Dump must put something readable in their place.
    EXPECT_TRUE(Json::Parse(Json::Array().Add(endless).Add(-endless).Add(endless - endless).Dump()).IsArray())
        << "a save with it could never be read again";
    // The argument is the fallback, returned when the value doesn't fit the type: 1e300 is too
    // large for float and long, and 2 to the 40th for int. A fraction is cut off, and a string is
    // not converted.
    EXPECT_EQ(Json(1e300).Float(5), 5);
    EXPECT_EQ(Json(1e300).Long(5), 5);
    EXPECT_EQ(Json(std::int64_t(1) << 40).Int(5), 5);
    EXPECT_EQ(Json(2.9).Int(), 2);
    EXPECT_EQ(Json("3").Int(5), 5);
}

TEST(JsonTests, LimitsSizeAndDepth) {
    const std::string open(200, '['), close(200, ']');
    EXPECT_TRUE(Json::Parse(open + close).IsArray());
    // The brackets are balanced, so the text is faulty by its depth of 201 alone.
    EXPECT_TRUE(Json::Parse('[' + open + close + ',' + open.substr(1) + close).IsNull());
    std::string error;
    Json::Parse("[\n\"[\\\"[\", []," + open.substr(1) + "\n[", &error);
    EXPECT_EQ(error, "line 3: nested too deep");
    // The text has six characters and the limit is five.
    Json::Parse("[1, 2]", &error, 5);
    EXPECT_EQ(error, "line 1: too large");
}

/// Time that grows with the square would take minutes here.
TEST(JsonTests, ManyMembersCostNoMoreEach) {
    constexpr int Count = 100'000;
    Json made = Json::Object();
    // Each of the 50,000 names is set twice. The second value replaces the first, so member 8 ends
    // as 50,008 and no value is below 50,000.
    for (int i = 0; i < Count; i++) made.Set("member " + std::to_string(i % (Count / 2)), i);
    const std::string text = made.Dump();
    Json read = Json::Parse(text);
    EXPECT_TRUE(read == made);
    EXPECT_EQ(Games::SmallJson::Write(read), text);
    Json copy = read;
    // Emptying the source shows that the copy keeps its own members.
    read = {};
    int found = 0;
    for (const auto& [name, value] : copy.Entries())
        found += copy[name].Int() == value.Int() && value.Int() >= Count / 2;
    EXPECT_EQ(found, Count / 2);
    EXPECT_FALSE(copy.Has("member") || copy.Find("member x"));
    // After the removal, a later member must still be found under its own name, not its
    // neighbour's.
    copy.Remove("member 7");
    EXPECT_FALSE(copy.Find("member 7"));
    EXPECT_EQ(copy["member 8"].Int(), Count / 2 + 8);
}
