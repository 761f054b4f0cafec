#pragma once

#include <initializer_list>
#include <list>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Error.h"

namespace selvarn {

/// A map that is walked in the order in which its keys were first added. Keys are numbers, enumerations or texts.
/// Lookup takes constant time, and an entry stays at its address until it is removed.
template <class Key, class Mapped>
class OrderedMap {
public:
    using key_type = Key;
    using mapped_type = Mapped;
    using value_type = std::pair<const Key, Mapped>;
    using iterator = typename std::list<value_type>::iterator;
    using const_iterator = typename std::list<value_type>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> initial) {
        for (const auto& [key, value] : initial) Set(key, value);
    }
    OrderedMap(const OrderedMap& other) {
        for (const auto& [key, value] : other) Append(key, value);
    }
    OrderedMap(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(OrderedMap other) noexcept {
        entries.swap(other.entries);
        index.swap(other.index);
        return *this;
    }

    int Count() const { return static_cast<int>(entries.size()); }
    bool IsEmpty() const { return entries.empty(); }
    bool Contains(const Key& key) const { return index.contains(key); }

    /// The key's value, or null.
    Mapped* Find(const Key& key) { return Locate(key); }
    const Mapped* Find(const Key& key) const { return Locate(key); }
    /// The key's value; throws when there is none.
    Mapped& At(const Key& key) { return Require(key); }
    const Mapped& At(const Key& key) const { return Require(key); }
    /// A copy of the key's value, or else of the fallback.
    Mapped GetOr(const Key& key, Mapped fallback = Mapped()) const {
        const Mapped* found = Find(key);
        return found ? *found : fallback;
    }

    /// The key's value, which is first added at the end when there is none.
    Mapped& operator[](const Key& key) {
        Mapped* found = Find(key);
        return found ? *found : Append(key, Mapped());
    }
    /// Adds a new key at the end; throws when it is already there.
    Mapped& Add(const Key& key, Mapped value) {
        if (Contains(key)) throw Error("the map already has the key {}", Printable(key));
        return Append(key, std::move(value));
    }
    /// Replaces the value of a known key in its old place, or adds the key at the end.
    Mapped& Set(const Key& key, Mapped value) {
        Mapped* found = Find(key);
        return found ? *found = std::move(value) : Append(key, std::move(value));
    }

    /// Whether the key was there.
    bool Remove(const Key& key) {
        const auto removed = index.extract(key);
        if (removed) entries.erase(removed.mapped());
        return !removed.empty();
    }
    void Clear() {
        index.clear();
        entries.clear();
    }

    /// Copies, so the map may change while they are walked.
    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (const auto& entry : entries) keys.push_back(entry.first);
        return keys;
    }
    std::vector<Mapped> Values() const {
        std::vector<Mapped> values;
        for (const auto& entry : entries) values.push_back(entry.second);
        return values;
    }

    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    std::size_t size() const { return entries.size(); }

    /// The same entries in the same order.
    bool operator==(const OrderedMap& other) const { return entries == other.entries; }

private:
    static auto Printable(const Key& key) {
        if constexpr (std::is_enum_v<Key>) {
            return static_cast<int>(key);
        } else {
            return key;
        }
    }

    Mapped* Locate(const Key& key) const {
        const auto found = index.find(key);
        return found == index.end() ? nullptr : &found->second->second;
    }
    Mapped& Require(const Key& key) const {
        if (Mapped* found = Locate(key)) return *found;
        throw Error("the map has no key {}", Printable(key));
    }
    Mapped& Append(const Key& key, Mapped value) {
        const iterator added = entries.emplace(entries.end(), key, std::move(value));
        index.emplace(key, added);
        return added->second;
    }

    std::list<value_type> entries;
    std::unordered_map<Key, iterator> index;
};

}  // namespace selvarn
