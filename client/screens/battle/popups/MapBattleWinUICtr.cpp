/*
 * Presents a won battle, pays for it and moves the run or the tutorial on. OpInfo opens the popup
 * and calls SetInfo, which grants the rewards of a normal battle at once and starts the IeAnim
 * routine. The button appears at the routine's end and leads to NormalSure or TutorialLevel, as
 * isNormal says. NormalSure may offer cards first, and its branches meet in RealSureClick, which
 * exits the battle and finishes the map cell. curData is read only for a normal battle.
 */
#include "client/screens/battle/popups/MapBattleWinUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/dreamland/run/RunGains.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/events/EventPickers.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/effects/ShakeMng.h"
#include "client/ui/messages/KHudTextMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Twelve frames of 0.03 seconds last 0.36, slightly longer than the 0.3 that IeAnim waits, so the
// burst is still ending when the first reward comes in.
constexpr int kBurstFrames = 12;
constexpr float kBurstFrameSeconds = 0.03f;
constexpr float kBurstScale = 2;
constexpr int kShakePower = 3;
/// How far beyond the screen's width the banner starts.
constexpr float kBannerLead = 100;

}  // namespace

SELVARN_COMPONENT(MapBattleWinUICtr);

void MapBattleWinUICtr::OpInfo(const Shared<MapItemData>& cell, bool normal) {
    KHudTextMng::Instance().Clear();
    const Ref<KUIPanel> popup =
        KUISingleton::Instance().OpenPopup(KUIName_Dream::MapBattleWinUICtr, ePopupType::CloseUpdate);
    // Init has to have run by now, because SetInfo starts a routine that uses the button and the
    // burst it sets up.
    popup.As<MapBattleWinUICtr>()->SetInfo(cell, normal);
    KAudioSingleton::Instance().PlayMusicAudio(Shared<AudioClip>{});
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_win);
}

void MapBattleWinUICtr::Init() {
    KUIPanel::Init();
    btnSure = InitBtnHaveSound("BtnSure", {this, &MapBattleWinUICtr::BtnSureClick});

    imgAnim->SetMaterial(MaterialTool::GetMaterial(eCustomMaterial::Addtive));
    imgAnim->SetEnabled(false);
    // The sprites are numbered from 01 to 12, so the loop starts at 1 and pads to two digits.
    for (int frame = 1; frame <= kBurstFrames; ++frame)
        anims.push_back(KLoad::LoadSprite(eABType::DreamSpriteAnim, fmt::format("shengliguangxiao{:02}", frame)));
    ctr = imgAnim->GetNode()->AddComponent<KTexsCtr>()->SetSave();
    ctr->SetTimer(kBurstFrameSeconds);
    ctr->SetNoNativeSize(kBurstScale);
}

bool MapBattleWinUICtr::GetCanClose() const { return false; }

void MapBattleWinUICtr::SetInfo(const Shared<MapItemData>& cell, bool normal) {
    isNormal = normal;
    curData = cell;
    // Paid on opening and not on the button, so this must run once per victory. It reads curData,
    // which is why the fields are set first.
    if (isNormal) GrantRewards();
    // The battle counts each side's turn.
    const int rounds = (DreamBattleMng::Instance().GetCurRound() + 1) / 2;
    // Turns 5 and 6 both count as round 3, since (5 + 1) / 2 and (6 + 1) / 2 give 3 in whole
    // numbers.
    texDesc->SetText(I18n::GetText("在与敌人大战了") + KTool::ChangeStrColor(rounds, ColorConst::GreenLow) +
                     I18n::GetText("个回合之后，少年终于获得了胜利。"));
    // A routine still running from an earlier call would move and show the same nodes as the new
    // one.
    cor.Stop();
    cor = StartRoutine(IeAnim());
}

// The cell must carry event data with battle info, as both are dereferenced here. The amounts
// shown are the same ones that are paid.
void MapBattleWinUICtr::GrantRewards() {
    const MapBattteInfo& fight = *curData->EventData->BattleInfo;
    texExp->SetText(std::to_string(fight.exp));
    texGold->SetText(std::to_string(fight.dropGold));
    DreamMapMng::Instance().GetGains().ChangePropertyWithAnim(ePlayerProperty::Gold, fight.dropGold, GainStyle::Unseen);
    DreamPlayerMng::Instance().numbers.AddExp(fight.exp);
}

void MapBattleWinUICtr::HideContents() {
    for (const Ref<Node>& part : {goBg, goPeople, goItem1, goItem2}) part->SetActive(false);
    btnSure->GetNode()->SetActive(false);
    imgAnim->SetEnabled(false);
}

Routine MapBattleWinUICtr::IeAnim() {
    HideContents();
    goBg->SetActive(true);
    // Starts beyond the right edge: on a panel 1920 wide, at 2020. The slide then takes 0.1 of the
    // 0.15 seconds waited below, which leaves a short rest.
    goBg->SetLocalX(GetNode()->GetSize().x + kBannerLead);
    co_await NextFrame();
    Tweens::MoveLocalX(goBg, 0, 0.1f).SetEase(Ease::Linear);
    co_await Seconds(0.15f);

    co_await GoAnim(goPeople, 1.5f, 2.2f, 0.05f, true);
    ShakeMng::Instance().StartShake(kShakePower);
    ctr->PlayAnim(anims, imgAnim);
    co_await Seconds(0.3f);

    // In the tutorial both rewards stay hidden, but each call still waits its 5 * 0.02 = 0.1
    // seconds.
    co_await GoAnim(goItem1, 1.8f, 2, 0.02f, isNormal);
    co_await GoAnim(goItem2, 1.8f, 2, 0.02f, isNormal);
    // Shown last, so a click cannot come while the routine is still switching on parts that
    // NormalSure hides.
    btnSure->GetNode()->SetActive(true);
}

// Pops a node in: it grows from `start` to `peak` in three beats, holds for one and shrinks to its
// normal size in one. With a beat of 0.05 that is 0.15 + 0.05 + 0.05 = 0.25 seconds, the time
// waited at the end. The node is taken by value, so the routine keeps its own reference while
// suspended.
Routine MapBattleWinUICtr::GoAnim(Ref<Node> node, float start, float peak, float beat, bool show) {
    node->SetActive(show);
    node->SetLocalScale(start);
    Sequence(node)
        .Append(Tweens::Scale(node, peak, 3 * beat).SetEase(Ease::OutCubic))
        .AppendInterval(beat)
        .Append(Tweens::Scale(node, 1, beat).SetEase(Ease::InCubic));
    co_await Seconds(5 * beat);
}

void MapBattleWinUICtr::BtnSureClick() {
    // The popup stays until the next screen opens, which may have to wait for the server.
    if (!DreamBattleMng::Instance().IsBattling()) return;
    isNormal ? NormalSure() : TutorialLevel();
}

// A boss offers cards of its own kind and then settles the affixes; an ordinary fight offers
// either the guide's cards or the usual choice; other events finish at once.
void MapBattleWinUICtr::NormalSure() {
    // They would show through the choice of cards.
    HideContents();
    const eMapEventType type = curData->EventData->Type;
    if (type == eMapEventType::Boss) {
        OfferCards(eMapEventEffectType::FindHightCard);
        // Runs as soon as the choice has been offered, without waiting for its callback, which
        // finishes the cell.
        return PayBossAffixes();
    }
    if (type != eMapEventType::Fighting) return RealSureClick();
    // No list and an empty list are treated alike: both lead to the usual choice.
    const std::vector<int> scripted = KGuideManager::Instance().GetFightingCardIndex().value_or(std::vector<int>{});
    scripted.empty() ? OfferCards(eMapEventEffectType::Find3Card) : OfferScriptedCards(scripted);
}

void MapBattleWinUICtr::OfferScriptedCards(const std::vector<int>& ids) {
    const auto picked = [this](Shared<CardModel> card) {
        KGuideManager::Instance().FinshFighttingCardIndex();
        // The card may be null; then nothing is added, but the guide's step and the cell are
        // finished all the same.
        if (card) DreamMapMng::Instance().GetGains().AddCardWithAnim(card);
        RealSureClick();
    };
    BattleFindCardUICtr::RealShowCardInfo(curData->GetSeed(), {this, picked}, ids);
}

void MapBattleWinUICtr::OfferCards(eMapEventEffectType effect) {
    // The cell is finished only when the choice reports back, so the popup has to last until then.
    const auto done = [this](const std::string& message) {
        RealSureClick();
        KMoveInfoMng::Instance().ShowInfo(message);
    };
    EventPickers::DealSpecialEventEffect(effect, {this, done}, curData->GetSeed());
}

void MapBattleWinUICtr::PayBossAffixes() {
    DreamMapMng& run = DreamMapMng::Instance();
    if (const int count = KTool::FloatCelling(run.GetAffixes().GetMapAffixValue(MapAffix::kCardsToBoss)); count >= 1) {
        const auto deck = DreamPlayerMng::Instance().deck.GetAllCards();
        // The indices belong to the list taken above, so removing cards from the player's deck
        // does not shift those still to come.
        for (const int index : KTool::RangeIntMore(static_cast<int>(deck.size()), count)) {
            DreamPlayerMng::Instance().deck.RemoveCard(deck[index]);
            KMoveInfoMng::Instance().ShowInfo(I18n::GetText("失去 ") + JsonCardModel::TranInfoToStr(deck[index]));
        }
    }
    // Checked apart from the loss of cards, so a run with both affixes gets both effects.
    if (!run.GetAffixes().HaveMapAffixValue(MapAffix::kTrapFromBoss)) return;
    const int trapId = CardLoadMng::Instance().SpawnCardRangeByXianJing();
    // An id of 0 or less adds no card.
    if (trapId > 0) run.GetGains().AddCardWithAnim(CardLoadMng::Instance().SpawnCard(trapId));
}

void MapBattleWinUICtr::RealSureClick() {
    DreamBattleMng::Instance().ChangeGameState(eBattleState::ExitBattle);
    DreamMapMng::Instance().GetFloor().FinishMapEvent(curData->Pos, eMapEventState::FinishSusNoClick);
}

void MapBattleWinUICtr::TutorialLevel() {
    DreamBattleMng::Instance().ChangeGameState(eBattleState::ExitBattle);
    TutorialLevelMng::Instance().BattlingFinsh();
}

}  // namespace selvarn
