#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

/// A small web server for tests, on a port of the loopback device that it picks itself.
class ContentServer {
public:
    /// Of a body, the last two send the first half.
    enum class Way { Answer, Hang, CutOff, Stall };
    struct Reply {
        int status = 200;
        std::string body;
        Way way = Way::Answer;
        std::string location = {};  // of a redirection
        std::string headers = {};   // further ones, each ending in "\r\n"
    };
    struct Request {
        std::string method, path, headers, body;  // the path with its query
        double time = 0;                          // seconds since the server's start
    };

    ContentServer();
    ~ContentServer();

    /// "http://127.0.0.1:PORT/"
    std::string Address() const;
    /// What it answers to a path, without its query; anything else is a 404.
    void Set(const std::string& path, Reply reply);
    void Set(const std::string& path, std::string body) { Set(path, Reply{200, std::move(body), Way::Answer}); }
    /// Answers everything itself, on the server's threads, one at a time.
    void SetHandler(std::function<Reply(const Request&)> handler);
    std::vector<Request> Requests() const;
    /// Their paths, each followed by a space.
    std::string Log() const;

private:
    struct Work;
    std::unique_ptr<Work> work;
};
