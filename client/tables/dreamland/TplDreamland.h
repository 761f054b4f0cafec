#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/tables/TplRow.h"

namespace selvarn {

enum class eHeroFaction;

/// One of the regions in which runs are made.
class TplDreamland : public TplRow<TplDreamland, eTplType::Dreamland> {
public:
    static constexpr int MaxDreamlandId = 6;
    static constexpr int MaxFloor = 5;
    static constexpr int MaxStar = 5;

    // The ids of the temple, the peaks, the desert, the tomb, the island of ice and fire, and the bamboo forest.
    static constexpr int ShaoLin = 1;
    static constexpr int HuaShan = 2;
    static constexpr int DaMo = 3;
    static constexpr int GuMu = 4;
    static constexpr int BingHuoDao = 5;
    static constexpr int ZhuLin = 6;

    std::string GetTplName() const override;

    /// The bundle of the map's art, and the map's template in it.
    std::string GetAssetBundleName() const;
    std::string GetPrefabName() const;

    /// Takes over the other's enemies, cards and map.
    void SetInfo(const TplDreamland& other);
    /// `index` counts from 1: through lists 4 to 8 with `diff`, else through 1 to 4.
    std::optional<std::vector<int>> GetProgressReward(int index, bool diff) const;
    /// The sets that a run of that faction can find here: those of `suits`, then the general ones.
    std::vector<int> GetSuitsByFaction(eHeroFaction faction) const;

    std::string name;
    std::string source;
    /// Its own equipment sets.
    std::vector<int> suits;
    /// The enemies that are its main heroes.
    std::vector<int> heroes;
    std::vector<int> cards;
    /// The enemies of random-hero fights and of ordinary ones. An entry is one id, or the first and last of a range.
    std::vector<std::vector<int>> randHeroes;
    std::vector<std::vector<int>> minions;
    /// For the server: the last guards a run's last floor, and the others take turns on the floors before it.
    std::vector<int> bosses;
    std::string prefabName;
    /// The weapons that its weapon event offers.
    std::vector<int> weapon;
    std::vector<int> progress1, progress2, progress3, progress4, progress5, progress6, progress7, progress8;
    SELVARN_JSON(id, name, source, suits, heroes, cards, randHeroes, minions, bosses, prefabName, weapon, progress1,
                 progress2, progress3, progress4, progress5, progress6, progress7, progress8);
};

/// A difficulty step of a dreamland. Its id is its place among the account's fetched progress rewards.
class TplDreamlandProgress : public TplRow<TplDreamlandProgress, eTplType::DreamlandProgress> {
public:
    /// The progress of a player who has cleared the last step.
    static constexpr int MaxProgress = 10;
    /// The last of the normal steps. The daily challenge opens beyond it.
    static constexpr int NormalProgress = 5;
    /// The progress in the last open dreamland that runs of two stars and more need.
    static constexpr int ZhuLinDiff = 6;
    /// The progress from which the blood battle is offered, and the factor on its stamina.
    static constexpr int XueZhanDiff = 6;
    static constexpr int XueZhanPower = 3;

    /// `MaxProgress` stands for the last step. None when there is no such step.
    static Shared<TplDreamlandProgress> GetTpl(int dreamId, int step);
    static std::vector<Shared<TplDreamlandProgress>> GetTpls(int dreamId);
    /// The dreamland's first step, or none.
    static Shared<TplDreamlandProgress> GetDreamMinProgress(int dreamId);

    int dreamlandId = 0;
    /// The step's number within the dreamland.
    int progress = 0;
    std::string name;
    /// The difficulty of a run at this step, its number of floors, and its cost in stamina.
    int star = 0;
    int floor = 0;
    int ap = 0;
    /// A goods id and a count, for clearing the step; may be empty.
    std::vector<int> reward;
    SELVARN_JSON(id, dreamlandId, progress, name, star, floor, ap, reward);
};

}  // namespace selvarn
