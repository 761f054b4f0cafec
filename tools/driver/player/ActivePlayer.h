#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Json.h"
#include "server/Routes.h"

namespace selvarn::server {

/// An active player who buys nothing, played without screens by the server's own rules. He comes twice a day. Each time
/// he plays a run at his newest step, which he wins every other time, takes all that is free, and spends everything on
/// his first team. So what he owns after some days follows from the tables alone.
class ActivePlayer {
public:
    /// The sender's record goes on from its present state. `context` is the request of an account with a role.
    explicit ActivePlayer(Request& context);

    /// Lives through that many days, which end now.
    void Live(int days);

    const Player& GetRecord() const { return player; }
    /// What he reached on which day, and last week's income and spending.
    std::string Describe() const;

private:
    struct Flow {
        int gained = 0, spent = 0;
    };
    using Flows = std::map<std::string, Flow>;

    /// False, and no change, when the server refuses.
    bool Ask(std::string_view name, Json body = Json::Object());
    bool Ask(std::string_view name, const char* key, int value) { return Ask(name, Json::Object({{key, value}})); }
    void AskForEach(std::string_view name, const char* key, int first, int last);
    /// Adds to the week's flows what has changed since.
    void Count(std::string_view source, const Player& before);

    void Visit();
    void PlayRun();
    /// What comes with time.
    void Claim();
    /// What comes for progress.
    void ClaimGoals();
    void Study();
    void Shop();
    void VisitArena();
    void Grow();
    void OpenMeridians(int heroId);
    /// What the bag lacks of these goods, if there are enough materials.
    void Craft(const Stack& wanted);

    Json body;
    Request request;
    Player& player;
    Routes routes;

    int day = 0;
    int runs = 0;
    int floors = 0;
    /// By the source.
    Flows leaves;
    /// By the kind of goods.
    Flows goods;
    /// On which day each star and each tenth point of a meridian was reached.
    std::map<std::string, std::vector<int>> reached;
};

}  // namespace selvarn::server
