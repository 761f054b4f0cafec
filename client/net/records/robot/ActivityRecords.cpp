/*
 * Finds the opponent to fight next by walking the expedition's list in its fighting order.
 */
#include "client/net/records/robot/ActivityRecords.h"

namespace selvarn {

int JsonExpeditionModel::GetFightingIndex() const {
    for (int position = 0; position < std::ssize(Enemy); ++position) {
        if (Enemy[position]->Status != JsonEnemyModel::kBeaten) return position;
    }
    return 0;
}

}  // namespace selvarn
