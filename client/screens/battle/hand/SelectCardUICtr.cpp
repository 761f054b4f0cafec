/*
 * Keeps the chosen views in a list and derives the row, the button and the limits from that list
 * and the kind of choice. ShowInfo starts each choice by emptying the list and storing the kind
 * and the delegate, so it comes before any selecting. The hand then adds and removes views as
 * cards are tapped, and the button passes the list to the stored delegate once the minimum is met
 * or cannot be asked for.
 */
#include "client/screens/battle/hand/SelectCardUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/i18n/I18n.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Lists.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

struct ChoiceRule {
    const char* prompt;
    int min;
    int max;
};

/// By `eSelectCardType`.
constexpr std::array<ChoiceRule, 11> kRules = {{
    {"请选择手牌，将其丢弃", 1, 1},
    {"请选择手牌，将其保留", 0, 1},
    {"请选择手牌，将其复制", 0, 1},
    {"请选择任意数量手牌，将其更换", 0, SelectCardUICtr::MaxHandCount},
    {"请选择手牌", 0, 1},
    {"请选择手牌，将其升级", 0, 1},
    {"请选择手牌，将其进化", 0, 1},
    {"请选择手牌，将其移除", 1, 1},
    {"请选择手牌，将其移除", 0, 1},
    {"酷暑：请选择2张手牌，将其移除", 2, 2},
    {"", 0, 1},
}};

constexpr float kSlotPitch = 160;
constexpr float kSlotY = 95;
/// From the first slot to the last. More cards than fit into it overlap.
constexpr float kWidestRow = 7 * kSlotPitch;

// Throws for a kind without a row, so a new kind needs one at the index of its value.
const ChoiceRule& RuleOf(eSelectCardType kind) { return kRules.at(ToInt(kind)); }

}  // namespace

SELVARN_COMPONENT(SelectCardUICtr);

int SelectCardUICtr::GetMaxCount(eSelectCardType kind) { return RuleOf(kind).max; }

int SelectCardUICtr::GetMinCount(eSelectCardType kind) { return RuleOf(kind).min; }

bool SelectCardUICtr::GetCanCancel(eSelectCardType kind) { return GetMinCount(kind) == 0; }

void SelectCardUICtr::Init(const Ref<BattleActorLeftUICtr>& hand) {
    rootUI = hand;
    InitBtnHaveSound("btnSure", {this, &SelectCardUICtr::BtnSureClick});
    ShowOrHide(false);
}

void SelectCardUICtr::ShowInfo(eSelectCardType kind, Action<const Views&> confirm) {
    selectUICtr.clear();
    delSure = std::move(confirm);
    type = kind;
    texDesc->SetText(I18n::GetText(RuleOf(type).prompt));
    UpdateBtnState();
    ShowOrHide(true);
}

void SelectCardUICtr::AddPower(const Shared<BattleEffectModel>& power) {
    const Shared<DealCardPower> handler = DealCardPowerFactroy::GetDeal(power->EffectType);
    const std::string name = handler ? handler->GetEffectName() : "";
    if (!name.empty()) texDesc->SetText(I18n::GetText("请选择卡牌:给予") + name + I18n::GetText("效果"));
}

void SelectCardUICtr::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void SelectCardUICtr::EndBattleInfo() {
    // The list is already empty while DelCard runs, so nothing that calls back into this panel can
    // disturb the loop.
    for (const Ref<BattleCardUICtr>& view : std::exchange(selectUICtr, {})) rootUI->DelCard(view);
}

Ref<BattleCardUICtr> SelectCardUICtr::SelectCard(const Ref<BattleCardUICtr>& view) {
    Ref<BattleCardUICtr> pushedOut;
    // With a maximum of 2 and A and B chosen, C pushes out A and leaves B and C.
    if (std::ssize(selectUICtr) >= GetMaxCount(type)) {
        pushedOut = selectUICtr.front();
        selectUICtr.erase(selectUICtr.begin());
    }
    selectUICtr.push_back(view);
    view->GetNode()->MoveToFront();
    // One more card shifts every slot, so the earlier ones are placed anew; the newest is left out
    // because the caller moves it.
    UpdatePos(static_cast<int>(selectUICtr.size()) - 1);
    UpdateBtnState();
    return pushedOut;
}

void SelectCardUICtr::CancelCard(const Ref<BattleCardUICtr>& view) {
    ForgetCard(view);
    UpdatePos(static_cast<int>(selectUICtr.size()));
}

void SelectCardUICtr::ForgetCard(const Ref<BattleCardUICtr>& view) {
    if (std::erase(selectUICtr, view) > 0) UpdateBtnState();
}

bool SelectCardUICtr::HaveCard(const Ref<BattleCardUICtr>& view) const { return Contains(selectUICtr, view); }

const SelectCardUICtr::Views& SelectCardUICtr::GetChosen() const { return selectUICtr; }

Vec2 SelectCardUICtr::GetSuitPos() const { return GetPosByIndex(static_cast<int>(selectUICtr.size())); }

Vec2 SelectCardUICtr::GetPosByIndex(int index) const {
    const auto count = static_cast<float>(selectUICtr.size());
    // Up to 8 cards keep the full pitch of 160, while 10 share 1120 / 9, about 124. The inner max
    // avoids dividing by zero for a single card.
    const float pitch = std::min(kSlotPitch, kWidestRow / std::max(count - 1, 1.0f));
    // Centres the row: with three cards, slots 1 to 3 lie at -160, 0 and 160.
    return tra->GetParent()->LocalToWorld({pitch * (static_cast<float>(index) - (count + 1) / 2), kSlotY});
}

void SelectCardUICtr::UpdatePos(int count) {
    for (int i = 0; i < count; ++i) {
        // A card may still be gliding to its old slot, and that movement would carry it away
        // again.
        selectUICtr[i]->StopMoving();
        selectUICtr[i]->GetNode()->SetWorldPosition(GetPosByIndex(i + 1));
    }
}

void SelectCardUICtr::UpdateBtnState() {
    // At least one card is needed for the green button, even where none is required. With a
    // minimum of 2 and one card chosen, the button stays plain but does not offer to skip.
    const bool enough = std::ssize(selectUICtr) >= std::max(GetMinCount(type), 1);
    texBtnDesc->SetText(I18n::GetText(enough || !GetCanCancel(type) ? "确定" : "跳过"));
    imgSure->SetSprite(KLoad::LoadSprite(eABType::CommonSprite, enough ? "btnGreen2" : "btnNormal"));
}

void SelectCardUICtr::BtnSureClick() {
    const int minCount = GetMinCount(type);
    // The minimum is enforced only while the hand count is above it: with a minimum of 2 and a
    // count of 2, the press goes through whatever is chosen.
    if (minCount < DreamBattleMng::Instance().Left()->Cards().GetListHandCount() &&
        std::ssize(selectUICtr) < minCount) {
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("请选择") + std::to_string(minCount) + I18n::GetText("手牌"));
        return;
    }
    // The delegate is copied because confirming may open the next choice, and ShowInfo would then
    // replace delSure while it is still running.
    if (const auto confirm = delSure) confirm(Views(selectUICtr));
}

}  // namespace selvarn
