#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/net/records/JsonItemModel.h"

// Tasks, mail and reviews. Times are Unix seconds on the server's clock.

namespace selvarn {

class TplTask;

/// One task. It is finished when `Progress` reaches the `number` of its row.
class JsonMissonModel : public Object {
public:
    /// The task's row, or none.
    Shared<TplTask> Tpl() const;

    int TaskId = 0;
    int Type = 0;
    int Progress = 0;
    /// 0 until the reward has been fetched.
    int Status = 0;
    int RefreshNum = 0;
    SELVARN_JSON(TaskId, Type, Progress, Status, RefreshNum);

private:
    /// Kept once found.
    mutable Shared<TplTask> tpl;
};

/// The task board.
class JsonTaskModel : public Object {
public:
    std::vector<Shared<JsonMissonModel>> Task;
    /// When the next task arrives.
    std::int64_t RefreshTime = 0;
    SELVARN_JSON(Task, RefreshTime);
};

class JsonMailModel : public Object {
public:
    std::string Title;
    std::string From;
    /// When it was sent.
    std::int64_t Time = 0;
    std::string Desc;
    std::vector<Shared<JsonItemModel>> ItemList;
    SELVARN_JSON(Title, From, Time, Desc, ItemList);
};

/// The mail box, oldest mail first.
class JsonMailModelBig : public Object {
public:
    std::vector<Shared<JsonMailModel>> Mail;
    SELVARN_JSON(Mail);
};

/// A player's review of a card or a hero, from the HTTP service.
class JsonReviewModel : public Object {
public:
    /// Its age, such as "3天前".
    std::string GetTimeDesc() const;
    /// True for everyone: the record does not know who liked it.
    bool IsLike(const std::string& playerId) const;

    /// The author's id and name.
    std::string PlayerId;
    std::string Name;
    int Star = 0;
    std::string Comments;
    int CardId = 0;
    int HeroId = 0;
    int LikeCount = 0;
    std::int64_t Time = 0;
    SELVARN_JSON(PlayerId, Name, Star, Comments, CardId, HeroId, LikeCount, Time);
};

}  // namespace selvarn
