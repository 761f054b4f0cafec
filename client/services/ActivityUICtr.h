#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/json/Json.h"

namespace selvarn {

class ScrollView;

/// A server's announcement, as the HTTP service hands it out.
class ActivityInfo : public Object {
public:
    std::string ServerId;
    std::string Title;
    /// "<br>" breaks a line.
    std::string Desc;
    SELVARN_JSON(ServerId, Title, Desc);
};

/// Shows an announcement. Its one argument is the `ActivityInfo`.
class ActivityUICtr : public KUIPanel {
public:
    /// Fetches the announcement of that server and opens it. When there is none to be had, the player sees nothing.
    static void OpenActivity(int serverId);

    void Init() override;
    void Enter(const PanelArgs& args) override;

private:
    static void AnnouncementBack(const std::string& body);

    Child<Text> texTitle{this, "texTitle"};
    Child<Text> texDesc{this, "texActivity"};
    Ref<ScrollView> sr;
};

}  // namespace selvarn
