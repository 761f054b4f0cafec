/*
 * Walks the account's study slots once to learn whether there is something to do. A finished slot
 * is enough by itself, while an idle one needs a hero of its card's faction and quality who stands
 * in no slot's list.
 */
#include "client/heroes/ShiBeiStudyUICtr.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/cards/TplCard.h"

namespace selvarn {

bool ShiBeiStudyUICtr::HaveInfo() {
    const Shared<JsonPlayerModel> account = GamePlayerMng::Instance().model;
    int studiesBegun = 0;
    bool canAct = false;
    for (const auto& [index, slot] : account->Stele) {
        const int state = slot->GetSteleState();
        // A running study counts as begun: a slot with `FinishNum` 2 and one under way adds 3.
        studiesBegun += slot->FinishNum + (state == JsonSteleModel::kStudying ? 1 : 0);
        canAct =
            canAct || state == JsonSteleModel::kFinished || (state == JsonSteleModel::kIdle && CheckCanStele(slot));
    }
    return canAct && studiesBegun < account->SteleMaxNum;
}

bool ShiBeiStudyUICtr::CheckCanStele(const Shared<JsonSteleModel>& slot) {
    // A slot without an award, or with one that leads to no card row, yields false.
    const Shared<TplCard> card = slot->Award ? TplCard::GetTpl(slot->Award->Tid - TplCard::CardItemAdd) : nullptr;
    if (!card) return false;
    const auto candidates = GamePlayerMng::Instance().GetHeros(KTool::TranFaction(card->faction), card->quality, false);
    for (const auto& [heroId, hero] : candidates) {
        if (!IsStudying(heroId)) return true;
    }
    return false;
}

bool ShiBeiStudyUICtr::IsStudying(int heroId) {
    for (const auto& [index, slot] : GamePlayerMng::Instance().model->Stele) {
        // The list is searched whatever state its slot is in.
        if (std::ranges::count(slot->HeroList, heroId) > 0) return true;
    }
    return false;
}

}  // namespace selvarn
