#pragma once

#include <string>
#include <string_view>

#include "client/core/MonoSingleton.h"
#include "client/net/sdk/SdkEnums.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class JsonPlayerModel;
class SdkHost;
enum class eTplType;

/// The only door to the platform's SDK (`SdkHost`). What goes through it depends on the region, the build type and
/// `KApp::HaveSdk`. A call that fails, also for want of a host, is logged as a warning and changes nothing else.
class KSDKManager : public MonoSingleton<KSDKManager> {
public:
    /// Takes the installed host, in an Android build with the SDK.
    void Init();
    /// Starts the SDK, the first time only.
    void InitSdk();

    // Accounts and pages.

    /// One of SG's three outside logins, from 1 to 3.
    void Login(int loginType);
    /// The SDK's own screens for login, for changing the account, and its menu.
    void StartLogin();
    void AccountManager();
    void ShowSdkMainUI();
    void ShowFAQ();
    void ShowCommunity();
    /// These two do nothing on any platform.
    void ShowPrivacyView();
    void RestorePay();
    /// The outside account's id; empty when nobody is logged in there.
    const std::string& GetUUID() const;

    /// Reports the role that has logged in.
    void MaskHero(bool isNew, const std::string& playerId, const std::string& playerName, int diamond);
    /// Asks whether the player is owed a rebate.
    void RebateCheck(const std::string& playerId, const std::string& playerName);
    /// Redeems a gift code: through the SDK, or over HTTP in TW and where there is no SDK.
    void ExchangeCDKey(const std::string& code);

    // Quitting.

    /// Asks whether the game may quit; the answer is `CanQuitGame`.
    void StartQuitGame();
    void RealQuitGame();

    // Payment, gift codes and adverts. A number that the settings have no entry for throws from the lookups.

    /// The account that pays and redeems from now on.
    void SetPlayer(Shared<JsonPlayerModel> account);
    /// Buys a row of the top-up or the gift-pack table with real money, or without an SDK from the `PracticeStore`. The
    /// game server confirms the purchase.
    void Pay(int id, eTplType table);
    /// Whether this build type takes payments.
    bool IsHaveToPop() const;
    /// The region's store id of a product number.
    std::string GetCpProductID(int productId) const;
    /// The number inside a CN store id, or 0.
    int GetTopupId(const std::string& cpProductId) const;

    /// Shows a rewarded advert, then runs `finish`. Without the SDK that is at once.
    void StartLookAds(int advertType, Action<> finish);
    std::string GetAdsId(int advertType) const;

    // Analytics: the first two report in TW, the others in SG.

    void TrackStandardEvent(StandardEventType event);
    void TrackCustomEvent(CustomEventType event);
    void TrackPurchaseEvent(float price);
    void TrackEvent(const std::string& name, const OrderedMap<std::string, std::string>& parameters);

    // The SDK's answers, which `Receive` knows by these names.

    void SdkInitSus(const std::string& text);
    void AutoLoginResult(const std::string& accountId);
    void LoginResult(const std::string& accountId);
    /// The account, a comma, and a flag that is 1 when the game must go back to its login.
    void LoginCall(const std::string& text);
    void LogoutCall();
    void PayCallBack(const std::string& json);
    void RebateCheckBack(const std::string& json);
    void OnStartQuitGame(const std::string& result);
    void LookAdsBack(const std::string& text);
    /// The player has shared something.
    void SharkSus(const std::string& text);

    void Receive(std::string_view operation, const Value& argument) override;

    bool CanQuitGame = false;

private:
    friend MonoSingleton;
    KSDKManager();

    /// Throws when the call cannot be made.
    void Call(std::string_view method, const Value& argument);
    /// False, with `failureText` in the log, when the call could not be made. A text that ends in a colon is followed
    /// by the reason.
    bool TryCall(std::string_view method, const Value& argument, std::string_view failureText);
    void LogFailure(std::string_view failureText, const std::exception& reason) const;

    /// How each report begins: the server's id and name, then the player's.
    std::string DescribeRole(const std::string& playerId, const std::string& playerName) const;
    void PayForProduct(int productId, float price, const std::string& name);
    void RedeemCDKey(const std::string& code);
    void RedeemCDKeyBack(const std::string& answer);

    Shared<SdkHost> android;
    Shared<JsonPlayerModel> player;
    std::string uuid;
    bool sdkInit = false;
    // The latest advert.
    int type = 0;
    Action<> delFinsh;
};

}  // namespace selvarn
