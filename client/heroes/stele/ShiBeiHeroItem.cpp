/*
 * Holds one hero for a study and turns taps into a choice, a replacement or a removal. The seat
 * never decides whether a hero fits: it passes the pick to its owner through `delAdd`, and changes
 * only when the owner calls ShowInfo. Init has to come first, since it sets the callbacks and the
 * button whose image serves as the frame.
 */
#include "client/heroes/stele/ShiBeiHeroItem.h"

#include "client/assets/SpriteGetTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/list/AllHeroUICtr.h"
#include "client/heroes/stele/ShiBeiStudyUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/heroes/TplHero.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// From the three qualities of heroes and cards to the frames' five.
constexpr int kFrameOffset = 2;

}  // namespace

SELVARN_COMPONENT(ShiBeiHeroItem);

void ShiBeiHeroItem::Init(Pick select, Action<int> remove) {
    delAdd = std::move(select);
    delRemove = std::move(remove);
    btnChange = InitBtnHaveSound("imgBg", {this, &ShiBeiHeroItem::BtnAddClick});
    HideInfo(eThreeQuationType::None);
}

void ShiBeiHeroItem::HideInfo(eThreeQuationType quality) {
    heroId = 0;
    goHero->SetActive(false);
    // The card's quality needs the offset to become a frame number, while a hero's GetBgIndex is
    // used as it is.
    if (quality != eThreeQuationType::None) ShowFrame(ToInt(quality) + kFrameOffset);
}

void ShiBeiHeroItem::SetSteleState(int steleState) {
    state = steleState;
    goAdd->SetActive(state == JsonSteleModel::kIdle);
}

void ShiBeiHeroItem::ShowInfo(int id) {
    heroId = id;
    goHero->SetActive(true);
    const Shared<TplHero> hero = TplHero::GetTpl(heroId);
    imgHero->SetSprite(hero->GetIcon());
    ShowFrame(hero->GetBgIndex());
}

int ShiBeiHeroItem::GetHeroId() const { return heroId; }

void ShiBeiHeroItem::BtnAddClick() {
    if (state != JsonSteleModel::kIdle) return;
    if (heroId == 0) return SelectHero();
    const auto sendAway = [this] {
        // The owner must hear the id before HideInfo sets it to 0.
        delRemove(heroId);
        HideInfo(eThreeQuationType::None);
    };
    EquipItemUIMng::Instance().ShowInfoHero(heroId).SetClickInfo(
        {I18n::GetText("取消"), {this, sendAway}}, {I18n::GetText("替换"), {this, &ShiBeiHeroItem::SelectHero}});
}

void ShiBeiHeroItem::SelectHero() {
    AllHeroUICtr::ShowInfoOne(GamePlayerMng::Instance().heroes.GetHeros(),
                              {this, [this](int picked) { delAdd(this, picked); }},
                              {.noClicks = ShiBeiStudyUICtr::GetStudyingHero()});
}

void ShiBeiHeroItem::ShowFrame(int quality) {
    btnChange->GetNode()->GetComponent<Image>()->SetSprite(SpriteGetTool::GetFiveQuaBgSpr(quality));
}

}  // namespace selvarn
