#pragma once

#include <string>

namespace selvarn {

/// The fixed paths of the HTTP service.
class KHttpName {
public:
    KHttpName() = delete;

    static constexpr char AdPlay[] = "ADPlay";
    static constexpr char GetServerList[] = "getServerList";
    static constexpr char GetAnnouncement[] = "getAnnouncement";
    static constexpr char GetReviews[] = "getReviews";
    static constexpr char SetReview[] = "setReview";
    static constexpr char LikeReview[] = "likeReview";
    static constexpr char CheckLikeReview[] = "checkLikeReview";

    /// The path of this build type's server list.
    static std::string GetServerInfo();
    /// Only the build type's suffix of that path; some have none.
    static std::string GerInfo();
};

}  // namespace selvarn
