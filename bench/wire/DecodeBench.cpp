// A 20 KB account message, from its frame to a JSON tree: through our layers, and through the bare libraries.

#include <benchmark/benchmark.h>
#include <boost/json/parse.hpp>
#include <openssl/evp.h>
#include <zlib.h>

#include "client/net/wire/Wire.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

// 20 * 1024 = 20,480 bytes, counted on the JSON text before it is packed into a frame.
constexpr std::size_t kMessageSize = 20 << 10;

// Each turn adds one item, card, hero and mail and builds the body anew, because the loop measures
// the text of the finished body. The result is therefore at least kMessageSize long, and over it
// by less than one turn's additions.
Wire::Message AccountMessage() {
    Json items, heroes, cards, mail;
    Wire::Message message{"LoginRes"};
    for (int i = 1; message.body.Dump().size() < kMessageSize; ++i) {
        const std::string key = std::to_string(i);
        // Spreads the values over 0 to 999 in a repeatable way, so each run decodes the same
        // message: 1 gives 919 and 2 gives 838.
        const int scatter = i * 7919 % 1000;
        items.Set(key, Json::Object({{"Tid", 3000 + i}, {"Num", scatter}}));
        cards.Set(key, Json::Object({{"Tid", i}, {"Star", 1 + scatter % 3}}));
        heroes.Set(key, Json::Object({{"Tid", i},
                                      {"Star", 1 + scatter % 5},
                                      {"ZhanHunLevel", scatter % 10},
                                      {"Meridians", Json::Array({1, 0, scatter % 2, 1, 0, 0})}}));
        // The mail encloses this turn's item, so the item has to be set first.
        mail.Add(Json::Object({{"Title", "听雨楼来信"},
                               {"Time", std::int64_t{1'700'000'000} + scatter * 3571},
                               {"ItemList", Json::Array({items[key]})}}));
        const Json player = Json::Object(
            {{"Name", "沈青崖"}, {"Items", items}, {"Heroes", heroes}, {"Cards", cards}, {"MailInfo", mail}});
        message.body = Json::Object({{"Player", player}});
    }
    return message;
}

// The cutter lives through all iterations. Each one appends a whole frame and takes one out.
void Decode(benchmark::State& state) {
    const std::string frame = Wire::EncodeReply(AccountMessage());
    Wire::FrameCutter cutter;
    for (auto _ : state) {
        cutter.Append(frame);
        benchmark::DoNotOptimize(Wire::DecodeReply(cutter.Next().value()));
    }
}
BENCHMARK(Decode)->Name("wire/decode")->Unit(benchmark::kMicrosecond);

// The same frame by hand: Base64, then gzip, then JSON. The buffers are made once, outside the
// timing.
void DecodeBare(benchmark::State& state) {
    const std::string frame = Wire::EncodeReply(AccountMessage());
    const auto* payload = reinterpret_cast<const unsigned char*>(frame.data()) + Wire::kHeaderSize;
    // Base64 decodes to three bytes for every four characters, so the size of the frame is more
    // than enough.
    std::vector<unsigned char> packed(frame.size());
    std::vector<char> text(2 * kMessageSize);
    for (auto _ : state) {
        // EVP_DecodeBlock counts padding as zero bytes, so `size` can be up to 2 too large. This
        // does no harm, as inflate stops where the gzip stream ends.
        const int size = EVP_DecodeBlock(packed.data(), payload, static_cast<int>(frame.size() - Wire::kHeaderSize));
        z_stream stream{.next_in = packed.data(),
                        .avail_in = static_cast<uInt>(size),
                        .next_out = reinterpret_cast<Bytef*>(text.data()),
                        .avail_out = static_cast<uInt>(text.size())};
        // Adding 16 to the window bits makes zlib expect a gzip header and trailer.
        inflateInit2(&stream, MAX_WBITS + 16);
        inflate(&stream, Z_FINISH);
        inflateEnd(&stream);
        // The buffer is longer than the text, so total_out marks where the JSON ends.
        benchmark::DoNotOptimize(boost::json::parse({text.data(), stream.total_out}));
    }
}
BENCHMARK(DecodeBare)->Name("wire/decode_bare")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace selvarn
