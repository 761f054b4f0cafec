#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class CanvasGroup;
class CardModel;
class EquipModel;
class JsonCardModel;
class MapEventSelectData;
class MapSelectItemUICtr;
class TypeWriterEffect;

/// The talk with the sweeper after a lost run. The player first picks what to keep of it: a card, a piece or coins;
/// and then whether to try again. The panel goes with the change of scene that either answer starts.
class LoserSelectUICtr : public KUIPanel {
public:
    /// Gets what is kept: at most one of the card and the piece, or else the coins.
    using Again = Action<const Shared<CardModel>&, const Shared<EquipModel>&, int>;

    static void Open(Again again, Action<> leave);

    void Init() override;
    /// Never: there would be no way on from the bare stage.
    bool GetCanClose() const override;
    void OpenInfo(Again again, Action<> leave);
    /// The coins on offer, by the cells that the run has opened on each floor.
    static int GetGold();

    void BtnEndDescAnim();
    void Btn1Click();
    /// Offers to buy stamina first, when that is short.
    void BtnAgainClick();
    void BtnExitClick();

private:
    void UpdateBottomInfo();
    void UpdateEventState();
    /// Types the story of that row of the event table.
    void UpdateEventInfo(int id);
    void EndDescAnim();
    void SetBottomClickInfoNormal(Shared<MapEventSelectData> data);
    void SelectBuff(const Shared<MapEventSelectData>& data);
    void SaveCard(Shared<JsonCardModel> card, std::string info);
    void SaveEquip(Shared<EquipModel> piece, const std::string& info);
    void SaveFinish(Shared<CardModel> card, Shared<EquipModel> piece, int gold);
    void RealAgain();

    Ref<TypeWriterEffect> writerEffect;
    Child<Text> texDesc{this, "TexMainDesc"};
    Child<Text> texAp{this, "texApNum"};
    /// The story's ground.
    Child<Node> goImg{this, "imgContentBg"};
    /// All that waits for the story to be told.
    Child<Node> goInfo{this, "goInfo"};
    // The parts of the two stages, named after the rows of their stories.
    Child<Node> go52{this, "go52"};
    Child<Node> go53{this, "go53"};
    /// The way on to the second stage.
    Ref<CanvasGroup> goOtherBtn;
    /// The darkness from which the team wakes.
    Child<Image> imgMaskBg{this, "imgMaskBg"};
    Tween wake;
    std::vector<Ref<MapSelectItemUICtr>> selectInfos;
    /// The card, the piece and the coins.
    std::vector<Shared<MapEventSelectData>> allInfo;

    Again yes;
    Action<> no;
    /// The second stage is showing.
    bool isOther = false;
    int needAp = 0;
    Shared<CardModel> selectCard;
    Shared<EquipModel> selectEquip;
    /// -1 until something has been chosen.
    int selectGold = -1;
};

}  // namespace selvarn
