/*
 * Shows one story with its text, progress, reward and state. The page calls Init once with itself,
 * and Show or Hide for each hero. A tap goes to the page, which sends the request and calls
 * FinshSus after success.
 */
#include "client/heroes/detail/StroyItemUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroRightStoryUICtr.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(StroyItemUICtr);

void StroyItemUICtr::Init(Ref<GameHeroRightStoryUICtr> page) {
    rootUi = std::move(page);
    btnGet = InitBtnHaveSound("btnGet", {this, &StroyItemUICtr::BtnRewardClick});
    gooduiCtr = GetGo<GoodUICtr>("GoodUICtr");
    gooduiCtr->Init(&GoodUICtr::NormalShowInfo);
}

void StroyItemUICtr::Show(TplStory& story) {
    storyId = story.id;
    GetNode()->SetActive(true);
    texDesc->SetText(story.desc);
    const Shared<JsonStoryModel> record = GamePlayerMng::Instance().heroes.GetStroyModel(storyId);
    // A story without a record has no numbers to show, so its progress is left empty.
    texProgress->SetText(record ? fmt::format("{}/{}", record->FinishNum, record->TargetNum) : "");
    gooduiCtr->ShowInfo(story.GetReward(), GoodUICtr::kOwnCount);
    UpdateStates(GamePlayerMng::Instance().heroes.GetStroyStatus(storyId));
}

void StroyItemUICtr::Hide() { GetNode()->SetActive(false); }

// Sets the state directly and does not read the story's status again.
void StroyItemUICtr::FinshSus() { UpdateStates(JsonStoryModel::kFetched); }

// A fetched story shows only the end mark. The two others keep goNoGet, with the button when the
// reward is ready or the progress while it is under way.
void StroyItemUICtr::UpdateStates(int state) {
    imgFinshed->GetNode()->SetActive(state == JsonStoryModel::kFetched);
    goNoGet->SetActive(state != JsonStoryModel::kFetched);
    btnGet->GetNode()->SetActive(state == JsonStoryModel::kRewardReady);
    texProgress->GetNode()->SetActive(state == JsonStoryModel::kUnderWay);
}

void StroyItemUICtr::BtnRewardClick() { rootUi->GetHeroStroyReq(this, storyId); }

}  // namespace selvarn
