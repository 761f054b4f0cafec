#pragma once

#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"
#include "client/widgets/GoodsRow.h"

namespace selvarn {

class EmailItemUICtr;
class JsonMailModel;

/// The mail box: the mails that carry goods, and beside them the chosen one, whose goods can be taken.
class EmailUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    /// Chooses the first mail.
    void UpdatePanel() override;

    /// Chooses that mail, or none.
    void ShowInfo(Shared<JsonMailModel> mail);
    void BtnGetClcik();
    /// The server pushes the goods themselves.
    void CallBackFetchMail(const Json& body);

private:
    RowList<EmailItemUICtr> mailRows;
    Child<Node> texNone{this, "texNone"};

    Shared<JsonMailModel> curMail;
    Child<Node> goRight{this, "right"};
    Child<Text> texTitle{this, "TexTitle"};
    Child<Text> texTime{this, "TexTimer"};
    Child<Text> texContext{this, "TexContext"};
    GoodsRow goodsUI;
};

}  // namespace selvarn
