/*
 * Asks which count a played formation starts from, one request at a time. OpenZhenFa appends to
 * queCards and opens the popup for the first entry; Enter and BtnClick go through CheckCount,
 * which shows the front entry or closes when none is left. A click reads the number off its
 * button, hands it to the side's trigger and only then drops the entry.
 */
#include "client/screens/battle/hand/ZhenFaSelectUICtr.h"

#include <array>

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(ZhenFaSelectUICtr);

void ZhenFaSelectUICtr::OpenZhenFa(const Shared<CardModel>& card, const Ref<BattleActorCtr>& side) {
    const Shared<TplCardFormation> row = TplCardFormation::GetTpl(card->GetTid());
    if (!row) return Log::Error("the formation card {} has no formation row", card->GetTid());
    // UpdateInfo divides by the interval, so a zero must not get into the queue.
    if (row->numInterval < 1) return Log::Error("the formation {} has a numInterval below 1", card->GetTid());

    KUISingleton& panels = KUISingleton::Instance();
    const auto chooser = panels.TryGetUI(KUIName_Dream::ZhenFaSelectUICtr).As<ZhenFaSelectUICtr>();
    // The entry goes in before the popup opens, because Enter closes the panel on an empty queue.
    // With a size above 1 an earlier question is still open, and CheckCount reaches this one
    // later.
    chooser->queCards.push_back({card, row, side});
    if (chooser->queCards.size() == 1) panels.OpenPopupEnterAnim(KUIName_Dream::ZhenFaSelectUICtr);
}

void ZhenFaSelectUICtr::Init() {
    KUIPanel::Init();
    btn1 = InitBtnHaveSound("btn1", {this, &ZhenFaSelectUICtr::Btn1Click});
    btn2 = InitBtnHaveSound("btn2", {this, &ZhenFaSelectUICtr::Btn2Click});
    btn3 = InitBtnHaveSound("btn3", {this, &ZhenFaSelectUICtr::Btn3Click});
    btn4 = InitBtnHaveSound("btn4", {this, &ZhenFaSelectUICtr::Btn4Click});
    GetTex("texDesc")->SetText(I18n::GetText("请选择阵法卡计数"));
}

void ZhenFaSelectUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    CheckCount();
}

void ZhenFaSelectUICtr::Exit() {
    KUIPanel::Exit();
    queCards.clear();
}

void ZhenFaSelectUICtr::Update() {
    if (queCards.empty()) return;
    if (!queCards.front().actor || DreamBattleMng::Instance().IsGameState(eBattleState::BattleResult)) CloseNow();
}

void ZhenFaSelectUICtr::CheckCount() {
    if (queCards.empty()) return CloseNow();
    const Request& request = queCards.front();
    const bool upgraded = request.cardModel->GetHaveLevel();
    texName->SetText(request.cardModel->GetName());
    UpdateInfo(request.row->GetMin(upgraded), request.row->GetMax(upgraded), request.row->numInterval);
}

void ZhenFaSelectUICtr::UpdateInfo(int min, int max, int numInterval) {
    // Both ends count: 2 to 8 in steps of 2 gives 6 / 2 + 1 = 4 buttons. A range that does not
    // divide evenly stops short of the maximum, as 2 to 7 gives 3 buttons: 2, 4 and 6.
    const int offered = (max - min) / numInterval + 1;
    const std::array buttons{btn1, btn2, btn3, btn4};
    const std::array numbers{texNum1, texNum2, texNum3, texNum4};
    for (int i = 0; i < std::ssize(buttons); ++i) {
        numbers[i]->SetText(std::to_string(min + i * numInterval));
        buttons[i]->GetNode()->SetActive(i < offered);
    }
}

void ZhenFaSelectUICtr::Btn1Click() { BtnClick(texNum1->GetText()); }

void ZhenFaSelectUICtr::Btn2Click() { BtnClick(texNum2->GetText()); }

void ZhenFaSelectUICtr::Btn3Click() { BtnClick(texNum3->GetText()); }

void ZhenFaSelectUICtr::Btn4Click() { BtnClick(texNum4->GetText()); }

void ZhenFaSelectUICtr::BtnClick(const std::string& num) {
    if (queCards.empty()) return;
    // It stays queued meanwhile: a formation that fires at once may play another, which must wait behind it.
    const Request request = queCards.front();
    if (request.actor) request.actor->GetTrigger().AddZhenFa(request.cardModel, request.row, std::stoi(num));
    // If the call above led to Exit, the queue is already cleared, and popping an empty deque is
    // undefined.
    if (queCards.empty()) return;
    queCards.pop_front();
    CheckCount();
}

}  // namespace selvarn
