/*
 * Describes a piece of equipment together with its set. UpdateEquipModel sends the common texts
 * through the update methods inherited from EquipTwoUICtr and its base, then writes the level and
 * set texts itself. The list of pieces and the count both come from the equipment held by
 * DreamPlayerMng at the time of the call, so a later change there shows only after another call.
 */
#include "client/widgets/iteminfo/EquipThreeUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/ColorConst.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

/// The dreamland or the faction that the set is limited to.
std::string DescribeScope(const TplSuit& suit) {
    // A dreamland limit wins over a faction limit; 0 means no limit, and with neither the set gets
    // the general label.
    if (suit.dreamland != 0) return TplDreamland::GetTpl(suit.dreamland)->name;
    const int faction = suit.GetFactionExclusive();
    return faction != 0 ? KLangeage::TranHeroFactionToStr(static_cast<eHeroFaction>(faction)) : I18n::GetText("通用");
}

/// A line for each piece; green for those that the run holds.
std::string ListPieces(const TplSuit& suit) {
    std::string text;
    for (const int id : suit.GetAllId()) {
        const std::string& name = TplItem::GetTpl(id)->GetName();
        text += DreamPlayerMng::Instance().equipment.GetEquip(id) ? KTool::ChangeStrColor(name, ColorConst::GreenHigh)
                                                                  : name;
        // The last name gets a line break too, so the text ends in an empty line.
        text += "\r\n";
    }
    return text;
}

}  // namespace

SELVARN_COMPONENT(EquipThreeUICtr);

void EquipThreeUICtr::Init() {
    EquipTwoUICtr::Init();
    equipType = GetOptionalTex("equipType");
    SetCaption("suitText", "套装效果");
}

void EquipThreeUICtr::UpdateEquipModel(const Shared<EquipModel>& piece) {
    const Shared<TplSuit> suit = piece->GetSuit();
    const std::string belonging =
        fmt::format("{}{}({})\r\n{}{}", I18n::GetText("套装:"), piece->GetSuitName(), DescribeScope(*suit),
                    I18n::GetText("部位:"), KLangeage::TranInfoToStr(piece->pos));
    UpdateGoodUI(piece);
    UpdateOne(piece->GetGoodName()).UpdateTwo(belonging, eFiveQuationType::None);
    UpdateThree(piece->GetDesc()).UpdateFour(ListPieces(*suit));

    texSuitEffect->SetText(piece->GetSuitDesc());
    texLevel->SetText(I18n::GetText("属性 Lv.") + std::to_string(piece->GetLevel()));
    const int held = DreamPlayerMng::Instance().equipment.HaveSuitCount(suit->id);
    // With 2 pieces held and an effect count of 4, the set's name is followed by "(2/4)".
    texSuitName->SetText(fmt::format("{}({}/{})", suit->GetName(), held, suit->GetEffectCount()));
}

}  // namespace selvarn
