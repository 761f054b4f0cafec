/*
 * Picks one section of the pane for the thing to be shown and hides the others. Goods records are
 * sorted by their type into four private methods, while robot pieces, heroes and weapons have
 * overloads that go straight to their section. Each path calls ShowType to switch the sections and
 * then fills the chosen one. Init has to bind the sections before anything is shown. The last
 * goods record is kept for the use button, and one countdown serves the treasure maps.
 */
#include "client/widgets/iteminfo/GameBagLeftUICtr.h"

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/widgets/iteminfo/EquipFourUICtr.h"
#include "client/widgets/iteminfo/EquipSevenUICtr.h"
#include "client/widgets/iteminfo/EquipSixUICtr.h"
#include "client/widgets/iteminfo/EquipThreeUICtr.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

template <class T>
Ref<T> BindSection(const Ref<Node>& node) {
    // The node must carry the component, since it is used unchecked; the section's Init runs here,
    // so a bound section is ready for use.
    const Ref<T> section = node->GetComponent<T>();
    section->Init();
    return section;
}

std::string DescribeQuality(eFiveQuationType quality) {
    const std::string grade = KLangeage::TranFiveQuationTypeToStr(quality);
    // White would vanish on the paper.
    return I18n::GetText("品质:") +
           (quality == eFiveQuationType::White ? grade : KLangeage::AddQuaColor(grade, quality));
}

std::string DescribeFaction(const JsonItemModel& record) {
    const std::string label = I18n::GetText("阵营:");
    // The hero is tried before the card, so a record that yields both is described by its hero's
    // faction.
    if (const auto hero = record.GetTplHero()) return label + KLangeage::TranHeroFactionToStr(hero->GetFaction());
    // The enemies' cards belong to no faction.
    const auto card = record.GetTplCard();
    // Without a faction even the label is left out, and the empty string clears the text of the
    // goods shown before.
    return card && card->faction != eCardFaction::None ? label + KLangeage::TranInfoToStr(card->faction) : "";
}

}  // namespace

SELVARN_COMPONENT(GameBagLeftUICtr);

void GameBagLeftUICtr::Init() {
    btnUse = InitOptionalBtn("btnUse", {this, &GameBagLeftUICtr::BtnUseClick});
    const Node& pane = *GetNode();
    oneUICtr = BindSection<EquipOneUICtr>(pane.Find("One"));
    twoUICtr = BindSection<EquipTwoUICtr>(pane.Find("Two"));
    threeUICtr = BindSection<EquipThreeUICtr>(pane.Find("Three"));
    fourUICtr = BindSection<EquipFourUICtr>(pane.Find("Four"));
    sixUICtr = BindSection<EquipSixUICtr>(pane.Find("Six"));
    // Only this section is looked up with a check, so every later use of sevenUICtr has to test it
    // first.
    if (const Ref<Node> seven = pane.Find("Seven")) sevenUICtr = BindSection<EquipSevenUICtr>(seven);
}

void GameBagLeftUICtr::End() {
    if (sevenUICtr) sevenUICtr->End();
}

void GameBagLeftUICtr::ShowInfo(const Shared<JsonItemModel>& record) {
    // A countdown left from an earlier map would go on writing its remaining time into the map
    // section, even after another map has been shown there.
    cor.Stop();
    item = record;
    if (btnUse) {
        // Goods without an item row cannot be used, so the button is hidden for them as well.
        const auto row = record->Tpl();
        btnUse->GetNode()->SetActive(row && row->canUse == 1);
    }

    using enum eGoodType;
    // There is no default case: a type outside the list falls through with the sections untouched,
    // though the countdown, the kept item and the button have already changed.
    switch (record->GetGoodType()) {
        case Are:
        case WeaponItem:
        case Drug:
        case HeroItem:
        case Hero:
        case CardItem:
        case Card:
            return ShowItem(record);
        case DreamEquip:
            return ShowEquip(record);
        case TreasureMap:
            return ShowMap(record);
        case Coin:
        case NormalItem:
        case DreamItem:
        case RobotEquip:
        case RobotItem:
        case TiaoZhanLing:
        case HeroSkin:
            return ShowNormal(record);
    }
}

void GameBagLeftUICtr::ShowInfo(const Shared<JsonEquipModel>& piece) {
    ShowType(kRobotSection);
    if (sevenUICtr) sevenUICtr->ShowInfo(piece);
}

void GameBagLeftUICtr::ShowInfo(const Shared<GameHeroModel>& hero, bool isMp) {
    ShowType(kFighterSection);
    sixUICtr->ShowInfo(hero, isMp);
}

void GameBagLeftUICtr::ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp) {
    ShowType(kFighterSection);
    sixUICtr->ShowInfo(weapon, isMp);
}

void GameBagLeftUICtr::ShowType(int index) {
    ShowOrHide(true);
    // At most one comparison holds, so switching on a section also hides the previous one. An
    // index that matches none, such as kNoSection, leaves the pane active with all sections
    // hidden.
    oneUICtr->ShowOrHide(index == kPlainSection);
    twoUICtr->ShowOrHide(index == kGradedSection);
    threeUICtr->ShowOrHide(index == kEquipSection);
    fourUICtr->ShowOrHide(index == kMapSection);
    sixUICtr->ShowOrHide(index == kFighterSection);
    if (sevenUICtr) sevenUICtr->ShowOrHide(index == kRobotSection);
}

void GameBagLeftUICtr::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void GameBagLeftUICtr::Hide() { ShowOrHide(false); }

void GameBagLeftUICtr::SetMapEnter(Action<> enter) { fourUICtr->SetMapEnter(std::move(enter)); }

void GameBagLeftUICtr::SetBallSure(Action<> use) { oneUICtr->SetBallSure(std::move(use)); }

void GameBagLeftUICtr::BtnUseClick() {
    // Needs a goods record shown before, because the id comes from the item that ShowInfo kept.
    KNetMng::Instance().RequireInfo(KNetName::Require::UseItemReq, Json::Object({{"ItemId", item->Tid}}), true);
}

void GameBagLeftUICtr::ShowNormal(const Shared<JsonItemModel>& record) {
    ShowType(kPlainSection);
    oneUICtr->UpdateOne(record->GetGoodName()).UpdateTwo(record->GetDesc(), eFiveQuationType::None);
    oneUICtr->UpdateGoodUI(record);
    // A single piece shows no number: a count of 1 hides it, a count of 2 shows it.
    oneUICtr->ShowOrHideCount(record->Num > 1);
}

void GameBagLeftUICtr::ShowItem(const Shared<JsonItemModel>& record) {
    ShowType(kGradedSection);
    const auto row = record->Tpl();
    // A whole card needs no item row, and then its own row has to name it.
    const auto card = row ? nullptr : record->GetTplCard();

    twoUICtr->UpdateGoodUI(record);
    // Without an item row the source and the description are set to empty strings rather than
    // skipped, so that the texts of the previous goods do not stay.
    twoUICtr->UpdateFour(row ? row->GetSourceDesc() : "");
    twoUICtr->UpdateOne(card ? card->GetGoodName() : record->GetGoodName());
    twoUICtr->UpdateTwo(DescribeQuality(record->GetGoodQuality()), eFiveQuationType::None);
    twoUICtr->UpdateThree(row ? record->GetDesc() : "").UpdateFaction(DescribeFaction(*record));
    twoUICtr->setScoreButtonHero(record->GetTplHero());
}

void GameBagLeftUICtr::ShowEquip(const Shared<JsonItemModel>& record) {
    // Outside a run such goods are only an id, with no set or level to show.
    const auto piece = record.As<EquipModel>();
    // The cast yields null for a plain record, which then goes to the plain section instead.
    if (!piece) return ShowNormal(record);
    ShowType(kEquipSection);
    threeUICtr->UpdateEquipModel(piece);
}

void GameBagLeftUICtr::ShowMap(const Shared<JsonItemModel>& record) {
    const auto map = record.As<JsonMapModel>();
    if (!map) {
        // A shop's or a reward's map has no seed yet. The map section would show another map, and offer to enter it.
        Log::Warning(I18n::GetText("类型是藏宝图，但是不能转成JsonMapModel?"));
        return ShowNormal(record);
    }
    ShowType(kMapSection);
    fourUICtr->UpdateInfo(map);
    ieAnim(map->Time);
}

void GameBagLeftUICtr::ieAnim(std::int64_t expiry) {
    // Clears the previous map's time, which would otherwise stand until the countdown first
    // reports.
    fourUICtr->UpdateFour("");
    // The countdown takes the time left, not the moment of expiry: an expiry of 1000 at time 940
    // starts it at 60. Once nothing is left, the text goes blank.
    cor.Start(*this, expiry - KApp::GetNowTimeLong(), {this, [this](std::int64_t left) {
                                                           const std::string text = KTool::TranTimeSpawnToStr(left) +
                                                                                    I18n::GetText("后消失");
                                                           fourUICtr->UpdateFour(left > 0 ? text : "");
                                                       }});
}

}  // namespace selvarn
