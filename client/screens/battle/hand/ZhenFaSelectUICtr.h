#pragma once

#include <deque>
#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class BattleActorCtr;
class CardModel;
class TplCardFormation;

/// Asks for the count that a formation starts from: the higher, the later and the harder it strikes. The battle goes on
/// meanwhile, and further requests wait their turn. Closing it without a pick drops them all.
class ZhenFaSelectUICtr : public KUIPanel {
public:
    /// The pick lays the formation on `side`. A card without a usable formation row is logged and passed over.
    static void OpenZhenFa(const Shared<CardModel>& card, const Ref<BattleActorCtr>& side);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void Exit() override;

    void Btn1Click();
    void Btn2Click();
    void Btn3Click();
    void Btn4Click();

protected:
    /// Withdraws the question once the battle is decided.
    void Update() override;

private:
    struct Request {
        Shared<CardModel> cardModel;
        Shared<TplCardFormation> row;
        Ref<BattleActorCtr> actor;
    };

    /// Shows the oldest request, or closes.
    void CheckCount();
    void UpdateInfo(int min, int max, int numInterval);
    /// Takes the text of a button.
    void BtnClick(const std::string& num);

    Ref<Button> btn1, btn2, btn3, btn4;
    Child<Text> texNum1{this, "tex1"};
    Child<Text> texNum2{this, "tex2"};
    Child<Text> texNum3{this, "tex3"};
    Child<Text> texNum4{this, "tex4"};
    Child<Text> texName{this, "texName"};
    std::deque<Request> queCards;
};

}  // namespace selvarn
