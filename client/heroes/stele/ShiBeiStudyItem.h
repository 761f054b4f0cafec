#pragma once

#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/tables/QualityEnums.h"
#include "client/ui/Child.h"
#include "client/ui/Countdown.h"

namespace selvarn {

class GoodUICtr;
class JsonSteleModel;
class ShiBeiHeroItem;
class ShiBeiStudyUICtr;

/// A place of the stele: the card that is studied there, up to three heroes, and the time that is left.
class ShiBeiStudyItem : public KUIBase {
public:
    /// The fragments that each hero earns.
    static constexpr int Power = 5;
    static constexpr int MaxStudyCount = 3;

    void Init(Ref<ShiBeiStudyUICtr> tab);
    /// Forgets which heroes were chosen.
    void ShowInfo(int slotIndex, Shared<JsonSteleModel> slot);

    /// Says why, if the hero can't study here.
    bool SelectHero(Ref<ShiBeiHeroItem> cell, int heroId);
    void RemoveHero(int heroId);
    void BtnAutoClick();
    void BtnStartClick();
    /// Offers to use the ball that ends a study at once.
    void BtnFinshClick();
    void BtnBall();
    void BtnGetClick();
    void BtnRefreshClick();

    void OnApplicationPause(bool paused) override;

private:
    /// What the card asks of a hero, as coloured texts.
    std::string GetQuaInfo() const;
    std::string GetFacInfo() const;
    /// The first heroes who can study here and are free, no more than there are seats.
    std::vector<int> GetOkHeros() const;
    void ShowHeroes();
    bool IsStuding() const;
    void UpdateState(int state);
    void UpdateTime();
    void UpdateCardCount();
    /// The message for a hero who can't study here; empty for one who can.
    std::string FindFault(int heroId) const;

    Ref<GoodUICtr> goodUICtr;
    Child<Text> texName{this, "texCardName"};
    Child<Text> texTimer{this, "TexTimer"};
    std::vector<Ref<ShiBeiHeroItem>> heros;
    Child<Node> btnFinsh{this, "btnFinsh"};
    Child<Node> btnGet{this, "btnGet"};
    Child<Node> btnRefresh{this, "btnRefresh"};
    /// Before a study, and from its start on.
    Child<Node> goNoStudy{this, "noStudy"};
    Child<Node> goStudying{this, "Studying"};
    Ref<ShiBeiStudyUICtr> parentUICtr;

    int index = 0;
    Shared<JsonSteleModel> steleModel;
    /// When the row was last filled.
    int localState = 0;
    /// The heroes must have this quality at least, and be of this faction.
    eThreeQuationType qua = eThreeQuationType::None;
    eHeroFaction faction = eHeroFaction::None;
    std::vector<int> listHero;
    Countdown cor;
};

}  // namespace selvarn
