/*
 * Switches between two views of one meridian point, the point itself and the recipe for a
 * material, and sends the request to open it. Enter stores the hero, line and place, and both
 * views and the request work from these. The views report back through the callbacks that Init
 * hands them. The hero record changes only when the server has answered.
 */
#include "client/heroes/meridians/MeridianOpenUICtr.h"

#include "client/core/KEventSingleton.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/meridians/MeridianFormulaUICtr.h"
#include "client/heroes/meridians/MeridianMeridianUICtr.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/goods/TplFormula.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(MeridianOpenUICtr);

void MeridianOpenUICtr::Init() {
    KUIPanel::Init();
    merialdianUICtr = GetGo<MeridianMeridianUICtr>("Meridian");
    merialdianUICtr->Init({this, &MeridianOpenUICtr::RequreOpenMeridian}, {this, &MeridianOpenUICtr::EnterFormula});
    formulaUICtr = GetGo<MeridianFormulaUICtr>("Formula");
    formulaUICtr->Init({this, &MeridianOpenUICtr::UpdateMeridian});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    Hear(KNetName::CallBack::ActiveMeridianRes, {this, &MeridianOpenUICtr::CallBackOpenMeridian});
}

// Without arguments the values from the last time stay and nothing is redrawn. Otherwise all three
// are needed, as at() throws when one is missing.
void MeridianOpenUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (args.empty()) return;
    heroId = args[0].As<int>();
    type = args.at(1).As<eHeroMaiType>();
    index = args.at(2).As<int>();
    UpdateMeridian();
}

void MeridianOpenUICtr::AccountReplaced() { CloseNow(); }

// Also the way back from the recipe view, which got it as its callback in Init.
void MeridianOpenUICtr::UpdateMeridian() {
    merialdianUICtr->UpdateInfo(heroId, type, index);
    formulaUICtr->HideInfo();
}

// The item's count goes along as the number of products wanted, so a point that takes 5 starts the
// recipe view at 5.
void MeridianOpenUICtr::EnterFormula(const Shared<JsonItemModel>& item) {
    const Shared<TplFormula> formula = TplFormula::GetList().GetCanFormula(item->Tid);
    if (!formula) {
        EquipItemUIMng::Instance().ShowInfo(item);
        return;
    }
    merialdianUICtr->HideInfo();
    formulaUICtr->UpdateInfo(type, index, formula, item->Num);
}

// Line and place are packed into one MeridianId by MeridianBit. Nothing changes locally until
// CallBackOpenMeridian runs.
void MeridianOpenUICtr::RequreOpenMeridian() {
    const Json body = Json::Object({{"HeroId", heroId}, {"MeridianId", GameHeroModel::MeridianBit(type, index)}});
    KNetMng::Instance().RequireInfo(KNetName::Require::ActiveMeridianReq, body, true);
}

// Opening counts as done only with a Result of 1 and a hero in the answer; otherwise the popup
// stays open and shows the failure. The new record is stored before the popup closes and the event
// runs, so whoever redraws then reads the opened point.
void MeridianOpenUICtr::CallBackOpenMeridian(const Json& body) {
    KMoveInfoMng& messages = KMoveInfoMng::Instance();
    const auto hero = body.Get<Shared<JsonHeroModel>>("Hero");
    if (body.Get<int>("Result") != 1 || !hero) return messages.ShowInfo(KLangeage::GetStr(KLangeage::Hero_Mai_Fail));
    GamePlayerMng::Instance().heroes.UpdateHero(hero);
    // First, as the screen below draws itself anew when this closes.
    CloseNow();
    KEventSingleton::Instance().RunEvent(KEventName::HeroMaiOpen, std::vector{hero->Tid, ToInt(type), index});
    messages.ShowInfo(KLangeage::GetStr(KLangeage::Hero_Mai_Sus));
}

}  // namespace selvarn
