/*
 * Builds a story's reward record on first use, and finds hero skins by their item id with the
 * hero's own model as the fallback.
 */
#include "client/tables/heroes/HeroExtraRows.h"

#include "client/assets/SpriteGetTool.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

SELVARN_TABLE(TplStory);

std::string TplStory::GetTplName() const { return "story"; }

void TplStory::SetState(int) {}

Shared<JsonItemModel> TplStory::GetReward() {
    if (reward.size() < 2) throw Error("tpl_story row {}: a reward is a goods id and a count", id);
    // Built once and kept, so all callers share one record and a change made through it reaches
    // each of them.
    if (!modelReward) modelReward = MakeShared<JsonItemModel>(reward[0], reward[1]);
    return modelReward;
}

SELVARN_TABLE(TplHeroSkin);

Shared<TplHeroSkin> TplHeroSkin::GetTpl(int skinId) {
    // Hides the inherited lookup by row id.
    return FindFirst([skinId](const TplHeroSkin& row) { return row.itemId == skinId; });
}

std::string TplHeroSkin::GetModel(const TplHero& hero, int skinId) {
    const Shared<TplHeroSkin> skin = GetTpl(skinId);
    return skin ? skin->model : hero.model;
}

Shared<Sprite> TplHeroSkin::GetIcon() const { return SpriteGetTool::GetHeroFangIcon(itemId); }

}  // namespace selvarn
