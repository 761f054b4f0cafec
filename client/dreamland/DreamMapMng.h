#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

class CacheDreamlandMapData;
class DreamInfo;
class IDreamData;
class IRunScreen;
class Json;
class RunAffixes;
class RunEnd;
class RunFloor;
class RunGains;
class RunTeam;

/// The Dream scene: one dreamland run, from its request to its end. It owns the run's identity, and moves the run from
/// floor to floor; the classes in run/, which it hands out, do the rest. The team's numbers and possessions are
/// `DreamPlayerMng`'s. See docs/dreamland.md.
///
/// Every floor that arrives rebuilds `Info`, the cells and the team from their saved texts: keep none of them.
class DreamMapMng : public MonoSingleton<DreamMapMng>, public ISceneCtr {
public:
    /// Once in the application's life, before the first run.
    void Init();
    /// The screens on which all runs are shown, which must outlive them.
    void UseScreen(const Ref<IRunScreen>& runScreen);

    // The topics of a run.

    const RunAffixes& GetAffixes() const;
    RunEnd& GetEnd() const;
    RunFloor& GetFloor() const;
    RunGains& GetGains() const;
    IRunScreen& GetScreen() const;
    RunTeam& GetTeam() const;

    /// Whether a run is loaded.
    bool OnDreaming() const;
    Shared<DreamInfo> GetData() const;
    /// 0 without a run.
    int GetDreamId() const;

    // Entering and leaving.

    /// An `IDreamData` starts a new run; anything else continues the account's saved one.
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;
    /// Loads what a run of these heroes needs, behind the loading screen.
    void LoadDreamMap(int dreamId, const std::vector<int>& heroIds, Action<> done);
    /// The factor of difficulty of a run.
    static float GetDreamlandStar(int dreamId, int star);
    /// For tests: ordinary runs get this seed and then those after it, in place of the time.
    void SetNextSeed(std::int64_t seed);
    /// Builds the run and sends it to the server, whose first floor then opens the map.
    void HopeEnterDream(const Shared<IDreamData>& data);
    void CallBackInitDreamlandFloor(const Json& reply);
    /// Opens that floor with the account's saved team. If either cannot be read, goes back to the menu.
    void RealEnterDream(const Shared<CacheDreamlandMapData>& map);
    /// Ends the greeting that opens a new run. False when there was none.
    bool EndGreeting();
    /// Reloads the run's floor from the account, and shows its map in place of whatever was open.
    void RefreshInfo();
    void ClearInfo();
    /// Makes every open view redraw the run's numbers.
    void EnterDreamUpdateInfo();
    /// The server has changed the stamina by that much. The next floor that opens tells of a loss.
    void SetChangeAp(int ap);
    void ShowApChange();

    // The next floor.

    /// Asks the server for it, unless that is under way.
    void RequireEnterNextFloor();
    void RealNextFloor();
    /// The food and the healing that a new floor brings.
    void NextFloorInfoAdd();
    /// Announces the new floor during a change of floors.
    void TitleInfo(std::string_view text);

    /// None while no run is loaded.
    Shared<DreamInfo> Info;

private:
    friend MonoSingleton;
    DreamMapMng();

    /// Where the run is between its request and its end.
    enum class Phase {
        /// A new run loads its assets.
        Loading,
        /// It has been sent to the server, and waits for its first floor.
        Starting,
        /// The same, but a warning has come since, which may be the refusal of the run.
        MaybeRefused,
        /// From its first floor until its greeting is over.
        Greeting,
        /// It is played. Also when there is no run.
        Underway,
        /// The next floor has been sent to the server, and has not come back yet.
        NextFloorAsked,
        /// The next floor opens behind the fade.
        NextFloorOpening,
    };

    void Preload(const Shared<IDreamData>& request);
    /// Opens the floor that the account now holds; during a change of floors, behind the fade.
    void OpenSavedFloor();
    /// Whether the game has the floor that the record is about, and all its events and enemies.
    static bool IsKnownFloor(const Shared<CacheDreamlandMapData>& map);
    /// False when the saved texts make no run.
    bool RestoreRun(const Shared<CacheDreamlandMapData>& map);
    void LeaveUnreadableRun();
    /// The server refuses with a warning, which has been shown.
    void CallBackWarning(const Json& body);
    void LeaveRefusedRun(const Json& timeReply);
    /// Whether the server has been sent a floor that has not come back yet.
    bool AwaitsFloor() const;
    bool IsChangingFloor() const;

    const Shared<RunAffixes> affixes;
    const Shared<RunEnd> end;
    const Shared<RunFloor> floor;
    const Shared<RunGains> gains;
    const Shared<RunTeam> team;
    Ref<IRunScreen> screen;

    Phase phase = Phase::Underway;
    std::optional<std::int64_t> nextSeed;
    /// The stamina that the run has cost, until the player has been told.
    int changeAp = 0;
};

}  // namespace selvarn
