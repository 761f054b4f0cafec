// The side of `KSDKManager` that brings the player goods: payment, adverts and gift codes.

#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/settings/SdkSettings.h"
#include "client/i18n/I18n.h"
#include "client/net/KSDKManager.h"
#include "client/net/NetHelpers.h"
#include "client/net/http/KHttpMng.h"
#include "client/net/http/KHttpName.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/sdk/PracticeStore.h"
#include "client/tables/eTplType.h"
#include "client/tables/store/StoreRows.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/platform/Encoding.h"

namespace selvarn {
namespace {

constexpr float kCentsPerUnit = 100;
/// The CN store on iOS has two more products, which come before this number.
constexpr int kFirstShiftedIosProduct = 11;
constexpr int kIosProductShift = 2;

/// `number` counts from 1.
template <class List>
const auto& EntryOf(const List& list, int number, std::string_view listName) {
    // Refusing numbers below 1 first keeps the subtraction from wrapping round as an unsigned
    // index. For a list of five, 1 reads index 0, 5 reads index 4, and 0 or 6 throws.
    if (number < 1 || number > std::ssize(list)) throw Error("the setting {} has no entry {}", listName, number);
    return list[static_cast<std::size_t>(number - 1)];
}

struct Product {
    int number = 0;
    float price = 0;
    std::string name;
};

// Reduces a row of either table to what a payment needs. The product number comes from the row and
// is not the row's `id`.
Product FindProduct(int id, eTplType table) {
    if (table == eTplType::GiftPack) {
        const Shared<TplGiftPack> pack = TplGiftPack::GetTpl(id);
        return {pack->GetProductId(), pack->GetPrice(), pack->name};
    }
    if (table != eTplType::Topup) return {};
    const Shared<TplTopup> topup = TplTopup::GetTpl(id);
    return {topup->GetProductId(), topup->GetPrice(), topup->GetName()};
}

}  // namespace

// `PayForProduct` and `RedeemCDKey` read through `player` without a test, so an account has to be
// set before either runs.
void KSDKManager::SetPlayer(Shared<JsonPlayerModel> account) { player = std::move(account); }

void KSDKManager::Pay(int id, eTplType table) {
    const bool isOpen = KApp::HaveSdk() ? IsHaveToPop() : PracticeStore::IsOpen();
    if (!isOpen) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("无法充值"));
    // Covers the table lookup, the store id and the SDK call alike, so a failure in any of them is
    // logged here and no payment starts.
    try {
        const Product product = FindProduct(id, table);
        if (KApp::HaveSdk()) return PayForProduct(product.number, product.price, product.name);
        // The practice store is given the row's id and its table, not the product number.
        PracticeStore::Offer(player, table == eTplType::Topup ? "topup" : "giftpack", id, product.name,
                             TplTopup::GetPriceText(product.price));
    } catch (const std::exception& error) {
        LogFailure("调用sdk失败:", error);
    }
}

void KSDKManager::PayForProduct(int productId, float price, const std::string& name) {
    // The role's four fields come first, then the price times 100, the store id twice and the
    // name. A price of 6 is sent as 600.
    const std::string text = fmt::format("{0},{1},{2},{2},{3}", DescribeRole(player->Id, player->Name),
                                         FormatFloat(price * kCentsPerUnit), GetCpProductID(productId), name);
    Log::Info(I18n::GetText("开始支付") + text);
    // `Call` rather than `TryCall`, so that a failure reaches the handler in `Pay`.
    Call("Pay", text);
}

void KSDKManager::PayCallBack(const std::string& json) {
    if (!KApp::IsRegionType(eRegionType::CN)) return;
    Log::Info(I18n::GetText("支付成功") + json);
    // Works back from the store id to the number in it; listeners get 0 when there is none.
    const int topupId = GetTopupId(MsgHepler::TranStrToJO(json)["cp_product_id"].ToText());
    KEventSingleton::Instance().RunEvent(KEventName::SdkTopUpRes, Value(topupId));
}

bool KSDKManager::IsHaveToPop() const {
    using enum eGameType;
    const eGameType build = KApp::GetGameType();
    return build == ZhengShi || build == AndroidChannel || build == Dev || build == PingCe || build == Partner;
}

std::string KSDKManager::GetCpProductID(int productId) const {
    const SdkSettings& settings = *AppSettings::Current().sdk;
    switch (KApp::GetRegionType()) {
        case eRegionType::SG:
            // SG appends the number as it is, TW looks up a code by it, and CN pads it to two
            // digits, so 5 ends in "5" for SG and in "05" for CN.
            return settings.sgProductPrefix + std::to_string(productId);
        case eRegionType::TW:
            return settings.twProductPrefix + EntryOf(settings.twStoreCodes, productId, "twStoreCodes");
        case eRegionType::CN:
            // On iOS 10 stays 10 and 11 becomes 13, so 11 and 12 never result from this.
            if (KPlatform::IsIOS() && productId >= kFirstShiftedIosProduct) productId += kIosProductShift;
            return fmt::format("{}{:02}", settings.cnProductPrefix, productId);
        default:
            return "";
    }
}

int KSDKManager::GetTopupId(const std::string& cpProductId) const {
    const std::string& prefix = AppSettings::Current().sdk->cnProductPrefix;
    // The prefix with a zero goes first, then the bare prefix. If the prefix were "P", "P05" would
    // lose "P0" and give 5, while "P12" would lose only "P" and give 12. What is left and is no
    // number gives 0.
    return ParseInt(ReplaceAll(ReplaceAll(cpProductId, prefix + "0", ""), prefix, "")).value_or(0);
}

void KSDKManager::StartLookAds(int advertType, Action<> finish) {
    type = advertType;
    // Stored before anything else, because `LookAdsBack` runs it, and without an SDK that happens
    // on the next line.
    delFinsh = std::move(finish);
    if (!KApp::HaveSdk()) return LookAdsBack("1");
    // With an SDK, a number below 1 shows no advert and `finish` is not run.
    if (type <= 0) return;

    KAudioSingleton::Instance().StopAudio(true);
    Log::Info(I18n::GetText("开始发送消息看广告"));
    try {
        // `GetAdsId` is inside the try as well, so a number without an entry also brings the sound
        // back. After a failure `finish` is not run.
        Call("StartShowAds", GetAdsId(type));
    } catch (const std::exception& error) {
        LogFailure("发送看广告消息失败", error);
        KAudioSingleton::Instance().ContinuAudio();
    }
}

std::string KSDKManager::GetAdsId(int advertType) const {
    const SdkSettings& settings = *AppSettings::Current().sdk;
    switch (KApp::GetRegionType()) {
        case eRegionType::CN:
            return settings.cnAdvertPrefix + std::to_string(advertType);
        case eRegionType::TW:
            return EntryOf(settings.twAdvertIds, advertType, "twAdvertIds");
        case eRegionType::SG:
            // The SG list holds numbers, which become text here; like the TW list it is counted
            // from 1.
            return std::to_string(EntryOf(settings.sgAdvertIds, advertType, "sgAdvertIds"));
        default:
            return "";
    }
}

void KSDKManager::LookAdsBack(const std::string&) {
    // Undoes the stop in `StartLookAds`. Without an SDK it runs although nothing was stopped.
    KAudioSingleton::Instance().ContinuAudio();
    // The report to the server is started before the caller's action runs, and its answer is not
    // used.
    KHttpMng::Instance().RequreInfo(KHttpName::AdPlay, nullptr);
    delFinsh();
}

void KSDKManager::ExchangeCDKey(const std::string& code) {
    if (KApp::IsRegionType(eRegionType::TW) || !KApp::HaveSdk()) return RedeemCDKey(code);
    TryCall("ExchangeCDKey", code, "兑换cdkey失败");
}

void KSDKManager::RedeemCDKey(const std::string& code) {
    // The fields are joined without separators: server 3, player 42 and code AB give "342AB"
    // followed by the salt. The code is signed as it was entered and percent-encoded only for the
    // path.
    const std::string signature =
        KMD5Help::getMd5Hash(std::to_string(player->ServerId) + player->Id + code + AppSettings::Current().codeSalt);
    KWaitSerUIMng::Instance().Show(/*now=*/false, /*showAnim=*/true);
    KHttpMng::Instance().RequreInfo(
        fmt::format("redeemCDKey/{}/{}/{}/{}", player->ServerId, player->Id, PercentEncode(code), signature),
        {this, &KSDKManager::RedeemCDKeyBack});
}

void KSDKManager::RedeemCDKeyBack(const std::string& answer) {
    // Comes before the result is looked at, so the overlay from `RedeemCDKey` goes after a refusal
    // too.
    KWaitSerUIMng::Instance().Hide();
    KMoveInfoMng::Instance().ShowInfo(I18n::GetText(KHttpMng::IsSuccess(answer) ? "兑换成功" : "兑换失败"));
}

}  // namespace selvarn
