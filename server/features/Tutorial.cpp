#include "client/net/KNetName.h"
#include "server/Request.h"
#include "server/Routes.h"
#include "server/features/Features.h"

namespace selvarn::server {
namespace {

/// The text is the client's own: the server only hands it back with the next login.
void SetGuide(Request& request) {
    auto text = request.body.Get<std::string>("GuideInfo");
    // An empty text would begin the tutorial anew.
    if (text.empty()) throw Refusal("引导记录有误");
    request.GetPlayer().Guide = std::move(text);
    request.Send(KNetName::CallBack::SetGuideRes, Json::Object({{"Result", 1}}));
}

}  // namespace

void AddTutorialRoutes(Routes& routes) { routes.On(KNetName::Require::SetGuideReq, SetGuide); }

}  // namespace selvarn::server
