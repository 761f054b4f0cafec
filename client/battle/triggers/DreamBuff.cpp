/*
 * Passes the name of each member to `NotBuiltYet`, and ends the getters with an empty string or a
 * null sprite; the constructor does not keep its type.
 */
#include "client/battle/triggers/DreamBuff.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

DreamBuff::DreamBuff(eDreamBuffType) { NotBuiltYet("DreamBuff::DreamBuff"); }

std::string DreamBuff::GetDesc() const {
    NotBuiltYet("DreamBuff::GetDesc");
    return {};
}

std::string DreamBuff::GetBuffCountInfo() const {
    NotBuiltYet("DreamBuff::GetBuffCountInfo");
    return {};
}

Shared<Sprite> DreamBuff::GetIcon() const {
    NotBuiltYet("DreamBuff::GetIcon");
    return {};
}

std::string DreamBuff::GetIconStr() const {
    NotBuiltYet("DreamBuff::GetIconStr");
    return {};
}

}  // namespace selvarn
