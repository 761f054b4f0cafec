/*
 * Fills the view of a single meridian point from the hero tables and passes taps on to its owner.
 * Init gathers the cells and stores the two callbacks, so it has to come before UpdateInfo.
 * UpdateInfo writes the texts and the background, then has the costs drawn into the material
 * cells. Opening the point and looking up recipes are left to the callbacks.
 */
#include "client/heroes/meridians/MeridianMeridianUICtr.h"

#include "client/assets/KLoad.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/NativeSize.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// By the kind of the bonus, from 1.
constexpr const char* kBonusLabels[] = {"初始气血+", "初始武学等级+", "初始铜钱+", "初始食物+",
                                        "技能等级+", "初始攻击+",     "初始防御+", "初始怒气+"};
// The last entry of kBonusLabels, counted from 1.
constexpr int kRageBonus = 8;

}  // namespace

SELVARN_COMPONENT(MeridianMeridianUICtr);

// The table gives the kind first and the amount second, so {3, 50} reads label 2 and becomes
// "初始铜钱+50". Fewer than two values give "未知", and a kind outside 1 to 8 gives an empty text. For a
// hero of QiZong the rage bonus is shown as 真气 instead, with the amount multiplied by MpIsApPower.
std::string MeridianMeridianUICtr::MeridianProps(int heroId, eHeroMaiType line, int index) {
    const std::vector<int> bonus = TplHero::GetMaiProp(heroId, line, index);
    if (bonus.size() < 2) return I18n::GetText("未知");
    const int kind = bonus[0];
    if (kind < 1 || kind > std::ssize(kBonusLabels)) return "";
    if (kind == kRageBonus && TplHero::GetTpl(heroId)->faction == eHeroFaction::QiZong) {
        return I18n::GetText("初始真气+") + std::to_string(bonus[1] * TplHero::MpIsApPower);
    }
    return I18n::GetText(kBonusLabels[kind - 1]) + std::to_string(bonus[1]);
}

void MeridianMeridianUICtr::Init(Action<> open, EnterFormula enterFormula) {
    del = std::move(open);
    delEnterFormula = std::move(enterFormula);
    materialUICtr = GetGo("AllMaterial")->GetComponentsInChildren<GoodUICtr>(Search::All);
    names = GetGo("AllMaterialName")->GetComponentsInChildren<Text>(Search::All);
    for (const Ref<GoodUICtr>& cell : materialUICtr) cell->Init({this, &MeridianMeridianUICtr::BtnMaterialClick});
    InitBtnHaveSound("btnSure", {this, &MeridianMeridianUICtr::BtnSureClick});
    GetTex("TexFormulaNum")->SetText(I18n::GetText("打通"));
}

void MeridianMeridianUICtr::UpdateInfo(int heroId, eHeroMaiType line, int index) {
    GetNode()->SetActive(true);
    const std::string name = KLangeage::GetMaiStr(line, index);
    const char* title = line == eHeroMaiType::Ren ? "任脉:" : line == eHeroMaiType::Du ? "督脉:" : "";
    texBigName->SetText(I18n::GetText(title) + name);
    texMerialName->SetText(name);
    texDesc->SetText(MeridianProps(heroId, line, index));
    ShowAtNativeSize(imgBg, KLoad::LoadSprite(eABType::GameSpriteHeroMai, "heroMai" + EnumName(line) + "Bg"));
    UpdateMeridianConsume(heroId, line, index);
}

// A point without costs counts as an empty list, which hides all cells. Each cost is an item id
// followed by a count. Cells and names are paired by their place, so AllMaterialName needs at
// least as many texts as there are cells. With two costs, cells 0 and 1 are filled and the others
// hidden, so nothing stays from the point shown before.
void MeridianMeridianUICtr::UpdateMeridianConsume(int heroId, eHeroMaiType line, int index) {
    const auto costs = TplHero::GetMeridianConsume(heroId, line, index).value_or(std::vector<std::vector<int>>());
    for (std::size_t i = 0; i < materialUICtr.size(); ++i) {
        const bool isUsed = i < costs.size();
        materialUICtr[i]->ShowHide(isUsed);
        names[i]->GetNode()->SetActive(isUsed);
        if (!isUsed) continue;
        const auto material = MakeShared<JsonItemModel>(costs[i].at(0), costs[i].at(1));
        materialUICtr[i]->ShowNeed(material, material->Num);
        names[i]->SetText(material->GetGoodName());
    }
}

void MeridianMeridianUICtr::HideInfo() { GetNode()->SetActive(false); }

// A cell that holds no JsonItemModel ignores the tap.
void MeridianMeridianUICtr::BtnMaterialClick(const Ref<GoodUICtr>& cell) {
    if (const auto item = cell->GetGood().As<JsonItemModel>()) delEnterFormula(item);
}

void MeridianMeridianUICtr::BtnSureClick() { del(); }

}  // namespace selvarn
