/*
 * Sells goods without payment by sending an order over HTTP to a configured server. Offer shows a
 * dialog whose first button builds one order text and hands it to Send. Send and Receive then call
 * each other, carrying the order and the attempts left in their closures, until an answer comes or
 * the attempts run out. Nothing is stored between the calls.
 */
#include "client/net/sdk/PracticeStore.h"

#include "client/core/KApp.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/NetHelpers.h"
#include "client/net/http/KHttpMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"

namespace selvarn {
namespace {

constexpr int kMostAttempts = 3;
constexpr float kSecondsBetweenAttempts = 1;
constexpr std::size_t kNumberSize = 16;

// The random part makes two purchases of the same row different orders. The hash covers the order
// and codeSalt, so whoever knows the salt can compute it again; the trailing slash makes it a path
// segment of its own.
std::string NewOrder(const JsonPlayerModel& player, const std::string& table, int rowId) {
    const std::string order =
        fmt::format("{}/{}/{}/{}/{}/{}/", player.ServerId, player.Id, EnumName(KApp::GetRegionType()), table, rowId,
                    HexEncode(RandomBytes(kNumberSize)));
    return order + KMD5Help::getMd5Hash(order + AppSettings::Current().codeSalt);
}

}  // namespace

bool PracticeStore::IsOpen() { return !AppSettings::Current().practiceStore.empty(); }

void PracticeStore::Offer(const Shared<JsonPlayerModel>& player, const std::string& table, int rowId,
                          const std::string& name, const std::string& price) {
    CommonSureUICtr::ShowInfo(
        {.info = I18n::GetText("试玩商城不收真钱，可以放心购买。") + "\n" + name + "　" + price,
         .oneInfo = I18n::GetText("购买"),
         .delOne = Unowned([player, table, rowId] { Send(NewOrder(*player, table, rowId), kMostAttempts); }),
         .twoInfo = I18n::GetText("取消")});
}

// `attempts` includes this one: starting from 3, the calls carry 3, 2 and 1, and Receive gets 2, 1
// and 0.
void PracticeStore::Send(const std::string& order, int attempts) {
    KWaitSerUIMng::Instance().Show(/*now=*/false, /*showAnim=*/true);
    KHttpMng::Instance().Fetch(
        fmt::format("http://{}/practiceOrder/{}", AppSettings::Current().practiceStore, order),
        Unowned([order, attempts](const std::string& answer) { Receive(answer, order, attempts - 1); }));
}

void PracticeStore::Receive(const std::string& answer, const std::string& order, int attempts) {
    // An empty answer is tried again, but one that reports a failure is final. The waiting window
    // stays up between attempts, as this path returns before Hide.
    if (answer.empty() && attempts > 0) {
        KTool::WaitTime(kSecondsBetweenAttempts, Unowned([order, attempts] { Send(order, attempts); }));
        return;
    }
    KWaitSerUIMng::Instance().Hide();
    if (!KHttpMng::IsSuccess(answer)) KMoveInfoMng::Instance().ShowInfo(I18n::GetText("充值失败"));
}

}  // namespace selvarn
