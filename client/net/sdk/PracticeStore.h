#pragma once

#include <string>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonPlayerModel;

/// Stands in for a platform's store where there is no SDK: the local server delivers the order, and nobody pays. Only
/// the shipped settings have its address (`practiceStore`).
class PracticeStore {
public:
    PracticeStore() = delete;

    static bool IsOpen();

    /// Tells the player that no real money is taken, and sends the order when he agrees. `table` is "topup" or
    /// "giftpack". The goods come as pushes.
    static void Offer(const Shared<JsonPlayerModel>& player, const std::string& table, int rowId,
                      const std::string& name, const std::string& price);

private:
    /// Every attempt sends the same order, which is delivered once.
    static void Send(const std::string& order, int attempts);
    static void Receive(const std::string& answer, const std::string& order, int attempts);
};

}  // namespace selvarn
