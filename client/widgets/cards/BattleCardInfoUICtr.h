#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/tables/CardPageEnums.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/input/PointerEvent.h"
#include "engine/tween/Ease.h"

namespace selvarn {

class BattleActorCtr;
class BattleZhenFaCtr;
class CardUICtr;
class Json;
class JsonCardModel;
class KSkelNormalCtr;
class KTexsCtr;
class Slider;
class Sprite;

/// The popup with a card's full text and the explanations of its keywords, wherever a card is shown. By how it is
/// opened, it also previews the card one step better, raises its star, or carries out the action of a deck page.
class BattleCardInfoUICtr : public KUIPanel, public ClickHandler {
public:
    /// Gets the card, and a message for the player that may be empty.
    using ActionDone = Action<const Shared<JsonCardModel>&, const std::string&>;

    // A `showNext`: the preview has one more star, or the upgrade. 0 is no preview.
    static constexpr int kNextStar = 1;
    static constexpr int kNextLevel = 2;

    struct Look {
        /// The side whose state changes the card's numbers.
        Ref<BattleActorCtr> actor;
        int showNext = 0;
        /// Adds the bar that raises the star.
        bool canUpgrade = false;
        /// It has a badge, and flies into the run's deck on closing.
        bool newCard = false;
        /// The text shows even if the player has not met the card.
        bool have = false;
        /// The formation that the card has become.
        Shared<BattleZhenFaCtr> formation;
    };

    /// Grows out of a face that is on the screen, and takes its actor.
    static Ref<BattleCardInfoUICtr> ShowInfo(const Ref<CardUICtr>& face, Look look);
    /// `ShowInfoNormal(card, {.newCard = true})`
    static Ref<BattleCardInfoUICtr> ShowInfoNormal(const Shared<JsonCardModel>& card, const Look& look);

    void Init() override;
    void Exit() override;
    void AccountReplaced() override;
    /// Closes it, unless the tap is on a card of the hand beneath.
    void OnPointerClick(const PointerEvent& event) override;

    void ShowInfoByModel(const Shared<JsonCardModel>& shown, const Look& look);
    void ShowInfoByUI(const Ref<CardUICtr>& face, Look look);
    /// Right after `ShowInfo`: adds the button of that action. `specialId` is the keyword that `AddPower` grants.
    void ShowExtraInfo(eCardPageType action, ActionDone finish, int specialId);

protected:
    /// The popup's face flies out of `face`, and then the texts unroll.
    virtual void CardUIMoveAnim(const Ref<CardUICtr>& face);

    Ref<CardUICtr> uiCtr;
    /// Seconds from the start of the face's flight to the unrolling, and of the unrolling.
    float scrollWaitTime = 0.3f;
    float moveTimer = 0.4f;

private:
    /// Seconds: of the face's flight, from an opening without one to the unrolling, and from the description's
    /// unrolling to the explanations'.
    static constexpr float cardDoMoveTimer = 0.3f;
    static constexpr float waitTimer = 0.2f;
    static constexpr float betwwnTimer = 0.2f;
    /// Of the face's flight, and of the unrolling.
    static constexpr Ease ease = Ease::OutQuart;
    static constexpr Ease easeType = Ease::OutCubic;
    /// The width of a text that is unrolled.
    static constexpr float normalLength = 360;
    /// The preview button's y with the action's button, and without it.
    static constexpr std::array<float, 2> nexPos{-150, -200};

    /// `Gained` is in a run; `Obtained` and `Starred` are the answers to the request for a star.
    enum class Badge { None, Gained, Obtained, Starred };

    // What it shows. (BattleCardInfoUICtr.cpp)
    void NextAnim();
    void UpdateInfo();
    /// The card as it is now, or the preview.
    void UpdateInfo(bool isNow);
    std::string GetDescription(bool isNow) const;
    Shared<JsonCardModel> GetNextCard() const;
    /// For each line of the text, whether the preview changes it.
    std::vector<bool> GetCardPowerHaveChange() const;
    bool isGetCard() const;
    /// Lower under a badge.
    void UpdateCardPos();
    void ShowOrHideScore(bool show);
    void ShowOrExtra(bool show);
    void ShowTrigger(bool show);
    /// The description has been unrolled.
    void JuanZhouFinish();
    /// Stops whatever moves, and rolls both texts up.
    void ClearInfo();
    void BtnNexDownClick(const PointerEvent& event);
    void BtnNexUpClick(const PointerEvent& event);
    void BtnScoreClick();

    // Its two texts. (BattleCardInfoUICtrScrolls.cpp)

    void InitScrolls();
    /// Fits the sheets to them. The second is hidden without keywords.
    void ShowTexts(const std::string& description, const std::string& keywords);
    /// Unrolls both from the start.
    void DoAnimInfo();
    void JuanZhouAnim();
    /// The sheet starts now, and its text after `delay`.
    Tween Unroll(const Ref<Node>& sheet, float delay, Action<float> setWidth);
    /// At once.
    void RollUp();
    /// How much shows of the description, and of the explanations.
    void SetInfoInfo(float width);
    void SetExploreInfo(float width);

    // What it does to a card. (BattleCardInfoUICtrActions.cpp)
    void BtnExtraClick();
    /// These give the message.
    std::string DoAction();
    std::string ChangeCard();
    void UpdateUpgrade();
    void BtnUpgradeStarClcik();
    void CallBackUpgradeCardStarRes(const Json& body);
    /// Makes the flash, once.
    void CheckCardAnim();
    void ReadClose();
    /// The card flies to the stele, which then hears of its new star.
    void ShiBeiAnim(int cardId);
    Routine IeCardAnim(int cardId);

    Child<Node> goCard{this, "goCard"};
    /// The description: its sheet, its text, and the masks of the text and of the sheet.
    Child<Image> img1{this, "One"};
    Child<Text> texDesc{this, "TexInfo1"};
    Ref<Node> rectInfoMask, rectInfoMask2;
    /// The explanations of the keywords, likewise.
    Child<Node> goExplore{this, "parentExplore"};
    Child<Image> imgExplore{this, "imgExplore"};
    Child<Text> texExplore{this, "texExplore"};
    Ref<Node> rectExploreMask, rectExploreMask2;
    Child<Node> goUpgrade{this, "goUpgrade"};
    Ref<Slider> sliderProgress;
    Child<Text> texProgress{this, "TexSliderInfo"};
    Child<Image> imgQua{this, "imgQuaInfo"};
    Child<Text> texUpgradeName{this, "texUpgradeName"};
    Ref<Button> btnExtra;
    Child<Text> texExtra{this, "texExtra"};
    /// Shows the preview while it is held.
    Child<Node> nexTrigger{this, "btnNext"};
    Ref<KTexsCtr> tex;
    std::vector<Shared<Sprite>> sprs;
    Ref<Button> btnScore;  // Optional.
    Child<Node> goNew{this, "goNew"};
    Child<Image> imgHou{this, "hou"};
    Child<Node> traPoint{this, "targetPoint"};
    Ref<KSkelNormalCtr> skelEffect;  // Made at its first use.
    /// Where the face rests.
    Vec2 oldPos;
    Vec2 oldScale;

    Shared<JsonCardModel> card;
    Shared<JsonCardModel> nextCard;
    Ref<BattleActorCtr> actor;
    Shared<BattleZhenFaCtr> zhenFa;
    int showNextUpgradeInfo = 0;
    bool showUpgrade = false;
    bool haveCard = false;
    Badge cardType = Badge::None;

    eCardPageType type = eCardPageType::None;
    ActionDone delFinsh;
    int speicalId = 0;

    /// The fragments that the player has, and those that the next star takes.
    int nowCount = 0;
    int maxCount = 0;
    /// The card whose star was asked for.
    int wantId = 0;

    /// The wait for the unrolling, and the face's flight in or out.
    Tween tw;
    Tween se;
    RoutineHandle cor;
    /// The unrolling of each text.
    Tween juanZhouQue1, juanZhouQue2;
};

}  // namespace selvarn
