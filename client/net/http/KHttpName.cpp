/*
 * Builds the path of the server list from a fixed name and a suffix picked by the game type. Dev,
 * for example, gives "getServerList/develop", while a type without a case of its own gives plain
 * "getServerList".
 */
#include "client/net/http/KHttpName.h"

#include "client/core/KApp.h"

namespace selvarn {

std::string KHttpName::GetServerInfo() { return GetServerList + GerInfo(); }

std::string KHttpName::GerInfo() {
    switch (KApp::GetGameType()) {
        case eGameType::Dev:
            return "/develop";
        case eGameType::ZhengShi:
            return "/test2";
        case eGameType::AndroidChannel:
            return "/androidChannel2";
        case eGameType::XianFeng:
            return "/test1";
        case eGameType::PingCe:
            return "/pingce";
        case eGameType::Partner:
            return "/partner";
        default:
            return "";
    }
}

}  // namespace selvarn
