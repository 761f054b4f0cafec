#pragma once

// What the server reads of the client's two saved texts. It stores them whole, with all that is not named here.

#include <optional>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "engine/json/Json.h"

namespace selvarn::server {

struct SavedFight {
    int npcId = 0;
    /// The encounter that a main hero has offered.
    int heroEventId = 0;
    eMapEventType eventType = eMapEventType::None;
    SELVARN_JSON(npcId, heroEventId, eventType);
};

struct SavedCell {
    struct Position {
        int X = 0;
        int Y = 0;
        SELVARN_JSON(X, Y);
        bool operator==(const Position&) const = default;
    };

    /// Tells it from the other cells of its floor.
    int GetKey() const { return pos.X * 100 + pos.Y; }
    bool IsUsedUp() const { return state == eMapEventState::FinishSusNoClick; }
    bool IsFinished() const { return IsUsedUp() || state == eMapEventState::FinishSusCanClick; }

    Position pos;
    eMapEventType type = eMapEventType::None;
    eMapEventState state = eMapEventState::None;
    std::optional<SavedFight> battleInfo;
    SELVARN_JSON(pos, type, state, battleInfo);
};

struct SavedTeam {
    struct Totals {
        int GetGold = 0, UseGold = 0;
        int GetFood = 0, UseFood = 0;
        SELVARN_JSON(GetGold, UseGold, GetFood, UseFood);
    };
    struct GainedCard {
        int id = 0;
        SELVARN_JSON(id);
    };

    Totals baseInfo;
    std::vector<GainedCard> extraCards;
    std::vector<SavedFight> listWin;
    SELVARN_JSON(baseInfo, extraCards, listWin);
};

}  // namespace selvarn::server
