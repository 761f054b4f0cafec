/*
 * Lists the mails and keeps one of them chosen in curMail. Entering the panel, a tap on a row and
 * the answer to a claim all end in ShowInfo, which refills the rows and the right side from that
 * choice. A claim sends the place of the chosen mail in the list; the answer brings a place back,
 * by which the mail leaves the player's record before the first remaining one is chosen.
 */
#include "client/services/mail/EmailUICtr.h"

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServiceRecords.h"
#include "client/services/mail/EmailItemUICtr.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(EmailUICtr);

void EmailUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    InitBtnHaveSound("btnGet", {this, &EmailUICtr::BtnGetClcik});
    mailRows.Init(GetGo("Parent"), KLoad::LoadGo(eABType::GamePrefab, "EmailItem"),
                  {this, [this](EmailItemUICtr& row, int) {
                       row.Init({this, &EmailUICtr::ShowInfo});
                   }});
    goodsUI.Init(GetGo("rewardParent"));
    Hear(KNetName::CallBack::FetchMailRes, {this, &EmailUICtr::CallBackFetchMail});
}

void EmailUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
    // Has to follow UpdatePanel, which sets curMail from the list as it is now.
    texNone->SetActive(!curMail);
}

void EmailUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    const auto mails = GamePlayerMng::Instance().news.GetEmails();
    ShowInfo(mails.empty() ? nullptr : mails.front());
}

void EmailUICtr::ShowInfo(Shared<JsonMailModel> mail) {
    curMail = std::move(mail);
    // All rows are filled again and not just the tapped one, since the mark must also leave the
    // row that was chosen before.
    mailRows.Fill(GamePlayerMng::Instance().news.GetEmails(),
                  [&](EmailItemUICtr& row, const auto& each) { row.ShowInfo(each, each == curMail); });
    goRight->SetActive(curMail != nullptr);
    if (!curMail) return;
    texTitle->SetText(curMail->Title);
    texTime->SetText(KTool::TranTimeToStr(curMail->Time));
    texContext->SetText(curMail->Desc);
    // Back to the start, or a mail opened after a long, scrolled one would begin in the middle.
    texContext->GetNode()->SetAnchoredPosition({});
    goodsUI.ScrollToStart();
    goodsUI.UpdateItems(curMail->ItemList);
}

void EmailUICtr::BtnGetClcik() {
    const auto mails = GamePlayerMng::Instance().news.GetEmails();
    // The request names the mail by its place from 0, so the third mail sends 2. CallBackFetchMail
    // looks the answer's place up in the same kind of list.
    const auto index = static_cast<int>(std::ranges::find(mails, curMail) - mails.begin());
    KNetMng::Instance().RequireInfo(KNetName::Require::FetchMailReq, Json::Object({{"MailIndex", index}}), true);
}

void EmailUICtr::CallBackFetchMail(const Json& body) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const auto mails = player.news.GetEmails();
    const int index = body.Get<int>("MailIndex");
    // Erased by value, as the index counts in the list of GetEmails and need not be the place in
    // MailInfo->Mail. An index out of range removes nothing.
    if (HasIndex(mails, index)) std::erase(player.model->MailInfo->Mail, mails[index]);
    UpdatePanel();
}

}  // namespace selvarn
