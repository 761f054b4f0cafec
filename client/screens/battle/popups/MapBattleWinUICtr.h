#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class KTexsCtr;
class MapItemData;
class Sprite;
enum class eMapEventEffectType;

/// The popup of a won battle. A run gets its gold and experience as it opens; its button hands out the fight's card,
/// and finishes the cell.
class MapBattleWinUICtr : public KUIPanel {
public:
    /// `normal` is a fight of a run. The tutorial's battle is not, and has no cell.
    static void OpInfo(const Shared<MapItemData>& cell, bool normal);

    void Init() override;
    /// Never: only its button leads on.
    bool GetCanClose() const override;
    void SetInfo(const Shared<MapItemData>& cell, bool normal);
    void BtnSureClick();

private:
    void GrantRewards();
    void HideContents();
    Routine IeAnim();
    /// Stamps the node into place, from the scale `start` by way of `peak`. That takes five `beat`s, shown or not.
    Routine GoAnim(Ref<Node> node, float start, float peak, float beat, bool show);

    void NormalSure();
    void OfferScriptedCards(const std::vector<int>& ids);
    void OfferCards(eMapEventEffectType effect);
    /// What the map's features take for a beaten boss.
    void PayBossAffixes();
    void RealSureClick();
    void TutorialLevel();

    Child<Image> imgAnim{this, "imgAnim"};
    Ref<Button> btnSure;
    Child<Text> texGold{this, "TexGold"};
    Child<Text> texExp{this, "TexExp"};
    Child<Text> texDesc{this, "texDesc"};
    Child<Node> goBg{this, "goBg"};
    Child<Node> goPeople{this, "goPeople"};
    Child<Node> goItem1{this, "goItem1"};
    Child<Node> goItem2{this, "goItem2"};
    /// The burst of light, and its player.
    std::vector<Shared<Sprite>> anims;
    Ref<KTexsCtr> ctr;
    RoutineHandle cor;

    Shared<MapItemData> curData;
    bool isNormal = true;
};

}  // namespace selvarn
