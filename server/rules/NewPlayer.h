#pragma once

#include <string>

#include "server/storage/Accounts.h"

namespace selvarn::server {

class Request;
struct Context;

/// Whom the library shows first. The tutorial leads to her.
inline constexpr int kFirstFoundHero = 30;

/// The record of a new account, as yet without a name: a beginner's, or one with the whole starting collection.
Player MakeNewPlayer(const Context& context, AccountId id, const std::string& loginName);

/// Gives a beginner the rest of the starting collection, and makes him none.
void CompleteCollection(Request& request);

}  // namespace selvarn::server
