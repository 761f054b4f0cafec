#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/json/Json.h"

namespace selvarn {

class CardUICtr;
class GradeItem;
class HeroFigure;
class InputField;
class JsonReviewModel;

/// A page of the reviews of a hero or a card.
struct ReviewPage {
    /// The average.
    float star = 0;
    /// The player's own, or none.
    Shared<JsonReviewModel> myReview;
    /// The others' ones. There is no list at all past the last page.
    std::optional<std::vector<Shared<JsonReviewModel>>> reviews;
    SELVARN_JSON(star, myReview, reviews);
};

/// The players' reviews of a hero or a card: the player writes his own, leafs through the others, and likes them.
class ScoreUICtr : public KUIPanel {
public:
    static void OpenHero(int heroId);
    static void OpenCard(int cardId);

    // The review service. One of the hero and the card is 0. After a failure the player is told, and the callback does
    // not run.

    static void GetReview(bool newest, int heroId, int cardId, int page, Action<const ReviewPage&> callback);
    /// The callback gets the review as it is stored.
    static void SetReview(int heroId, int cardId, int star, const std::string& comment,
                          Action<Shared<JsonReviewModel>> callback);
    static void LikeReview(const std::string& reviewerId, int heroId, int cardId, Action<> callback);
    /// Whether the player likes that review already.
    static void CheckLike(const std::string& reviewerId, int heroId, int cardId, Action<bool> callback);

    /// Lights the first `count` stars. `sprite` is the name of a lit one.
    static void ShowYe(const std::vector<Ref<Image>>& images, int count, const std::string& sprite);

    void Init() override;
    /// With the ids of a hero and a card. One of them is 0.
    void Enter(const PanelArgs& args) override;
    void ShowHero(int id);
    void ShowCard(int id);

    // The same for the subject that is shown.

    void CheckLikeH(const JsonReviewModel& review, Action<bool> callback) const;
    void Like(const std::string& reviewerId, Action<> callback) const;

    void BtnNewClick();
    void BtnHotClick();
    void BtnNexClick();
    void BtnPreClick();
    void BtnScoreClick();
    void BtnBackClick();
    void BtnStarClick(int star);
    void BtnComment();

private:
    /// Of a subject that was not shown before.
    void ShowFirstPage();
    /// By the time of an answer the popup may have been opened anew, for another subject.
    bool IsAbout(int hero, int card) const;
    /// Asks for that page, which becomes the current one when it arrives.
    void UpdateInfo(int page);
    void ShowPage(const ReviewPage& answer, int page);
    void ShowBtnSatate();
    void ShowInput(bool show);
    void UpdateAllScore(float average);
    void UpdateMyScore(const Shared<JsonReviewModel>& mine);
    void UpdateAllReview(const std::vector<Shared<JsonReviewModel>>& reviews);

    std::vector<Ref<GradeItem>> items;
    Child<Text> texName{this, "texName"};
    Child<Text> texAllScore{this, "texAllScore"};
    std::vector<Ref<Image>> imgsStarSelf;
    std::vector<Ref<Image>> imgsStarInput;
    Ref<CardUICtr> cardCtr;
    Child<Node> goHero{this, "goHero"};
    Ref<HeroFigure> figure;
    Child<Node> goMyScore{this, "goMyScore"};
    Child<Node> goLeftNormal{this, "normal"};
    Child<Node> goLeftInput{this, "goInput"};
    Ref<InputField> input;
    Ref<Button> btnNew;
    Ref<Button> btnHot;
    Ref<Button> btnPre;
    Ref<Button> btnNex;
    Child<Node> texNoneCom{this, "texNone"};

    int heroId = -1;
    int cardId = -1;
    /// Newest first, and else hottest. Kept while the popup is closed.
    bool isNew = true;
    /// From 1.
    int curPage = 1;
    /// The rating in the writing view; 0 for none.
    int curStar = 0;
};

}  // namespace selvarn
