/*
 * Shows one server as a row with a state picture and a name, and passes that server to a callback
 * when tapped. Init must run before ShowInfo, which draws on the button found there, and ShowInfo
 * before a tap, which hands over info.
 */
#include "client/screens/login/ServerItem.h"

#include "client/assets/KLoad.h"
#include "client/i18n/I18n.h"
#include "client/net/ServerList.h"
#include "client/net/records/ServerRecords.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kLowestOpenStatus = 1001;

}  // namespace

SELVARN_COMPONENT(ServerItem);

void ServerItem::Init(Callback callback) {
    imgState = InitBtnHaveSound("imgState", {this, &ServerItem::BtnSureClick});
    del = std::move(callback);
}

void ServerItem::ShowInfo(Shared<JsonServerInfo> server) {
    GetNode()->SetActive(true);
    info = std::move(server);
    imgState->GetNode()->GetComponent<Image>()->SetSprite(KLoad::LoadSprite(eABType::LoginSprite, GetSpeName()));
    texName->SetText(fmt::format("{}{} {}", I18n::GetText("幻境"), info->Id, info->Name));
}

void ServerItem::HideInfo() { GetNode()->SetActive(false); }

void ServerItem::BtnSureClick() { del(info); }

std::string ServerItem::GetSpeName() const {
    // The newest server is tested first, so it shows state2 even with a status below 1001. For the
    // others, 1000 gives state3 and 1001 gives state1.
    if (info->Id == ServerList::Instance().GetMaxNewServerId()) return "state2";
    return info->Status < kLowestOpenStatus ? "state3" : "state1";
}

}  // namespace selvarn
