#pragma once

#include <vector>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class EventModel;
class JsonMailModel;
class JsonPlayerModel;
class JsonTaskModel;
struct RollingMsgModel;

enum class eEventType;

/// What comes to the account from day to day: bounties, mail, events and the server's broadcast.
class PlayerNews {
public:
    void UpdateTaskInfo(Shared<JsonTaskModel> tasks);
    /// Whether a task's reward is waiting.
    bool GetTaskStates() const;

    /// The mails that carry goods, all of which this client knows.
    std::vector<Shared<JsonMailModel>> GetEmails() const;
    bool HaveEmailGet() const;

    /// Those that are running.
    std::vector<Shared<EventModel>> GetEvents() const;
    /// Whether one is running. Throws for `None`.
    bool DoesEventExist(eEventType type) const;

    /// The broadcast. None also before the first login.
    Shared<RollingMsgModel> GetRollingMsg() const;
    void SetRollingMsg(Shared<RollingMsgModel> message);

private:
    friend class GamePlayerMng;
    explicit PlayerNews(const Shared<JsonPlayerModel>& record);

    const Shared<JsonPlayerModel>& model;
};

}  // namespace selvarn
