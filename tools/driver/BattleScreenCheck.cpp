/*
 * Compares what the battle screen displays with the state of the battle itself. CheckBattleScreen
 * finds the open screen, checks both sides, then the power, the cards of the left side and the
 * intents of the right side. The small helpers look up a text or a list of entries by node name
 * and throw at the first mismatch, so later parts are not looked at after an error.
 */
#include "tools/driver/BattleScreenCheck.h"

#include <algorithm>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/fighters/AITopAttackInfoUICtr.h"
#include "client/screens/battle/fighters/AttackInfoItem.h"
#include "client/screens/battle/fighters/BuffItemUICtr.h"
#include "client/screens/battle/fighters/DreamBuff.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/cards/BaseCardUICtr.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

void ExpectText(const Ref<Node>& within, std::string_view name, const std::string& expected) {
    // The node must exist below `within` and carry a Text itself. A missing one is not reported in
    // this function's own words.
    const std::string& shown = within->FindRecursive(name)->GetComponent<Text>()->GetText();
    if (shown != expected) throw Error(R"({} shows "{}", but the rules say "{}")", name, shown, expected);
}

void ExpectNumber(const Ref<Node>& within, std::string_view name, int expected) {
    ExpectText(within, name, std::to_string(expected));
}

void ExpectNumberUnlessZero(const Ref<Node>& within, std::string_view name, int expected) {
    // An empty text is expected for 0 and also for negative numbers: 3 must show as "3", but 0 as
    // nothing.
    ExpectText(within, name, expected > 0 ? std::to_string(expected) : "");
}

/// Gives the entries that show.
template <class Entry>
std::vector<Ref<Entry>> ExpectEntries(const Ref<Node>& within, std::size_t expected) {
    auto shown = within->GetComponentsInChildren<Entry>();
    // Callers rely on this check: once it has passed, they may index the entries up to the
    // expected number.
    if (shown.size() != expected) {
        throw Error("{} shows {} entries, but the rules have {}", within->GetName(), shown.size(), expected);
    }
    return shown;
}

// Both sides go through the same checks, only with other node names. Health, extra health and the
// lists come from the side's own actor, while attack and defence come from one calculation that
// covers both sides.
void CheckSide(const Ref<Node>& screen, bool isLeft) {
    BattleActorCtr& side = *DreamBattleMng::Instance().GetActorCtr(isLeft);
    // The order matters: the left pair comes first, then the right one, and the lines below choose
    // by `isLeft`.
    const auto [leftAtk, leftDef, rightAtk, rightDef] = DreamBattleMng::Instance().GetCalAtkDefInfo();
    const std::string text = isLeft ? "texLeft" : "texRight";
    ExpectText(screen, text + "Hp", fmt::format("{}/{}", side.Health().GetCurHp(), side.Health().GetMaxHp()));
    ExpectNumber(screen, text + "ExtraHp", side.Health().GetExtraHp());
    ExpectNumber(screen, text + "Atk", isLeft ? leftAtk : rightAtk);
    ExpectNumber(screen, text + "Def", isLeft ? leftDef : rightDef);
    // Only the number of buffs is compared, not which ones they are; the same goes for the cards
    // below.
    ExpectEntries<BuffItemUICtr>(screen->FindRecursive(isLeft ? "LeftBuffInfo" : "RightBuffInfo"),
                                 DreamBuff::GetBuffAddSpecial(side, true).size());
    ExpectEntries<BaseCardUICtr>(screen->FindRecursive(isLeft ? "leftAttackCard" : "rightCardInfo"),
                                 side.GetTrigger().GetTriggerIds().size());
}

void CheckCards(const Ref<Node>& screen, const Ref<BattleActorCtr>& player) {
    ExpectNumber(screen, "texPoolCards", player->Cards().GetPoolCardCount(eCardPoolType::Pool));
    ExpectNumber(screen, "texGiveUpPoolCards", player->Cards().GetPoolCardCount(eCardPoolType::Giveup));
    // The number of views is compared first, then each view's card is looked up in the hand. Equal
    // numbers alone would not notice a view that still shows a card already played.
    for (const Ref<BattleCardUICtr>& view :
         ExpectEntries<BattleCardUICtr>(screen, player->Cards().GetListHaneCountNOZero())) {
        const Shared<JsonCardModel>& card = view->Card();
        // The card must be in the hand exactly once, so a doubled entry is an error as well.
        if (std::ranges::count(player->Cards().GetListHand(), card) != 1) {
            throw Error("the hand shows {}, which it does not hold", card->GetName());
        }
        // The price depends on the player's state, so it is worked out anew for this actor instead
        // of being read from the card.
        ExpectNumberUnlessZero(view->GetNode(), "TexPrice", card->GetUseValueHaveActor(player, card->IsQiZong()));
    }
}

void CheckIntents(const Ref<Node>& row, const Ref<BattleActorCtr>& enemy) {
    // The expected intents are worked out again from the enemy. They are matched with the entries
    // by position, so the row has to show them in the same order.
    const std::vector<Intent> intents = AITopAttackInfoUICtr::GetListAtk(enemy);
    const auto entries = ExpectEntries<AttackInfoItem>(row, intents.size());
    for (std::size_t i = 0; i < intents.size(); ++i)
        ExpectNumberUnlessZero(entries[i]->GetNode(), "texCount", intents[i].value);
}

}  // namespace

void CheckBattleScreen() {
    // The battle screen must be open, since the result is used without a test.
    const auto screen = KUISingleton::Instance().TryGetUI(KUIName_Dream::MapBattlingUICtr).As<MapBattlingUICtr>();
    CheckSide(screen->GetNode(), true);
    CheckSide(screen->GetNode(), false);
    ExpectNumber(screen->GetNode(), "texPower", screen->leftCtr()->Energy().GetLan());
    // The left side is the player, whose hand and piles show; the right side is the enemy, whose
    // intents show.
    CheckCards(screen->GetNode(), screen->leftCtr());
    CheckIntents(screen->GetAiAction()->GetNode(), screen->rightCtr());
}

}  // namespace selvarn
