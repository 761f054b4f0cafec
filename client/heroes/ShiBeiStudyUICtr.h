#pragma once

#include "client/ui/KUIBase.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonSteleModel;

/// The stele's tab on which heroes study, and earn the fragments of cards.
class ShiBeiStudyUICtr : public KUIBase {
public:
    /// Whether today's studies are not used up, and one can be collected or begun.
    static bool HaveInfo();
    /// Whether some hero who is not studying is fit for the slot's card.
    static bool CheckCanStele(const Shared<JsonSteleModel>& slot);

private:
    static bool IsStudying(int heroId);
};

}  // namespace selvarn
