#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

class GameData;
class IDreamData;
class Json;
class MainMenuUICtr;

/// The Game scene: the main menu, the gates before a dreamland run, and the way back to the login.
/// From its first entry on it hears, in every scene, the pushes that keep the account up to date.
class GameMng : public MonoSingleton<GameMng>, public ISceneCtr {
public:
    /// Takes a `GameData`, or none.
    void Enter(Shared<ISceneData> sceneData) override;
    void Exit() override;

    /// The main menu; empty outside this scene and while it loads.
    Ref<MainMenuUICtr> GetUi() const;

    /// Starts the run, unless its difficulty is still closed, stamina is short, or the player thinks better of taking
    /// a worn-out weapon. The player is told which.
    void WantStartDream(const Shared<IDreamData>& run);
    /// Starts it with no questions asked.
    void RealEnterDream(const Shared<IDreamData>& run);
    /// What it costs in stamina.
    int GetNeedAp(const Shared<IDreamData>& run) const;
    /// The id of the team's first worn-out weapon, or `kNoWeapon`.
    int GetWeaponDu(const Shared<IDreamData>& run) const;

    static constexpr int kNoWeapon = -1;

private:
    friend MonoSingleton;
    GameMng();

    void LoadTables();
    void MakePanels();
    /// Once in the application's life.
    void Init();
    void RealEnterFinsh();
    void CheckVersion();
    Routine IeCheckVersion();
    /// Fetches them, and goes back to the login.
    void UpdateAssets();

    // The pushes, in GameMngPushes.cpp. A list that a push leaves out reads as empty.
    void RegisterServerEvent();
    void DelGetRewardCallBack(const Json& body);
    void FirstLootAwardRes(const Json& body);
    void DelChangeGoldRes(const Json& body);
    void DelChangeDiamondRes(const Json& body);
    void DelChangeAPRes(const Json& body);
    void DelAddItem(const Json& body);
    void DelRemoveItem(const Json& body);
    void DelAddMap(const Json& body);
    void DelRemoveMap(const Json& body);
    void DelAddHeroRes(const Json& body);
    void SetTeamRes(const Json& body);
    void DelGetMail(const Json& body);
    void DelChangeDreamlandRes(const Json& body);
    void DelDefeatBoss(const Json& body);
    void UpdateReplayRes(const Json& body);
    void ChangeDurabilityRes(const Json& body);
    void StoryInfoChangeRes(const Json& body);
    void GetDailyDreamlandRes(const Json& body);
    void SendRollingMsgRes(const Json& body);
    void SignInRes(const Json& body);
    void GetTotalTopUpAwardRes(const Json& body);
    void GetTotalConsumeAwardRes(const Json& body);
    void BuyEventGiftPackRes(const Json& body);
    void GetHeroExchangeRes(const Json& body);

    Ref<MainMenuUICtr> uiCtr;
    bool inited = false;
    /// Of the latest entry; none when it came without.
    Shared<GameData> data;
    /// Game time of the previous entry.
    float preExitTimer = -1;
    /// The minutes since then after which an entry looks for newer assets.
    int checkTime = 5;
    RoutineHandle corCheckVersion;
};

}  // namespace selvarn
