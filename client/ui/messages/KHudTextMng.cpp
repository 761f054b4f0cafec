/*
 * Floats short texts over nodes. A Show call takes an item from the pool, starts it with
 * HudMoveFinsh as its end callback, and then records it in the group for its kind and target.
 * Recording pushes up older texts that are too close, and the callback later drops the group's
 * front entry, so texts of one group must finish in the order they were recorded. GetRising is the
 * way into a group and also removes empty ones, so a reference from it holds only until the next
 * call.
 */
#include "client/ui/messages/KHudTextMng.h"

#include "client/assets/KLoad.h"
#include "client/assets/pools/KPoolName.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/PropertyIcons.h"

namespace selvarn {
namespace {

/// Texts that are closer than this are pushed apart.
constexpr float kLeastGap = 10;
/// How far aside the hits of a row start, one after another, as each rises slowly at first. A word is too wide for
/// that.
constexpr float kLanes[] = {0, 46, -46};

struct ResultIcon {
    eBattleResoultType result;
    const char* sprite;
    const char* color;
};

constexpr ResultIcon kResultIcons[] = {
    {eBattleResoultType::Ap, "HeroAp", ColorConst::ApColor},
    {eBattleResoultType::Mp, "HeroMp", ColorConst::MpColor},
    {eBattleResoultType::Atk, "HeroAtk", ColorConst::AtkColor},
    {eBattleResoultType::Gold, "Gold", ColorConst::GoldColor},
    {eBattleResoultType::Def, "HeroDef", ColorConst::DefColor},
};

// Local heights compare correctly because InsOneTex puts the items under the same UI parent.
float HeightOf(const Ref<KHudTextItem>& item) { return item->GetNode()->GetLocalPosition().y; }

}  // namespace

// The points in which the public icon variants differ; ShowIcon does the rest for them.
struct KHudTextMng::IconStyle {
    bool numberFont;
    int fontSize;
    float iconScale;
};

KHudTextMng::KHudTextMng() = default;

void KHudTextMng::Init() {}

void KHudTextMng::ShowWordInfo(eHudType type, const std::string& word, const std::string& num, const std::string& color,
                               const Ref<Node>& target, Vec2 offset) {
    // Hits 0, 1, 2 and 3 of a row shift by 0, 46, -46 and 0. The count starts again once the group
    // has emptied.
    if (type == eHudType::MoveBig && word.empty())
        offset.x += kLanes[GetRising(type, target).count % std::size(kLanes)];
    const Ref<KHudTextItem> item = InsOneTex();
    // This comes before RecordInfo, which reads the item's height to decide what to push.
    item->UpdateWordInfo(type, word, num, color, target, offset, {this, &KHudTextMng::HudMoveFinsh});
    RecordInfo(type, target, item);
}

void KHudTextMng::ShowIconInfo(eBattleResoultType result, const Ref<Node>& target, int num, Vec2 offset) {
    const auto* icon = std::ranges::find(kResultIcons, result, &ResultIcon::result);
    if (icon == std::end(kResultIcons)) return;
    // Without a sprite nothing is shown, not even the number.
    if (const auto sprite = PropertyIcons::Load(icon->sprite)) ShowIconInfo(sprite, target, num, offset, icon->color);
}

void KHudTextMng::ShowIconInfo(const Shared<Sprite>& spr, const Ref<Node>& target, int num, Vec2 offset,
                               const std::string& color) {
    ShowIcon({.numberFont = true, .fontSize = 25, .iconScale = 0.7f}, spr, target, PropertyIcons::SignedText(num),
             offset, color);
}

void KHudTextMng::ShowIconInfo(const Shared<Sprite>& spr, const Ref<Node>& target, const std::string& info, Vec2 offset,
                               const std::string& color) {
    ShowIcon({.numberFont = false, .fontSize = 30, .iconScale = 0.7f}, spr, target, info, offset, color);
}

void KHudTextMng::ShowIconInfoByBuff(const Shared<Sprite>& spr, const Ref<Node>& target, const std::string& name,
                                     Vec2 offset, const std::string& color) {
    ShowIcon({.numberFont = false, .fontSize = 25, .iconScale = 1.5f}, spr, target, name, offset, color);
}

void KHudTextMng::ShowIcon(const IconStyle& style, const Shared<Sprite>& spr, const Ref<Node>& target,
                           const std::string& info, Vec2 offset, const std::string& color) {
    const Ref<KHudTextItem> item = InsOneTex();
    // All icon variants use MoveSmall, so over one target they share a group and push each other.
    item->UpdateIconInfo(eHudType::MoveSmall, spr, info, color, target, offset, {this, &KHudTextMng::HudMoveFinsh});
    item->SetTexIsNum(style.numberFont, style.fontSize);
    item->SetIconScale(style.iconScale);
    RecordInfo(eHudType::MoveSmall, target, item);
}

void KHudTextMng::Clear() {
    // The groups go first, so that none still lists an item when the pool takes its copies back.
    dicInfo.clear();
    KPoolSingleton& pools = KPoolSingleton::Instance();
    if (pools.HaveSpawnPool(KPoolName::hudText)) pools.DisSpawnGo(KPoolName::hudText);
}

void KHudTextMng::Clear(eHudType type, const Ref<Node>& target) {
    // The exchange empties the group before the first Dismiss, so the loop runs over its own list
    // and a finish callback during it would find nothing to pop.
    for (const Ref<KHudTextItem>& item : std::exchange(GetRising(type, target).items, {})) item->Dismiss();
}

void KHudTextMng::HudMoveFinsh(eHudType type, Ref<Node> target) {
    auto& rising = GetRising(type, target).items;
    // The group may already be empty, for instance after a Clear.
    if (!rising.empty()) rising.pop_front();
}

Ref<KHudTextItem> KHudTextMng::InsOneTex() {
    KPoolSingleton& pools = KPoolSingleton::Instance();
    // The pool is made on first use, and again if it has gone since.
    if (!pools.HaveSpawnPool(KPoolName::hudText)) {
        pools.AddSpawnPool(KPoolName::hudText, KLoad::LoadGo(eABType::UnlessLoginPrefab, "HudInfo"));
    }
    const Ref<Node> copy = pools.SpawnGo(KPoolName::hudText);
    copy->SetParent(KTool::GetUIParent());
    // A reused copy still has the pose of its last use. Scale 0 keeps it unseen until its
    // animation enlarges it.
    copy->SetLocalPosition({});
    copy->SetLocalScale(0);
    copy->SetLocalRotation(0);
    return copy->GetOrAddComponent<KHudTextItem>();
}

void KHudTextMng::RecordInfo(eHudType type, const Ref<Node>& target, const Ref<KHudTextItem>& item) {
    auto& [kind, over, rising, count] = GetRising(type, target);
    // A push only starts a tween, so all heights are those from before it.
    float below = HeightOf(item);
    int steps = 1;
    // Goes from the newest text to the oldest and stops at the first sufficient gap. With a new
    // text at 0 and older ones at 4, 12 and 30, the gaps are 4, 8 and 18: the first two get
    // MoveUp(1) and MoveUp(2), and the third stays.
    for (auto older = rising.rbegin(); older != rising.rend() && HeightOf(*older) - below < kLeastGap; ++older) {
        below = HeightOf(*older);
        (*older)->MoveUp(steps++);
    }
    // Added after the loop, so that the new text is not measured against itself.
    rising.push_back(item);
    ++count;
}

KHudTextMng::Rising& KHudTextMng::GetRising(eHudType type, const Ref<Node>& target) {
    // Texts go with their target or their pool when a battle or a run ends.
    for (Rising& rising : dicInfo) std::erase(rising.items, nullptr);
    // Dropping an empty group is also what resets its count, and with it the lanes.
    std::erase_if(dicInfo, [](const Rising& rising) { return rising.items.empty(); });

    for (Rising& rising : dicInfo) {
        if (rising.type == type && rising.target == target) return rising;
    }
    return dicInfo.emplace_back(Rising{type, target, {}});
}

}  // namespace selvarn
