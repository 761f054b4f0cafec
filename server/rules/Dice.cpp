/*
 * Seeds the generator for a player's draws, and keeps the secret that goes into the seeds. The
 * same secret, player, second, purpose and `which` repeat the same draws, so a caller that draws
 * twice in one second has to vary `which`.
 */
#include "server/rules/Dice.h"

#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"
#include "server/Request.h"
#include "server/storage/Database.h"

namespace selvarn::server {
namespace {

constexpr std::size_t kSecretSize = 16;

}  // namespace

Dice::Dice(const Context& context, const Player& player, std::string_view purpose,
           std::initializer_list<std::int64_t> which) {
    const std::string digest =
        Md5(fmt::format("{}/{}/{}/{}/{}", context.drawSecret, player.Id, context.now, purpose, fmt::join(which, "/")));
    std::seed_seq source(digest.begin(), digest.end());
    generator.seed(source);
}

std::string LoadDrawSecret(Database& database) {
    database.Run("CREATE TABLE IF NOT EXISTS drawSecret (secret TEXT NOT NULL)");
    // A stored secret is read back before a new one is made, so it stays the same over restarts.
    if (const auto rows = database.Run("SELECT secret FROM drawSecret"); !rows.empty()) {
        return rows.front().Get<std::string>("secret");
    }
    const std::string secret = Base64Encode(RandomBytes(kSecretSize));
    database.Run("INSERT INTO drawSecret VALUES (?)", {secret});
    return secret;
}

}  // namespace selvarn::server
