/*
 * Runs one popup for two offers, stamina and black fire, told apart by `isBlackAp`. Each Show
 * packs its arguments in the order in which Enter unpacks them. Buying sends the request and
 * closes at once; the reply arrives later and runs the stored callback, so the fields must outlive
 * the closing.
 */
#include "client/store/ApLessUICtr.h"

#include <algorithm>
#include <array>

#include "client/dreamland/IDreamData.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Serves as the number on the stamina offer's buy button and, through GetDiammonNum, as the
// balance that BtnBuyClick asks for.
constexpr int kRefillPrice = 100;
/// The price of black fire, by the purchases so far. The last holds from then on.
constexpr std::array<int, 5> blackProce = {100, 100, 200, 200, 300};

// The potion's name is translated apart from the rest, so that it alone can be coloured.
std::string AskToBuy(std::string_view potion, std::string_view purpose) {
    return I18n::GetText("是否立即购买") + KExtend::ChangeStrColor(I18n::GetText(potion), ColorConst::GreenLow) +
           I18n::GetText(purpose);
}

}  // namespace

SELVARN_COMPONENT(ApLessUICtr);

void ApLessUICtr::Show(Shared<IDreamData> data, Callback sure, Callback no) {
    KUISingleton::Instance().OpenPopupEnterAnim(KUIName_UnLessLogin::ApLessUICtr,
                                                {false, std::move(data), std::move(sure), std::move(no)});
}

void ApLessUICtr::Show(Action<> finish) {
    KUISingleton::Instance().OpenPopupEnterAnim(KUIName_UnLessLogin::ApLessUICtr, {true, std::move(finish)});
}

int ApLessUICtr::GetDiammonNum() { return kRefillPrice; }

void ApLessUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("BtnOne", {this, &ApLessUICtr::BtnBuyClick});
    InitBtnHaveSound("BtnTwo", {this, &ApLessUICtr::BtnCancleClick});
    Hear(KNetName::CallBack::BuyApRes, {this, &ApLessUICtr::BuyApRes});
    Hear(KNetName::CallBack::BuyEnergyRes, {this, &ApLessUICtr::BuyEnergyRes});
}

void ApLessUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // The first argument decides the types of the others, so it must be read first. A stamina
    // opening carries the run and two callbacks, a black fire opening just one callback.
    isBlackAp = args.at(0).As<bool>();
    if (isBlackAp) {
        delHeiHuo = args.at(1).As<Action<>>();
        return UpdateBlackAp();
    }
    UpdateApInfo(args.at(1).As<Shared<IDreamData>>());
    delSure = args.at(2).As<Callback>();
    delNo = args.at(3).As<Callback>();
}

void ApLessUICtr::UpdateApInfo(Shared<IDreamData> run) {
    data = std::move(run);
    texTitle->SetText(I18n::GetText("体力不足"));
    texCon->SetText(AskToBuy("大瓶体力药", "补满体力?"));
    // After an earlier refill today, the hint says that another brings little; otherwise it points
    // to waiting and to the potions in the bag.
    const bool isLean = GamePlayerMng::Instance().model->Ap->LeanRefill;
    texHint->SetText(I18n::GetText(isLean ? "今日已补过体力，再补也只能多得少许金叶子。"
                                          : "歇一歇会慢慢恢复，背包里的体力药水也管用。"));
    texOne->SetText(std::to_string(kRefillPrice));
    texTwo->SetText(I18n::GetText("不必了"));
}

void ApLessUICtr::UpdateBlackAp() {
    const Shared<JsonApModel> energy = GamePlayerMng::Instance().model->Energy;
    // Clamped to the table's indexes: no record or a negative count reads as 0 and shows 100, two
    // purchases show 200, and four or more show 300.
    const int bought = std::clamp<int>(energy ? energy->BuyEnergyNum : 0, 0, std::ssize(blackProce) - 1);
    texTitle->SetText(I18n::GetText("黑火不足"));
    texCon->SetText(AskToBuy("大瓶黑火药", "补满黑火?"));
    texHint->SetText(I18n::GetText("歇一歇也会慢慢恢复。"));
    texOne->SetText(std::to_string(blackProce[bought]));
    texTwo->SetText(I18n::GetText("不比了"));
}

// The offer was drawn from the former account's data, so it is closed instead of redrawn. Neither
// callback is called here.
void ApLessUICtr::AccountReplaced() { CloseNow(); }

void ApLessUICtr::BtnBuyClick() {
    if (!GamePlayerMng::Instance().HaveDammon(GetDiammonNum())) {
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("金叶子不足"));
        return;
    }
    KNetMng::Instance().RequireInfo(isBlackAp ? KNetName::Require::BuyEnergyReq : KNetName::Require::BuyApReq, {},
                                    true);
    // The same path as declining, so for stamina delNo runs now, before the answer is known, and
    // delSure may follow with BuyApRes.
    BtnCancleClick();
}

void ApLessUICtr::BtnCancleClick() {
    // Closing comes before the callback: if delNo opens the popup anew, a later close would take
    // the new one away.
    KUISingleton::Instance().ClosePopupPanel(KUIName_UnLessLogin::ApLessUICtr, false);
    // A copy, because the callback may open this popup for another run.
    if (!isBlackAp) delNo(Shared<IDreamData>(data));
}

void ApLessUICtr::BuyApRes(const Json& body) {
    // Only the purchase count is stored here, as the stamina itself comes by push. A reply without
    // the field sets it to 0.
    GamePlayerMng::Instance().model->Ap->BuyApNum = body.GetOr("BuyApNum", 0);
    delSure(Shared<IDreamData>(data));
}

void ApLessUICtr::BuyEnergyRes(const Json& body) {
    const Shared<JsonApModel> energy = GamePlayerMng::Instance().model->Energy;
    // The count picks the price at the next opening. The callback runs even when the account has
    // no energy record to update.
    if (energy) energy->BuyEnergyNum = body.GetOr("BuyEnergyNum", 0);
    delHeiHuo();
}

}  // namespace selvarn
