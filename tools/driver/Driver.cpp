/*
 * Runs the game client in this process against a private server and moves it forward one frame at
 * a time. The constructor starts the server first, because the client's settings and the
 * repackaged version file need its ports, then builds the application. Frames go through
 * StepFrame, which waits for the network, sets the clocks, runs the engine and throws what was
 * logged. Server threads may log too, so NoteError keeps the first error under a mutex until the
 * stepping thread collects it.
 */
#include "tools/driver/Driver.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/update/VersionFiles.h"
#include "client/core/Application.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/TplTool.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Template.h"
#include "engine/platform/Clock.h"
#include "engine/platform/Http.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Time.h"
#include "server/TemporaryServer.h"
#include "tools/driver/DriverAccount.h"

namespace selvarn {
namespace {

/// What `--scene` takes for the bare canvases.
constexpr std::string_view kNoScene = "-";
/// Holds the test scenes. The game never loads it.
constexpr const char* kGalleryBundle = "gallery";
// In simulated seconds, since StepUntil counts frames: at 30 frames a second this allows 1800 of
// them.
constexpr float kLongestLoad = 60;
constexpr float kLongestStep = 24 * 60 * 60;
constexpr std::chrono::seconds kLongestAnswer(60);
constexpr std::chrono::microseconds kNetworkPoll(200);

void PointAt(const server::TemporaryServer& server, AppSettings& settings) {
    for (RegionHosts* hosts : {&settings.cn, &settings.tw, &settings.sg}) {
        *hosts = {server::kHost, server.GetHttpPort(), fmt::format("{}:{}", server::kHost, server.GetHttpPort())};
    }
    settings.practiceStore = settings.cn.updateHost;
    settings.localServerPort = server.GetPort();
}

/// Links the packaged files into `folder` and uses that instead, for the one file that names the update server.
void RepackageFor(const server::TemporaryServer& server, const std::filesystem::path& folder) {
    const std::filesystem::path shipped = Platform::GetPackagedFolder();
    const std::string versionFile = KPlatform::GetVersionFileName(KPlatform::UpdateFile::Version);
    for (const auto& entry : std::filesystem::directory_iterator(shipped)) {
        // The version file is left out because a link would occupy the name under which the
        // changed copy is written below. Subfolders are linked whole, since the iterator does not
        // descend.
        if (entry.path().filename() != versionFile) create_symlink(entry.path(), folder / entry.path().filename());
    }
    auto version = Json::Parse(ReadFile(shipped / versionFile)).As<KVersionInfo>();
    version.realUrl = server.GetHttpUrl();
    WriteFile(folder / versionFile, ToJsonText(version));
    Platform::SetPackagedFolder(folder);
}

// An empty result makes Open treat the name as a plain template. The first match wins if several
// scenes list it.
std::optional<PanelId> FindPanel(std::string_view name) {
    for (const eSceneType scene : EnumValues<eSceneType>()) {
        for (const PanelId& id : KUISingleton::GetScenePanels(scene)) {
            if (id.name == name) return id;
        }
    }
    return std::nullopt;
}

}  // namespace

// The log observer is declared before the engine, so errors logged while the engine, the server
// and the application come up are already noted, and the next StepFrame throws the first of them.
Driver::Driver(const DriverOptions& options, std::ostream& output, server::ServerOptions serverOptions)
    : output(output),
      seed(options.seed),
      logObserver([this](LogLevel level, std::string_view message) { NoteError(level, message); }),
      clockStart(options.clock),
      engine(std::make_unique<Engine>(EngineOptions{.width = options.width, .height = options.height})),
      album(options.pictures) {
    Random::Seed(options.seed);
    AppSettings settings = AppSettings::Load(AppSettings::GetShippedPath());
    settings.region = options.region.value_or(settings.region);
    settings.gameType = options.buildType.value_or(settings.gameType);

    // Sets serverTime before the server exists, so that its clock does not start from the initial
    // zero.
    SetClocks();
    // The server may call this from its own threads, which is why serverTime is atomic.
    if (clockStart) serverOptions.clock = [this] { return serverTime.load(); };
    serverOptions.region = settings.region;
    serverOptions.gameType = settings.gameType;
    serverOptions.updateFolder = options.updates;
    serverOptions.contentFolder = options.content;
    // Only switches the tutorial on, so a caller can also ask for it through serverOptions.
    if (options.hasTutorial) serverOptions.hasTutorial = true;
    serverOptions.frameSalt = settings.frameSalt;
    server = std::make_unique<server::TemporaryServer>(std::move(serverOptions));
    PointAt(*server, settings);
    RepackageFor(*server, package.GetPath());
    application = std::make_unique<Application>(std::move(settings));

    if (options.scene) {
        application->BuildMainScene();
        KGameSetupSingleton::Instance().Init();
        LoadEveryBundle();
        KUISingleton::Instance().Init();
        if (*options.scene != kNoScene) {
            LogInUnseen();
            Open(*options.scene);
        }
    } else {
        application->Start(options.logo ? Application::Logo::Show : Application::Logo::Skip);
        DreamMapMng::Instance().SetNextSeed(seed);
    }
    StepFrame();
}

Driver::~Driver() = default;

void Driver::Restart() {
    AppSettings settings = AppSettings::Current();
    // Without this reset the new application would be built while the old one still exists,
    // because the assignment destroys the old one last.
    application.reset();
    application = std::make_unique<Application>(std::move(settings));
    application->Start(Application::Logo::Skip);
    DreamMapMng::Instance().SetNextSeed(seed);
    StepFrame();
}

// The application goes first, while the server and the engine still exist. Errors logged on the
// way down are thrown at the end, and later frames are refused because the engine is null.
void Driver::Stop() {
    application.reset();
    server.reset();
    engine.reset();
    ThrowLoggedError();
}

void Driver::StepFrame() {
    if (!engine || engine->IsQuitting()) throw Error("the game has quit");
    AwaitNetwork();
    SetClocks();
    frame ? frame() : engine->Step();
    ThrowLoggedError();
}

void Driver::Step(float seconds) {
    for (int frames = CountFrames(seconds); frames > 0; --frames) StepFrame();
}

bool Driver::StepUntil(const std::function<bool()>& condition, float seconds) {
    // The condition is tested before the first frame and again after the last: a budget of 3
    // frames gives up to 4 tests, and a condition that already holds costs no frame.
    for (int frames = CountFrames(seconds); !condition(); --frames) {
        if (frames == 0) return false;
        StepFrame();
    }
    return true;
}

void Driver::Open(const std::string& name) {
    const auto plan = Assets::Find(name, typeid(Template)).As<Template>();
    if (!plan) throw Error("no loaded bundle has a template called {}", name);
    if (const auto panel = FindPanel(name)) {
        if (!KUISingleton::Instance().OpenPopupNormal(*panel)) throw Error("the panel {} does not open", name);
    } else {
        plan->Instantiate(KTool::GetUIParent());
    }
    StepFrame();
}

void Driver::ThrowLoggedError() {
    const std::lock_guard lock(errorMutex);
    if (const auto error = std::exchange(firstError, std::nullopt)) throw Error("an error was logged: {}", *error);
}

int Driver::CountFrames(float seconds) {
    if (seconds < 0 || seconds > kLongestStep) throw Error("a time is from 0 to {} seconds", kLongestStep);
    // At 30 frames a second, 0.5 seconds gives 15 frames, while 0.01 rounds to 0 and is raised to
    // 1. The limit above keeps the count within an int: a day at 60 frames a second is 5184000.
    return std::max(static_cast<int>(std::lround(seconds * static_cast<float>(Time::GetTargetFrameRate()))), 1);
}

void Driver::NoteError(LogLevel level, std::string_view message) {
    const std::lock_guard lock(errorMutex);
    if (level == LogLevel::Error && !firstError) firstError = message;
}

void Driver::LoadEveryBundle() {
    std::vector<std::string> names{kGalleryBundle};
    for (const eABType type : EnumValues<eABType>()) {
        if (type != eABType::None) names.push_back(KResourceMng::TranAbToStr(type));
    }
    // Shared, because the callbacks hold it by value and may still run after the wait below has
    // given up and thrown.
    const auto loaded = std::make_shared<bool>(false);
    KNormalAssetMng::Instance().Init(Unowned([names, loaded] {
        KNormalAssetMng::Instance().LoadAssetBundles(names, {}, Unowned([loaded] { *loaded = true; }));
    }));
    if (!StepUntil([&] { return *loaded; }, kLongestLoad)) throw Error("the bundles do not load");
}

void Driver::LogInUnseen() {
    bool loaded = false;
    TplTool::Instance().StartLoading(nullptr, Unowned([&] { loaded = true; }));
    if (!StepUntil([&] { return loaded; }, kLongestLoad)) throw Error("the tables do not load");

    KNetMng& net = KNetMng::Instance();
    Shared<JsonPlayerModel> player;
    // A player with an empty name does not count, so the wait goes on until a login answer brings
    // a named one.
    const auto hasRole = [&] { return player && !player->Name.empty(); };
    const KNetMng::Handler noteLogin =
        Unowned([&](const Json& body) { player = body.Get<Shared<JsonPlayerModel>>("Player"); });
    net.OpEvent(KNetName::CallBack::LoginRes, noteLogin, false);
    net.ConnectInfo(server::kHost, server->GetPort(), Unowned([&](bool) {
                        // The second request does not wait for the first answer. Login goes ahead,
                        // so that the role is created for that account.
                        net.RequireInfo(
                            KNetName::Require::LoginReq,
                            Json::Object({{"Account", DriverAccount::kName}, {"Pwd", DriverAccount::kPassword}}),
                            false);
                        net.RequireInfo(KNetName::Require::CreatePlayReq,
                                        Json::Object({{"Name", DriverAccount::kRoleName}}), false);
                    }));
    if (!StepUntil(hasRole, kLongestLoad)) throw Error("the server makes no account");
    net.RemoveEvent(KNetName::CallBack::LoginRes, noteLogin);
    KGameSetupSingleton::Instance().SetPlayer(player->Id);
    GamePlayerMng::Instance().Init(player);
}

void Driver::SetClocks() {
    if (!clockStart) return;
    const auto milliseconds = static_cast<std::int64_t>(Time::UnscaledNow() * 1000.0);
    // Whole seconds: with a start of 1000 and 2.75 seconds of simulated time, milliseconds is
    // 2750, the server time 1002 and the tick count 2750.
    serverTime = *clockStart + milliseconds / 1000;
    Clock::SetNow(serverTime);
    Clock::SetTickCount(static_cast<int>(milliseconds));
}

void Driver::AwaitNetwork() {
    Http::WaitUntilIdle();
    if (carrier) return carrier();
    // Measured in real time, because simulated time stands still during this wait.
    const auto deadline = std::chrono::steady_clock::now() + kLongestAnswer;
    while (!IsGameConnectionIdle()) {
        if (std::chrono::steady_clock::now() > deadline) throw Error("the server does not answer");
        std::this_thread::sleep_for(kNetworkPoll);
    }
}

bool Driver::IsGameConnectionIdle() {
    const TcpTraffic traffic = KNetMng::Instance().GetTraffic();
    // Of the states other than Open, only Ended lets the frame go on; the rest keep it waiting. An
    // open connection is idle once the running server is even with the client's traffic.
    if (traffic.state != TcpTraffic::State::Open) return traffic.state == TcpTraffic::State::Ended;
    return server->IsRunning() && (*server)->IsEvenWith(traffic);
}

}  // namespace selvarn
