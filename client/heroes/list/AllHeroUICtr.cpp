/*
 * Shows heroes in a list with faction tabs and hands the chosen one to the caller's action. Enter
 * stores the arguments, then UpdatePanel picks the tab, and BtnHeroType leads through CountHeroes
 * to UpdateHeroInfo, which lays out the rows. The tab in preType is shared by these steps and must
 * be set before the heroes are counted. A tap on a hero who is not owned either shows his item or
 * asks the server for him, and the answer refreshes the tapped cell, the count and the red points.
 */
#include "client/heroes/list/AllHeroUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroInfoUICtr.h"
#include "client/heroes/list/HeroItem.h"
#include "client/heroes/list/HeroItems.h"
#include "client/heroes/list/HeroOrder.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/base/Lists.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// From the top. The names of a tab's nodes have its place in them, from 1.
constexpr eHeroFaction kTabOrder[] = {eHeroFaction::HaoXia, eHeroFaction::CiKe,    eHeroFaction::YouXia,
                                      eHeroFaction::QiZong, eHeroFaction::ZhongLi, eHeroFaction::All};
constexpr eHeroFaction kFirstTab = eHeroFaction::YouXia;
const Vec2 kTabPitch{0, 66};
const Vec2 kFirstRowPosition{8, -110};
/// A row without others stands in the middle of this height, and is enlarged.
constexpr float kOnlyRowRoom = 450;
constexpr float kLargestRow = 1.5f;

Shared<Sprite> LoadTabSprite(eHeroFaction faction, std::string_view look) {
    return KLoad::LoadSprite(eABType::RobotAndGameSprite, fmt::format("select{}{}", EnumName(faction), look));
}

}  // namespace

SELVARN_COMPONENT(AllHeroUICtr);

Ref<AllHeroUICtr> AllHeroUICtr::ShowInfoOne(const Heroes& heroes, Action<int> pick, const Look& look) {
    // None stands for no fixed faction, and makes Enter show the tabs.
    return ShowInfoTwo(heroes, std::move(pick), eHeroFaction::None, look);
}

Ref<AllHeroUICtr> AllHeroUICtr::ShowInfoTwo(const Heroes& heroes, Action<int> pick, eHeroFaction faction,
                                            const Look& look) {
    return KUISingleton::Instance()
        .OpenPopupNormal(KUIName_RobotAndGame::AllHeroUICtr, {heroes, std::move(pick), faction, look})
        .As<AllHeroUICtr>();
}

bool AllHeroUICtr::HaveInfo() {
    for (const auto& [type, have] : GetFactionHave()) {
        if (have) return true;
    }
    return false;
}

// A faction is marked if at least one of its heroes has something to do. Once its flag is true,
// the check is skipped for its other heroes.
OrderedMap<eHeroFaction, bool> AllHeroUICtr::GetFactionHave() {
    OrderedMap<eHeroFaction, bool> factions;
    for (const auto& [heroId, hero] : GamePlayerMng::Instance().heroes.GetTpls()) {
        bool& have = factions[hero->GetFaction()];
        have = have || GameHeroInfoUICtr::HaveInfo(heroId);
    }
    return factions;
}

void AllHeroUICtr::Init() {
    KUIPanel::Init();
    rowTemplate = KLoad::LoadGo(eABType::RobotAndGamePrefab, "HeroItems");
    InitBtnHaveSound("btnClose", {this, &AllHeroUICtr::CloseSelf});

    BindTabs();
    LoadCellSprites();
    KTool::DoImgFade(imgShader, 0.4f, 2);
    // Must follow BindTabs, which looks up the buttons by the same names.
    if (!GamePlayerMng::Instance().heroes.DoesFactionOpened(eHeroFaction::QiZong)) RemoveQiZongTab();
    Hear(KNetName::CallBack::UpgradeHeroStarRes, {this, &AllHeroUICtr::UpgradeHeroStarRes});
}

void AllHeroUICtr::BindTabs() {
    // The place is part of the node names: QiZong is fourth, so it has "btn4", "Img4" and
    // "img4RedPoint".
    int place = 0;
    for (const eHeroFaction type : kTabOrder) {
        ++place;
        Tab& tab = tabs[type];
        tab.button = InitBtnHaveSound(fmt::format("btn{}", place), {this, [this, type] { BtnHeroType(type); }});
        tab.emblem = GetImg(fmt::format("Img{}", place));
        tab.normal = LoadTabSprite(type, "normal");
        tab.pressed = LoadTabSprite(type, "press");
        tab.title = LoadTabSprite(type, "title");
        // The tab for all heroes has no red point. Its reference stays empty, which UpdateRedPoint
        // tests for.
        if (type == eHeroFaction::All) continue;
        tab.redPoint = GetImg(fmt::format("img{}RedPoint", place));
        KTool::DoImgRedPoint(tab.redPoint, false);
    }
}

void AllHeroUICtr::LoadCellSprites() {
    using enum eThreeQuationType;
    for (const eHeroItemBgType part : {eHeroItemBgType::ban, eHeroItemBgType::xian, eHeroItemBgType::zhu}) {
        for (const eThreeQuationType quality : {Blue, Purple, Orange}) {
            const std::string name = fmt::format("{}{}", EnumName(part), EnumName(quality));
            dicItemBgInfo[part][quality] = KLoad::LoadSprite(eABType::UnlessLoginSpriteCommon, name);
        }
    }
    // Only the zhu part has a picture for the Default quality, beside the nine made above.
    dicItemBgInfo[eHeroItemBgType::zhu][Default] = KLoad::LoadSprite(eABType::UnlessLoginSpriteCommon, "zhuBg");
}

// Hides the fourth tab and moves all that hangs below it up by one pitch. A button at height -200
// goes to -134, which closes the gap.
void AllHeroUICtr::RemoveQiZongTab() {
    for (const char* name : {"btn4", "rope4"}) GetGo(name)->SetActive(false);
    for (const char* name : {"rope5", "btn5", "rope6", "btn6", "rope7"}) {
        const Ref<Node> below = GetGo(name);
        below->SetLocalPosition(below->GetLocalPosition() + kTabPitch);
    }
}

void AllHeroUICtr::End() {
    KUIPanel::End();
    dicItemBgInfo = {};
}

void AllHeroUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (args.empty()) return;
    dicHeros = args[0].As<Heroes>();
    // The action may be missing from its argument, and is then stored as null.
    del = args.at(1).TryAs<Action<int>>().value_or(nullptr);
    faction = args.at(2).As<eHeroFaction>();
    look = args.at(3).As<Look>();

    goPrompt->SetActive(!look.isShow);
    goHeroInfo->SetActive(look.isShow);
    isNeedFac = faction != eHeroFaction::None;
    goTabs->SetActive(!isNeedFac);
    goFixedFaction->SetActive(isNeedFac);
    if (isNeedFac) {
        // The fixed emblem borrows the pressed picture of that faction's tab, so the tabs must be
        // bound even when they are hidden.
        imgFixedFaction->SetSprite(tabs.GetOr(faction).pressed);
        texFixedFaction->SetText(KLangeage::TranHeroFactionToStr(faction));
    }
    UpdatePanel();
}

void AllHeroUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    UpdateFactionInfo();
    UpdateRedPoint();
}

void AllHeroUICtr::Exit() {
    ClearGood();
    look.noClicks.clear();
    KUIPanel::Exit();
}

void AllHeroUICtr::SetFaction(eHeroFaction chosen) {
    faction = chosen;
    UpdateFactionInfo();
}

// A fixed faction wins, then the tab that was shown last, then YouXia. A fixed faction also passes
// through BtnHeroType and becomes preType, so the next opening with tabs starts from it.
void AllHeroUICtr::UpdateFactionInfo() {
    if (faction != eHeroFaction::None) return BtnHeroType(faction);
    BtnHeroType(preType == eHeroFaction::None ? kFirstTab : preType);
}

void AllHeroUICtr::BtnHeroType(eHeroFaction type) {
    const Tab* tab = tabs.Find(type);
    if (!tab) return;
    // A faction that is not open leaves the present tab and list as they are.
    if (type != eHeroFaction::All && !GamePlayerMng::Instance().heroes.DoesFactionOpened(type)) {
        KMoveInfoMng::Instance().ShowInfo("职业尚未开放");
        return;
    }
    // The old tab is reset before the new one is pressed. When both are the same tab, the other
    // order would leave it looking unpressed.
    if (const Tab* previous = tabs.Find(preType)) ShowAtNativeSize(previous->emblem, previous->normal);
    preType = type;
    ShowAtNativeSize(tab->emblem, tab->pressed);
    // The position is read from the button at each choice, so the highlight also fits tabs that
    // RemoveQiZongTab has moved.
    imgShader->GetNode()->SetLocalPosition(tab->button->GetNode()->GetLocalPosition());
    ShowAtNativeSize(imgHeroType, tab->title);
    UpdateHeroInfo(CountHeroes());
}

// Writes the count of owned heroes, such as "12/40", and returns the ids that it counted.
// UpgradeHeroStarRes calls it for the text alone.
std::vector<int> AllHeroUICtr::CountHeroes() {
    std::vector<int> heroIds = HeroOrder::GetAllHeros({.faction = preType, .withNeutral = isNeedFac}, dicHeros);
    const auto owned =
        std::ranges::count_if(heroIds, [](int heroId) { return GamePlayerMng::Instance().heroes.HaveHero(heroId); });
    texHeroCount->SetText(fmt::format("{}/{}", owned, heroIds.size()));
    return heroIds;
}

void AllHeroUICtr::UpdateHeroInfo(std::vector<int> heroIds) {
    // Heroes that can be picked come first, and the stable partition keeps the order within both
    // groups. If B cannot be picked, A, B, C becomes A, C, B.
    std::ranges::stable_partition(heroIds, [this](int heroId) { return HaveColor(heroId); });
    const int count = static_cast<int>(heroIds.size());
    // Rounds up: 13 heroes at 5 to a row need (13 + 4) / 5 = 3 rows, and the last one takes ids 10
    // to 12.
    const int rows = (count + oneRowLength - 1) / oneRowLength;
    // Rows are kept and reused. New ones are made only when the list outgrows them, and those left
    // over are hidden below.
    while (std::ssize(listUI) < rows) {
        const Ref<Node> node = rowTemplate->Instantiate(parent);
        node->SetName(fmt::format("HeroItems{}", listUI.size()));
        const Ref<HeroItems> row = listUI.emplace_back(node->GetComponent<HeroItems>());
        row->Init(oneRowLength, dicItemBgInfo, {this, &AllHeroUICtr::HaveColor}, {this, &AllHeroUICtr::ShowRed});
        row->SetClick({this, &AllHeroUICtr::BtnHeroClick});
    }
    for (int spare = rows; spare < std::ssize(listUI); ++spare) listUI[spare]->HideInfo();

    // A single row is enlarged by the room it leaves. With 5 places, 4 heroes give 5 / 4 = 1.25,
    // while 2 would give 2.5 and are held to 1.5. One row also means at least one hero, so the
    // division by count is sound.
    const bool isOnly = rows == 1;
    for (int row = 0; row < rows; ++row) {
        const int first = row * oneRowLength;
        listUI[row]->UpdateInfo({heroIds.begin() + first, heroIds.begin() + std::min(first + oneRowLength, count)});
        // As large as the list is wide.
        listUI[row]->Enlarge(isOnly ? std::min(kLargestRow, static_cast<float>(oneRowLength) / count) : 1);
        Node& node = *listUI[row]->GetNode();
        node.SetAnchoredPosition(isOnly ? Vec2(0, -kOnlyRowRoom / 2) : kFirstRowPosition - Vec2(0, rowLength * row));
        node.MoveToBack();
    }
    parent->SetHeight(isOnly ? kOnlyRowRoom : static_cast<float>(rows * rowLength));
    // Puts the list back to its start, since the one before may have been scrolled.
    parent->SetAnchoredPosition({});
    KExtend::ForceRebuildLayoutImmediate(parent);
}

void AllHeroUICtr::UpdateRedPoint() {
    // The Version game type shows no red points on the tabs, whatever the caller's look asks for.
    const bool wanted = look.showRedPoint && !KApp::IsGameType(eGameType::Version);
    const OrderedMap<eHeroFaction, bool> have = GetFactionHave();
    for (const auto& [type, tab] : tabs) {
        if (tab.redPoint) tab.redPoint->GetNode()->SetActive(wanted && have.GetOr(type));
    }
    for (const Ref<HeroItems>& row : listUI) row->UpdateRedPoint();
}

void AllHeroUICtr::ClearGood() {
    for (const Ref<HeroItems>& row : listUI) row->HideInfo();
}

bool AllHeroUICtr::HaveColor(int heroId) const { return !Contains(look.noClicks, heroId); }

bool AllHeroUICtr::ShowRed() const { return look.showRedPoint; }

// An owned hero goes to the caller's action. For another, too few souls show his item, and enough
// souls send the same request that raises a star.
void AllHeroUICtr::BtnHeroClick(Ref<HeroItem> cell, int heroId) {
    // Remembered so that the answer can redraw this cell.
    item = std::move(cell);
    if (GamePlayerMng::Instance().heroes.HaveHero(heroId)) {
        // A copy, because the panel beneath may open this list anew as it closes.
        const Action<int> pick = del;
        if (look.closeSelf) CloseNow();
        return pick(heroId);
    }
    const SoulCount souls = GamePlayerMng::Instance().heroes.GetHeroUpgrade(heroId);
    if (souls.owned < souls.needed) {
        return GoodUICtr::NormalShowInfoByItem(MakeShared<JsonItemModel>(heroId + TplHero::HeroAdd, 1));
    }
    KNetMng::Instance().RequireInfo(KNetName::Require::UpgradeHeroStarReq, Json::Object({{"HeroId", heroId}}), true);
}

void AllHeroUICtr::UpgradeHeroStarRes(const Json& body) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    const int heroId = body.Get<int>("HeroId");
    // The model is changed first, because the red points, the cell and the count are all refreshed
    // after it and ask whether the hero is owned or can be improved.
    GamePlayerMng::Instance().HeroUpgradeStar(heroId, body.Get<int>("Star"));
    UpdateRedPoint();
    if (item) item->UpdateInfo(heroId);
    CountHeroes();
}

}  // namespace selvarn
