#include "engine/Log.h"
#include "engine/Random.h"
#include "foundation/utils/ListUtils.h"
#include "foundation/utils/ObjectsPool.h"
#include "foundation/utils/Publisher.h"
#include "foundation/utils/SmallJson.h"
#include <gtest/gtest.h>
#include <memory>

using namespace Engine;

namespace Games {
namespace {

TEST(SmallJsonTests, FormIsFixed) {
    Json value = Json::Object();
    value.Set("text", Json("a\"\\/\b\f\n\r\t\x01\x7f é😀\xff"));
    value.Set("big", Json(std::int64_t(9223372036854775807)));
    value.Set("list", Json::Array().Add(Json(1.5f)).Add(Json(-2)).Add(Json(true)).Add(Json()).Add(Json::Object()));
    std::string text = SmallJson::Write(value);
    EXPECT_EQ(text, R"({"text":"a\"\\/\b\f\n\r\t\u0001\u007f \u00e9\ud83d\ude00\ufffd","big":9223372036854775807,)"
                    R"("list":[1.50,-2,true,null,{}]})");
    EXPECT_EQ(SmallJson::Write(Json::Parse(text)), text);
}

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
    publisher->Subscribe(a.get()).Subscribe(b.get()).Subscribe(c.get()).Subscribe(b.get());
    EXPECT_EQ(Cast(), "acb");
    publisher->Unsubscribe(a.get()).Unsubscribe(a.get()).Subscribe(d.get());
    EXPECT_EQ(Cast(), "dcb");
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
    publisher->Subscribe(a.get()).Subscribe(b.get()).Subscribe(&thrower).Subscribe(leaver.get()).Subscribe(c.get());
    EXPECT_EQ(Cast(), "acb");
    EXPECT_EQ(Log::ExceptionsCount(), errors + 1);

    Subscriber<int> ender([&](int) { publisher.reset(); });
    publisher->Subscribe(&ender);
    EXPECT_EQ(Cast(), "a");
}

TEST(ListUtilsTests, ShufflesWithAPartnerFromTheWholeRange) {
    std::vector<char> list{'a', 'b', 'c'};
    Random::Script({2, 0, 0});
    ListUtils::Shuffle(list);
    EXPECT_EQ(list, (std::vector<char>{'a', 'c', 'b'}));
    char array[]{'a', 'b', 'c'};
    Random::Script({2, 0, 0});
    ListUtils::Shuffle(array);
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
    EXPECT_EQ(ListUtils::GetRect(grid, isSet), (IntRect{1, 2, 2, 2}));
    EXPECT_EQ(ListUtils::GetBoundingRect(grid, isSet), (IntRect{2, 1, 2, 2}));
    EXPECT_EQ(ListUtils::GetBoundingRect(Array2<int>(3, 4), isSet), (IntRect{4, 3, -3, -2}));
    EXPECT_EQ(ListUtils::Transpose(ListUtils::Transpose(grid)), grid);
    EXPECT_EQ(ListUtils::Cut(grid, {1, 2, 2, 2})(1, 1), 1);
    EXPECT_THROW(ListUtils::Cut(grid, {1, 2, 2, 3}), std::runtime_error);

    Array2<int> row(1, 3);
    ListUtils::Fill(row, 7);
    row(0, 0) = 1;
    auto column = ListUtils::RotateMatrix(row);
    EXPECT_EQ(column(0, 0), 7);
    EXPECT_EQ(column(2, 0), 1);
    EXPECT_THROW(ListUtils::Fill(row, column), std::out_of_range);

    std::string visited;
    auto visit = [&](int x, int y) { visited += ToText(x) + ToText(y) + " "; };
    ListUtils::VisitNeighbors(grid, 0, 0, visit);
    ListUtils::VisitNeighbors(grid, 1, 1, visit);
    EXPECT_EQ(visited, "10 01 01 21 10 12 ");
}

TEST(ObjectsPoolTests, LastInFirstOut) {
    ObjectsPool<std::string, int*> pool;
    int a, b;
    EXPECT_FALSE(pool.Has("x"));
    pool.Push("x", &a);
    pool.Push("x", &b);
    EXPECT_EQ(pool.Take("x"), &b);
    EXPECT_EQ(pool.Take("x"), &a);
    EXPECT_FALSE(pool.Has("x"));
    pool.Push("x", &a);
    pool.Clear();
    EXPECT_FALSE(pool.Has("x"));
}

}  // namespace
}  // namespace Games
