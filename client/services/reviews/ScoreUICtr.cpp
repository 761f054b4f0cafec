/*
 * Runs the popup with the reviews of one hero or card. Enter picks the subject, ShowHero or
 * ShowCard stores its ids and empties the page, and UpdateInfo requests a page, which ShowPage
 * spreads over the average, the player's own review and the rows. The stored ids also tell whether
 * an answer still belongs to what is shown, so they must be set before a request goes out. The
 * left side switches between the player's stored review and the view for writing, and storing a
 * review loads the current page again.
 */
#include "client/services/reviews/ScoreUICtr.h"

#include "client/assets/BannedWords.h"
#include "client/assets/KLoad.h"
#include "client/battle/CardModel.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/ServiceRecords.h"
#include "client/services/reviews/GradeItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/HeroFigure.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/InputField.h"

namespace selvarn {
namespace {

constexpr int kMostStars = 5;
constexpr const char* kBigStar = "scorestarBig";

void Open(int heroId, int cardId) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::ScoreUICtr, {heroId, cardId});
}

void Dress(const Ref<Button>& button, const std::string& sprite) {
    button->GetNode()->GetComponent<Image>()->SetSprite(KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, sprite));
}

}  // namespace

SELVARN_COMPONENT(ScoreUICtr);

void ScoreUICtr::OpenHero(int heroId) { Open(heroId, 0); }

void ScoreUICtr::OpenCard(int cardId) { Open(0, cardId); }

void ScoreUICtr::ShowYe(const std::vector<Ref<Image>>& images, int count, const std::string& sprite) {
    for (int i = 0; i < std::ssize(images); ++i) {
        // With five images and a count of 3, images 0 to 2 get the lit sprite, and 3 and 4 the one
        // with "1" after its name. A count of 0 leaves them all unlit.
        images[i]->SetSprite(KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, i < count ? sprite : sprite + "1"));
    }
}

void ScoreUICtr::Init() {
    KUIPanel::Init();
    input = GetInput("inputCo");
    cardCtr = GetGo<CardUICtr>("goCard");
    cardCtr->Init();
    // The card is only looked at here, so its tap gets an empty handler.
    cardCtr->SetClickInfo([](Ref<CardUICtr>) {});
    figure = goHero->GetComponentInChildren<HeroFigure>(Search::All);
    KExtend::GetCom(GetGo("selfYe"), imgsStarSelf);
    KExtend::GetCom(GetGo("parentItem"), items);
    for (const auto& item : items) item->Init(Ref(this));

    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    InitBtnHaveSound("btnScore", {this, &ScoreUICtr::BtnScoreClick});
    InitBtnHaveSound("btnBack", {this, &ScoreUICtr::BtnBackClick});
    InitBtnHaveSound("btnComment", {this, &ScoreUICtr::BtnComment});
    btnNew = InitBtnHaveSound("btnNew", {this, &ScoreUICtr::BtnNewClick});
    btnHot = InitBtnHaveSound("btnHot", {this, &ScoreUICtr::BtnHotClick});
    btnPre = InitBtnHaveSound("btnPre", {this, &ScoreUICtr::BtnPreClick});
    btnNex = InitBtnHaveSound("btnNext", {this, &ScoreUICtr::BtnNexClick});
    for (int star = 1; star <= kMostStars; ++star) {
        const auto button =
            InitBtnHaveSound("btnStar" + std::to_string(star), {this, [this, star] { BtnStarClick(star); }});
        // Added in the order of the stars, so that image 0 belongs to star 1; ShowYe lights them
        // by their place in the list.
        imgsStarInput.push_back(button->GetNode()->GetComponent<Image>());
    }
}

void ScoreUICtr::ShowCard(int id) {
    heroId = 0;
    cardId = id;
    // Has to come before ShowFirstPage. With the writing view still open, ShowPage would take the
    // player to be writing and keep the text and stars meant for the subject before.
    ShowInput(false);
    goHero->SetActive(false);
    const auto card = CardLoadMng::Instance().GetCard(id);
    cardCtr->ShowInfo(card, {});
    texName->SetText(card->GetName());
    ShowFirstPage();
}

void ScoreUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Opened without ids, the popup keeps its last subject and page and sends no request.
    if (args.empty()) return;
    const int hero = args.at(0).As<int>();
    // The hero is tried first: {7, 0} shows hero 7, while {0, 31} goes on to card 31.
    if (hero > 0) {
        ShowHero(hero);
    } else {
        ShowCard(args.at(1).As<int>());
    }
}

void ScoreUICtr::ShowHero(int id) {
    heroId = id;
    cardId = 0;
    ShowInput(false);
    cardCtr->HideInfo();
    goHero->SetActive(true);
    const auto hero = TplHero::GetTpl(id);
    figure->Show(hero);
    texName->SetText(hero->GetName());
    ShowFirstPage();
}

void ScoreUICtr::ShowFirstPage() {
    // Should the request fail, nothing of the subject before may stay.
    ShowPage({}, 1);
    UpdateInfo(1);
}

bool ScoreUICtr::IsAbout(int hero, int card) const { return heroId == hero && cardId == card; }

void ScoreUICtr::UpdateInfo(int page) {
    ShowBtnSatate();
    // The subject is captured with the request, to be compared when the answer comes. curPage is
    // left alone until then, so after a failed request the player is still on the page he was on.
    GetReview(isNew, heroId, cardId, page, {this, [this, page, hero = heroId, card = cardId](const ReviewPage& answer) {
                                                if (IsAbout(hero, card)) ShowPage(answer, page);
                                            }});
}

void ScoreUICtr::ShowPage(const ReviewPage& answer, int page) {
    UpdateAllScore(answer.star);
    // Whoever leafs through the others' reviews goes on writing his own.
    if (!goLeftInput->IsActiveInHierarchy()) UpdateMyScore(answer.myReview);
    // If page 3 comes without a list, curPage becomes 2 and the rows keep what they show. On page
    // 1 a missing list is treated as an empty one, so the rows are hidden.
    const bool isPastTheLast = !answer.reviews && page > 1;
    curPage = isPastTheLast ? page - 1 : page;
    if (!isPastTheLast) UpdateAllReview(answer.reviews.value_or(std::vector<Shared<JsonReviewModel>>()));
}

void ScoreUICtr::ShowBtnSatate() {
    // The sprite without the "1" marks the order in use, as with the lit stars.
    Dress(btnNew, isNew ? "scorenew" : "scorenew1");
    Dress(btnHot, isNew ? "scorehot1" : "scorehot");
}

void ScoreUICtr::UpdateAllScore(float average) {
    // Up to seven significant digits, without trailing zeros: 4.5 appears as 4.5, and 4 as 4.
    texAllScore->SetText(fmt::format("{}{:.7g}", I18n::GetText("综合评分:"), average));
}

void ScoreUICtr::UpdateMyScore(const Shared<JsonReviewModel>& mine) {
    ShowInput(false);
    goMyScore->SetActive(mine != nullptr);
    if (mine) ShowYe(imgsStarSelf, mine->Star, kBigStar);
    // The writing view is prepared even while it is hidden, so that it opens with the stored stars
    // and text, or with no stars and an empty field if the player has no review yet.
    BtnStarClick(mine ? mine->Star : 0);
    input->SetText(mine ? mine->Comments : "");
}

void ScoreUICtr::UpdateAllReview(const std::vector<Shared<JsonReviewModel>>& reviews) {
    for (int row = 0; row < std::ssize(items); ++row) {
        // With four rows and three reviews the fourth row is hidden. Reviews beyond the number of
        // rows are not shown.
        row < std::ssize(reviews) ? items[row]->Show(reviews[row]) : items[row]->Hide();
    }
    texNoneCom->SetActive(reviews.empty());
    // Without reviews there is nothing to leaf through or to sort. ShowFirstPage passes an empty
    // page through here, so these buttons are also hidden until its request is answered.
    for (const Ref<Button>& button : {btnPre, btnNex, btnHot, btnNew}) button->GetNode()->SetActive(!reviews.empty());
}

void ScoreUICtr::ShowInput(bool show) {
    goLeftInput->SetActive(show);
    goLeftNormal->SetActive(!show);
}

void ScoreUICtr::CheckLikeH(const JsonReviewModel& review, Action<bool> callback) const {
    CheckLike(review.PlayerId, heroId, cardId, std::move(callback));
}

void ScoreUICtr::Like(const std::string& reviewerId, Action<> callback) const {
    LikeReview(reviewerId, heroId, cardId, std::move(callback));
}

void ScoreUICtr::BtnNewClick() {
    isNew = true;
    // The page number is kept: from page 3 of the hottest the player comes to page 3 of the
    // newest.
    UpdateInfo(curPage);
}

void ScoreUICtr::BtnHotClick() {
    isNew = false;
    UpdateInfo(curPage);
}

// Asks without knowing whether there is a next page. If there is none, ShowPage stays on the
// current number.
void ScoreUICtr::BtnNexClick() { UpdateInfo(curPage + 1); }

void ScoreUICtr::BtnPreClick() {
    if (curPage > 1) UpdateInfo(curPage - 1);
}

void ScoreUICtr::BtnScoreClick() { ShowInput(true); }

// Only hides the writing view. The text and stars are still there on return, unless a page has
// arrived meanwhile and UpdateMyScore has replaced them.
void ScoreUICtr::BtnBackClick() { ShowInput(false); }

// UpdateMyScore calls this too, with 0 for no rating, which BtnComment then refuses to send.
void ScoreUICtr::BtnStarClick(int star) {
    curStar = star;
    ShowYe(imgsStarInput, star, kBigStar);
}

void ScoreUICtr::BtnComment() {
    const auto refuse = [](const char* reason) { KMoveInfoMng::Instance().ShowInfo(I18n::GetText(reason)); };
    const std::string& comment = input->GetText();
    // Only the first check that fails is reported, and nothing is sent.
    if (comment.empty()) return refuse("请输入评论");
    if (curStar < 1) return refuse("请选择评分");
    if (!BannedWords::NameIsSuitable(comment)) return refuse("评论中存在敏感词，请少年斟酌");
    // What was typed stays until it is stored.
    SetReview(heroId, cardId, curStar, comment,
              {this, [this, hero = heroId, card = cardId](const Shared<JsonReviewModel>& stored) {
                   // The review has been stored in any case; the popup just shows something else
                   // by now, which must not be overwritten.
                   if (!IsAbout(hero, card)) return;
                   // Comes first because it closes the writing view. ShowPage can then refresh the
                   // player's own review when the page requested next arrives.
                   UpdateMyScore(stored);
                   UpdateInfo(curPage);
               }});
}

}  // namespace selvarn
