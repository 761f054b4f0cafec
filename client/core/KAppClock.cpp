// The clock that follows the server's.

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "engine/json/Json.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

constexpr float kPollSeconds = 60;
/// After a longer stay in the background the clock is set at once.
constexpr float kLongPauseSeconds = 10;

}  // namespace

std::int64_t KApp::GetNowTimeLong() { return Instance().curTimer; }

LocalTime KApp::GetNowTime(bool realLocal) { return KTool::TranTime(realLocal ? Clock::Now() : GetNowTimeLong()); }

// Only the date is passed on, so 15:42 becomes the start of the same day.
std::int64_t KApp::GetZeroTimeLong() {
    const LocalTime now = GetNowTime(false);
    return TranTime({now.year, now.month, now.day});
}

std::int64_t KApp::TranTime(const LocalTime& time) { return Clock::FromLocal(time); }

// Must run only once: a second repeating timer would move the clock on by two every second.
void KApp::StartClock() {
    curTimer = Clock::Now();
    CallRepeating(1, 1, {this, [this] { ++curTimer; }});
    KNetMng::Instance().OpEvent(KNetName::CallBack::GetServerTimeRes, {this, &KApp::ServerTimeRes}, false);
}

// An answer without "ServerTime" leaves the clock as it is.
void KApp::ServerTimeRes(const Json& body) { curTimer = body.GetOr("ServerTime", curTimer); }

void KApp::IeStartRequre() {
    // Later calls stop here, so there is a single polling timer.
    if (std::exchange(connectSus, true)) return;
    CallRepeating(kPollSeconds, kPollSeconds, {this, &KApp::RequreUpdateTime});
    RequreUpdateTime();
}

// Skips the request in the Login scene, but the timer keeps running and asks again after it.
void KApp::RequreUpdateTime() {
    if (type != eSceneType::Login) KNetMng::Instance().RequireInfo(KNetName::Require::GetServerTimeReq, {}, false);
}

void KApp::OnApplicationPause(bool paused) {
    // Going away at 100 and coming back at 115 asks at once, since 110 < 115; coming back at 108
    // waits for the next poll.
    if (!paused && connectSus && pauseTimer + kLongPauseSeconds < Time::Now()) RequreUpdateTime();
    pauseTimer = Time::Now();
}

}  // namespace selvarn
