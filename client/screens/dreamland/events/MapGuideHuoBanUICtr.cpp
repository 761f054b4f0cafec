/*
 * Shows the meeting as an ordinary event, or hides its image while the tutorial is telling the
 * same story. GetNeedSee makes that decision, and UpdateInfo, WriteEffectAnim and UpdatePanel ask
 * it afresh each time. The button and the end of the guide's step both arrive at BtnOneClick,
 * which finishes the cell before it tells the guide and the team.
 */
#include "client/screens/dreamland/events/MapGuideHuoBanUICtr.h"

#include "client/core/KEventSingleton.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/run/RunTeam.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(MapGuideHuoBanUICtr);

void MapGuideHuoBanUICtr::Init() {
    MapEventUICtr::Init();
    InitBtnHaveSound("btnOne", {this, &MapGuideHuoBanUICtr::BtnOneClick});
    HearEvent(KEventName::GuideEnd, {this, &MapGuideHuoBanUICtr::EventEnd});
    Hear(KNetName::CallBack::RefreshPlayerRes, {this, [this](const Json&) { UpdatePanel(); }});
}

bool MapGuideHuoBanUICtr::GetNeedSee() const {
    // The order of the tests matters: the cell is checked before its event is read, and the
    // guide's help is looked at only once Guiding has agreed.
    const KGuideManager& guide = KGuideManager::Instance();
    return data && data->EventData->Type == eMapEventType::HuoBanTalk &&
           guide.Guiding(KGuideManager::huobanId, eTplType::Tutorial) &&
           guide.GetHelpInfo()->guideId == KGuideManager::huobanId;
}

void MapGuideHuoBanUICtr::UpdateState(bool guided) {
    goImg->SetActive(!guided);
    ShowOrHideAnimInfo(!guided);
}

void MapGuideHuoBanUICtr::UpdateInfo(Shared<MapItemData> cell) {
    // Stored before GetNeedSee, which reads it. On the guided path the base's UpdateInfo is
    // skipped, yet UpdatePanel and BtnOneClick still need the cell.
    data = cell;
    UpdateState(GetNeedSee());
    if (GetNeedSee()) return;
    MapEventUICtr::UpdateInfo(std::move(cell));
    texOneDesc->SetText(I18n::GetText("欣然同行"));
}

void MapGuideHuoBanUICtr::WriteEffectAnim() {
    UpdateState(GetNeedSee());
    if (!GetNeedSee()) MapEventUICtr::WriteEffectAnim();
}

void MapGuideHuoBanUICtr::UpdatePanel() {
    MapEventUICtr::UpdatePanel();
    // A reconnection may have taken the tutorial past the meeting, which leaves it to this panel.
    // Once closed, it still knows the last one.
    if (!GetNode()->IsActiveInHierarchy() || !data || goImg->IsActiveSelf() || GetNeedSee()) return;
    // The hidden image is the sign that the guide had the story. UpdateInfo shows the image again,
    // so the next refresh returns early and does not restart the text.
    UpdateInfo(data);
    WriteEffectAnim();
}

void MapGuideHuoBanUICtr::UpdateDescInfo() {
    texDesc->SetText(I18n::GetText("少年刚进入幻境便被人拦住，“你又来了，一起努力吧？”对方如是说。"));
}

void MapGuideHuoBanUICtr::BtnOneClick() {
    // The guide's step can end before this panel has been given a cell. Then there is none to
    // finish, but the guide and the team are still told.
    if (data) FinishCell("");
    KGuideManager::Instance().SetHuoban();
    DreamMapMng::Instance().GetTeam().FinishHuoBan();
}

void MapGuideHuoBanUICtr::EventEnd(const Value& step) {
    // The value must be exactly the table and the step, in that order. The step compared here is
    // guideHuobanId, while GetNeedSee tests huobanId.
    if (step.As<std::vector<int>>() == std::vector{ToInt(eTplType::Tutorial), KGuideManager::guideHuobanId})
        BtnOneClick();
}

}  // namespace selvarn
