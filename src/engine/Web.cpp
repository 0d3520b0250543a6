#include "engine/Web.h"
#include "engine/App.h"
#include "engine/Ascii.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include <algorithm>
#include <curl/curl.h>
#include <stdexcept>

namespace Engine {

static bool IsAddress(std::string_view url) { return url.starts_with("http://") || url.starts_with("https://"); }

struct WebRequest::Transfer {
    WebRequest* request;
    CURL* curl = nullptr;  // none for what needs no network, or has none
    curl_slist* headers = nullptr;

    explicit Transfer(WebRequest* request) : request(request) {}
    Transfer(const Transfer&) = delete;
    ~Transfer();
    void Open();
    static std::size_t Receive(char* part, std::size_t, std::size_t size, Transfer* self);
    static int Progress(Transfer* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t);
};

/// All requests that run. The frame loop asks it first in every frame.
class WebExchange {
public:
    WebExchange() {
        static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
        if (ready != CURLE_OK) throw std::runtime_error("curl can't start");
        multi = curl_multi_init();
        App::AddIntake({this, &WebExchange::Work});
    }
    ~WebExchange() {
        while (!running.empty()) running.back()->Abort();
        curl_multi_cleanup(multi);
    }

    void Add(WebRequest* request) {
        running.push_back(request);
        if (request->transfer->curl) curl_multi_add_handle(multi, request->transfer->curl);
    }
    void Remove(WebRequest* request, CURL* curl) {
        std::erase(running, request);
        if (curl) curl_multi_remove_handle(multi, curl);
    }

private:
    bool Work() {
        if (running.empty()) return false;
        ReadFiles();
        int open = 0, left = 0;
        curl_multi_perform(multi, &open);
        while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            WebRequest::Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            CURLcode code = message->data.result;
            Scene::Guard([&] { Finish(*transfer->request, code); });
        }
        return std::ranges::any_of(running, [](WebRequest* r) { return r->transfer->curl; });
    }

    /// Shipped files, and what can't be asked for without a network. Only those asked for until now: what their ends
    /// ask for waits for the next frame.
    void ReadFiles() {
        std::vector<WebRequest*> files;
        for (WebRequest* request : running)
            if (!request->transfer->curl) files.push_back(request);
        for (WebRequest* request : files) {
            if (std::ranges::find(running, request) == running.end()) continue;
            bool isFile = !IsAddress(request->url);
            auto data = isFile ? Files::ReadShipped(request->url) : std::nullopt;
            if (data) request->data = std::move(*data);
            Scene::Guard([&] {
                if (data) request->Finish(WebResult::Success);
                else if (!isFile) request->Finish(WebResult::ConnectionError, "there is no network");
                else request->Finish(WebResult::ConnectionError, "there is no such file");
            });
        }
    }

    static void Finish(WebRequest& request, CURLcode code) {
        long status = 0;
        curl_easy_getinfo(request.transfer->curl, CURLINFO_RESPONSE_CODE, &status);
        request.status = int(status);
        const curl_header* header = nullptr;
        while ((header =
                    curl_easy_nextheader(request.transfer->curl, CURLH_HEADER, -1, const_cast<curl_header*>(header)))) {
            request.answerHeaders.emplace_back(
                ToLower(header->name), header->value);  // servers write them as they like
        }
        if (code == CURLE_BAD_CONTENT_ENCODING || code == CURLE_WRITE_ERROR)
            request.Finish(WebResult::DataProcessingError, curl_easy_strerror(code));
        else if (code != CURLE_OK) request.Finish(WebResult::ConnectionError, curl_easy_strerror(code));
        else if (status >= 300) request.Finish(WebResult::ProtocolError, Format("HTTP/1.1 {0}", status));
        else request.Finish(WebResult::Success);
    }

    CURLM* multi;
    std::vector<WebRequest*> running;
};

namespace {

Static<WebExchange> exchange;

}  // namespace

WebRequest::Transfer::~Transfer() {
    exchange->Remove(request, curl);
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
}

void WebRequest::Transfer::Open() {
    curl = curl_easy_init();
    if (!curl) throw std::runtime_error("curl can't make a request");
    curl_easy_setopt(curl, CURLOPT_PRIVATE, this);
    curl_easy_setopt(curl, CURLOPT_URL, request->url.c_str());
    curl_easy_setopt(curl, CURLOPT_PATH_AS_IS, 1L);  // what was signed is sent, also an id of ".."
    bool secure = request->url.starts_with("https");
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
    // What a request says of itself, a signature for one, is meant for its own address only.
    const long follows = request->method == Method::Get && request->headers.empty();
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, follows);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, "gzip");
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(request->timeout * 1000));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &Transfer::Receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, &Transfer::Progress);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);
    if (request->method == Method::Delete) curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, "DELETE");
    if (request->method == Method::Post) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request->body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request->body.data());
    }
    for (auto& [name, value] : request->headers) headers = curl_slist_append(headers, (name + ": " + value).c_str());
    headers = curl_slist_append(headers, "Expect:");  // no extra round trip before a large body
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
}

std::size_t WebRequest::Transfer::Receive(char* part, std::size_t, std::size_t size, Transfer* self) {
    std::string& data = self->request->data;
    if (data.size() + size > self->request->limit) return 0;
    data.append(part, size);
    return size;
}

int WebRequest::Transfer::Progress(Transfer* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
    if (total > 0) self->request->progress = float(double(received) / double(total));
    return 0;
}

WebRequest::WebRequest(Method method, std::string url) : method(method), url(std::move(url)) {}
WebRequest::~WebRequest() = default;

void WebRequest::SetHeader(std::string_view name, std::string_view value) {
    // A line break would begin another header.
    if (name.find_first_of("\r\n:") != name.npos || value.find_first_of("\r\n") != value.npos)
        throw std::invalid_argument("a header can't hold a line break");
    for (auto& [known, old] : headers)
        if (known == name) {
            old = value;
            return;
        }
    headers.emplace_back(name, value);
}

const std::string& WebRequest::GetHeader(std::string_view name) const {
    static const std::string none;
    for (auto& [known, value] : headers)
        if (known == name) return value;
    return none;
}

std::string WebRequest::GetAnswerHeader(std::string_view name) const {
    for (auto& [known, value] : answerHeaders)
        if (known == name) return value;
    return {};
}

void WebRequest::SetForm(const Form& fields) {
    body.clear();
    for (auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        body += Escape(name) + '=' + Escape(value);
    }
    SetHeader("Content-Type", "application/x-www-form-urlencoded");
}

Async<> WebRequest::Send() {
    if (transfer || result != WebResult::InProgress) throw std::logic_error("the request was sent already");
    transfer = std::make_unique<Transfer>(this);
    if (IsAddress(url) && App::GetNetwork() != App::Network::None) transfer->Open();
    exchange->Add(this);
    co_await finished;
}

void WebRequest::Abort() {
    transfer.reset();
    finished.Reset();
}

void WebRequest::Finish(WebResult how, std::string why) {
    result = how;
    error = std::move(why);
    if (how == WebResult::Success) progress = 1;
    transfer.reset();
    finished.Set();  // who waited may have destroyed it by now
}

std::string WebRequest::Escape(std::string_view text) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (unsigned char c : text) {
        bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' ||
            c == '.' || c == '_' || c == '~';
        if (plain) escaped += char(c);
        else (escaped += '%') += {digits[c >> 4], digits[c & 15]};
    }
    return escaped;
}

}  // namespace Engine
