/*
 * Fills an account record from JSON and writes it back through its `JsonLayout`, and sees to it
 * that a few members are there both after construction and after a read.
 */
#include "client/net/records/JsonPlayerModel.h"

#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/ServiceRecords.h"
#include "client/net/records/StoreRecords.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/net/records/robot/ReplayRecords.h"

namespace selvarn {
namespace {

/// The members that every reader takes for granted.
void AddMissingMembers(JsonPlayerModel& player) {
    if (!player.Ap) player.Ap = MakeShared<JsonApModel>();
    if (!player.MailInfo) player.MailInfo = MakeShared<JsonMailModelBig>();
    // Lengthens only: texts that are there stay, and new ones are empty.
    if (player.DreamlandData.size() < 2) player.DreamlandData.resize(2);
}

}  // namespace

JsonPlayerModel::JsonPlayerModel() { AddMissingMembers(*this); }

void ReadJson(const Json& json, JsonPlayerModel& player) {
    JsonLayout::Of(player).Read(json, &player);
    // Comes after the read, because the JSON may leave these members null or the list short.
    AddMissingMembers(player);
}

void WriteJson(Json& json, const JsonPlayerModel& player) { json = JsonLayout::Of(player).Write(&player); }

}  // namespace selvarn
