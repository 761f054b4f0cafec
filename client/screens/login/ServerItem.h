#pragma once

#include <string>

#include "client/ui/Child.h"

namespace selvarn {

class JsonServerInfo;

/// One entry of the list of servers.
class ServerItem : public KUIBase {
public:
    using Callback = Action<const Shared<JsonServerInfo>&>;

    /// A tap hands the entry's server to the callback.
    void Init(Callback callback);
    void ShowInfo(Shared<JsonServerInfo> server);
    void HideInfo();
    void BtnSureClick();

    /// The sprite of the server's state: new, closed or open.
    std::string GetSpeName() const;

private:
    Ref<Button> imgState;
    Child<Text> texName{this, "texName"};
    Callback del;
    Shared<JsonServerInfo> info;
};

}  // namespace selvarn
