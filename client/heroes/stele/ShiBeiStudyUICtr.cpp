/*
 * Keeps the study tab in line with the server and answers, for the red dots and the seats, which
 * heroes are busy. Enter asks for the slots, and the rows send their requests through this class.
 * Nothing is changed ahead of a reply: each one ends in UpdateSteleInfo, which renews the player's
 * data, the title, the dot and the rows in that order. The static questions read the player's data
 * and not the rows, so they need no open tab.
 */
#include "client/heroes/stele/ShiBeiStudyUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/stele/ShiBeiStudyItem.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/cards/TplCard.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// Shown until the server has told the day's limit.
constexpr int kUsualLimit = 9;

}  // namespace

SELVARN_COMPONENT(ShiBeiStudyUICtr);

bool ShiBeiStudyUICtr::HaveInfo() {
    const Shared<JsonPlayerModel> account = GamePlayerMng::Instance().model;
    int studiesBegun = 0;
    bool canAct = false;
    for (const auto& [index, slot] : account->Stele) {
        const int state = slot->GetSteleState();
        // Studies under way count against the limit as well: with a limit of 9, 8 finished and 1
        // running leave nothing to begin, and the result is false.
        studiesBegun += slot->FinishNum + (state == JsonSteleModel::kStudying ? 1 : 0);
        // The search through the heroes is made only for idle slots, and stops once one slot has
        // given a reason.
        canAct =
            canAct || state == JsonSteleModel::kFinished || (state == JsonSteleModel::kIdle && CheckCanStele(slot));
    }
    return canAct && studiesBegun < account->SteleMaxNum;
}

bool ShiBeiStudyUICtr::CheckCanStele(const Shared<JsonSteleModel>& slot) {
    const Shared<TplCard> card = slot->Award ? TplCard::GetTpl(slot->Award->Tid - TplCard::CardItemAdd) : nullptr;
    if (!card) return false;
    const auto candidates = GamePlayerMng::Instance().heroes.GetHeros(
        {.faction = KTool::TranFaction(card->faction), .minQuality = card->quality});
    for (const auto& [heroId, hero] : candidates) {
        if (!Studying(heroId)) return true;
    }
    return false;
}

std::vector<int> ShiBeiStudyUICtr::GetStudyingHero() {
    std::vector<int> heroes;
    for (const auto& [index, slot] : GamePlayerMng::Instance().model->Stele) {
        const int state = slot->GetSteleState();
        // A finished study holds its heroes until it is collected. The lists of other slots are
        // ignored.
        if (state != JsonSteleModel::kStudying && state != JsonSteleModel::kFinished) continue;
        heroes.insert(heroes.end(), slot->HeroList.begin(), slot->HeroList.end());
    }
    return heroes;
}

bool ShiBeiStudyUICtr::Studying(int heroId) { return Contains(GetStudyingHero(), heroId); }

void ShiBeiStudyUICtr::Init(Ref<Image> imgRed) {
    imgStudyPoint = std::move(imgRed);
    listUI.Init(GetGo("Parent"), KLoad::LoadGo(eABType::GamePrefab, "ShiBeiStudyItem"),
                {this, [this](ShiBeiStudyItem& row, int) { row.Init(this); }});
    // Only this reply is read for the day's limit. The others go straight to UpdateSteleInfo and
    // use the limit kept from before.
    Hear(KNetName::CallBack::GetSteleRes, {this, &ShiBeiStudyUICtr::CallBackGetSteleRes});
    for (const char* reply :
         {KNetName::CallBack::StartSteleRes, KNetName::CallBack::FetchSteleRes, KNetName::CallBack::RefreshSteleRes}) {
        Hear(reply, {this, &ShiBeiStudyUICtr::UpdateSteleInfo});
    }
}

void ShiBeiStudyUICtr::Enter() {
    UpdateTitle(0, kUsualLimit);
    // The tab must be active before the answer arrives, because CallBackGetSteleRes drops it
    // otherwise.
    GetNode()->SetActive(true);
    KNetMng::Instance().RequireInfo(KNetName::Require::GetSteleReq, Json::Object(), true);
}

void ShiBeiStudyUICtr::Exit() { GetNode()->SetActive(false); }

void ShiBeiStudyUICtr::UpdatePanel() { UpdateRedPoint(); }

void ShiBeiStudyUICtr::UpdateTitle(int now, int max) {
    // The count is capped for display, so 10 of 9 reads 9/9.
    texTitle->SetText(fmt::format("{}{}/{}", I18n::GetText("今日参悟:"), std::min(now, max), max));
}

void ShiBeiStudyUICtr::UpdateRedPoint() { imgStudyPoint->GetNode()->SetActive(nowNum < maxNum && HaveInfo()); }

void ShiBeiStudyUICtr::StartStudying(int index, const std::vector<int>& heroes) {
    KNetMng::Instance().RequireInfo(KNetName::Require::StartSteleReq,
                                    Json::Object({{"SteleIndex", index}, {"HeroList", heroes}}), true);
}

void ShiBeiStudyUICtr::FinshTask(int index, bool fast) {
    KNetMng::Instance().RequireInfo(KNetName::Require::FetchSteleReq,
                                    Json::Object({{"SteleIndex", index}, {"FastFetch", fast ? 1 : 0}}), true);
}

void ShiBeiStudyUICtr::CallBackGetSteleRes(const Json& body) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    // Set first, since the player's data, the title and the dot all use it in the call below.
    maxNum = body.Get<int>("MaxSteleNum");
    UpdateSteleInfo(body);
}

void ShiBeiStudyUICtr::UpdateSteleInfo(const Json& body) {
    auto slots = body.Get<OrderedMap<int, Shared<JsonSteleModel>>>("Stele");
    // Goes ahead of the dot, as HaveInfo looks at the player's data and not at `slots`.
    GamePlayerMng::Instance().cards.UpdateSteleInfo(slots, maxNum);
    nowNum = 0;
    // Slots that get no row below are counted too: 2, 0 and 1 finished studies make 3.
    for (const auto& [index, slot] : slots) nowNum += slot->FinishNum;
    UpdateTitle(nowNum, maxNum);
    UpdateRedPoint();

    std::vector<std::pair<int, Shared<JsonSteleModel>>> shown;
    for (const auto& [index, slot] : slots) {
        const bool hasCard = slot->Award && slot->Award->Tpl();
        // The slot's key travels with it, because requests name the slot by key and not by row. If
        // slot 2 of 1, 2 and 3 has no card, the second row shows slot 3 and sends 3.
        if (hasCard && slot->GetSteleState() != JsonSteleModel::kUnknown) shown.emplace_back(index, slot);
    }
    listUI.Fill(shown, [](ShiBeiStudyItem& row, const auto& each) { row.ShowInfo(each.first, each.second); });
}

}  // namespace selvarn
