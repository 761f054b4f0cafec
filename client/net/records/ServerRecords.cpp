/*
 * Reads a server entry's port from its text, and formats its id and name as a label.
 */
#include "client/net/records/ServerRecords.h"

#include "engine/base/Strings.h"

namespace selvarn {

int JsonServerInfo::GetPort() const { return ParseInt(TcpPort).value_or(0); }

std::string JsonServerInfo::ToString() const { return fmt::format("id: {} :{}", Id, Name); }

}  // namespace selvarn
