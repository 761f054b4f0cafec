#pragma once

// JSON for records and rows. A class lists its keys once, beside its fields, and reading and writing follow:
//
//     struct Lantern {
//         int id = 0;
//         std::optional<std::string> name;
//         std::vector<Shared<Wick>> wicks;
//         Shade shade = Shade::Red;
//         SELVARN_JSON(id, name, wicks, JsonKey("Colour", shade));
//     };
//
//     auto lanterns = ParseJson<std::vector<Lantern>>(text);
//     std::string text = ToJsonText(lanterns);
//     int count = body.Get<int>("Count");
//     Json body = Json::Object({{"Count", 3}, {"Lanterns", lanterns}});
//
// Reading takes a key's own field, or else one that differs only in letter case. Unknown keys are ignored, and a
// missing key leaves its field alone. Writing is compact, in declared order, and by the declared type of each field.
// JsonConversions.h lists the field types and tells how to add one.

#include "engine/json/JsonConversions.h"
#include "engine/json/JsonRecord.h"
#include "engine/json/JsonTree.h"
