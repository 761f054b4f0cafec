/*
 * Runs HTTP GET requests through libcurl's multi interface on the caller's thread. `Fetch` only
 * queues a transfer; `Update` then drives the queued ones for a few milliseconds, turns libcurl's
 * completion messages into results on the shared `HttpRequest`, and drops transfers that are done
 * or that nobody else holds. The body grows inside `curl_multi_perform`, through the `Receive`
 * callback. Each easy handle carries a pointer to its own transfer, which leads from a libcurl
 * message back to the request.
 */
#include "engine/platform/Http.h"

#include <chrono>
#include <list>

#include <curl/curl.h>

#include "engine/platform/Network.h"

namespace selvarn {
namespace {

using RealTime = std::chrono::steady_clock;

constexpr long kMaxRedirects = 5;
constexpr long kBufferSize = 256 << 10;
constexpr std::chrono::milliseconds kFrameBudget(4);
constexpr int kWaitMilliseconds = 20;

// An address that cannot be parsed counts as not loopback; the transfer itself then reports what
// is wrong with it.
bool IsLoopbackUrl(const std::string& url) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parsed(curl_url(), curl_url_cleanup);
    char* host = nullptr;
    if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return false;
    if (curl_url_get(parsed.get(), CURLUPART_HOST, &host, 0) != CURLUE_OK) return false;
    const std::unique_ptr<char, void (*)(void*)> owner(host, curl_free);
    return IsLoopbackHost(host);
}

}  // namespace

/// The library's side of one request.
class HttpTransfer {
public:
    HttpTransfer(CURLM* multi, Shared<HttpRequest> request) : multi(multi), request(std::move(request)) {
        if (!handle) throw std::bad_alloc();
        const std::string& url = this->request->url;
        curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
        // Addresses come from servers too, and must not reach local files.
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(handle, CURLOPT_MAXREDIRS, kMaxRedirects);
        // A segment that a player typed may be "..".
        curl_easy_setopt(handle, CURLOPT_PATH_AS_IS, 1L);
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_BUFFERSIZE, kBufferSize);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &HttpTransfer::Receive);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
        // A proxy could not reach this device's own servers, so "*" switches proxies off for the
        // whole transfer.
        if (IsLoopbackUrl(url)) curl_easy_setopt(handle, CURLOPT_NOPROXY, "*");
        curl_multi_add_handle(multi, handle);
    }
    // libcurl wants an easy handle taken out of its multi handle before it is cleaned up. This
    // also breaks off a transfer that is still running.
    ~HttpTransfer() {
        curl_multi_remove_handle(multi, handle);
        curl_easy_cleanup(handle);
    }
    HttpTransfer(const HttpTransfer&) = delete;
    HttpTransfer& operator=(const HttpTransfer&) = delete;

    static HttpTransfer& Of(CURL* handle) {
        char* transfer = nullptr;
        curl_easy_getinfo(handle, CURLINFO_PRIVATE, &transfer);
        return *reinterpret_cast<HttpTransfer*>(transfer);
    }

    // A use count of 1 means that the transfer holds the last reference, so nobody is left to read
    // the result.
    bool IsOver() const { return request->done || request.GetPointer().use_count() == 1; }

    void Finish(CURLcode result) {
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        request->status = static_cast<int>(status);
        if (result == CURLE_WRITE_ERROR) return Fail("the answer is too large");
        if (result != CURLE_OK) return Fail(curl_easy_strerror(result));
        // Integer division keeps the first digit: 204 gives 2 and passes, 304 gives 3 and fails.
        if (status / 100 != 2) return Fail(fmt::format("HTTP status {}", status));
        request->progress = 1;
        request->done = true;
    }

    // `lastByte` starts at construction, so the limit also covers the time before the first byte.
    void FailIfStalled(float timeout) {
        if (!request->done && RealTime::now() - lastByte > std::chrono::duration<float>(timeout)) {
            Fail(fmt::format("nothing was received for {} seconds", timeout));
        }
    }

private:
    static std::size_t Receive(char* bytes, std::size_t, std::size_t count, void* self) {
        auto& transfer = *static_cast<HttpTransfer*>(self);
        HttpRequest& request = *transfer.request;
        // Taking fewer bytes than offered makes libcurl stop with CURLE_WRITE_ERROR, which
        // `Finish` translates. With a limit of 1000 and 900 bytes held, 100 more still fit and 101
        // are refused.
        if (request.body.size() + count > request.maxSize) return 0;
        request.body.append(bytes, count);
        transfer.lastByte = RealTime::now();
        curl_off_t length = 0;
        curl_easy_getinfo(transfer.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        // The length is -1 when the server named none. 300 bytes of 1200 give 0.25.
        if (length > 0) request.progress = static_cast<float>(request.body.size()) / static_cast<float>(length);
        return count;
    }

    void Fail(std::string error) {
        request->error = std::move(error);
        request->body.clear();
        request->done = true;
    }

    CURLM* const multi;
    const Shared<HttpRequest> request;
    CURL* const handle = curl_easy_init();
    RealTime::time_point lastByte = RealTime::now();
};

class Http::Transfers {
public:
    Transfers() {
        static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
        if (started == CURLE_OK) multi.reset(curl_multi_init());
        if (!multi) throw Error("the HTTP library does not start");
    }

    bool IsEmpty() const { return running.empty(); }
    // The list builds the transfer in place and never moves it, which matters because libcurl
    // keeps its address.
    void Add(Shared<HttpRequest> request) { running.emplace_back(multi.get(), std::move(request)); }

    /// Whether a socket is ready, now or within that time.
    bool Wait(int milliseconds) {
        int ready = 0;
        curl_multi_poll(multi.get(), nullptr, 0, milliseconds, &ready);
        return ready > 0;
    }

    /// Does what can be done without waiting.
    void Advance(float stallTimeout) {
        const auto deadline = RealTime::now() + kFrameBudget;
        int count = 0;
        // Goes on while sockets are ready, so that a fast download gets more than one round a
        // frame, but starts no new round once the budget is spent.
        do {
            curl_multi_perform(multi.get(), &count);
        } while (count > 0 && RealTime::now() < deadline && Wait(0));

        while (const CURLMsg* message = curl_multi_info_read(multi.get(), &count)) {
            if (message->msg == CURLMSG_DONE) HttpTransfer::Of(message->easy_handle).Finish(message->data.result);
        }
        // Comes after the messages, so that an answer that has just ended is not taken for a
        // stall.
        for (HttpTransfer& transfer : running) transfer.FailIfStalled(stallTimeout);
        running.remove_if([](const HttpTransfer& transfer) { return transfer.IsOver(); });
    }

private:
    // Declared before `running` and so destroyed after it: each transfer still needs the multi
    // handle to take itself out.
    std::unique_ptr<CURLM, CURLMcode (*)(CURLM*)> multi{nullptr, curl_multi_cleanup};
    std::list<HttpTransfer> running;
};

Http::Http() = default;

Http::~Http() = default;

Shared<HttpRequest> Http::Fetch(const std::string& url, std::size_t maxSize) {
    auto& transfers = Get().transfers;
    if (!transfers) transfers = std::make_unique<Transfers>();
    auto request = MakeShared<HttpRequest>(url, maxSize);
    transfers->Add(request);
    return request;
}

void Http::SetStallTimeout(float seconds) { Get().stallTimeout = seconds; }

bool Http::IsBusy() { return Get().transfers && !Get().transfers->IsEmpty(); }

void Http::WaitUntilIdle() {
    // The wait ends early when a socket is ready; its limit of 20 ms lets `Update` notice stalls
    // while nothing arrives.
    for (Get().Update(); IsBusy(); Get().Update()) Get().transfers->Wait(kWaitMilliseconds);
}

void Http::Update() {
    if (IsBusy()) transfers->Advance(stallTimeout);
}

}  // namespace selvarn
