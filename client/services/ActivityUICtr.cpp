/*
 * Fetches one server's announcement over HTTP and shows it in a popup. `OpenActivity` sends the
 * request, `AnnouncementBack` parses the reply and opens the panel with the result as its
 * argument, and `Enter` writes the texts. `Enter` relies on the scroll view that `Init` has looked
 * up.
 */
#include "client/services/ActivityUICtr.h"

#include "client/i18n/I18n.h"
#include "client/net/http/KHttpMng.h"
#include "client/net/http/KHttpName.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"

namespace selvarn {
namespace {

/// As wide as a blank, but no line breaks at it.
constexpr const char* kUnseenGap = "<color=#FFFFFF00>_</color>";
constexpr float kHighestUnscrolledText = 300;

}  // namespace

SELVARN_COMPONENT(ActivityUICtr);

void ActivityUICtr::OpenActivity(int serverId) {
    KHttpMng::Instance().RequreInfo(fmt::format("{}/{}", KHttpName::GetAnnouncement, serverId),
                                    &ActivityUICtr::AnnouncementBack);
}

void ActivityUICtr::AnnouncementBack(const std::string& body) {
    Shared<ActivityInfo> info;
    try {
        // The service sends either the object, or a string that holds it.
        info = Json::Parse(Json::Parse(body)["announcement"].ToText()).As<Shared<ActivityInfo>>();
    } catch (const JsonError&) {
        Log::Warning("{}{}", I18n::GetText("获取公告"), body);
    }
    // After a parse error `info` is still null, so the log line is all that comes of it.
    if (info) KUISingleton::Instance().OpenPopupEnterAnim(KUIName_Common::ActivityUICtr, {info});
}

void ActivityUICtr::Init() {
    KUIPanel::Init();
    sr = GetGo<ScrollView>("Scroll View");
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
}

void ActivityUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const auto info = args.at(0).As<Shared<ActivityInfo>>();
    texTitle->SetText(info->Title);
    texDesc->SetText(ReplaceAll(ReplaceAll(info->Desc, " ", kUnseenGap), "<br>", "\r\n"));
    // An earlier, longer announcement may have been left scrolled down.
    sr->ScrollToStart();
    // Measured only after the new text is set: a height of 300 stays fixed, 301 can be scrolled.
    sr->SetVertical(texDesc->GetPreferredHeight() > kHighestUnscrolledText);
}

}  // namespace selvarn
