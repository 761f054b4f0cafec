#pragma once

#include <string>

#include "server/storage/Accounts.h"

namespace selvarn::server {

struct Context;

/// The record of a new account, with the starting collection and as yet no name.
Player MakeNewPlayer(const Context& context, AccountId id, const std::string& loginName);

}  // namespace selvarn::server
