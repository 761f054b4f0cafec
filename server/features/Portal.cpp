#include "server/ServerOptions.h"
#include "server/features/Features.h"

namespace selvarn::server {
namespace {

constexpr const char* kServerName = "听雨楼";
/// The client shows a server below this status as closed.
constexpr int kStatusOpen = 1001;

constexpr const char* kAnnouncementTitle = "初入江湖";
constexpr const char* kAnnouncement =
    "少侠，别来无恙。<br><br>"
    "听雨楼就开在你这台电脑上。任填一个账号和密码，首次登录即为注册；此后的每一步都会记在本机，随时可以回来。<br><br>"
    "邀三位侠客同行，携一副牌入梦。江湖路远，后会有期。";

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
