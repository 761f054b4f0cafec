/*
 * Asks the server for the player's finds and fills a recycling list with the answer. Enter and
 * AccountReplaced send the same request, whose answer reaches CallBackRecord through the listener
 * from Init.
 */
#include "client/store/draw/SeeDropRecordUICtr.h"

#include "client/net/KNetMng.h"
#include "client/store/draw/DropRecordInfoDisplay.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr int kPooledCells = 5;

}  // namespace

SELVARN_COMPONENT(SeeDropRecordUICtr);

void SeeDropRecordUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    loop->cellSource.SetInfo(eABType::DrawPrefab, "DropRecordInfoDisplay", kPooledCells);
    Hear(KNetName::CallBack::GetDrawHeroStatRes, {this, &SeeDropRecordUICtr::CallBackRecord});
}

void SeeDropRecordUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    AskForRecord();
}

void SeeDropRecordUICtr::AccountReplaced() { AskForRecord(); }

void SeeDropRecordUICtr::AskForRecord() {
    KNetMng::Instance().RequireInfo(KNetName::Require::GetDrawHeroStatReq, {}, true);
}

void SeeDropRecordUICtr::CallBackRecord(const Json& body) {
    // A null record leaves the list and the notice as they were, whereas an empty array turns the
    // notice on.
    if (body["DrawHero"].IsNull()) return;
    const auto rows = body.Get<DropRecordInfoDisplay::Rows>("DrawHero");
    texNone->SetActive(rows.empty());
    // The whole table travels as a single argument, which DropRecordInfoDisplay reads back from
    // args.at(0).
    loop->Fill(rows.size(), {rows});
}

}  // namespace selvarn
