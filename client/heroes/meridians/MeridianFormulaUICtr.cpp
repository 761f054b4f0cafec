/*
 * Walks down a chain of recipes and crafts at whichever one is shown. UpdateInfo empties the
 * chain, a tapped material appends its recipe, and an icon of the row cuts the chain back. Each of
 * these ends in SelfUpdateInfo, which works out the amount from the whole chain and redraws the
 * cells. The plus and minus buttons change only wangNum, and the sure button sends it with the
 * totals of listGood to the server. A successful answer runs SelfUpdateInfo again.
 */
#include "client/heroes/meridians/MeridianFormulaUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/heroes/meridians/FormulaItemUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/goods/TplFormula.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/GoodUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// Two cells stand closer to the middle than the outer ones of three.
constexpr float kOffsetOfTwo = 0.7f;

}  // namespace

SELVARN_COMPONENT(MeridianFormulaUICtr);

// Must run before UpdateInfo, as the cells, their names and the two layout values are all gathered
// here.
void MeridianFormulaUICtr::Init(Action<> back) {
    delBack = std::move(back);
    formulaUI = GetGo<GoodUICtr>("GoodUICtr");
    formulaUI->Init({});
    materialGood = GetGo("AllMaterial")->GetComponentsInChildren<GoodUICtr>(Search::All);
    for (const Ref<GoodUICtr>& cell : materialGood) cell->Init({this, &MeridianFormulaUICtr::BtnSelectGood});
    names = GetGo("AllMaterialName")->GetComponentsInChildren<Text>(Search::All);
    listItemUI.Init(GetGo("formulaItemParent"), KLoad::LoadGo(eABType::GamePrefab, "formulaItem"),
                    {this, [this](FormulaItemUICtr& icon, int) {
                         icon.Init({this, &MeridianFormulaUICtr::BtnScrowItem});
                     }});
    // The layout is measured from the second and third cells as the scene places them, before
    // UpdateGoodUIPos moves any. At least three cells are needed, or at() throws. With those two
    // at x 200 and 300, pos.x is 200 and offest is 100.
    pos = materialGood.at(1)->GetNode()->GetLocalPosition();
    offest = materialGood.at(2)->GetNode()->GetLocalPosition().x - pos.x;
    InitBtnHaveSound("btnMeridianClick", {this, &MeridianFormulaUICtr::BtnMeridianClick});
    InitBtnHaveSound("btnAddNum", {this, &MeridianFormulaUICtr::BtnAddClick});
    InitBtnHaveSound("btnCutNum", {this, &MeridianFormulaUICtr::BtnCutClick});
    InitBtnHaveSound("btnSureFormula", {this, &MeridianFormulaUICtr::BtnSureClick});
    Hear(KNetName::CallBack::TransmuteRes, {this, &MeridianFormulaUICtr::ResTransmute});
}

// formulaCount has to be set before BtnScrowItem, which multiplies by it through SelfUpdateInfo.
// The chain is emptied so that recipes left from an earlier point can't stay in front of the new
// one and raise the amount.
void MeridianFormulaUICtr::UpdateInfo(eHeroMaiType line, int index, const Shared<TplFormula>& first, int count) {
    formulaCount = count;
    GetNode()->SetActive(true);
    texMeridianName->SetText(KLangeage::GetMaiStr(line, index));
    curAllFormula.clear();
    BtnScrowItem(first);
}

void MeridianFormulaUICtr::HideInfo() { GetNode()->SetActive(false); }

// In a chain A, B, C, a tap on B drops C, and a tap on C drops nothing. A recipe outside the chain
// replaces it as a whole. Either way the chosen recipe ends up last.
void MeridianFormulaUICtr::BtnScrowItem(const Shared<TplFormula>& formula) {
    const auto known = std::ranges::find(curAllFormula, formula);
    if (known == curAllFormula.end()) {
        curAllFormula = {formula};
    } else {
        curAllFormula.erase(known + 1, curAllFormula.end());
    }
    SelfUpdateInfo(curAllFormula.back());
}

// Only a cell that holds a JsonItemModel reacts. A recipe that is already in the chain isn't added
// twice, as GetWantNum multiplies along the chain.
void MeridianFormulaUICtr::BtnSelectGood(const Ref<GoodUICtr>& cell) {
    const auto item = cell->GetGood().As<JsonItemModel>();
    if (!item) return;
    const Shared<TplFormula> formula = TplFormula::GetList().GetCanFormula(item->Tid);
    if (!formula) {
        EquipItemUIMng::Instance().ShowInfo(item);
        return;
    }
    if (!Contains(curAllFormula, formula)) curAllFormula.push_back(formula);
    SelfUpdateInfo(formula);
}

// The order matters: the chain must be up to date before GetWantNum reads it, and curFormula,
// wangNum and listGood must be set before UpdateNum draws from them. An amount changed by hand is
// lost here.
void MeridianFormulaUICtr::SelfUpdateInfo(const Shared<TplFormula>& formula) {
    curFormula = formula;
    texFormulaName->SetText(formula->name);
    wangNum = GetWantNum() * formulaCount;
    UpdateFormulaScroll();
    UpdateGoodUIPos(formula->GetMaterialNum());
    listGood = GetNeedGood(*formula);
    UpdateNum();
}

// Each step multiplies by how many of the next recipe's product the recipe before it takes. If A
// takes 3 of B and B takes 2 of C, the chain A, B, C gives 3 * 2 = 6, and a formulaCount of 2
// makes wangNum 12. A chain of one gives 1.
int MeridianFormulaUICtr::GetWantNum() const {
    int product = 1;
    for (std::size_t i = 1; i < curAllFormula.size(); ++i) {
        product *= curAllFormula[i - 1]->GetNumByMaterialId(curAllFormula[i]->GetProductId());
    }
    return product;
}

void MeridianFormulaUICtr::UpdateFormulaScroll() {
    listItemUI.Fill(curAllFormula, [](FormulaItemUICtr& icon, const auto& each) { icon.ShowInfo(each); });
    listItemUI.ScrollToStart();
}

// Places the used cells evenly around pos.x and hides the rest. With pos.x 200 and offest 100, one
// material stands at 200, two at 130 and 270, and three at 100, 200 and 300.
void MeridianFormulaUICtr::UpdateGoodUIPos(int count) {
    const float step = count == 2 ? offest * kOffsetOfTwo : offest;
    const float first = count == 1 ? pos.x : pos.x - step;
    for (int i = 0; i < std::ssize(materialGood); ++i) {
        const Ref<Node> cell = materialGood[i]->GetNode();
        cell->SetActive(i < count);
        cell->SetLocalPosition({first + static_cast<float>(i) * (count == 2 ? 2 * step : step), pos.y});
        const Ref<Node> name = names[i]->GetNode();
        name->SetActive(i < count);
        // The names hang under another parent than the cells, so x is matched in world space while
        // each name keeps its own height.
        name->SetWorldPosition({cell->GetWorldPosition().x, name->GetWorldPosition().y});
    }
    goCount1->SetActive(count == 1);
    goCount2->SetActive(count == 2);
    goCount3->SetActive(count == 3);
}

std::vector<Shared<JsonItemModel>> MeridianFormulaUICtr::GetNeedGood(const TplFormula& formula) {
    std::vector<Shared<JsonItemModel>> goods;
    for (int slot = 0; slot < 3; ++slot) {
        if (formula.GetMaterialType(slot) != TplFormula::kGivenItem) continue;
        const std::vector<int>& material = formula.GetMaterialInfo(slot);
        goods.push_back(MakeShared<JsonItemModel>(material.at(0), material.at(1)));
    }
    return goods;
}

// listGood holds the counts for one product, so they are multiplied here on every change of
// wangNum: 2 for one product and a wangNum of 6 show a need of 12.
void MeridianFormulaUICtr::UpdateNum() {
    formulaUI->ShowInfo(curFormula, GoodUICtr::kOwnCount);
    const std::string count = KExtend::ChangeStrColor(wangNum, ColorConst::White);
    texWangNum->SetText(I18n::GetText("合成") + count + I18n::GetText("个"));
    for (std::size_t i = 0; i < listGood.size(); ++i) {
        materialGood[i]->ShowNeed(listGood[i], wangNum * listGood[i]->Num);
        names[i]->SetText(listGood[i]->GetGoodName());
    }
}

void MeridianFormulaUICtr::BtnAddClick() {
    ++wangNum;
    UpdateNum();
}

// Stops at 1, so an order never asks for zero or fewer.
void MeridianFormulaUICtr::BtnCutClick() {
    wangNum = std::max(1, wangNum - 1);
    UpdateNum();
}

void MeridianFormulaUICtr::BtnSureClick() {
    std::vector<std::array<int, 2>> items;
    for (const auto& material : listGood) items.push_back({material->Tid, material->Num * wangNum});
    const Json body = Json::Object({{"FormulaId", curFormula->id}, {"Items", items}, {"Maps", std::vector<int>()}});
    KNetMng::Instance().RequireInfo(KNetName::Require::TransmuteReq, body, true);
}

void MeridianFormulaUICtr::BtnMeridianClick() { delBack(); }

// An answer that comes while the panel is hidden is dropped. On success the amount goes back to
// what the chain asks for, and the cells are drawn anew.
void MeridianFormulaUICtr::ResTransmute(const Json& body) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    if (body.Get<int>("Result") != 1) {
        return KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Formula_Fail));
    }
    SelfUpdateInfo(curFormula);
}

}  // namespace selvarn
