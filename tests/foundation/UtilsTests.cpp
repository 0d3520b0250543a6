/*
 * Pins down the exact results of small helpers for JSON, notifications, lists, pools, hashing,
 * compression, enums, time windows, ring buffers and graphs. Most tests build their own objects;
 * the publisher tests get theirs from a fixture. Within a test the steps often build on one
 * another, so a line moved or dropped can change what later ones find. Two things reach beyond a
 * single test's objects: the numbers scripted into Random and the exception count in Log, which is
 * therefore compared with its earlier value.
 */
#include "engine/Log.h"
#include "engine/Random.h"
#include "foundation/effects/YarEffectSetters.h"
#include "foundation/utils/DictUtils.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/JsonReducer.h"
#include "foundation/utils/ListCollection.h"
#include "foundation/utils/ListUtils.h"
#include "foundation/utils/ObjectsPool.h"
#include "foundation/utils/Publisher.h"
#include "foundation/utils/QueryUtils.h"
#include "foundation/utils/Result.h"
#include "foundation/utils/SipHash.h"
#include "foundation/utils/SmallJson.h"
#include "foundation/utils/StringsCompressor.h"
#include "foundation/utils/TimeIntervalTool.h"
#include "foundation/utils/YarCircularBuffer.h"
#include "foundation/utils/YarNodes.h"
#include <ctime>
#include <gtest/gtest.h>
#include <memory>

using namespace Engine;

namespace Games {
namespace {

TEST(SmallJsonTests, FormIsFixed) {
    Json value = Json::Object();
    // Characters outside ASCII go out as UTF-16 escapes: é becomes one unit, the emoji a surrogate
    // pair, and the lone byte ff, which is not valid UTF-8, the replacement character fffd.
    value.Set("text", Json("a\"\\/\b\f\n\r\t\x01\x7f é😀\xff"));
    value.Set("big", Json(std::int64_t(9223372036854775807)));
    // Fractions get two decimals, so 1.5f is written as 1.50, while integers stay bare.
    value.Set("list", Json::Array().Add(Json(1.5f)).Add(Json(-2)).Add(Json(true)).Add(Json()).Add(Json::Object()));
    std::string text = SmallJson::Write(value);
    EXPECT_EQ(text,
        R"({"text":"a\"\\/\b\f\n\r\t\u0001\u007f \u00e9\ud83d\ude00\ufffd","big":9223372036854775807,)"
        R"("list":[1.50,-2,true,null,{}]})");
    // Parsing and writing again must give the same text. The largest 64-bit integer would break
    // this if it passed through a double, which cannot hold it exactly.
    EXPECT_EQ(SmallJson::Write(Json::Parse(text)), text);
    EXPECT_EQ(SmallJson::Write(Json(std::numeric_limits<double>::infinity())), "0.00") << "else nobody could read it";
}

// Each subscriber appends its letter to trace, so the string from Cast shows who was called and in
// what order. The publisher is declared last and thus destroyed first, while the subscribers it
// may still refer to exist.
class PublisherTests : public testing::Test {
protected:
    std::unique_ptr<Subscriber<int>> Make(char name) {
        return std::make_unique<Subscriber<int>>([this, name](int) { trace += name; });
    }
    std::string Cast() {
        trace.clear();
        publisher->CastToSubscribers(1);
        return trace;
    }
    std::string trace;
    std::unique_ptr<Subscriber<int>> a = Make('a'), b = Make('b'), c = Make('c'), d = Make('d');
    std::unique_ptr<Publisher<int>> publisher = std::make_unique<Publisher<int>>();
};

TEST_F(PublisherTests, FirstThenNewestToOldest) {
    // The second subscription of b changes nothing: a goes first, then c as the newest, then b.
    publisher->Subscribe(a.get()).Subscribe(b.get()).Subscribe(c.get()).Subscribe(b.get());
    EXPECT_EQ(Cast(), "acb");
    // The second Unsubscribe finds nothing to remove. With a gone, b does not inherit the first
    // place, which would give bdc; the new d leads instead.
    publisher->Unsubscribe(a.get()).Unsubscribe(a.get()).Subscribe(d.get());
    EXPECT_EQ(Cast(), "dcb");
    // A subscriber can leave by Destroy or by being deleted, and in both cases the next cast must
    // pass it by.
    c->Destroy();
    b.reset();
    EXPECT_EQ(Cast(), "d");
    publisher->Clear();
    EXPECT_TRUE(publisher->Empty());
    publisher->Subscribe(d.get());
    EXPECT_EQ(Cast(), "d");
}

TEST_F(PublisherTests, SubscribersMayThrowLeaveOrEndThePublisher) {
    int errors = Log::ExceptionsCount();
    Subscriber<int> thrower([](int) { throw std::runtime_error("expected by the test"); });
    std::unique_ptr<Subscriber<int>> leaver;
    leaver = std::make_unique<Subscriber<int>>([&](int) { leaver.reset(); });
    // The calls go a, c, leaver, thrower, b. The leaver deletes itself inside its own callback and
    // the thrower's exception is caught and counted once, yet b at the end of the line is still
    // reached.
    publisher->Subscribe(a.get()).Subscribe(b.get()).Subscribe(&thrower).Subscribe(leaver.get()).Subscribe(c.get());
    EXPECT_EQ(Cast(), "acb");
    EXPECT_EQ(Log::ExceptionsCount(), errors + 1);

    // As the newest, ender is called right after a and destroys the publisher in the middle of its
    // cast. The walk must end there without touching the publisher again; trace belongs to the
    // fixture and stays readable.
    Subscriber<int> ender([&](int) { publisher.reset(); });
    publisher->Subscribe(&ender);
    EXPECT_EQ(Cast(), "a");
}

TEST(ListUtilsTests, ShufflesWithAPartnerFromTheWholeRange) {
    std::vector<char> list{'a', 'b', 'c'};
    // The scripted numbers are swap partners for positions 0, 1 and 2. Starting from abc, swapping
    // 0 with 2 gives cba, 1 with 0 gives bca, and 2 with 0 gives acb. A shuffle that narrows its
    // range as it goes would end differently.
    Random::Script({2, 0, 0});
    ListUtils::Shuffle(list);
    EXPECT_EQ(list, (std::vector<char>{'a', 'c', 'b'}));
    char array[]{'a', 'b', 'c'};
    Random::Script({2, 0, 0});
    ListUtils::Shuffle(array);
    // The codes 97, 99 and 98 are a, c and b, so a plain array is shuffled just like a vector.
    EXPECT_EQ(ListUtils::ToStringBeauty(std::vector<int>(array, array + 3)), "[97, 99, 98]");
    EXPECT_EQ(ListUtils::IndexOf(list, 'b'), 2);
    EXPECT_EQ(ListUtils::IndexOf(list, 'x'), -1);
    list.clear();
    EXPECT_THROW(ListUtils::GetRandom(list), std::out_of_range);
}

TEST(ListUtilsTests, Grids) {
    Array2<int> grid(3, 4);
    grid(1, 2) = grid(2, 3) = 1;
    auto isSet = [](int v) { return v == 1; };
    // The two rectangles order their axes differently. GetRect takes the first index as x and
    // starts at 1, 2; GetBoundingRect takes the second index as x and starts at 2, 1.
    EXPECT_EQ(ListUtils::GetRect(grid, isSet), (IntRect{1, 2, 2, 2}));
    EXPECT_EQ(ListUtils::GetBoundingRect(grid, isSet), (IntRect{2, 1, 2, 2}));
    // With no cell set, the position is the grid's size, 4 by 3, and the extents are negative: 0 -
    // 4 + 1 = -3 and 0 - 3 + 1 = -2. Callers can tell an empty result by that.
    EXPECT_EQ(ListUtils::GetBoundingRect(Array2<int>(3, 4), isSet), (IntRect{4, 3, -3, -2}));
    EXPECT_EQ(ListUtils::Transpose(ListUtils::Transpose(grid)), grid);
    // Cell 1, 1 of the cut is cell 2, 3 of the grid. A height of 3 from index 2 would need five
    // columns where there are four, and is refused rather than clipped.
    EXPECT_EQ(ListUtils::Cut(grid, {1, 2, 2, 2})(1, 1), 1);
    EXPECT_THROW(ListUtils::Cut(grid, {1, 2, 2, 3}), std::runtime_error);

    Array2<int> row(1, 3);
    ListUtils::Fill(row, 7);
    row(0, 0) = 1;
    // The row 1, 7, 7 becomes a column read from the bottom up, so its first cell lands at index
    // 2. Both hold three cells, but their shapes differ, and Fill insists on matching shapes.
    auto column = ListUtils::RotateMatrix(row);
    EXPECT_EQ(column(0, 0), 7);
    EXPECT_EQ(column(2, 0), 1);
    EXPECT_THROW(ListUtils::Fill(row, column), std::out_of_range);

    std::string visited;
    auto visit = [&](int x, int y) { visited += ToText(x) + ToText(y) + " "; };
    // Neighbours come in the order x - 1, x + 1, y - 1, y + 1, without diagonals, and those
    // outside the grid are skipped. The corner therefore yields just 10 and 01.
    ListUtils::VisitNeighbors(grid, 0, 0, visit);
    ListUtils::VisitNeighbors(grid, 1, 1, visit);
    EXPECT_EQ(visited, "10 01 01 21 10 12 ");
}

TEST(ObjectsPoolTests, LastInFirstOut) {
    ObjectsPool<std::string, int*> pool;
    // Only the addresses matter, so the values stay unset. As these are stack variables, Clear
    // must drop the pointers without deleting them.
    int a, b;
    EXPECT_FALSE(pool.Has("x"));
    pool.Push("x", &a);
    pool.Push("x", &b);
    EXPECT_EQ(pool.Take("x"), &b);
    EXPECT_EQ(pool.Take("x"), &a);
    // A key whose objects have all been taken counts as absent, just like one that was never
    // pushed.
    EXPECT_FALSE(pool.Has("x"));
    pool.Push("x", &a);
    pool.Clear();
    EXPECT_FALSE(pool.Has("x"));
}

/// The published results for the key 00 01 … 0f and the messages of 0 to 63 such bytes.
TEST(SipHashTests, PublishedVectors) {
    std::string key, message, results;
    // Appending char by char keeps the leading zero byte, which a C string literal would cut off.
    for (char i = 0; i < 16; i++) key += i;
    SipHash hash(key);
    for (char length = 0; length < 64; length++) {
        // The digits are written lowest byte first, high half before low half, to match the layout
        // of the published table. A value ending in 0x31 thus begins with 31.
        for (std::uint64_t value = hash.Compute(message), i = 0; i < 8; i++, value >>= 8) {
            results += "0123456789abcdef"[value >> 4 & 15];
            results += "0123456789abcdef"[value & 15];
        }
        // The message grows after it is hashed, so the first result is for the empty message and
        // the last for 63 bytes. One SipHash serves all lengths, so Compute must carry nothing
        // over between calls.
        message += length;
    }
    EXPECT_EQ(results,
        "310e0edd47db6f72fd67dc93c539f8745a4fa9d909806c0d2d7efbd796666785b7877127e09427cf8da699cd64557618cee3fe586e46c9"
        "cb37d1018bf50002ab"
        "6224939a79f5f593b0e4a90bdf82009ef3b9dd94c5bb5d7aa7ad6b22462fb3f4fbe50e86bc8f1e75903d84c02756ea14eef27a8e90ca23"
        "f7e545be4961ca29a1"
        "db9bc2577fcc2a3f9447be2cf5e99a699cd38d96f0b3c14bbd6179a71dc96dbb98eea21af25cd6bec7673b2eb0cbf2d0883ea3e3956753"
        "93c8ce5ccd8c030ca8"
        "94af49f6c650adb8eab8858ade92e1bcf315bb5bb835d817adcf6b0763612e2fa5c91da7acaa4dde716595876650a2a628ef495c53a387"
        "ad42c341d8fa92d832"
        "ce7cf2722f512771e37859f94623f3a7381205bb1ab0e012ae97a10fd434e015b4a31508beff4d3181396229f09079024d0cf49ee5d4dc"
        "ca5c73336a76d8bf9a"
        "d0a704536ba93e0e925958fcd6420cada915c29bc8067318952b79f3bc0aa6d4f21df2e41d4535f987577519048f53a910a56cf5dfcd9a"
        "dbeb75095ccd986cd0"
        "51a9cb9ecba312e696afadfc2ce666c772fe52975a4364ee5a1645b276d592a1b274cb8ebf87870a6f9bb4203de7b381eaecb2a30b22a8"
        "7f9924a43cc1315724"
        "bd838d3aafbf8db70b1a2a3265d51aea135079a3231ce660932b2846e4d70666e1915f5cb1eca46cf325965ca16d629f575ff28e60381b"
        "e5724506eb4c328a95");
    auto sameKey = hash.Key();
    EXPECT_EQ(std::string(sameKey.begin(), sameKey.end()), key);
    // The key above has 16 bytes; one of five is rejected rather than padded.
    EXPECT_THROW(SipHash("short"), std::invalid_argument);
}

TEST(StringsCompressorTests, RoundTripAndWhatOthersPacked) {
    using namespace std::literals;
    std::string text = "Мышь 😀 " + std::string(100000, 'x');
    std::string packed = StringsCompressor::CompressString(text);
    EXPECT_TRUE(packed.starts_with("\x1f\x8b"));
    EXPECT_LT(packed.size(), 1000u);
    EXPECT_EQ(StringsCompressor::DecompressString(packed), text);
    // Two gzip streams placed end to end unpack to their joined texts, so decoding must not stop
    // at the end of the first.
    EXPECT_EQ(StringsCompressor::DecompressString(packed + StringsCompressor::CompressString("!")), text + "!");
    // Empty text stays empty in both directions, without even a gzip header.
    EXPECT_EQ(StringsCompressor::CompressString(""), "");
    EXPECT_EQ(StringsCompressor::DecompressString(""), "");

    // printf hello | gzip -n
    EXPECT_EQ(StringsCompressor::DecompressString(
                  "\x1f\x8b\x08\0\0\0\0\0\0\x03\xcb\x48\xcd\xc9\xc9\x07\0\x86\xa6\x10\x36\x05\0\0\0"s),
        "hello");
    // The input is UTF-16, low byte first, led by the byte order mark ff fe. The pair d83d de00
    // comes back as the emoji in UTF-8; the sv suffix preserves its zero byte.
    EXPECT_EQ(
        StringsCompressor::DecompressString(StringsCompressor::CompressString("\xff\xfe\x3d\xd8\x00\xde"sv)), "😀");
    // A byte that is not valid UTF-8 comes back as the replacement character, so the round trip is
    // not exact for arbitrary binary data.
    EXPECT_EQ(StringsCompressor::DecompressString(StringsCompressor::CompressString("a\xff")), "a\xef\xbf\xbd");
    EXPECT_THROW(StringsCompressor::DecompressString("no gzip"), std::runtime_error);
    // A stream cut in half must throw and not return the part already unpacked.
    EXPECT_THROW(StringsCompressor::DecompressString(packed.substr(0, packed.size() / 2)), std::runtime_error);
}

TEST(JsonReducerTests, DropsDefaults) {
    // The value 0.5 must not be taken for 0, nor the quoted text in tricky for a member. Dropping
    // the inner a empties deeper and then deep, so both vanish. The outermost last member stays
    // although it is 0, while the nested a, also last, goes together with the comma before it.
    EXPECT_EQ(JsonReducer::Reduce(R"({
    "zero": 0,
    "ten": 10,
    "half": 0.5,
    "no": false,
    "list": [],
    "text": "",
    "tricky": "\"a\": 0,",
    "empty": {
    },

    "nested": {
        "x": 1,
        "a": 0
    },
    "deep": {
        "deeper": {
            "a": 0
        }
    },
    "last": 0
})",
                  true, true),
        R"({
    "ten": 10,
    "half": 0.5,
    "tricky": "\"a\": 0,",
    "nested": {
        "x": 1
    },
    "last": 0
})");
    std::string names[]{"a"};
    // With both flags off, the zero and the empty object b stay; only a, which is listed by name,
    // is removed.
    EXPECT_EQ(JsonReducer::Reduce("{\n  \"a\": {},\n  \"b\": {\n  },\n  \"c\": 0\n}", false, false, names),
        "{\n  \"b\": {\n  },\n  \"c\": 0\n}");
}

TEST(JsonReducerTests, LargeLevelIsReducedInTime) {
    std::string text = "{\n";
    // Some 33,000 members sit on one level, so work that grows with the square of their number
    // would show. Each has 63 characters and keeps about 28 once inner is gone; removing just the
    // a line would leave too much for the two-thirds limit below.
    while (text.size() < 2 << 20)
        text += "  \"cell\": {\n    \"x\": 1,\n    \"inner\": {\n      \"a\": 0\n    }\n  },\n";
    text += "  \"end\": 1\n}";
    const std::clock_t start = std::clock();  // its own work, however busy the computer is
    EXPECT_LT(JsonReducer::Reduce(text, true, true).size(), text.size() * 2 / 3);
    EXPECT_LT(std::clock() - start, CLOCKS_PER_SEC);
}

TEST(DictUtilsTests, ConvertsNumbers) {
    Json dict = Json::Parse(
        R"({"null":null,"big":2147483648,"7.5":7.5,"6.5":6.5,"text":" 42 ","yes":true,"word":"x","list":[1,"2"],"debt":-5})");
    struct {
        const char* key;
        std::int64_t expected;
    } cases[]{{"null", 0}, {"missing", 5}, {"7.5", 8}, {"6.5", 6}, {"text", 42}, {"yes", 1}, {"big", 2147483648}};
    // The default 5 applies to a missing key but not to a null, which reads as 0. Halves round to
    // the even neighbour: 7.5 gives 8 and 6.5 gives 6.
    for (auto& c : cases) EXPECT_EQ(DictUtils::ReadLong(dict, c.key, 5), c.expected) << c.key;
    // The number is one above the largest 32-bit int. ReadInt refuses it, while ReadCount brings
    // values into the range from 0 to MaxCount.
    EXPECT_THROW(DictUtils::ReadInt(dict, "big"), std::runtime_error);
    EXPECT_EQ(DictUtils::ReadCount(dict, "big"), DictUtils::MaxCount);
    EXPECT_EQ(DictUtils::ReadCount(dict, "debt"), 0);
    EXPECT_THROW(DictUtils::ReadInt(dict, "word"), std::runtime_error);
    EXPECT_THROW(DictUtils::ReadString(dict, "big"), std::runtime_error);
    EXPECT_THROW(DictUtils::ReadList(dict, "word"), std::runtime_error);
    EXPECT_EQ(DictUtils::ReadInts(dict, "list"), (std::vector{1, 2}));
    // Asking for a dictionary where a list stands gives null, unlike ReadList, which throws on the
    // wrong type.
    EXPECT_TRUE(DictUtils::ReadDict(dict, "list").IsNull());
    // For a key found in both, the earlier dictionary wins, so b stays 2.
    EXPECT_EQ(DictUtils::Unite({Json::Parse(R"({"a":1,"b":2})"), Json::Parse(R"({"b":3,"c":4})")}).Dump(),
        R"({"a":1,"b":2,"c":4})");
    EXPECT_EQ(DictUtils::MakeParamsString(Json::Parse(R"({"x":"1","y":"2"})")), "x=1;y=2");
    EXPECT_EQ(QueryUtils::MakeQueryString(Json::Parse(R"({"a b":"c&d","n":5})")), "a%20b=c%26d&n=5");
}

enum class Animal { Cat, Dog };
TEST(EnumUtilsTests, ExactNamesAndNumbers) {
    EXPECT_EQ(EnumUtils::ToEnum<Animal>("Dog"), Animal::Dog);
    EXPECT_EQ(EnumUtils::ToEnum<Animal>("1"), Animal::Dog);
    EXPECT_THROW(EnumUtils::ToEnum<Animal>("dog"), std::invalid_argument);
    // It starts as Dog to show that a failed Parse still overwrites its output with the zero
    // value, Cat. A caller cannot keep a default in that variable.
    Animal animal = Animal::Dog;
    EXPECT_FALSE(EnumHelper::Parse("dog", animal));
    EXPECT_EQ(animal, Animal::Cat);
}

TEST(TimeIntervalTests, Windows) {
    constexpr std::int64_t day = 86400, monday = TimeIntervalTool::UtcD5M1Y1970 + 7 * day;
    // The window is open for two days and shut for five, a period of one week. Three days in, the
    // start is still this Monday but the window is closed.
    auto week = TimeIntervalTool::GetIntervalFromMonday(monday, 2 * day, 5 * day, 0);
    EXPECT_EQ(week.StartTime, monday);
    EXPECT_TRUE(week.InInterval);
    week = TimeIntervalTool::GetIntervalFromMonday(monday + 3 * day, 2 * day, 5 * day, 0);
    EXPECT_EQ(week.StartTime, monday);
    EXPECT_FALSE(week.InInterval);
    // Exactly two days after the start of a two-day window still counts as inside: the end is
    // inclusive.
    EXPECT_TRUE(TimeIntervalTool::GetInterval(2 * day, 0, 2 * day, day).InInterval);
    // A period of zero length gives back the first start, with no division by it.
    EXPECT_EQ(TimeIntervalTool::GetInterval(100, 7, 0, 0).StartTime, 7);
    // A minute's period today: too many periods for a float.
    EXPECT_EQ(TimeIntervalTool::GetInterval(1766000059, 40, 30, 30).StartTime, 1766000020);
}

TEST(CircularBufferTests, OverwritesTheOtherEnd) {
    YarCircularBuffer<int> buffer(3);
    auto all = [&] {
        std::string text;
        for (int item : buffer) text += ToText(item);
        return text;
    };
    // The fourth item pushes out 1 at the front; PushFront below then pushes out 4 at the back.
    for (int i : {1, 2, 3, 4}) buffer.PushBack(i);
    EXPECT_EQ(all(), "234");
    buffer.PushFront(0);
    EXPECT_EQ(all(), "023");
    EXPECT_EQ(buffer.PopBack(), 3);
    EXPECT_EQ(buffer.PopFront(), 0);
    // Indexes count from the current front, wherever that lies in storage. Index 1 is within the
    // capacity but past the single item left, so it throws.
    buffer[0] = 7;
    EXPECT_EQ(all(), "7");
    EXPECT_THROW(buffer[1], std::out_of_range);
    buffer.Clear();
    EXPECT_THROW(buffer.PopFront(), std::logic_error);
    EXPECT_THROW(YarCircularBuffer<int>(0), std::invalid_argument);
}

TEST(NodesTests, Walks) {
    auto names = [](auto&& walk) {
        std::string text;
        for (auto* node : walk) text += node->Content;
        return text;
    };
    auto on = [](auto& graph) {
        std::string text;
        for (char content : graph.GetActivated()) text += content;
        return text;
    };
    YarBondedNodes<char> graph;
    graph.Bind('a', 'b');
    graph.Bind('a', 'c');
    graph.Bind('b', 'd');
    graph.Bind('c', 'd');
    // The walk goes deep first: b, then its parent a, then c. Though a is also a parent of c, it
    // is listed once.
    EXPECT_EQ(names(graph.GetNodeWithParents('d')), "dbac");
    EXPECT_EQ(names(graph.GetNodeWithChilds('a')), "abdc");
    auto children = graph.GetNodeWithChilds('c');
    EXPECT_EQ(names(children), "cd");
    graph.Bind('d', 'e');
    EXPECT_EQ(names(children), "cde") << "each walk begins anew";
    // ActivateParents reaches all ancestors but leaves d itself off.
    graph.ActivateParents('d');
    EXPECT_EQ(on(graph), "acb");
    graph.Activate('d');
    EXPECT_EQ(on(graph), "acbd");
    // A node counts as activated only while all its parents do, so d drops out with b although c
    // is still on.
    graph.GetNode('b')->Enabled = false;
    EXPECT_EQ(on(graph), "ac");
    graph.DeactivateChildren('a');
    EXPECT_EQ(on(graph), "a");
    // A node bound to itself must not trap the walk. Being its own parent, a now waits for itself
    // and is no longer reported.
    graph.Bind('a', 'a');
    EXPECT_EQ(names(graph.GetNodeWithParents('a')), "a");
    EXPECT_EQ(on(graph), "");
    // The pointer is taken before Destroy and read after it, so the node must remain readable,
    // switched off and without children.
    auto* node = graph.GetNode('a');
    graph.Destroy();
    EXPECT_TRUE(!node->Enabled && node->Childs.empty() && on(graph).empty());
}

TEST(ResultTests, ContentOrMessage) {
    auto good = Result<int>::Ok(5), bad = Result<int>::Error("why");
    auto twice = [](int v) { return v * 2; };
    EXPECT_EQ(good.Map(twice).Unwrap(), 10);
    // On an error, Map skips the function and passes the message on.
    EXPECT_EQ(bad.Map(twice).UnwrapError(), "why");
    EXPECT_EQ(bad.Or(good).Unwrap(), 5);
    EXPECT_EQ(bad.UnwrapOrElse([](const std::string& message) { return int(message.size()); }), 3);
    EXPECT_EQ(Result<int*>::Wrap(nullptr).UnwrapError(), "Wrapped null into Result");
    EXPECT_TRUE(Result<int>().IsError());
    // EXPECT_THROW would check just the type; the catch also checks that the message quotes the
    // content.
    try {
        good.UnwrapError();
        FAIL();
    } catch (const std::runtime_error& e) {
        EXPECT_STREQ(e.what(), "Cannot unwrap error from Result. Content: 5");
    }
}

TEST(ListCollectionTests, KeepsDistinctItemsInOrder) {
    ListCollection<int> list;
    // The repeated 3 is ignored and keeps its first place; removing the absent 9 does nothing.
    for (int i : {3, 1, 3}) list.Add(i);
    EXPECT_EQ(list.GetAll(), (std::vector<int>{3, 1}));
    list.Remove(3);
    list.Remove(9);
    EXPECT_EQ(list.GetAll(), (std::vector<int>{1}));
}

TEST(YarEffectSetterTests, AnAddedNumberFollowsWhatOthersGive) {
    struct Glow : YarEffectFloatSetter {
        float value = 1;
        float GetCurrentValue() const override { return value; }
        void ApplyValue(float to) override { value = to; }
    } glow;
    // With these settings half of the given number is added: 1 + 0.5 * 0.5 = 1.25.
    glow.Init(0, .5f);
    glow.SoftAddValue(.5f);
    EXPECT_FLOAT_EQ(glow.value, 1.25f);
    // A new amount replaces the previous one and keeps what others changed: 3.25 - 0.25 + 0.5 =
    // 3.5.
    glow.value += 2;
    glow.SoftAddValue(1);
    EXPECT_FLOAT_EQ(glow.value, 3.5f);
    // The result is 0, neither the saved 0.2 nor 0.2 - 0.5 = -0.3. Reset then returns to the value
    // from before Init.
    glow.ApplyValueAndSave(.2f);
    glow.SoftAddValue(0);
    EXPECT_FLOAT_EQ(glow.value, 0);
    glow.Reset();
    EXPECT_FLOAT_EQ(glow.value, 1);
}

}  // namespace
}  // namespace Games
