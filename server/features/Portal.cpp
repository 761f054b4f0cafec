#include "server/ServerOptions.h"
#include "server/features/Features.h"

namespace selvarn::server {
namespace {

// Every region is sent the same name and notice, so they use only characters that both Chinese scripts share.
constexpr const char* kServerName = "青竹居";
/// The client shows a server below this status as closed.
constexpr int kStatusOpen = 1001;

constexpr const char* kAnnouncementTitle = "初入江湖";
constexpr const char* kAnnouncement =
    "朋友，久等了。<br><br>"
    "青竹居就安在你自己的案上。首次登入，名字和口令任你定，下次照填即可；你走的每一步都存在本地，何日想起，都能接下去。"
    "<br><br>邀三位好手同行，收好一副牌，上路吧。";

/// The same list for every build type's suffix: this server alone.
Json ListServers(HttpCall& call) {
    const Json self = Json::Object({{"Id", kServerId},
                                    {"Ip", kHost},
                                    {"DoMain", kHost},
                                    {"TcpPort", std::to_string(call.options.port)},
                                    {"Name", kServerName},
                                    {"Status", kStatusOpen},
                                    {"IOSReview", ""}});
    return Json::Object(
        {{"serverList", Json::Array({self})}, {"versionConfig", Json::Object({{"Platform", ""}, {"Review", ""}})}});
}

Json Announce(HttpCall&) {
    const Json announcement =
        Json::Object({{"ServerId", std::to_string(kServerId)}, {"Title", kAnnouncementTitle}, {"Desc", kAnnouncement}});
    return Json::Object({{"announcement", announcement}});
}

}  // namespace

void AddPortalRoutes(Routes& routes) {
    routes.OnGet("getServerList", ListServers);
    routes.OnGet("getAnnouncement", Announce);
    // The local server sells no adverts, so it keeps no count of them.
    routes.OnGet("ADPlay", [](HttpCall&) { return Json::Object(); });
}

}  // namespace selvarn::server
