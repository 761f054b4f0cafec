// What the server makes of a client's bytes. No mutation finds a signature, so each input is also tried well signed.

#include "tests/fuzz/wire/Stream.h"

namespace selvarn {

SELVARN_FUZZ(input) {
    const auto decode = [](const std::string& payload) {
        return UnlessRejected([&] { return Wire::DecodeRequest(payload, "sample"); });
    };
    for (const std::string& payload : CutStream(input)) decode(payload);
    decode(Wire::Pack(input));

    const bool isMessage = UnlessRejected([&] { return Wire::ReadMessage(input).has_value(); }).value_or(false);
    Insist(decode(Wire::Pack(Wire::Sign(input, "sample"))).has_value() == isMessage, "a well-signed message is taken");
    Insist(!decode(Wire::Pack(Wire::Sign(input, "pepper"))), "nothing with a wrong signature is taken");
}

}  // namespace selvarn
