#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/AsyncOperation.h"
#include "engine/base/Service.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

/// One GET. It changes only between frames, and is abandoned when nobody holds it any more.
///
///     const auto request = Http::Fetch(url);
///     co_await Finished(request);
///     if (!request->Failed()) Use(request->GetBody());
class HttpRequest : public AsyncOperation {
public:
    HttpRequest(std::string url, std::size_t maxSize) : url(std::move(url)), maxSize(maxSize) {}

    const std::string& GetUrl() const { return url; }
    bool IsDone() const override { return done; }

    /// No answer, a cut answer, a stall, or a status other than 2xx.
    bool Failed() const { return !error.empty(); }
    const std::string& GetError() const { return error; }
    /// 0 when no answer came.
    int GetStatus() const { return status; }

    /// The bytes received so far; empty after a failure.
    const std::string& GetBody() const { return body; }
    /// From 0 to 1; it stays at 0 until the end when the server names no length.
    float GetProgress() const { return progress; }

private:
    friend class HttpTransfer;

    std::string url;
    std::size_t maxSize;
    bool done = false;
    std::string error;
    int status = 0;
    std::string body;
    float progress = 0;
};

/// Runs the GET requests, a little at the start of each frame. Main thread only.
class Http : public Service<Http> {
public:
    Http();
    ~Http();

    static constexpr std::size_t kMaxBodySize = std::size_t{1} << 30;

    /// Starts a request to an http or https address. It never ends inside this call, however wrong the address.
    /// It fails as soon as the answer is longer than `maxSize`.
    static Shared<HttpRequest> Fetch(const std::string& url, std::size_t maxSize = kMaxBodySize);

    /// A request fails after this many real seconds without a byte; 30 unless set.
    static void SetStallTimeout(float seconds);

    static bool IsBusy();
    /// Waits in real time until every request has ended. For those who step frames faster than any network answers.
    static void WaitUntilIdle();

    void Update();

private:
    class Transfers;

    std::unique_ptr<Transfers> transfers;  // Made for the first request.
    float stallTimeout = 30;
};

}  // namespace selvarn
