#pragma once

#include <string>
#include <vector>

#include "client/tables/TplRow.h"

namespace selvarn {

class JsonItemModel;
class Sprite;
class TplHero;

/// A small task on a hero's story page.
class TplStory : public TplRow<TplStory, eTplType::Stroy> {
public:
    std::string GetTplName() const override;
    /// Does nothing: the progress is in the account's `JsonStoryModel`.
    void SetState(int state);
    /// Always the same record. Throws when `reward` is too short.
    Shared<JsonItemModel> GetReward();

    std::string name;
    std::string desc;
    /// What the server counts.
    int type = 0;
    /// A goods id and a count.
    std::vector<int> reward;
    SELVARN_JSON(id, name, desc, type, reward);

private:
    Shared<JsonItemModel> modelReward;
};

/// Another look for a hero. Its numbers count while the player owns it, worn or not.
class TplHeroSkin : public TplRow<TplHeroSkin, eTplType::HeroSkin> {
public:
    /// By `itemId`, not by `id`.
    static Shared<TplHeroSkin> GetTpl(int skinId);
    /// The model of the hero in that skin; his own when there is no such skin.
    static std::string GetModel(const TplHero& hero, int skinId);

    /// The square portrait.
    Shared<Sprite> GetIcon() const;

    int itemId = 0;
    int heroId = 0;
    /// Its figure lies in the hero's own bundle.
    std::string model;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int ap = 0;
    SELVARN_JSON(id, itemId, heroId, model, atk, def, hp, ap);
};

}  // namespace selvarn
