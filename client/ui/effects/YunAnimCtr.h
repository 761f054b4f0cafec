#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

/// Lets a cloud drift to the right for good, wrapping from local x `maxWidth` to `-maxWidth`.
///
/// Fields: `moveSpeed` (units a second), `maxWidth`.
class YunAnimCtr : public KUIBase {
public:
    void DeclareFields(Fields& fields) override;

protected:
    void Start() override;

private:
    /// Starts the crossings from the left edge.
    void AnimgInfo();

    float moveSpeed = 15;
    float maxWidth = 750;
};

}  // namespace selvarn
