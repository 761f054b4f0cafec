#pragma once

namespace selvarn::server {

struct Context;

/// Whether the server's region has these goods. In SG, JP and all but the Dev build of TW the client hides the faction
/// 气宗 with its heroes, souls and cards, so whoever got them there would see nothing of them.
bool IsOpenHere(const Context& context, int goodsId);

}  // namespace selvarn::server
