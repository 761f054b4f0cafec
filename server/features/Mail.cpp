#include "engine/base/Lists.h"
#include "server/features/Features.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

void FetchMail(Request& request) {
    std::vector<Letter>& mail = request.GetPlayer().MailInfo.Mail;
    const int position = request.body.Get<int>("MailIndex");
    if (!HasIndex(mail, position)) throw Refusal("没有这封邮件");
    const Goods goods = std::move(mail[position].ItemList);
    mail.erase(mail.begin() + position);
    // First, so that the client moves the next letter up before the player can take that.
    request.Send(CallBack::FetchMailRes, Json::Object({{"MailIndex", position}}));
    Ledger(request).Award(goods);
}

}  // namespace

void AddMailRoutes(Routes& routes) { routes.On(Require::FetchMailReq, FetchMail); }

}  // namespace selvarn::server
