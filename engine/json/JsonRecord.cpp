/*
 * Reads and writes records through a table of keys, byte offsets and type-erased functions.
 * AddFields fills the table by matching the source text of a declaration, piece by piece, with the
 * arguments it was made from. Read looks up each member of the object in that table, while Write
 * walks the table itself.
 */
#include "engine/json/JsonRecord.h"

#include "engine/base/Strings.h"

namespace selvarn {
namespace {

/// Takes the text up to the first comma outside parentheses off the declaration.
std::string_view TakeArgument(std::string_view& declaration) {
    std::size_t end = 0;
    for (int depth = 0; end < declaration.size() && (depth > 0 || declaration[end] != ','); ++end) {
        // The comma in JsonKey("Colour", shade) stands at depth 1 and so does not split the
        // argument.
        depth += (declaration[end] == '(') - (declaration[end] == ')');
    }
    const std::string_view argument = Trim(declaration.substr(0, end));
    declaration.remove_prefix(std::min(end + 1, declaration.size()));
    return argument;
}

}  // namespace

void JsonLayout::AddFields(std::string_view declaration, std::initializer_list<Field> declared) {
    for (Field field : declared) {
        const std::string_view name = TakeArgument(declaration);
        // The text is consumed even when JsonKey has set the key, or the later names would slip by
        // one.
        if (field.key.empty()) field.key = name;
        fields.push_back(field);
    }
}

const JsonLayout::Field* JsonLayout::FindField(std::string_view key, const Field* likely) const {
    // Keys mostly come in declared order, so the search starts behind the last hit.
    for (const Field* field = likely; field != fields.data() + fields.size(); ++field) {
        if (field->key == key) return field;
    }
    for (const Field* field = fields.data(); field != likely; ++field) {
        if (field->key == key) return field;
    }
    // Runs only after every exact comparison has failed, so a field with the very same key wins
    // over a similar one.
    for (const Field& field : fields) {
        if (EqualsIgnoringCase(field.key, key)) return &field;
    }
    return nullptr;
}

void JsonLayout::Read(const Json& json, void* record) const {
    if (json.IsNull()) return;
    const Field* likely = fields.data();
    for (const auto& [key, value] : json.GetMembers()) {
        const Field* field = FindField(key, likely);
        if (!field) continue;
        // May point past the last field; FindField then goes straight to its second loop.
        likely = field + 1;
        try {
            field->read(value, static_cast<char*>(record) + field->offset);
        } catch (const JsonError& error) {
            throw error.Inside(key);
        }
    }
}

Json JsonLayout::Write(const void* record) const {
    Json::Members members;
    members.reserve(fields.size());
    for (const Field& field : fields) {
        // Starts as null, and stays so when the writer leaves it alone, as for an empty optional.
        Json& value = members.emplace_back(std::string(field.key), Json()).value;
        field.write(value, static_cast<const char*>(record) + field.offset);
    }
    return Json(std::move(members));
}

}  // namespace selvarn
