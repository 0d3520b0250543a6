#include "engine/Json.h"

using namespace Engine;

TEST(JsonTests, ReadsAllThatIsSound) {
    const Json json = Json::Parse(
        "\xEF\xBB\xBF {\"a\": [1, -20, 0.5e+1, true, false, null, {}],\r\n\t\"b\": "
        "\"\\u00e9\\ud83d\\ude00\\n\\\"\\\\ж\","
        " \"c\": 9223372036854775808, \"a2\": [], \"c\": 7} ");
    EXPECT_EQ(json.Dump(), "{\"a\":[1,-20,5.0,true,false,null,{}],\"b\":\"é😀\\n\\\"\\\\ж\",\"c\":7,\"a2\":[]}");
    EXPECT_TRUE(json["a"][0].IsInt() && !json["a"][2].IsInt());
    EXPECT_EQ(Json::Parse("9223372036854775808").Double(), 9223372036854775808.);
    EXPECT_TRUE(Json::Parse(std::string(200, '[') + std::string(200, ']')).IsArray());
}

TEST(JsonTests, RefusesTheRestAndTellsWhere) {
    for (const char* text : {"", "{", "[1,]", "[1 2]", "{\"a\":1,}", "{\"a\" 1}", "{a:1}", "01", "1.", "1e", "-", "+1",
             "1e999", "nul", "truer", "[] []", "\"", "\"\n\"", "\"\\x\"", "\"\\u12g4\"", "\"\\ud800\"", "\"\\ude00\"",
             "\"\\ud800\\u0041\"", "\"\x80\"", "\"\xc0\xaf\"", "\"\xed\xa0\x80\"", "\"\xf4\x90\x80\x80\"",
             "\"\xe2\x82"}) {
        std::string error;
        EXPECT_TRUE(Json::Parse(text, &error).IsNull()) << text;
        EXPECT_TRUE(error.starts_with("line 1: ")) << text << ": " << error;
    }
    std::string error;
    Json::Parse("{\n\"a\": 1,\n\"b\" 2}", &error);
    EXPECT_EQ(error, "line 3: a colon is missing");
    Json::Parse(std::string(100000, '['), &error);
    EXPECT_EQ(error, "line 1: nested too deep");
    Json::Parse("[1, 2]", &error, 5);
    EXPECT_EQ(error, "line 1: too large");
}
