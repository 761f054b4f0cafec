#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonMapModel;

/// A dreamland's lobby, where the player picks a team and a kind of run.
class DreamModelSelectUICtr : public KUIPanel {
public:
    /// With `tutorPanel` it opens on the dreamland's teaching battles.
    static void ShowInfo(int dreamlandId, bool tutorPanel);
    /// The stamina that a run by this treasure map costs.
    static int GetNeedAp(const Shared<JsonMapModel>& map);
};

}  // namespace selvarn
