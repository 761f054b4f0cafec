#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/json/Json.h"

namespace selvarn::server {

struct PlayerStatistics {
    /// In seconds.
    std::int64_t OnlineTime = 0;
    int FirstTopUpHero = 0;
    SELVARN_JSON(OnlineTime, FirstTopUpHero);
};

/// The account record, as it is stored and as the client receives it under "Player". Times are Unix seconds.
/// A stored record that lacks a member gets the default given here, so a feature adds its members with no migration.
struct Player {
    std::string Id;
    std::string Account;
    int ServerId = 0;
    std::int64_t CreateTime = 0;
    std::int64_t LoginTime = 0;
    /// Empty until the role is created.
    std::string Name;
    int Diamond = 0;
    int Gold = 0;
    /// The saved run: the map's JSON text and the run state's. Both are empty when there is none.
    std::array<std::string, 2> DreamlandData;
    PlayerStatistics Statistics;
    /// The tutorial's state, a JSON text of the client's. Empty begins the tutorial.
    std::string Guide;

    // The client expects these in every record. Each stays a plain tree until a feature of the server works on it.
    Json Items = Json::Object();
    Json Heroes = Json::Object();
    Json Cards = Json::Object();
    Json Weapons = Json::Object();
    Json Maps = Json::Array();
    Json Stele = Json::Object();
    Json StoryInfo = Json::Object();
    Json MailInfo = Json::Object({{"Mail", Json::Array()}});
    Json ServerConfig = Json::Object();

    SELVARN_JSON(Id, Account, ServerId, CreateTime, LoginTime, Name, Diamond, Gold, DreamlandData, Statistics, Guide,
                 Items, Heroes, Cards, Weapons, Maps, Stele, StoryInfo, MailInfo, ServerConfig);
};

}  // namespace selvarn::server
