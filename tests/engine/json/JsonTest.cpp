/*
 * Reads JSON texts into records, writes them back and checks values, key order, defaults and error
 * messages. Lamp gathers many kinds of fields, among them those of a base class, a nested type
 * with its own conversion functions and a reference to its own type. The macro in a record lists
 * the fields that take part, in the order in which they are written. OrderedMap is also tested on
 * its own at the end.
 */
#include <map>

#include "engine/base/lifetime/Object.h"
#include "engine/json/Json.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

// The gap makes the number differ from the position, so 4 in the text shows that the value is what
// gets written.
enum class Shade { Red, Blue = 4 };

struct Tally {
    int value = 0;
};
// Get throws if the key is missing, so an empty object is an error here, unlike in a record with
// SELVARN_JSON.
void ReadJson(const Json& json, Tally& counter) { counter.value = json.Get<int>("held"); }
void WriteJson(Json& json, const Tally& counter) { json = Json::Object({{"held", counter.value}}); }

class Wick : public Object {
public:
    int GetLength() const { return length; }
    int id = 0;

private:
    int length = 5;
    // Inside the class the macro reaches the private length, which appears as Len in the text.
    SELVARN_JSON(id, JsonKey("Len", length));
};

struct Lamp : Wick {
    bool lit = true;
    std::int64_t seed = 0;
    float oil = 0;
    std::string name;
    std::optional<std::string> motto;
    Shade shade = Shade::Red;
    std::vector<std::vector<int>> grid;
    OrderedMap<int, Shared<Wick>> wicks;
    std::map<Shade, bool> tried;
    Shared<Lamp> twin;
    Tally burns;
    Json extra;
    SELVARN_JSON_DERIVED(Wick, lit, seed, oil, name, motto, shade, grid, wicks, tried, twin, burns, extra);
};

struct Cases {
    int gold = 0;
    int Gold = 0;
    int Silver = 0;
    std::vector<int> kept = {1};
    std::vector<int> replaced = {1};
    SELVARN_JSON(gold, Gold, Silver, kept, replaced);
};

TEST(Json, ARecordComesBackAsItWasWritten) {
    const std::string text = R"({"id":7,"Len":2,"lit":false,"seed":9007199254740993,"oil":0.1,"name":"灯\"\r\n\u0001",)"
                             R"("motto":"","shade":4,"grid":[[1,2],[]],"wicks":{"9":{"id":1,"Len":5},"-2":null},)"
                             R"("tried":{"4":true},"twin":null,"burns":{"held":3},"extra":{"b":[1.0],"a":null}})";
    const auto lantern = ParseJson<Shared<Lamp>>(text);
    EXPECT_EQ(lantern->GetLength(), 2);
    // 2^53 + 1 is the first whole number that a double cannot hold, so the reader must not go
    // through one.
    EXPECT_EQ(lantern->seed, (std::int64_t{1} << 53) + 1);
    EXPECT_EQ(lantern->oil, 0.1f);
    EXPECT_EQ(lantern->name, "灯\"\r\n\x01");
    EXPECT_THAT(lantern->wicks.Keys(), ElementsAre(9, -2));
    // The whole text must match, so the float is written as 0.1 and not with the digits it has as
    // a double.
    EXPECT_EQ(ToJsonText(lantern), text);
}

TEST(Json, KeysMatchExactlyThenIgnoringCaseAndMissingOnesKeepTheirDefaults) {
    // The text starts with a UTF-8 byte order mark. Exact matches win, so gold and Gold get their
    // own values, while silver finds Silver by ignoring case. A list replaces the default instead
    // of adding to it.
    const auto read = ParseJson<Cases>(
        "\xEF\xBB\xBF"
        R"({"Gold":2,"unknown":[{}],"silver":3.0,"replaced":[8],"gold":1})");
    EXPECT_EQ(ToJsonText(read), R"({"gold":1,"Gold":2,"Silver":3,"kept":[1],"replaced":[8]})");
}

TEST(Json, NullIsNoneWhereThereIsOneAndEmptyElsewhere) {
    const auto lantern = ParseJson<Lamp>(R"({"name":null,"motto":null,"grid":null,"wicks":null,"twin":{}})");
    EXPECT_EQ(lantern.motto, std::nullopt);
    EXPECT_TRUE(lantern.name.empty() && lantern.grid.empty() && lantern.wicks.IsEmpty());
    EXPECT_TRUE(lantern.twin->lit);
    EXPECT_FALSE(ParseJson<Shared<Lamp>>("null"));
}

TEST(Json, ErrorsNameThePlaceAndTheReason) {
    // Some numbers lie past their limits: 2^31, 2^63 and, for a float, 1e39. Columns count
    // characters, not bytes: in the second line the stray 1 is the sixth character, although 灯
    // takes three bytes.
    const std::pair<std::string, const char*> cases[] = {
        {R"([{},{"twin":{"grid":[[],[1,"x"]]}}])", "[1].twin.grid[1][1]: expected a whole number, found a text"},
        {R"([{"wicks":{"7":{"id":1.5}}}])", "[0].wicks.7.id: expected a whole number, found 1.5"},
        {R"([{"wicks":{"x":{}}}])", "[0].wicks.x: expected a whole number as the key"},
        {R"([{"id":2147483648}])", "[0].id: expected a 32-bit number"},
        {R"([{"seed":9223372036854775808}])", "[0].seed: expected a whole number"},
        {R"([{"oil":1e39}])", "[0].oil: expected a single-precision number"},
        {R"([{"lit":null}])", "[0].lit: expected true or false, found null"},
        {R"([{"burns":{}}])", "[0].burns.held: expected a whole number, found null"},
        {"[3]", "[0]: expected an object, found 3"},
        {R"({"a":[3]})", "expected a list, found an object"},
        {"[{},\n{\"灯\" 1}]", "line 2, column 6"},
        {"[] x", "line 1, column 4"},
        {"[1e999]", "not valid JSON"},
        {"[\"\xFF\"]", "not valid JSON"},
        {"", "the text is empty"},
        {std::string(100000, '['), "too deep"},
    };
    for (const auto& row : cases) {
        EXPECT_THAT([&] { ParseJson<std::vector<Lamp>>(row.first); }, FailsWith(row.second));
    }
}

TEST(Json, BodiesAreBuiltAndReadWithoutARecord) {
    Json body = Json::Object({{"Name", "灯"}, {"Shade", Shade::Blue}, {"Ids", std::vector{1, 2}}, {"Win", true}});
    // A key that exists keeps its place, so Name stays first; Rate is new and goes to the end.
    body.Set("Name", nullptr);
    body.Set("Rate", 0.29f);
    EXPECT_EQ(body.Dump(), R"({"Name":null,"Shade":4,"Ids":[1,2],"Win":true,"Rate":0.29})");
    EXPECT_EQ(Json::Parse(body.Dump()), body);

    EXPECT_THAT(body.Get<std::vector<int>>("Ids"), ElementsAre(1, 2));
    // A missing key reads as null: none for a Shared, an error for an int.
    EXPECT_FALSE(body.Get<Shared<Wick>>("Wick"));
    EXPECT_EQ(body.GetOr("Count", 9), 9);
    EXPECT_THAT([&] { body.Get<int>("Count"); }, FailsWith("Count: expected a whole number"));
    EXPECT_EQ(Json(0).ToText(), Json("0").ToText());
}

TEST(OrderedMap, KeepsTheOrderOfFirstInsertionThroughChangesAndCopies) {
    OrderedMap<int, std::string> map{{30, "a"}, {10, "b"}, {20, "c"}};
    map.Set(30, "A");
    EXPECT_TRUE(map.Remove(10));
    EXPECT_FALSE(map.Remove(10));
    // Removed and set again, 10 now comes last: the order is 30, 20, 10.
    map[10] = "B";

    auto copy = map;
    map.Clear();
    copy.At(20) = "C";
    EXPECT_THAT(copy.Values(), ElementsAre("A", "C", "B"));
    EXPECT_THAT([&] { copy.Add(20, ""); }, FailsWith("already has the key 20"));
    EXPECT_THAT([&] { map.At(20); }, FailsWith("no key 20"));
}

}  // namespace
}  // namespace selvarn
