#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

#include "server/Request.h"

namespace selvarn::server {

/// Which handler takes which request. A later handler for a name replaces the earlier one.
///
///     void SetHeadId(Request& request) {
///         request.GetPlayer().HeadId = request.body.Get<int>("HeadId");
///         request.Confirm(CallBack::SetHeadIdRes);
///     }
///     void AddSettingsRoutes(Routes& routes) { routes.On(Require::SetHeadIdReq, SetHeadId); }
class Routes {
public:
    using Handler = server::Handler;
    /// Returns the answer's body. A `Refusal` gives the status 400.
    using HttpHandler = std::function<Json(HttpCall&)>;

    /// A message that only a player who is logged in and has a role may send.
    void On(std::string_view name, Handler handler);
    /// The same, for one that the client's next messages build on. If it fails, they would store what makes no sense
    /// without it, so the connection ends.
    void OnStep(std::string_view name, Handler handler);
    /// A message that anyone may send.
    void OnPublic(std::string_view name, Handler handler);
    /// A GET whose path begins with this segment.
    void OnGet(std::string_view word, HttpHandler handler);

    bool IsStep(std::string_view name) const { return steps.contains(name); }
    /// Null when there is none.
    const Handler* Find(std::string_view name) const;
    const HttpHandler* FindGet(std::string_view word) const;

private:
    std::map<std::string, Handler, std::less<>> handlers;
    std::set<std::string, std::less<>> steps;
    std::map<std::string, HttpHandler, std::less<>> httpHandlers;
};

}  // namespace selvarn::server
