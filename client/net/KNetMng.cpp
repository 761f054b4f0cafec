/*
 * Keeps one TCP connection and turns what it receives into named messages for handlers on the main
 * thread. The socket's thread cuts the bytes into frames, decodes each and puts the message on a
 * mutex-guarded queue; `Update` takes one a frame and raises its handlers. The outcome of a
 * connect and the end of a connection join the same queue, so they keep their place among the
 * server's messages. Outgoing JSON is signed, compressed, framed and handed to the socket at once.
 * Each connect replaces the two connection handlers first and the socket after them.
 */
#include "client/net/KNetMng.h"

#include <algorithm>

#include "client/core/KApp.h"
#include "client/core/settings/AppSettings.h"
#include "client/i18n/I18n.h"
#include "client/net/NetHelpers.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

/// A message weighs its text, and something for itself. This is a thousand short ones, for half a minute of frames.
constexpr std::size_t kMaxQueued = 16 << 20;
// A text of 100 bytes weighs 16,484, so the 1,018th one waiting takes the total past 16,777,216.
constexpr std::size_t kMessageWeight = 16 << 10;

void LogMessage(std::string_view json) {
    if (AppSettings::Current().DelogNetInfo) Log::Info(Wire::MaskPasswords(json));
}

/// A failing network is no fault of the program, so it is a warning.
void LogSocketFailure(std::string_view heading, std::error_code failure) {
    Log::Warning("{}{} code: {}", I18n::GetText(heading), failure.message(), failure.value());
}

template <class Chains, class Handler>
void RemoveFrom(Chains& chains, const std::string& name, const Handler& handler) {
    const auto chain = chains.find(name);
    if (chain == chains.end()) return Log::Error(I18n::GetText("没有注册过事件：") + name + I18n::GetText(",不能移除"));
    chain->second.Remove(handler);
}

}  // namespace

KNetMng::KNetMng() = default;

void KNetMng::ConnectInfo(AddressFamily family, std::vector<IpAddress> addresses, int port, Action<bool> callback) {
    // Stable, so the caller's order holds within each group: if the second and fourth of four
    // addresses are of the family, the order becomes 2, 4, 1, 3.
    std::ranges::stable_partition(addresses, [family](const IpAddress& each) { return each.family == family; });
    // Even an empty list fills the optional, and from then on `ip` is not read.
    address = std::move(addresses);
    this->port = port;
    SetConnectBack(std::move(callback));
    StartConnectClient();
}

void KNetMng::ConnectInfo(std::string ip, int port, Action<bool> callback) {
    this->ip = std::move(ip);
    this->port = port;
    SetConnectBack(std::move(callback));
    StartConnectClient();
}

void KNetMng::ConnectAgain(Action<bool> callback) {
    // The result of the connect does not hide this in `Update`, as it did not come from the
    // server.
    KWaitSerUIMng::Instance().Show(/*now=*/true, /*showAnim=*/true);
    SetConnectBack(std::move(callback));
    StartConnectClient();
}

bool KNetMng::IsConnecting() const { return isConncting; }

TcpTraffic KNetMng::GetTraffic() const { return socket ? socket->GetTraffic() : TcpTraffic(); }

void KNetMng::ClearInfo() {
    // Both handlers go before the socket does, so a result or a break that is still queued cannot
    // reach the old ones.
    OpEvent(strBreakConnect, nullptr, true);
    OpEvent(strConnectBack, nullptr, true);
    if (const std::error_code failure = socket ? socket->Close() : std::error_code()) {
        Log::Warning(I18n::GetText("关闭连接失败，错误: ") + failure.message());
    }
    socket.reset();
    isConncting = false;
}

void KNetMng::SetConnectBack(Action<bool> callback) {
    // A newer connect takes the place of an older callback, which then hears nothing.
    OpEvent(strConnectBack, {this, [callback](const Json& body) { callback(body.GetBool()); }}, true);
    SetBreakConnect();
}

void KNetMng::SetBreakConnect() {
    const auto offerToReconnect = [](const Json&) { KApp::Instance().ConnectAgain(false); };
    // Set again with each connect, because `ClearInfo` takes it out.
    OpEvent(strBreakConnect, offerToReconnect, true);
}

void KNetMng::StartConnectClient() {
    Log::Info(I18n::GetText("开始连接服务器"));
    socket.reset();  // Ends the old thread: nothing more comes from the old connection.
    // Set between the two sockets: the old one can no longer clear it, and the new one may do so
    // from its own thread before the constructor returns.
    isConncting = true;
    // Half a frame left from the old connection would otherwise be joined to the first bytes of
    // the new one. No thread uses the cutter at this point.
    listReceive = {};
    try {
        const std::vector<IpAddress> targets = address ? *address : std::vector{IpAddress::Parse(ip)};
        if (!targets.empty()) Log::Info("{}:{}", targets.front().text, port);
        // The listener is a private base, so the conversion has to be made here, inside the class.
        socket = std::make_unique<TcpClient>(targets, port, static_cast<TcpClient::Listener&>(*this));
    } catch (const std::exception& error) {
        Log::Warning(I18n::GetText("连接服务器失败，错误: ") + error.what());
        isConncting = false;
        // Queued like a failure from the thread, so the callback does not run inside the caller's
        // own call.
        ConnectCallBack(false);
    }
}

std::string KNetMng::RequireInfo(const std::string& name, const Json& body, bool showWait) {
    return RequreInfoLua(Wire::WriteMessage(name, body), showWait);
}

std::string KNetMng::RequreInfoLua(const std::string& json, bool showWait) {
    LogMessage(json);
    const std::string payload = GZipHelper::EncodeGZipString(Wire::Sign(json, AppSettings::Current().frameSalt));
    std::string frame;
    try {
        frame = MsgHepler::TranStrToBytes(payload);
    } catch (const Error& error) {
        Log::Error(I18n::GetText("发送消息失败，错误: ") + error.what());
        return {};
    }
    // The frame is returned even if `Send` could only log a failure, so a result that is not empty
    // does not prove that it went out.
    Send(frame, showWait);
    return frame;
}

void KNetMng::Send(const std::string& frame, bool showWait) {
    if (!socket) return LogSocketFailure("发送消息失败，错误: ", std::make_error_code(std::errc::not_connected));
    if (showWait) KWaitSerUIMng::Instance().Show(/*now=*/false, /*showAnim=*/true);
    try {
        socket->Send(frame);
    } catch (const std::system_error& error) {
        // No reply will come to take the overlay down.
        if (showWait) KWaitSerUIMng::Instance().Hide();
        LogSocketFailure("发送消息失败，错误: ", error.code());
    }
}

void KNetMng::OpEvent(const std::string& name, Handler handler, bool replace) {
    if (replace) dicJObjEvent[name].Clear();
    dicJObjEvent[name].Add(std::move(handler));
}

void KNetMng::RemoveEvent(const std::string& name, const Handler& handler) { RemoveFrom(dicJObjEvent, name, handler); }

void KNetMng::OpEventLua(const std::string& name, ScriptHandler handler) { dicLuaInfo[name].Add(std::move(handler)); }

void KNetMng::RemoveEventLua(const std::string& name, const ScriptHandler& handler) {
    RemoveFrom(dicLuaInfo, name, handler);
}

int KNetMng::CountHandlers() const {
    int count = 0;
    for (const auto& [name, handlers] : dicJObjEvent) count += handlers.Count();
    return count;
}

void KNetMng::RunEvent(const std::string& name, const Json& body) {
    if (const auto chain = dicJObjEvent.find(name); chain != dicJObjEvent.end()) chain->second.Raise(body);
    // Looked up after the game's handlers have run, so a script handler that they add for this
    // name still gets the message.
    if (const auto chain = dicLuaInfo.find(name); chain != dicLuaInfo.end()) chain->second.Raise(body.ToText());
}

void KNetMng::Update() {
    const std::optional<QueuedMessage> queued = TakeMessage();
    if (!queued) return;
    const Wire::Message& message = queued->message;
    Guarded([&] { RunEvent(message.name, message.body); });
    // The time is polled in the background, so its answer is not the one that the player waits for.
    if (queued->haveInfo && message.name != KNetName::CallBack::GetServerTimeRes) KWaitSerUIMng::Instance().Hide();
}

void KNetMng::OnDestroy() { ClearInfo(); }

std::optional<KNetMng::QueuedMessage> KNetMng::TakeMessage() {
    const std::scoped_lock lock(queueMutex);
    if (queMsg.empty()) return std::nullopt;
    QueuedMessage first = std::move(queMsg.front());
    queMsg.pop_front();
    // Keeps `queuedWeight` equal to the sum over what still waits.
    queuedWeight -= first.weight;
    return first;
}

void KNetMng::OnConnected(std::error_code failure) {
    isConncting = false;
    if (failure) {
        Log::Warning(I18n::GetText("连接服务器回调错误：") + failure.message());
    } else {
        Log::Info(I18n::GetText("连接服务器成功"));
    }
    ConnectCallBack(!failure);
}

// Weight and `haveInfo` keep their defaults, so the message adds nothing to the flood limit,
// survives `DropFlood` and leaves the overlay up.
void KNetMng::ConnectCallBack(bool connected) { EnqueMsg({{strConnectBack, connected}}); }

bool KNetMng::OnReceived(std::string_view bytes) {
    listReceive.Append(bytes);
    DealOneMsg();
    return !DropFlood();
}

bool KNetMng::DropFlood() {
    const std::scoped_lock lock(queueMutex);
    if (queuedWeight <= kMaxQueued) return false;
    std::erase_if(queMsg, [](const QueuedMessage& queued) { return queued.haveInfo; });
    // Only the client's own messages are left, and they weigh nothing.
    queuedWeight = 0;
    return true;
}

void KNetMng::DealOneMsg() {
    // One read may complete several frames or none; an unfinished one stays in the cutter. A
    // message that fails is logged and the loop goes on to the next.
    while (const auto payload = listReceive.Next()) {
        try {
            ReceiveInfo(*payload);
        } catch (const Error& error) {
            Log::Error("{}: {}", I18n::GetText("消息错误"), error.what());
        }
    }
}

void KNetMng::OnClosed(std::error_code failure) {
    if (failure) LogSocketFailure("开始接受信息回调，错误: ", failure);
    if (listReceive.GetPendingSize() > 0) Log::Warning("the connection ended in the middle of a frame");
    // Posted with or without a failure, behind the messages that arrived before the end, so those
    // are handled first.
    EnqueMsg({{strBreakConnect, " "}});
}

void KNetMng::ReceiveInfo(std::string_view payload) {
    const std::string text = GZipHelper::DecodeGZipString(payload);
    if (text.empty()) return Log::Error(I18n::GetText("消息错误"));
    LogMessage(text);
    if (auto message = Wire::ReadMessage(text)) EnqueMsg({*std::move(message), kMessageWeight + text.size(), true});
}

// Called from the socket's thread, and from the main thread when a connect fails at once, so
// weight and queue change under one lock.
void KNetMng::EnqueMsg(QueuedMessage message) {
    const std::scoped_lock lock(queueMutex);
    queuedWeight += message.weight;
    queMsg.push_back(std::move(message));
}

}  // namespace selvarn
