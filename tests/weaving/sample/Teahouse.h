/*
 * Declares wholes and parts that share method names, such as GetSeats, so that the tests can look
 * members up across them. A Table owns its Cloth, which refers back to it, while the Teahouse
 * holds its Till by value.
 */
#pragma once

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"
#include "tests/weaving/sample/Brew.h"

// Classes that have been divided, and their parts.

namespace selvarn {

class Table;

class Cloth : public Object {
public:
    explicit Cloth(const Ref<Table>& table);
    int Stain(int spots);
    int GetSeats() const;
    int GetSeats(int spots) const;

    int stains = 0;

private:
    // May be null, for a cloth without a table.
    Ref<Table> table;
};

class Table : public Object {
public:
    void Lay();
    int GetSeats() const;

    Shared<Cloth> cloth;
};

class Till {
public:
    int Take(int received);
    int GetPrice(const Brew& brew) const;

private:
    int coins = 0;
};

/// There is only one.
class Teahouse {
public:
    static Teahouse& Instance();

    Till till;
};

}  // namespace selvarn
