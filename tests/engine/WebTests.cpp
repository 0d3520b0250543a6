/*
 * Sends real requests to a small server inside the test and checks what arrives on both sides. A
 * request is awaited in a coroutine while the test runs the app's frames, since answers are
 * delivered there. The server is told beforehand how to reply to a path, even by hanging or
 * breaking off, and keeps what it was asked for later comparison. Results are compared by the
 * names of their enum values.
 */
#include "engine/App.h"
#include "engine/ContentServer.h"
#include "engine/Enum.h"
#include "engine/Gzip.h"
#include "engine/Static.h"
#include "engine/Time.h"
#include "engine/Web.h"
#include <chrono>
#include <gtest/gtest.h>
#include <thread>

using namespace Engine;

namespace {

class WebTests : public testing::Test {
protected:
    void TearDown() override { StaticBase::ClearAll(); }

    /// Sends it and runs frames until it is answered.
    static std::string Answer(WebRequest& request) {
        std::string answer;
        // The coroutine gets its references as parameters. Captures would belong to the lambda
        // object rather than to the coroutine and could be gone when it resumes.
        auto send = [](WebRequest& request, std::string& answer) -> Async<> {
            co_await request.Send();
            answer = EnumName(request.GetResult());
        };
        send(request, answer).Forget();
        // An empty string means that no answer has come yet, as the result's name is never empty.
        Frames([&] { return !answer.empty(); });
        return answer;
    }
    // Returns after 60 seconds even if nothing happened, so the caller has to check the outcome
    // itself. The short sleep gives the network time to work between frames.
    template <class F> static void Frames(F&& isDone) {
        for (double end = Now() + 60; !isDone() && Now() < end;) {  // it ends sooner, or never
            App::Frame(.001f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    // A steady clock, so that setting the computer's time can't shorten or stretch a wait.
    static double Now() {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    }

    // Each test gets a server of its own, so the list of requests starts empty and can be read by
    // index.
    ContentServer server;
};

TEST_F(WebTests, SendsExactlyWhatItShows) {
    // The body is packed and its header says so; the request must hand out the unpacked text.
    server.Set("game/1",
        ContentServer::Reply{201, Gzip::Pack("{\"ok\":1}"), ContentServer::Way::Answer, "",
            "Content-Encoding: gzip\r\nX-Signature: Seal\r\n"});
    WebRequest request(WebRequest::Method::Post, server.Address() + "game/1?&");
    // A blank becomes %20, & becomes %26 and = becomes %3D, so they can't be taken for the form's
    // own signs. The é is two bytes in UTF-8 and becomes %C3%A9.
    request.SetForm({{"state", "a b&c=é"}, {"n", "1"}});
    request.SetHeader("x-signature", "abc");
    // Setting a header again replaces its value instead of sending it twice.
    request.SetHeader("x-signature", "abcd");
    EXPECT_EQ(request.GetHeader("x-signature"), "abcd");
    // A line break inside a value would start another header, so it is refused at once.
    EXPECT_THROW(request.SetHeader("x", "1\r\ny: 2"), std::invalid_argument);
    EXPECT_EQ(Answer(request), "Success");
    EXPECT_EQ(request.GetData(), "{\"ok\":1}");
    EXPECT_EQ(request.GetStatus(), 201);
    // The server wrote the name with capitals; header names are looked up regardless of case.
    EXPECT_EQ(request.GetAnswerHeader("x-signature"), "Seal");

    auto seen = server.Requests().at(0);
    EXPECT_EQ(seen.method + " " + seen.path, "POST game/1?&");
    EXPECT_EQ(seen.body, request.GetBody());
    EXPECT_EQ(seen.body, "state=a%20b%26c%3D%C3%A9&n=1");
    EXPECT_NE(seen.headers.find("x-signature: abcd\r\n"), std::string::npos);

    WebRequest removal(WebRequest::Method::Delete, server.Address() + "game/1");
    EXPECT_EQ(Answer(removal), "Success");
    EXPECT_EQ(server.Requests().at(1).method, "DELETE");
}

TEST_F(WebTests, TellsFailuresApart) {
    server.Set("hangs", ContentServer::Reply{200, "", ContentServer::Way::Hang});
    server.Set("cut", ContentServer::Reply{200, "0123456789", ContentServer::Way::CutOff});
    server.Set("error", ContentServer::Reply{500, "{\"error\":{}}"});
    struct {
        std::string url;
        const char* result;
    } cases[]{
        {server.Address() + "hangs", "ConnectionError"},
        {server.Address() + "cut", "ConnectionError"},
        {server.Address() + "error", "ProtocolError"},
        {server.Address() + "missing", "ProtocolError"},
        {"http://127.0.0.1:1/refused", "ConnectionError"},
        {"no/such/file.json", "ConnectionError"},
        {"../../../etc/passwd", "ConnectionError"},
        {"httpfile", "ConnectionError"},
    };
    // Addresses that don't lead to a server are looked for among the shipped files and fail like a
    // lost connection. "httpfile" shows that beginning with these four letters is not enough to be
    // a web address.
    for (auto& c : cases) {
        WebRequest request(WebRequest::Method::Get, c.url);
        if (c.url.ends_with("hangs")) request.SetTimeout(.1f);  // on a busy computer it may not even reach the server
        EXPECT_EQ(Answer(request), c.result) << c.url;
        EXPECT_FALSE(request.GetError().empty());
        // Ten bytes were promised and the connection broke after five.
        if (c.url.ends_with("cut")) EXPECT_FLOAT_EQ(request.GetProgress(), .5f) << "a bar shows it on the way";
    }
    // One byte more than the limit allows.
    server.Set("large", std::string(1001, ' '));
    WebRequest large(WebRequest::Method::Get, server.Address() + "large");
    large.SetLimit(1000);
    EXPECT_EQ(Answer(large), "DataProcessingError");
    App::SetNetwork(App::Network::None);
    WebRequest offline(WebRequest::Method::Get, server.Address() + "offline");
    EXPECT_EQ(Answer(offline), "ConnectionError");
    // The server never heard of it: without a network the request fails before it is sent.
    EXPECT_EQ(server.Log().find("offline"), std::string::npos);
}

TEST_F(WebTests, ShippedFilesAreAnsweredAndFillTheirBar) {
    WebRequest file(WebRequest::Method::Get, "atlases/board.json");
    EXPECT_EQ(Answer(file), "Success");
    EXPECT_TRUE(file.GetData().starts_with('{'));
    EXPECT_EQ(file.GetProgress(), 1);
}

TEST_F(WebTests, WhatIsOnItsWayArrivesWhileTheGameSleeps) {
    server.Set("file", std::string("found"));
    App::SetPaused(true);
    WebRequest request(WebRequest::Method::Get, server.Address() + "file");
    EXPECT_EQ(Answer(request), "Success");
    App::SetPaused(false);

    server.Set("hangs", ContentServer::Reply{200, "", ContentServer::Way::Hang});
    WebRequest hanging(WebRequest::Method::Get, server.Address() + "hangs");
    hanging.SetTimeout(20);
    // The lambda object is gone at the end of this statement, so the request is passed as a
    // parameter and lives on in the test.
    [](WebRequest& asked) -> Async<> { co_await asked.Send(); }(hanging).Forget();
    const double start = Now();
    // The wait is bounded by the time given here and not by the request's own 20 seconds. The
    // limit of 10 leaves room for a slow computer and still tells the two apart.
    App::FinishRequests(.05f);
    EXPECT_LT(Now() - start, 10) << "who closes the game doesn't wait for a server that is silent";
}

TEST_F(WebTests, OnlyAnUnsignedRequestFollowsToAnotherAddress) {
    ContentServer other;
    other.Set("file", std::string("found"));
    server.Set("moved", ContentServer::Reply{302, "", ContentServer::Way::Answer, other.Address() + "file"});
    WebRequest plain(WebRequest::Method::Get, server.Address() + "moved");
    EXPECT_EQ(Answer(plain), "Success");
    EXPECT_EQ(plain.GetData(), "found");
    WebRequest signedOne(WebRequest::Method::Get, server.Address() + "moved");
    // With a header of its own the request must not be carried to another address, so the redirect
    // itself becomes the answer.
    signedOne.SetHeader("x-signature", "abc");
    EXPECT_EQ(Answer(signedOne), "ProtocolError");
    EXPECT_EQ(signedOne.GetStatus(), 302);
    // The one request is that of the plain one.
    EXPECT_EQ(other.Requests().size(), 1u);
}

TEST_F(WebTests, AbortedAndDestroyedRequestsNeverAnswer) {
    server.Set("file", ContentServer::Reply{200, "", ContentServer::Way::Hang});
    bool answered = false;
    auto send = [](WebRequest& request, bool& answered) -> Async<> {
        co_await request.Send();
        answered = true;
    };
    WebRequest aborted(WebRequest::Method::Get, server.Address() + "file");
    auto destroyed = std::make_unique<WebRequest>(WebRequest::Method::Get, server.Address() + "file");
    send(aborted, answered).Forget();
    send(*destroyed, answered).Forget();
    // Both must have reached the server first, or the test would stop requests that were never
    // under way.
    Frames([&] { return server.Requests().size() == 2; });
    aborted.Abort();
    destroyed.reset();
    // Gives a wrong answer several frames in which to arrive before its absence is checked.
    for (int i = 0; i < 20; i++) App::Frame(.016f);
    EXPECT_FALSE(answered);
    EXPECT_FALSE(App::IsAwaitingMore());
}

}  // namespace
