#pragma once

#include "client/ui/Child.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// What the player has found in the library, and when. The server is asked at every opening.
class SeeDropRecordUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    void CallBackRecord(const Json& body);

private:
    void AskForRecord();

    Child<RecyclingScrollList> loop{this, "ScrollView"};
    Child<Node> texNone{this, "texNone"};
};

}  // namespace selvarn
