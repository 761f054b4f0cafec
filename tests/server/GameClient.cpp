/*
 * Turns messages into signed frames for the server and cuts the bytes that come back into messages
 * again. Sending and receiving are separate, so unread messages stay in line, and the next Ask
 * without a reply name returns the oldest of them.
 */
#include "tests/server/GameClient.h"

#include <gtest/gtest.h>

#include "client/net/KNetName.h"

namespace selvarn::server {

void GameClient::Send(const std::string& name, const Json& body) {
    socket.Send(Wire::EncodeRequest({name, body}, ServerOptions().frameSalt));
}

Wire::Message GameClient::Receive() {
    while (true) {
        // Frames left from an earlier read go first; the socket is read only when no whole frame
        // is at hand.
        if (const auto payload = cutter.Next()) return Wire::DecodeReply(*payload);
        const std::string bytes = socket.Receive();
        if (bytes.empty()) return {};
        cutter.Append(bytes);
    }
}

Wire::Message GameClient::Ask(const std::string& name, const Json& body) {
    Send(name, body);
    return Receive();
}

Wire::Message GameClient::Ask(const std::string& name, const Json& body, std::string_view reply) {
    pushes.clear();
    Wire::Message message = Ask(name, body);
    // Without the check for an empty name a closed connection would keep this loop going for ever.
    while (message.name != reply && message.name != KNetName::CallBack::WarningRes && !message.name.empty()) {
        pushes.push_back(message.name);
        message = Receive();
    }
    return message;
}

Wire::Message GameClient::LogIn(const std::string& account, const std::string& password) {
    return Ask("LoginReq", Json::Object({{"Account", account}, {"Pwd", password}}));
}

void GameClient::Join(const std::string& account) {
    ASSERT_EQ(LogIn(account).name, "LoginRes");
    ASSERT_EQ(Ask("CreatePlayerReq", Json::Object({{"Name", "沈青崖"}})).name, "CreatePlayerRes");
    // The new role is followed by a second LoginRes, which must be taken here or the next Ask
    // would return it.
    ASSERT_EQ(Receive().name, "LoginRes");
}

}  // namespace selvarn::server
