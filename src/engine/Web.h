#pragma once
#include "engine/Async.h"
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

enum class WebResult : char { InProgress, Success, ConnectionError, ProtocolError, DataProcessingError };

/// One request to a server, or for a shipped file:
/// an address without "http://" or "https://" is a path of the shipped folder.
///
///     WebRequest request(WebRequest::Method::Get, url);
///     request.SetTimeout(20);
///     co_await request.Send();
///     if (request.GetResult() == WebResult::Success) Read(request.GetData());
///
/// Who waits goes on at the start of a frame. Destroying the request ends it, and drops who waits.
/// Certificates are checked in the standard way.
class WebRequest {
public:
    enum class Method : char { Get, Post, Delete };
    using Form = std::vector<std::pair<std::string, std::string>>;

    WebRequest(Method method, std::string url);
    WebRequest(const WebRequest&) = delete;
    ~WebRequest();

    Method GetMethod() const { return method; }
    const std::string& GetUrl() const { return url; }
    void SetHeader(std::string_view name, std::string_view value);
    /// Empty when it wasn't set.
    const std::string& GetHeader(std::string_view name) const;
    /// Fields as a browser sends them; sets the body and its type.
    void SetForm(const Form& fields);
    /// Exactly what is sent.
    const std::string& GetBody() const { return body; }
    /// Bytes that it takes at most: 8 MB unless more is expected.
    void SetLimit(std::size_t bytes) { limit = bytes; }
    /// Seconds for the whole request; without it, as long as it takes.
    void SetTimeout(float seconds) { timeout = seconds; }

    /// Once for each request.
    Async<> Send();
    /// Ends it; who waits is dropped.
    void Abort();

    WebResult GetResult() const { return result; }
    /// Why it failed; empty for a success.
    const std::string& GetError() const { return error; }
    /// HTTP status; 0 when no answer came.
    int GetStatus() const { return status; }
    /// A header of the answer, its name in small letters; empty when it has none.
    std::string GetAnswerHeader(std::string_view name) const;
    /// What came, also beside an HTTP error.
    const std::string& GetData() const { return data; }
    std::string TakeData() { return std::move(data); }
    /// Of what is received, 0 … 1; 0 while its size isn't known.
    float GetProgress() const { return progress; }

    /// All but letters, digits and -._~ as %XX, so the text is one part of an address whatever it holds.
    static std::string Escape(std::string_view text);

private:
    friend class WebExchange;
    struct Transfer;
    void Finish(WebResult how, std::string why = {});

    Method method;
    std::string url, body, data, error;
    Form headers, answerHeaders;
    std::size_t limit = 8 << 20;
    float timeout = 0, progress = 0;
    int status = 0;
    WebResult result = WebResult::InProgress;
    std::unique_ptr<Transfer> transfer;  // while it runs
    Source<> finished;
};

}  // namespace Engine
