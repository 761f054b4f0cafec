#pragma once

#include <string>

#include "engine/base/lifetime/Object.h"
#include "engine/json/JsonRecord.h"

namespace selvarn {

/// A row of a template table. Every lookup gives the same object, which outlives the table for whoever holds it.
/// Row classes derive from `TplRow`.
class TplData : public Object {
public:
    /// The table's file name without "tpl_", for the row classes that tell it; else empty.
    virtual std::string GetTplName() const;

    int id = 0;
    SELVARN_JSON(id);
};

}  // namespace selvarn
