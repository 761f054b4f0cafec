/*
 * Tells from the counter whether points can return or remain.
 */
#include "client/net/records/JsonApModel.h"

namespace selvarn {

bool JsonApModel::GetCanAdd() const { return Num < MaxNum; }

bool JsonApModel::HaveNum() const { return Num > 0; }

}  // namespace selvarn
