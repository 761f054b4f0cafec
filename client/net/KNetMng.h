#pragma once

#include <atomic>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/core/MonoSingleton.h"
#include "client/net/KNetName.h"
#include "client/net/wire/Wire.h"
#include "engine/base/lifetime/Event.h"
#include "engine/json/JsonTree.h"
#include "engine/platform/TcpClient.h"

namespace selvarn {

/// The connection to the game server. A reply carries no request number: every message goes by its name alone to the
/// handlers of that name, one message a frame. The end of a connect and the loss of the connection travel through the
/// same queue, which waits while the component is disabled. A server may take any time to answer, and there is no
/// reconnecting but on request. Main thread only.
///
///     KNetMng::Instance().OpEvent(KNetName::CallBack::SetNameRes, {this, &Panel::SetNameRes}, false);
///     KNetMng::Instance().RequireInfo(KNetName::Require::SetNameReq, Json::Object({{"Name", name}}), true);
class KNetMng : public MonoSingleton<KNetMng>, private TcpClient::Listener {
public:
    using Handler = Action<const Json&>;
    /// Takes the body as JSON text, or a plain value as its own text.
    using ScriptHandler = Action<const std::string&>;

    // The two messages that the client posts to itself.
    static constexpr char strConnectBack[] = "ConnectResoult";
    static constexpr char strBreakConnect[] = "BreakConnect";

    /// Replaces the connection with one to the first of the addresses that answers; those of `family` go first.
    /// The callback learns on a later frame whether that worked. No address at all is a failure like any other.
    void ConnectInfo(AddressFamily family, std::vector<IpAddress> addresses, int port, Action<bool> callback);
    /// The same with one numeric address, which counts only for as long as no list has been given.
    void ConnectInfo(std::string ip, int port, Action<bool> callback);
    /// Connects to the last address again, behind the wait overlay.
    void ConnectAgain(Action<bool> callback);
    bool IsConnecting() const;
    TcpTraffic GetTraffic() const;
    /// Closes the connection, and reports neither that nor a connect that was under way. Queued messages stay.
    void ClearInfo();

    /// Sends a request; a null body goes out as an empty object. With `showWait` the overlay blocks the screen until
    /// the next message. A request that cannot be sent is logged and raises none.
    /// Returns the frame, which is empty when the message is too long for one.
    std::string RequireInfo(const std::string& name, const Json& body, bool showWait);
    /// The same for a ready JSON text.
    std::string RequreInfoLua(const std::string& json, bool showWait);

    /// Registers a handler of a message, after the name's other handlers or in their place.
    void OpEvent(const std::string& name, Handler handler, bool replace);
    /// Removes the last equal handler. A name that never had one is a logged error.
    void RemoveEvent(const std::string& name, const Handler& handler);
    void OpEventLua(const std::string& name, ScriptHandler handler);
    void RemoveEventLua(const std::string& name, const ScriptHandler& handler);
    /// Calls the name's handlers at once: the game's own, then the scripts'.
    void RunEvent(const std::string& name, const Json& body);
    /// Of all names, the scripts' aside.
    int CountHandlers() const;

protected:
    void Update() override;
    void OnDestroy() override;

private:
    struct QueuedMessage {
        Wire::Message message;
        /// What it counts towards `kMaxQueued`.
        std::size_t weight = 0;
        /// It came from the server, and so ends the wait for one.
        bool haveInfo = false;
    };

    friend MonoSingleton;
    KNetMng();

    void SetConnectBack(Action<bool> callback);
    void SetBreakConnect();
    void StartConnectClient();
    void Send(const std::string& frame, bool showWait);
    std::optional<QueuedMessage> TakeMessage();

    // These run on the socket's thread, which touches nothing but the cutter, the queue and `isConncting`.

    void OnConnected(std::error_code failure) override;
    bool OnReceived(std::string_view bytes) override;
    void OnClosed(std::error_code failure) override;
    void ConnectCallBack(bool connected);
    /// Despite its name, every whole frame that has arrived.
    void DealOneMsg();
    void ReceiveInfo(std::string_view payload);
    void EnqueMsg(QueuedMessage message);
    /// Whether more wait than any server sends. Then they are dropped.
    bool DropFlood();

    std::optional<std::vector<IpAddress>> address;
    std::string ip;
    int port = 0;
    std::atomic<bool> isConncting = false;

    // A name stays when its last handler goes.
    std::unordered_map<std::string, Event<const Json&>> dicJObjEvent;
    std::unordered_map<std::string, Event<const std::string&>> dicLuaInfo;

    Wire::FrameCutter listReceive;
    std::mutex queueMutex;  // Never held while a handler runs.
    std::deque<QueuedMessage> queMsg;
    std::size_t queuedWeight = 0;
    std::unique_ptr<TcpClient> socket;  // Last, so that its thread ends before what it touches.
};

}  // namespace selvarn
