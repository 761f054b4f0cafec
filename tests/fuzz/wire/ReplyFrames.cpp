// What the client makes of a server's bytes. No mutation gets past gzip's checksum, so each input is also tried as the
// content of the inner layers.

#include "engine/platform/Encoding.h"
#include "tests/fuzz/wire/Stream.h"

namespace selvarn {

SELVARN_FUZZ(input) {
    std::vector<std::string> payloads = CutStream(input);
    payloads.push_back(Base64Encode(input));
    payloads.push_back(Wire::Pack(input));
    for (const std::string& payload : payloads) {
        const auto message = UnlessRejected([&] { return Wire::DecodeReply(payload); });
        if (!message) continue;
        const auto again = Wire::ReadMessage(Wire::WriteMessage(message->name, message->body));
        Insist(again && again->name == message->name, "a message that was read can be written and read again");
    }
    Wire::MaskPasswords(input);
}

}  // namespace selvarn
