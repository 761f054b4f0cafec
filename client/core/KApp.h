#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"
#include "client/tables/AppEnums.h"
#include "engine/base/Math.h"
#include "engine/platform/Clock.h"

namespace selvarn {

class Json;

/// The application root. It starts the game, switches between its scenes, keeps the server's clock and brings the
/// player back after a broken connection.
class KApp : public MonoSingleton<KApp> {
public:
    // The build. These read `AppSettings`, so any thread may ask.

    static eRegionType GetRegionType();
    static bool IsRegionType(eRegionType region);
    static eGameType GetGameType();
    static bool IsGameType(eGameType gameType);
    static eUserType GetUseType();
    /// Whether the platform's SDK is there for login, payment and adverts.
    static bool HaveSdk();
    /// Whether the region has the game's later additions: a faction, the skins and two dreamlands.
    static bool HasLaterContent();
    /// The base address of the region's HTTP service, ending in "/".
    static std::string GetHttpUrl();
    /// The build type's path on the region's update host.
    static std::string GetUpdateUrl();

    /// Whether the store is reviewing this version, which hides some offers.
    static bool IsReviewing();
    static void SetIsReviewing(bool reviewing);

    // The shape of the screen.

    /// Narrower than 3:2.
    static bool IsPad();
    /// Narrower than 16:9.
    static bool IsWidthSuit();
    /// Between those two.
    static bool IsIPhone4();
    /// The scale at which a background of the canvas's size covers a wider screen.
    static Vec2 GetSuitScale();
    /// Fits the canvases to that shape, now and whenever it changes.
    void MatchCanvases();

    // Start-up and scenes.

    /// Lets what the lower layers announce reach the higher ones. `Application` calls it once the main scene stands.
    void JoinLayers();
    /// Everything up to the Login scene. `Application` calls it once the main scene stands.
    void StartUp();
    /// Starts the hot update, or starts it again after a failure or for a newer version. The login follows.
    void InitGame();
    // Two ways in which an update ends without new bundles. Both are questions to the player.
    static void OfferUpdateAgain();
    static void AskForNewApplication();

    /// Leaves the current scene and enters the next, even when that is the same. `None` enters the current one again.
    void EnterScene(eSceneType scene, Shared<ISceneData> data = {});
    eSceneType GetCurSceneType() const;

    /// A battle has begun or ended. Only scripts do anything then: `SelfGCCollect` would hold the game up.
    static void EnterBattle(bool have);
    /// Gives the memory that has been freed back to the system. It takes so long that only a loading screen hides it.
    void SelfGCCollect();

    // The clock: Unix time in whole seconds. It counts game time, and every answer of the server sets it right.

    static std::int64_t GetNowTimeLong();
    /// The clock as a local date and time; with `realLocal`, the device's own clock instead.
    static LocalTime GetNowTime(bool realLocal = false);
    /// When the clock's day began in the device's time zone.
    static std::int64_t GetZeroTimeLong();
    /// Unix time in seconds. `KTool::TranTime` gives milliseconds.
    static std::int64_t TranTime(const LocalTime& time);
    /// From now on asks the server for its time every minute.
    void IeStartRequre();

    // The connection.

    /// Goes back to the Login scene and closes the connection.
    void EnterLogin(bool isFromGame);
    /// Whether there is a network. With `state` 1 the player is told when there is none.
    bool CheckHaveNet(int state);
    /// Says that the connection broke and offers to reconnect. With `loginAgain` that logs in anew; without it the
    /// player goes on where they were.
    void ConnectAgain(bool loginAgain);
    /// Says that the account has logged in elsewhere. The only way on is to quit.
    void QuitApplication();
    /// Brings either dialog back if it is still unanswered. A new window closes every popup, these too.
    void RepeatConnectionDialog();

protected:
    void Update() override;
    void OnApplicationPause(bool paused) override;

private:
    friend MonoSingleton;
    KApp();

    void DownFinsh();
    /// Destroys all that was made from the bundles of the scene that is left.
    void ClearScene(eSceneType entered);
    void PressBack();

    void StartClock();
    void RequreUpdateTime();
    void ServerTimeRes(const Json& body);

    void BreakLogin();
    void RefreshPlayData(bool connected);
    void realConnect();

    eSceneType type = eSceneType::None;
    /// The scene whose controller was entered last. It differs from `type` after entering `None`.
    eSceneType nowCtr = eSceneType::None;
    bool isReviewing = false;
    /// The size of the screen that the canvases were last fitted to.
    std::optional<Vec2> matchedScreen;
    /// Game time of the last press of the back key.
    std::optional<float> quitTime;

    std::int64_t curTimer = 0;
    /// The server's time is being polled.
    bool connectSus = false;
    /// Game time at which the application last went to the background or came back.
    float pauseTimer = 0;

    /// The offer to reconnect has not been answered yet.
    bool offersReconnection = false;
    /// The next reconnection logs in anew.
    bool haveLoading = false;
    /// Game time at which the last try to reconnect began.
    float connectTime = 0;
    /// The account has logged in elsewhere.
    bool quitApp = false;
};

}  // namespace selvarn
