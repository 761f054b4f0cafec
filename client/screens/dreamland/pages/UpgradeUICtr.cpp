/*
 * Runs one level-up of a dreamland run as a panel: the level rises, health grows, and the player
 * picks one of the rewards on offer. Init builds the option widgets and the pool of rewards, and
 * Enter starts IeAnim, which applies the level-up while the sheet is hidden and then animates the
 * result. The offer is drawn from a generator seeded by floor and level; seed and rangeInfo stay
 * in members because the chosen effect needs them later. A tap goes through SureInfo to
 * EventPickers, and OnRewardTaken closes the panel and saves.
 */
#include "client/screens/dreamland/pages/UpgradeUICtr.h"

#include <array>

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/events/EventPickers.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

struct Reward {
    eMapEventEffectType effect;
    int value;
    int weight;
};

// The order of the rows matters twice. Init builds listInfo in the same order, so one index serves
// both, and RangeInfo walks the weights from the top, so moving a row changes what a given seed
// offers.
constexpr std::array<Reward, 10> kRewards{{
    {eMapEventEffectType::Find3Card, 0, 10},
    {eMapEventEffectType::Lan, 1, 6},
    {eMapEventEffectType::HeroDef, 1, 10},
    {eMapEventEffectType::UpgradeCardInfo, 1, 10},
    {eMapEventEffectType::DisCardInfo, 1, 6},
    {eMapEventEffectType::MaxHp, 10, 10},
    {eMapEventEffectType::HeroAtk, 1, 10},
    {eMapEventEffectType::Gold, 40, 10},
    {eMapEventEffectType::FindFactionEquip, 0, 10},
    {eMapEventEffectType::OpFoodPower, 4, 10},
}};
// Repeated and refused draws count too, so the search ends even when too few rewards qualify.
constexpr int kMostDraws = 100;

constexpr std::array kStories{
    "若干次战斗之后，少年猛觉内息汹涌澎湃，在冲破了五六处穴位之后，只觉全身舒畅。",
    "少年缓缓坐下，体内真气鼓荡，难以忍受。丹田内冲出的真气在体内横冲直闯，九九八十一息之后终于平复下来。",
    "战斗之后少年仍闭眼站得笔直，突然间眼前似见一片光明，奇经八脉处处是气，口中不自禁发出一阵呼声，远远传开。",
};

// One option widget is made for each place, so an offer must not exceed three: kOffered plus the
// talent's one just fits.
const std::array<Vec2, 3> kOptionPlaces{{{-163, 8}, {-3, 8}, {157, 8}}};
/// The rewards on offer without the talent that adds one.
constexpr int kOffered = 2;
constexpr float kHealthShare = 0.1f;

// The entrance: the sheet slides in from beyond the screen, the options grow, and the two gains pop.
constexpr int kSheetLead = 100;
constexpr float kSlideSeconds = 0.1f;
constexpr float kGrowSeconds = 0.15f;
constexpr float kPopPause = 0.2f;
constexpr float kPopScale = 1.5f;
constexpr float kPopSeconds = 0.1f;

void Pop(const Ref<Node>& line) {
    Sequence(line)
        .Append(Tweens::Scale(line, kPopScale, kPopSeconds).SetEase(Ease::OutQuint))
        .Append(Tweens::Scale(line, 1, kPopSeconds));
}

}  // namespace

SELVARN_COMPONENT(UpgradeUICtr);

void UpgradeUICtr::Init() {
    KUIPanel::Init();
    InitSomeInfo();
    for (const Reward& reward : kRewards) listInfo.push_back(MakeOption(reward.effect, "", reward.value));
    GetTex("descText")->SetText(I18n::GetText("点击选择升级奖励"));
    GetTex("maxText")->SetText(I18n::GetText("上限"));
}

void UpgradeUICtr::InitSomeInfo() {
    for (const Vec2& place : kOptionPlaces) {
        const auto& item = listUICtr.emplace_back(MapSelectItemUICtr::Create(GetTra("Select")));
        item->GetNode()->SetLocalPosition(place);
        item->SetBottomClickinfoNormal({this, &UpgradeUICtr::SureInfo});
    }
}

void UpgradeUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Until the routine begins, it would show the level before.
    goBg->SetActive(false);
    // Stopping the former routine keeps two entrances from moving the same nodes. One that is
    // still waiting for its first frame has not raised the level yet.
    anim.Stop();
    anim = StartRoutine(IeAnim());
}

Routine UpgradeUICtr::IeAnim() {
    co_await NextFrame();
    // This has to precede the animation, which reads dataLength to know how many options grow.
    UpgradeDeal();
    for (const Ref<MapSelectItemUICtr>& item : listUICtr) item->GetNode()->SetLocalScale(0);
    hpItem1->SetLocalScale(0);
    hpItem2->SetLocalScale(0);
    goBg->SetActive(true);
    goBg->SetLocalX(static_cast<float>(KTool::GetSceneWidth() + kSheetLead));
    Tweens::MoveLocalX(goBg, 0, kSlideSeconds).SetEase(Ease::Linear);
    co_await Seconds(kSlideSeconds);

    for (int i = 0; i < dataLength; ++i) {
        Tweens::Scale(listUICtr[i]->GetNode(), localAnimScale, kGrowSeconds).SetEase(Ease::Linear);
        co_await Seconds(kGrowSeconds);
    }
    co_await Seconds(kPopPause);
    Pop(hpItem1);
    co_await Seconds(kPopPause);
    Pop(hpItem2);
}

void UpgradeUICtr::UpgradeDeal() {
    // The level goes up first because OfferRewards seeds its draw with the new level.
    DreamPlayerMng::Instance().numbers.UpgradeLevel();
    GainHealth();
    OfferRewards();
    texDesc->SetText(GetDesc());
}

void UpgradeUICtr::GainHealth() {
    DreamPlayerMng& run = DreamPlayerMng::Instance();
    const auto weapon = run.weapons.GetWeapon(eWeaponType::KaiTian);
    // A weapon value of 1 makes the share (1 + 1) * 0.1 = 0.2, twice what a run without the weapon
    // gets.
    const float share = weapon ? (weapon->GetWeaponValueFloat() + 1) * kHealthShare : kHealthShare;

    // The heal is measured against the maximum as it stands before the gain further down is
    // applied.
    const int heal = KTool::FloatCelling(share * static_cast<float>(run.numbers.GetMaxHp()));
    texCurHp->SetText(fmt::format("+{}", heal));
    // ChangeCurHp counts a loss as positive, so the heal goes in negated.
    run.numbers.ChangeCurHp(-heal);

    const int gain = KTool::FloatCelling(share * static_cast<float>(run.numbers.GetStartHp()));
    texMaxHp->SetText(fmt::format("+{}", gain));
    DreamMapMng::Instance().GetGains().ChangePropertyWithAnim(ePlayerProperty::Hp, gain, GainStyle::FlyToMap);
}

void UpgradeUICtr::OfferRewards() {
    seed = DreamMapMng::Instance().Info->GetFloorSeed(DreamPlayerMng::Instance().numbers.GetLevel());
    random = KTool::GetRandom(seed);
    rangeInfo = GamePlayerMng::Instance().talents.GetEventAddOneRange(eMapEventType::UserUpgrade);
    // The size of the bonus does not matter here: whatever is above 0 adds exactly one option,
    // making three.
    const std::vector<int> places = GetPoweIndex(kOffered + (rangeInfo > 0 ? 1 : 0));
    dataLength = static_cast<int>(places.size());
    for (std::size_t i = 0; i < listUICtr.size(); ++i) {
        if (i < places.size()) {
            listUICtr[i]->ShowInfo(seed, listInfo[places[i]]);
        } else {
            listUICtr[i]->HideInfo();
        }
    }
}

std::vector<int> UpgradeUICtr::GetPoweIndex(int nowNum) {
    // Despite its name, it says whether a card is left that can be upgraded.
    const bool canUpgrade = DreamPlayerMng::Instance().deck.HaveNoUpgradeCard();
    std::vector<int> places;
    for (int draw = 0; draw < kMostDraws && std::ssize(places) < nowNum; ++draw) {
        const int place = RangeInfo();
        if (place < 0 || Contains(places, place)) continue;
        // A card upgrade is refused when the deck has nothing left to upgrade. The draw is spent,
        // and the next one decides.
        if (canUpgrade || kRewards[place].effect != eMapEventEffectType::UpgradeCardInfo) places.push_back(place);
    }
    return places;
}

int UpgradeUICtr::RangeInfo() {
    int total = 0;
    for (const Reward& reward : kRewards) total += reward.weight;
    // The weights sum to 92. A roll of 12 is not below the first weight, leaves 12 - 10 = 2, and
    // lands on the second place because 2 is below 6.
    int roll = KTool::RandomNext(random, 0, total);
    for (int place = 0; place < std::ssize(kRewards); ++place) {
        if (roll < kRewards[place].weight) return place;
        roll -= kRewards[place].weight;
    }
    return -1;
}

std::string UpgradeUICtr::GetDesc() const { return I18n::GetText(kStories[KTool::RangeInt(std::ssize(kStories))]); }

bool UpgradeUICtr::GetCanClose() const { return false; }

void UpgradeUICtr::SureInfo(Shared<MapEventSelectData> option) {
    // The panel stays open until the effect reports back through OnRewardTaken.
    EventPickers::DealEventEffect(*option, GainStyle::FlyToMap, {this, &UpgradeUICtr::OnRewardTaken}, seed, rangeInfo);
}

void UpgradeUICtr::OnRewardTaken(const std::string& message) {
    CloseNow();
    DreamPlayerMng::Instance().SaveDreamlandPlayerJson();
    KMoveInfoMng::Instance().ShowInfo(message);
}

}  // namespace selvarn
