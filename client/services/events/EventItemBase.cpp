/*
 * Holds what the entries of all events share: the place, the button's look and the request that a
 * tap sends. A derived UpdateView first calls the one here, then works out a state and passes it
 * to ShowClaim or UpdateGetBtn. That state is kept in status, which GetBtnClick reads to choose
 * between silence, a message and a request. Init must come before any drawing, because it finds
 * the button.
 */
#include "client/services/events/EventItemBase.h"

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/EventsModel.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"

namespace selvarn {
namespace {

// Ties a kind of event to its request and to the field that carries the entry's number.
struct ClaimRequest {
    eEventType kind;
    const char* name;
    const char* key;
    /// How the server counts the first entry.
    int first = 0;
};

constexpr ClaimRequest kClaimRequests[] = {
    {eEventType::SignIn, KNetName::Require::SignInReq, "Day", 1},
    {eEventType::TotalTopUp, KNetName::Require::GetTotalTopUpAwardReq, "Index"},
    {eEventType::TotalConsume, KNetName::Require::GetTotalConsumeAwardReq, "Index"},
    {eEventType::GiftPacks, KNetName::Require::BuyEventGiftPackReq, "GiftPackIndex"},
    {eEventType::HeroExchange, KNetName::Require::GetHeroExchangeReq, "Index"},
};

}  // namespace

void EventItemBase::Init() { getBtn = InitBtnHaveSound("getBtn", {this, &EventItemBase::GetBtnClick}); }

void EventItemBase::UpdateView(int place, Shared<EventModel> eventModel) {
    index = place;
    eventType = eventModel->Type;
}

void EventItemBase::GetBtnClick() {
    if (status == ClaimState::Done) return;
    if (status == ClaimState::NotReached) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("尚无法领取"));
    const auto request = std::ranges::find(kClaimRequests, eventType, &ClaimRequest::kind);
    // A kind without a row in the table, such as Picture, sends nothing.
    if (request == std::end(kClaimRequests)) return;
    // The third entry has index 2: a sign-in sends Day 3, while the other kinds send 2.
    KNetMng::Instance().RequireInfo(request->name, Json::Object({{request->key, index + request->first}}), true);
}

void EventItemBase::ShowClaim(ClaimState state) {
    UpdateGetBtn(state, I18n::GetText(state == ClaimState::Done ? "已领取" : "领取"));
}

void EventItemBase::UpdateGetBtn(ClaimState state, std::string text, std::string price) {
    status = state;
    const auto image = getBtn->GetNode()->GetComponent<Image>();
    // Available gets the green sprite. The other two states share the plain one, and Done alone is
    // drawn with Mat_NoColor.
    image->SetSprite(
        KLoad::LoadSprite(eABType::CommonSprite, state == ClaimState::Available ? "btnGreen2" : "btnNormal"));
    image->SetMaterial(
        MaterialTool::GetMaterial(state == ClaimState::Done ? eCustomMaterial::Mat_NoColor : eCustomMaterial::None));
    getText->SetText(std::move(text));
    // Has to be read before the price is moved away below.
    iconLayout->SetActive(!price.empty());
    iconNumText->SetText(std::move(price));
}

}  // namespace selvarn
