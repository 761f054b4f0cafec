#include "server/transport/HttpService.h"

#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http.hpp>

#include "engine/platform/Network.h"
#include "server/Dispatcher.h"

namespace selvarn::server {
namespace {

namespace beast = boost::beast;
namespace http = beast::http;

/// Far more than the longest review takes.
constexpr std::uint32_t kMaxHeaderSize = 16 << 10;
constexpr std::chrono::seconds kRequestTime(10);
constexpr std::chrono::minutes kAnswerTime(1);

/// A page that has another name for this address sends that name along.
bool IsAddressedHere(std::string_view host) { return IsLoopbackHost(host.substr(0, host.rfind(':'))); }

/// A browser tells where a request comes from. The game sends none of these headers.
bool IsFromWebPage(const http::fields& headers) {
    const std::string_view site = headers["Sec-Fetch-Site"];
    return headers.count(http::field::origin) > 0 || headers.count(http::field::referer) > 0 ||
           !(site.empty() || site == "none");
}

/// One request and its answer. It lives for as long as one of the two is under way.
class Visit : public std::enable_shared_from_this<Visit> {
public:
    Visit(Dispatcher& dispatcher, Listener::Socket socket) : dispatcher(dispatcher), stream(std::move(socket)) {}

    void Read() {
        parser.header_limit(kMaxHeaderSize);
        stream.expires_after(kRequestTime);
        http::async_read_header(stream, buffer, parser, [self = shared_from_this()](auto failure, std::size_t) {
            if (!failure) self->Answer();
        });
    }

private:
    void Answer() {
        HttpAnswer answer = Decide(parser.get());
        beast::error_code unreadable;
        if (!answer.file.empty()) download.body().open(answer.file.c_str(), beast::file_mode::scan, unreadable);
        if (unreadable) answer = {500, unreadable.message()};
        if (!answer.file.empty()) return Send(download, answer.status);
        text.body() = std::move(answer.body);
        Send(text, answer.status);
    }

    void Send(auto& response, int status) {
        response.result(static_cast<unsigned>(status));
        response.set(http::field::content_type, "application/octet-stream");
        response.keep_alive(false);
        response.prepare_payload();
        stream.expires_after(kAnswerTime);
        http::async_write(stream, response, [self = shared_from_this()](auto, std::size_t) {
            beast::error_code ignored;
            self->stream.socket().shutdown(Listener::Socket::shutdown_send, ignored);
        });
    }

    HttpAnswer Decide(const http::request<http::empty_body>& request) {
        if (!IsAddressedHere(request[http::field::host])) return {403, "this server has no such name"};
        if (IsFromWebPage(request)) return {403, "this server is not for web pages"};
        if (request.method() != http::verb::get) return {405, ""};
        return dispatcher.HandleGet(std::string(request.target()));
    }

    Dispatcher& dispatcher;
    beast::tcp_stream stream;
    beast::flat_buffer buffer;
    http::request_parser<http::empty_body> parser;
    http::response<http::string_body> text;
    /// Never in memory as a whole, as many may ask for it and read slowly.
    http::response<http::file_body> download;
};

}  // namespace

HttpService::HttpService(int port, Dispatcher& dispatcher) : dispatcher(dispatcher), listener("HTTP", port) {}

void HttpService::Start() {
    listener.Start([this](Listener::Socket socket) { std::make_shared<Visit>(dispatcher, std::move(socket))->Read(); });
}

}  // namespace selvarn::server
