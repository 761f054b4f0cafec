#pragma once

#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class GameHeroModel;
class HeroItem;
class HeroItems;
class Json;
class Sprite;
class Template;
enum class eThreeQuationType;

/// The sprites of a hero's cell, by part and quality.
using HeroCellSprites = OrderedMap<eHeroItemBgType, OrderedMap<eThreeQuationType, Shared<Sprite>>>;

/// The list of heroes, by faction. It also serves wherever the player picks one. A tap on a hero whom the player lacks
/// recruits him when there are enough of his souls, and otherwise tells about him.
class AllHeroUICtr : public KUIPanel {
public:
    /// By id.
    using Heroes = OrderedMap<int, Shared<GameHeroModel>>;

    struct Look {
        /// Counts the heroes above the list, in place of a request to pick one.
        bool isShow = false;
        bool showRedPoint = false;
        /// On a pick.
        bool closeSelf = true;
        /// The heroes that cannot be picked.
        std::vector<int> noClicks;
    };

    /// Opens it with a tab for each faction. `pick` gets the id of a tapped hero.
    static Ref<AllHeroUICtr> ShowInfoOne(const Heroes& heroes, Action<int> pick, const Look& look);
    /// The same for the heroes that may join one faction's team, unless that is `None`.
    static Ref<AllHeroUICtr> ShowInfoTwo(const Heroes& heroes, Action<int> pick, eHeroFaction faction,
                                         const Look& look);

    /// Whether any hero of the table has a red dot, and the same for each faction.
    static bool HaveInfo();
    static OrderedMap<eHeroFaction, bool> GetFactionHave();

    void Init() override;
    void End() override;
    /// Takes the heroes, the pick, the faction and the `Look`.
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;
    void Exit() override;

    /// Goes to that faction's tab; with `None`, to the one that was shown last.
    void SetFaction(eHeroFaction chosen);
    void BtnHeroType(eHeroFaction type);
    void BtnHeroClick(Ref<HeroItem> cell, int heroId);
    void UpgradeHeroStarRes(const Json& body);

    /// Whether the hero may be tapped.
    bool HaveColor(int heroId) const;
    bool ShowRed() const;

private:
    struct Tab {
        Ref<Button> button;
        Ref<Image> emblem;
        /// The tab of all heroes has none.
        Ref<Image> redPoint;
        // The emblem's two looks, and the header's.
        Shared<Sprite> normal;
        Shared<Sprite> pressed;
        Shared<Sprite> title;
    };

    void BindTabs();
    void LoadCellSprites();
    void RemoveQiZongTab();

    void UpdateFactionInfo();
    /// Counts the shown tab's heroes in the header, and gives their ids.
    std::vector<int> CountHeroes();
    void UpdateHeroInfo(std::vector<int> heroIds);
    void UpdateRedPoint();
    void ClearGood();

    static constexpr int oneRowLength = 6;
    /// The height of a row.
    static constexpr int rowLength = 215;

    OrderedMap<eHeroFaction, Tab> tabs;
    Child<Node> goTabs{this, "type1"};
    Child<Image> imgShader{this, "imgShader"};
    Child<Node> goFixedFaction{this, "type2"};
    Child<Image> imgFixedFaction{this, "ImgType1"};
    Child<Text> texFixedFaction{this, "texType1"};
    Child<Node> goPrompt{this, "TexDesc"};
    Child<Node> goHeroInfo{this, "goHeroInfo"};
    Child<Text> texHeroCount{this, "texHeroCount"};
    Child<Image> imgHeroType{this, "imgHeroType"};
    Child<Node> parent{this, "peopleParent"};
    Shared<Template> rowTemplate;
    std::vector<Ref<HeroItems>> listUI;
    HeroCellSprites dicItemBgInfo;

    // What the caller asked for.
    Heroes dicHeros;
    Action<int> del;
    eHeroFaction faction = eHeroFaction::None;
    bool isNeedFac = false;
    Look look;

    /// The tab that was shown last.
    eHeroFaction preType = eHeroFaction::None;
    /// The cell that was tapped last.
    Ref<HeroItem> item;
};

}  // namespace selvarn
