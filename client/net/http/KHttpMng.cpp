/*
 * Runs each HTTP GET as a routine on a component of its own. Fetch adds a KHttpHelp to the
 * manager's node, and its Transfer waits for the request, logs a failure and hands the body to the
 * callback. RequreInfo does the same after putting the base address from Init in front of the
 * path.
 */
#include "client/net/http/KHttpMng.h"

#include "client/core/KApp.h"
#include "client/i18n/I18n.h"
#include "client/net/NetHelpers.h"
#include "engine/base/Log.h"
#include "engine/platform/Http.h"
#include "engine/scene/Node.h"

namespace selvarn {

KHttpMng::KHttpMng() = default;

void KHttpMng::Init() { strPath = KApp::GetHttpUrl(); }

void KHttpMng::RequreInfo(const std::string& path, Callback callback) { Fetch(strPath + path, std::move(callback)); }

void KHttpMng::Fetch(std::string url, Callback callback) {
    // One component for each request lets several run at once, since each destroys only itself.
    GetNode()->AddComponent<KHttpHelp>()->Request(std::move(url), std::move(callback));
}

bool KHttpMng::IsSuccess(const std::string& answer) {
    try {
        return MsgHepler::TranStrToJO(answer)["code"].ToText() == "0";
    } catch (const JsonError&) {
        return false;
    }
}

void KHttpHelp::Request(std::string url, KHttpMng::Callback callback) {
    StartRoutine(Transfer(std::move(url), std::move(callback)));
}

// The parameters are values because the routine goes on after Request has returned, when
// references to its arguments would dangle.
Routine KHttpHelp::Transfer(std::string url, KHttpMng::Callback callback) {
    const Shared<HttpRequest> request = Http::Fetch(url);
    co_await Finished(request);
    if (request->Failed()) Log::Warning(url + I18n::GetText("错误: ") + request->GetError());
    Destroy();  // At the end of the frame, and so also when the callback throws.
    callback(request->GetBody());
}

}  // namespace selvarn
