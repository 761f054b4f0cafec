/*
 * Keeps a map from each kind of table to the factory of its list, which static initialisers fill
 * through `Add` and the registry reads through `MakeList`.
 */
#include "client/tables/TplRow.h"

#include <map>

#include "client/tables/TplTool.h"

namespace selvarn {
namespace {

/// Constant once `main` has begun, so it is no state of a running application.
std::map<eTplType, TplRowClasses::Factory>& Factories() {
    // Made at first use, because the registrations in other source files run in no fixed order and
    // may come before this file's own statics.
    static std::map<eTplType, TplRowClasses::Factory> factories;
    return factories;
}

}  // namespace

bool TplRowClasses::Add(std::initializer_list<eTplType> types, Factory factory) {
    for (const eTplType type : types) {
        // `emplace` leaves the first factory in place and reports the duplicate. Thrown from a
        // static initialiser, the error ends the program before `main`.
        if (!Factories().emplace(type, factory).second) throw Error("the table {} has two row classes", EnumName(type));
    }
    return true;
}

bool TplRowClasses::Has(eTplType type) { return Factories().contains(type); }

Shared<ITplList> TplRowClasses::MakeList(eTplType type) {
    if (!Has(type)) throw Error("the table {} has no row class", EnumName(type));
    return Factories().at(type)();
}

// The reference stays good only while the registry holds the table, so do not keep it beyond
// `ClearInfo`.
ITplList& GetRegisteredTable(eTplType type) { return *TplTool::Instance().GetTplList(type); }

}  // namespace selvarn
