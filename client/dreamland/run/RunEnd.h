#pragma once

#include <vector>

#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandMapData;
class CardModel;
class EquipModel;
class JosnDreamlandReward;
class Json;
class TplDreamlandEvent;
enum class eTplType;

/// What the end screen tells of a run.
struct RunResult {
    Shared<CacheDreamlandMapData> dreamland;
    /// Gets `dreamland` back when the screen has been confirmed.
    Action<const Shared<CacheDreamlandMapData>&> delSure;
    Shared<JosnDreamlandReward> reward;
    bool isWinner = false;
    /// The goals that the run has advanced.
    std::vector<Shared<TplDreamlandEvent>> dreamEvents;
    /// Kept for scripts; nothing shows it.
    int nexCount = 0;
    /// The screen shows nothing, and ends inside its opening.
    bool isSkip = false;
};

/// How a run ends, in the menu too, and what follows the end screen.
class RunEnd : public Object {
public:
    struct Way {
        bool isWon = false;
        /// The scene is left for the menu. Without that a lobby follows the end screen.
        bool leavesScene = true;
    };

    RunEnd();

    /// Ends the run, or else the saved one, with the server.
    void EndDreamGame(Way chosen);
    /// The dreamland whose lobby that is. Call it after `EndDreamGame`.
    void SetWantDreamId(int id);
    /// Whether the server has been asked to end the run, and has not answered yet.
    bool AwaitsEnd() const;
    /// Whether the server has ended the run, which stays loaded for its end screen and for the choices after a defeat.
    bool IsAnswered() const;
    /// Whether the request or the end screen is still to come.
    bool IsUnderway() const;
    void CallBackEndDreamlandRes(const Json& reply);
    /// Opens the end screen, if the server's reply is waiting.
    void CheckShowEndDreamland();
    /// The tutorial's gifts.
    static void AddExtraItem(const Shared<JosnDreamlandReward>& drop);

    /// The end screen has been confirmed.
    void EndDreamland(const Shared<CacheDreamlandMapData>& map);
    static void CheckDreamTutorial(int dreamId);
    static eTplType GetTutorialType(int dreamId);
    void RealBackGame(int dreamId);
    /// Starts a lost run again, with the same heroes and what they keep. `card` and `equip` may be none.
    void AgainGame(const Shared<CardModel>& card, const Shared<EquipModel>& equip, int gold);

    // After a broken connection.

    /// The request has been lost, or refused.
    void ForgetRequest();
    /// Sends the lost request again. If the last boss has been lost too, he is to be beaten again.
    void Repeat();
    /// For a run that has ended in the menu: sends its request again, or opens the lobby if the server has ended it.
    void RepeatInMenu();

    void ClearInfo();

    /// The next end of a run passes its screen by.
    bool isSkipNext = false;

private:
    enum class State { None, Asked, Answered };

    void SendEndRequest();

    State state = State::None;
    Way way;
    /// The server's answer, until the end screen opens.
    Shared<Json> reply;
    /// The dreamland whose lobby follows; -1 for that of the run.
    int lobbyId = -1;
};

}  // namespace selvarn
