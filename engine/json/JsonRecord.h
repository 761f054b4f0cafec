#pragma once

#include <cstddef>
#include <initializer_list>
#include <string_view>
#include <vector>

#include "engine/json/JsonConversions.h"

/// Inside a class: its JSON keys, in the order in which they are written. Each is a field, public or not, whose name
/// is the key, or `JsonKey("key", field)`. A subclass that declares nothing has the keys of its base.
#define SELVARN_JSON(...)                                        \
    template <class Layout>                                      \
    void DeclareJson(Layout& jsonLayout) const {                 \
        jsonLayout.Add(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }                                                            \
    friend class ::selvarn::JsonLayout

/// The same for a class that adds keys after those of its base.
#define SELVARN_JSON_DERIVED(Base, ...)                          \
    template <class Layout>                                      \
    void DeclareJson(Layout& jsonLayout) const {                 \
        jsonLayout.Include(static_cast<const Base&>(*this));     \
        jsonLayout.Add(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }                                                            \
    friend class ::selvarn::JsonLayout

namespace selvarn {

/// In `SELVARN_JSON`: a field whose key is not its name.
template <class T>
struct JsonKey {
    JsonKey(std::string_view key, const T& field) : key(key), field(field) {}

    std::string_view key;
    const T& field;
};

/// The keys of one record class, and where in an object of that class each of them lives. With the types erased, one
/// reader and one writer serve every record.
class JsonLayout {
public:
    template <class Record>
    static constexpr bool kDeclares =
        requires(const Record& record, JsonLayout& layout) { record.DeclareJson(layout); };

    /// Measured once, on the first object that is read or written.
    template <class Record>
    static const JsonLayout& Of(const Record& record) {
        static const JsonLayout layout = [&record] {
            JsonLayout measured(&record);
            measured.Include(record);
            return measured;
        }();
        return layout;
    }

    void Read(const Json& json, void* record) const;
    Json Write(const void* record) const;

    template <class Record>
    void Include(const Record& record) {
        record.DeclareJson(*this);
    }

    /// `declaration` is the source text of the arguments that follow it.
    template <class... Fields>
    void Add(std::string_view declaration, const Fields&... declared) {
        AddFields(declaration, {Describe(declared)...});
    }

private:
    struct Field {
        std::string_view key;
        std::ptrdiff_t offset;
        void (*read)(const Json& json, void* field);
        void (*write)(Json& json, const void* field);
    };

    explicit JsonLayout(const void* sample) : sample(static_cast<const char*>(sample)) {}

    template <class T>
    Field Describe(const T& field, std::string_view key = {}) const {
        return {key, reinterpret_cast<const char*>(&field) - sample,
                [](const Json& json, void* target) { ReadJson(json, *static_cast<T*>(target)); },
                [](Json& json, const void* source) { WriteJson(json, *static_cast<const T*>(source)); }};
    }
    template <class T>
    Field Describe(const JsonKey<T>& renamed) const {
        return Describe(renamed.field, renamed.key);
    }

    void AddFields(std::string_view declaration, std::initializer_list<Field> declared);
    const Field* FindField(std::string_view key, const Field* likely) const;

    const char* sample;  // Only meaningful while the layout is being measured.
    std::vector<Field> fields;
};

template <class T>
concept JsonRecord = JsonLayout::kDeclares<T>;

/// Fills the record in place. Null leaves it as it is.
template <JsonRecord Record>
void ReadJson(const Json& json, Record& record) {
    JsonLayout::Of(record).Read(json, &record);
}

template <JsonRecord Record>
void WriteJson(Json& json, const Record& record) {
    json = JsonLayout::Of(record).Write(&record);
}

}  // namespace selvarn
