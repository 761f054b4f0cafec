/*
 * Runs one row of the study tab, from choosing heroes to collecting the fragments. ShowInfo fills
 * the row from a slot's record and copies its state into `localState`; the buttons, seats and
 * countdown follow from that. While the slot is idle, the choice lives in `listHero`, which the
 * seats change through SelectHero and RemoveHero. Starting and finishing go through the parent
 * tab, a refresh goes straight to the network, and none of them changes the row itself: it waits
 * to be filled again.
 */
#include "client/heroes/stele/ShiBeiStudyItem.h"

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/stele/ShiBeiHeroItem.h"
#include "client/heroes/stele/ShiBeiStudyUICtr.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/GoodUICtr.h"
#include "client/widgets/iteminfo/EquipItemUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// In gold leaves.
constexpr int refreshPrice = 10;

std::string Say(KLangeage::Message message) { return KLangeage::GetStr(message); }

}  // namespace

SELVARN_COMPONENT(ShiBeiStudyItem);

void ShiBeiStudyItem::Init(Ref<ShiBeiStudyUICtr> tab) {
    parentUICtr = std::move(tab);
    goodUICtr = GetGo<GoodUICtr>("GoodUICtr");
    goodUICtr->Init(&GoodUICtr::NormalShowInfo);
    heros = GetGo("allHero")->GetComponentsInChildren<ShiBeiHeroItem>(Search::All);
    for (const auto& cell : heros) {
        cell->Init({this, [this](Ref<ShiBeiHeroItem> seat, int heroId) { SelectHero(seat, heroId); }},
                   {this, &ShiBeiStudyItem::RemoveHero});
    }
    InitBtnHaveSound("btnFinsh", {this, &ShiBeiStudyItem::BtnFinshClick});
    InitBtnHaveSound("btnGet", {this, &ShiBeiStudyItem::BtnGetClick});
    InitBtnHaveSound("btnRefresh", {this, &ShiBeiStudyItem::BtnRefreshClick});
    InitBtnHaveSound("btnAuto", {this, &ShiBeiStudyItem::BtnAutoClick});
    InitBtnHaveSound("btnStart", {this, &ShiBeiStudyItem::BtnStartClick});
}

void ShiBeiStudyItem::ShowInfo(int slotIndex, Shared<JsonSteleModel> slot) {
    index = slotIndex;
    steleModel = std::move(slot);
    localState = steleModel->GetSteleState();
    UpdateState(localState);
    UpdateTime();
    // A finished row keeps this button too, and there the refresh is answered with a message
    // instead of a request.
    btnRefresh->SetActive(!IsStuding());
    goodUICtr->ShowInfo(steleModel->Award, GoodUICtr::kOwnCount);
    // Cleared before the card is looked up, so that no heroes of the former slot remain if the row
    // is left early.
    listHero.clear();

    const Shared<TplCard> card = TplCard::GetTpl(steleModel->Award->Tid - TplCard::CardItemAdd);
    if (!card) return;
    qua = card->quality;
    // A ZhongLi card asks for `All`, and the other factions are translated to the heroes' own.
    faction = card->faction == eCardFaction::ZhongLi ? eHeroFaction::All : KTool::TranFaction(card->faction);
    const bool isKnown = KGuideManager::Instance().IsGetCard(card->id);
    texName->SetText(fmt::format("{}{}({}{}{})", Say(KLangeage::ShiBei_Study),
                                 isKnown ? card->GetName() : TplCard::CardNoSee(), Say(KLangeage::Common_Need),
                                 GetQuaInfo(), GetFacInfo()));
    // Comes last because empty seats take their frame from `qua`.
    ShowHeroes();
}

void ShiBeiStudyItem::ShowHeroes() {
    listHero = steleModel->HeroList;
    // A seat reads the hero's table row as soon as it shows him, so ids without one must go first.
    // The rest close up: if the second of three is unknown, the third hero takes seat 1 and seat 2
    // stays empty.
    std::erase_if(listHero, [](int heroId) { return !TplHero::GetTpl(heroId); });
    for (std::size_t seat = 0; seat < heros.size(); ++seat) {
        heros[seat]->SetSteleState(localState);
        if (seat < listHero.size()) {
            heros[seat]->ShowInfo(listHero[seat]);
        } else {
            heros[seat]->HideInfo(qua);
        }
    }
    UpdateCardCount();
}

bool ShiBeiStudyItem::IsStuding() const { return localState == JsonSteleModel::kStudying; }

void ShiBeiStudyItem::UpdateState(int state) {
    goNoStudy->SetActive(state == JsonSteleModel::kIdle);
    goStudying->SetActive(state != JsonSteleModel::kIdle);
    btnFinsh->SetActive(state == JsonSteleModel::kStudying);
    btnGet->SetActive(state == JsonSteleModel::kFinished);
}

void ShiBeiStudyItem::UpdateTime() {
    // The row may have been counting for another slot or an older finish time.
    cor.Stop();
    // A reply may come after the tab was left. The next visit fills the rows anew.
    if (!IsStuding() || !GetNode()->IsActiveInHierarchy()) return;
    // Counts from the finish time and not from a stored remainder: with a finish at 1000 and the
    // clock at 940, 60 are left.
    cor.Start(*this, steleModel->FinishTime - KApp::GetNowTimeLong(),
              {this, [this](std::int64_t left) {
                   texTimer->SetText(KTool::TranTimeSpawnToStr(left));
                   // Only the buttons change. `localState` stays at studying until ShowInfo runs
                   // again, so the refresh button remains hidden.
                   if (left < 1) UpdateState(JsonSteleModel::kFinished);
               }});
}

void ShiBeiStudyItem::OnApplicationPause(bool paused) {
    // Back from a pause, the countdown starts anew from the clock, so the time spent away is
    // counted.
    if (!paused) UpdateTime();
}

void ShiBeiStudyItem::UpdateCardCount() {
    // Written into the slot's own record, replacing the number it came with: 2 heroes give 2 * 5 =
    // 10 fragments, and an empty row shows 0.
    steleModel->Award->Num = static_cast<int>(listHero.size()) * Power;
    goodUICtr->ShowInfo(steleModel->Award, GoodUICtr::kOwnCount);
}

std::string ShiBeiStudyItem::GetQuaInfo() const {
    using enum eThreeQuationType;
    switch (qua) {
        case Blue:
            return KTool::ChangeStrColor(Say(KLangeage::Common_Qua_Blue), ColorConst::Blue);
        case Purple:
            return KTool::ChangeStrColor(Say(KLangeage::Common_Qua_Purple), ColorConst::Purple);
        case Orange:
            return KTool::ChangeStrColor(Say(KLangeage::Common_Qua_Orange), ColorConst::Orange);
        default:
            return "";
    }
}

std::string ShiBeiStudyItem::GetFacInfo() const {
    return KTool::ChangeStrColor(KLangeage::TranHeroFactionToStr(faction), ColorConst::Blue);
}

std::vector<int> ShiBeiStudyItem::GetOkHeros() const {
    std::vector<int> free;
    const auto fitting = GamePlayerMng::Instance().heroes.GetHeros({.faction = faction, .minQuality = qua});
    for (const auto& [heroId, hero] : fitting) {
        // Heroes already seated in this row count as free, because only started studies make a
        // hero busy. BtnStartClick and BtnAutoClick both rely on that.
        if (std::ssize(free) < MaxStudyCount && !ShiBeiStudyUICtr::Studying(heroId)) free.push_back(heroId);
    }
    return free;
}

std::string ShiBeiStudyItem::FindFault(int heroId) const {
    const Shared<TplHero> hero = TplHero::GetTpl(heroId);
    // The first fault found is the one told, so a busy hero is reported as busy even if his
    // quality is too low as well.
    if (ShiBeiStudyUICtr::Studying(heroId)) return hero->GetName() + Say(KLangeage::ShiBei_Error_Studying);
    if (Contains(listHero, heroId)) return Say(KLangeage::ShiBei_Error_HeroSame);
    const std::string need = Say(KLangeage::Common_Need);
    if (hero->GetQuality() < qua) return need + GetQuaInfo() + Say(KLangeage::ShiBei_Qua) + Say(KLangeage::ShiBei_Hero);
    if (!hero->BelongtoFac(faction)) {
        return need + GetFacInfo() + Say(KLangeage::ShiBei_Fac) + Say(KLangeage::ShiBei_Hero);
    }
    return "";
}

bool ShiBeiStudyItem::SelectHero(Ref<ShiBeiHeroItem> cell, int heroId) {
    const std::string fault = FindFault(heroId);
    if (!fault.empty()) {
        KMoveInfoMng::Instance().ShowInfo(fault);
        return false;
    }
    // In a replacement the former hero leaves the list here, before the seat forgets him. An empty
    // seat gives 0, which matches nobody.
    std::erase(listHero, cell->GetHeroId());
    listHero.push_back(heroId);
    cell->ShowInfo(heroId);
    UpdateCardCount();
    return true;
}

void ShiBeiStudyItem::RemoveHero(int heroId) {
    std::erase(listHero, heroId);
    UpdateCardCount();
}

void ShiBeiStudyItem::BtnAutoClick() {
    const std::vector<int> chosen = GetOkHeros();
    // When nobody fits, the present choice stays as it is.
    if (chosen.empty()) return;
    // Without this, SelectHero would refuse a hero who is already on the list as a duplicate.
    listHero.clear();
    for (const auto& cell : heros) cell->HideInfo(qua);
    // There are at most `MaxStudyCount` heroes to place, and `at` throws if the row has fewer
    // seats than that.
    for (std::size_t seat = 0; seat < chosen.size(); ++seat) SelectHero(heros.at(seat), chosen[seat]);
}

void ShiBeiStudyItem::BtnStartClick() {
    // The row must be as full as the free heroes allow: with 2 chosen and 3 available it refuses,
    // but with only 2 available the same 2 may start.
    if (listHero.empty() || listHero.size() < GetOkHeros().size()) {
        return KMoveInfoMng::Instance().ShowInfo(Say(KLangeage::ShiBei_SelectHero));
    }
    parentUICtr->StartStudying(index, listHero);
}

void ShiBeiStudyItem::BtnGetClick() { parentUICtr->FinshTask(index, false); }

void ShiBeiStudyItem::BtnFinshClick() {
    const Shared<JsonItemModel> owned = GamePlayerMng::Instance().bag.GetGood(TplItem::shibeiBall);
    // Without a ball in the bag, a record made on the spot gives the popup something to show.
    EquipItemUIMng::Instance().ShowInfo(owned ? owned : MakeShared<JsonItemModel>(TplItem::shibeiBall, 1));
    EquipItemUIMng::Instance().GetUI()->SetBallSure({this, &ShiBeiStudyItem::BtnBall});
}

void ShiBeiStudyItem::BtnBall() { parentUICtr->FinshTask(index, true); }

void ShiBeiStudyItem::BtnRefreshClick() {
    const auto refresh = [this] {
        // Asked on confirming and not on opening the dialog, since a reply may have filled the row
        // again in between.
        if (localState != JsonSteleModel::kIdle) {
            return KMoveInfoMng::Instance().ShowInfo(Say(KLangeage::ShiBei_RefeshFail));
        }
        // The request names only the slot; the price appears just in the question.
        KNetMng::Instance().RequireInfo(KNetName::Require::RefreshSteleReq, Json::Object({{"SteleIndex", index}}),
                                        true);
    };
    CommonSureUICtr::ShowInfo({.info = fmt::format("{}{}{}{}", Say(KLangeage::Common_SureUse), refreshPrice,
                                                   Say(KLangeage::Common_Diammon), Say(KLangeage::ShiBei_SureUse)),
                               .oneInfo = Say(KLangeage::Common_Yes),
                               .delOne = {this, refresh},
                               .twoInfo = Say(KLangeage::Common_No)});
}

}  // namespace selvarn
