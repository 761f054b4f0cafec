/*
 * Brings up a client inside a test and fills it with tables and an account. `Restart` builds the
 * application, `LoadTables` runs the asynchronous loading to its end by stepping frames, and the
 * row and player helpers call `LoadTables` first, so a test may use them in any order. Both forms
 * of `LoadPlayer` end in the same place: the account becomes JSON text and is read into the
 * client's own model.
 */
#include "tests/client/support/ClientTest.h"

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/core/KApp.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/TplTool.h"
#include "engine/json/Json.h"
#include "engine/platform/Files.h"
#include "server/Request.h"
#include "server/ServerOptions.h"
#include "server/content/Content.h"
#include "server/rules/NewPlayer.h"
#include "server/storage/Database.h"

namespace selvarn {

ClientTest::ClientTest(const EngineOptions& options) : EngineTest(options) { Restart(); }

void ClientTest::Restart() {
    // `emplace` destroys the running application before it constructs the next one, so two never
    // exist side by side.
    application.emplace(AppSettings::Load(AppSettings::GetShippedPath()));
    application->BuildMainScene();
    KGameSetupSingleton::Instance().Init();
}

void ClientTest::LoadTables() {
    const std::vector bundles = {KResourceMng::TranAbToStr(eABType::UnlessLoginTpl),
                                 KResourceMng::TranAbToStr(eABType::UnlessLoginTpl_TW)};
    bool done = false;
    const Action<> finish = Unowned([&done] { done = true; });
    // Resets the flag as it leaves, so that the one callback serves all three stages. The stages
    // run strictly in turn: the asset manager, then the bundles, then the tables read from them. A
    // stage that does not call back keeps this loop stepping.
    const auto awaitFinish = [&] {
        while (!std::exchange(done, false)) StepFrames();
    };
    KNormalAssetMng::Instance().Init(finish);
    awaitFinish();
    KNormalAssetMng::Instance().LoadAssetBundles(
        bundles, [](float) {}, finish);
    awaitFinish();
    TplTool::Instance().StartLoading(nullptr, finish);
    awaitFinish();
}

void ClientTest::SetRows(eTplType type, std::string_view rows) {
    LoadTables();
    TplTool::Instance().GetTplList(type)->ReadText(std::string(rows));
}

void ClientTest::AddRows(eTplType type, std::string_view rows) {
    LoadTables();
    const Shared<ITplList> table = TplTool::Instance().GetTplList(type);
    ITplList::Rows all = table->GetDatas();
    for (const auto& row : table->ParseRows(rows)) {
        // Looks for the row in the table as it stood before the call, so the given rows need
        // distinct ids. With rows 4 and 5 in the table, adding 5 and 9 gives 4, the new 5, and 9.
        const auto same = std::ranges::find(all, table->GetData(row->id));
        (same == all.end() ? all.emplace_back() : *same) = row;
    }
    table->SetDatas(std::move(all));
}

GamePlayerMng& ClientTest::LoadPlayer() {
    const server::ServerOptions options;
    const server::Content content(server::Content::GetBuiltFolder());
    // Declared before the database, and so destroyed after it: the file is closed by the time its
    // folder is removed.
    const TemporaryFolder folder;
    server::Database database(folder.GetPath() / "accounts.db");
    server::Accounts accounts(database);
    std::vector<server::Outcome> pushes;
    server::Player player =
        server::MakeNewPlayer({options, content.tables, content.start, content.rivals, content.draw, content.events,
                               database, accounts, options.drawSecret, KApp::GetNowTimeLong(), pushes},
                              1, "tester");
    player.Name = "少侠";
    return LoadPlayer(ToJsonText(player));
}

GamePlayerMng& ClientTest::LoadPlayer(std::string_view members) {
    LoadTables();
    Json record = Json::Parse(members);
    // Fills in the guide where it is missing, so a test can still pass a "Guide" of its own to be
    // in the middle of the tutorial.
    if (!record.Has("Guide")) record.Set("Guide", R"({"curProgress": 4, "dicGuideInfo": {"Tutorial": true}})");
    GamePlayerMng::Instance().Init(record.As<Shared<JsonPlayerModel>>());
    return GamePlayerMng::Instance();
}

}  // namespace selvarn
