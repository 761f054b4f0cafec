/*
 * Keeps handlers by message name or by first path segment, and wraps those for players in a check
 * of login and role.
 */
#include "server/Routes.h"

namespace selvarn::server {

void Routes::On(std::string_view name, Handler handler) {
    OnPublic(name, [handler = std::move(handler)](Request& request) {
        // `GetPlayer` itself refuses a sender who is not logged in.
        if (request.GetPlayer().Name.empty()) throw Refusal("请先创建角色");
        handler(request);
    });
}

void Routes::OnStep(std::string_view name, Handler handler) {
    // Names are not removed again: a later `On` replaces the handler, but the message stays a
    // step.
    steps.emplace(name);
    On(name, std::move(handler));
}

void Routes::OnPublic(std::string_view name, Handler handler) { handlers[std::string(name)] = std::move(handler); }

void Routes::OnGet(std::string_view word, HttpHandler handler) { httpHandlers[std::string(word)] = std::move(handler); }

const Handler* Routes::Find(std::string_view name) const {
    const auto found = handlers.find(name);
    return found == handlers.end() ? nullptr : &found->second;
}

const Routes::HttpHandler* Routes::FindGet(std::string_view word) const {
    const auto found = httpHandlers.find(word);
    return found == httpHandlers.end() ? nullptr : &found->second;
}

}  // namespace selvarn::server
