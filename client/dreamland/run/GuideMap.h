#pragma once

#include <string>
#include <string_view>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandMapData;

/// The fixed maps on which the tutorial plays, in place of generated ones.
class GuideMap {
public:
    GuideMap() = delete;

    /// Gives the text to save: the tutorial's while that lasts, else `map`.
    static std::string CheckGuideInfo(const std::string& map);
    /// Puts the tutorial's boss into the record, while that lasts.
    static void CheckGuideBossId(const Shared<CacheDreamlandMapData>& map);
    /// 1 for a text without a boss.
    static int GetNpcBossId(std::string_view map);
    static void SetNpcBossId(const Shared<CacheDreamlandMapData>& map, int npcId);
};

}  // namespace selvarn
