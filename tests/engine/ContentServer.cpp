#include "engine/ContentServer.h"
#include <arpa/inet.h>
#include <chrono>
#include <mutex>
#include <netinet/in.h>
#include <poll.h>
#include <stdexcept>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

struct ContentServer::Work {
    int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0), port = 0;
    int ending[2];  // a pipe: closing it wakes everybody
    mutable std::mutex guard;
    std::map<std::string, Reply> replies;
    std::function<Reply(const Request&)> handler;
    std::vector<Request> requests;
    std::vector<std::thread> threads;
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();

    /// False when the server ends.
    bool Await(int socket) {
        pollfd both[]{{socket, POLLIN, 0}, {ending[0], POLLIN, 0}};
        return poll(both, 2, -1) > 0 && !both[1].revents;
    }

    void Accept() {
        while (Await(listener)) {
            int client = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
            if (client < 0) continue;
            std::lock_guard lock(guard);
            threads.emplace_back([this, client] {
                Serve(client);
                close(client);
            });
        }
    }

    void Serve(int client) {
        std::string text;
        std::size_t head = std::string::npos, length = 0;
        while (head == std::string::npos || text.size() < head + 4 + length) {
            char part[4096];
            ssize_t size = Await(client) ? read(client, part, sizeof part) : 0;
            if (size <= 0) return;
            text.append(part, std::size_t(size));
            if (head == std::string::npos && (head = text.find("\r\n\r\n")) != std::string::npos)
                if (auto at = text.find("Content-Length: "); at < head) length = std::stoul(text.substr(at + 16));
        }
        Request request;
        request.method = text.substr(0, text.find(' '));
        request.path = text.substr(
            request.method.size() + 2, text.find(' ', request.method.size() + 1) - request.method.size() - 2);
        request.headers = text.substr(0, head);
        request.body = text.substr(head + 4);
        request.time = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        Reply reply{404, "there is no such file", Way::Answer};
        {
            std::lock_guard lock(guard);
            requests.push_back(request);
            if (handler) reply = handler(request);
            else if (auto found = replies.find(request.path.substr(0, request.path.find('?'))); found != replies.end())
                reply = found->second;
        }
        if (reply.way == Way::Hang) {
            Await(client);
            return;
        }
        std::string answer = "HTTP/1.1 " + std::to_string(reply.status) +
            " -\r\nConnection: close\r\nContent-Length: " + std::to_string(reply.body.size()) +
            (reply.location.empty() ? "" : "\r\nLocation: " + reply.location) + "\r\n" + reply.headers + "\r\n" +
            reply.body;
        if (reply.way == Way::CutOff || reply.way == Way::Stall) answer.resize(answer.size() - reply.body.size() / 2);
        for (std::size_t sent = 0; sent < answer.size();) {
            ssize_t size = send(client, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
            if (size <= 0) return;
            sent += std::size_t(size);
        }
        if (reply.way == Way::Stall) Await(client);
    }
};

ContentServer::ContentServer() : work(std::make_unique<Work>()) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (bind(work->listener, reinterpret_cast<sockaddr*>(&address), size) || listen(work->listener, 16) ||
        getsockname(work->listener, reinterpret_cast<sockaddr*>(&address), &size) || pipe(work->ending))
        throw std::runtime_error("the test server can't start");
    work->port = ntohs(address.sin_port);
    work->threads.emplace_back([this] { work->Accept(); });
}

ContentServer::~ContentServer() {
    close(work->ending[1]);
    work->threads.front().join();  // after it nobody adds threads
    for (std::size_t i = 1; i < work->threads.size(); i++) work->threads[i].join();
    close(work->ending[0]);
    close(work->listener);
}

std::string ContentServer::Address() const { return "http://127.0.0.1:" + std::to_string(work->port) + "/"; }

void ContentServer::Set(const std::string& path, Reply reply) {
    std::lock_guard lock(work->guard);
    work->replies[path] = std::move(reply);
}

void ContentServer::SetHandler(std::function<Reply(const Request&)> handler) {
    std::lock_guard lock(work->guard);
    work->handler = std::move(handler);
}

std::vector<ContentServer::Request> ContentServer::Requests() const {
    std::lock_guard lock(work->guard);
    return work->requests;
}

std::string ContentServer::Log() const {
    std::string log;
    for (auto& request : Requests()) log += request.path + " ";
    return log;
}
