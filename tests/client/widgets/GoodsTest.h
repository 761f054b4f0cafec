/*
 * Builds the common ground of the goods tests: the game scene, a loaded account and short makers
 * for the records of goods, maps and equipment. A derived fixture creates its widgets with Make,
 * drives them and reads notes, to which callbacks from Note add their marks. The account is loaded
 * after the base is constructed and before the members of a derived fixture, which may therefore
 * rely on it.
 */
#pragma once

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {

/// The game scene with the sample tables and a small account, for the widgets that show goods.
class GoodsTest : public PanelTest {
protected:
    // Goods ids of the sample tables.
    static constexpr int kPotion = 12;
    static constexpr int kDrawing = 301;
    static constexpr int kHerb = 1001;
    static constexpr int kSouls = 4001;
    static constexpr int kHero = 5001;
    static constexpr int kFragments = 10101;
    static constexpr int kCard = 20101;
    static constexpr int kRobotPiece = 31005;
    static constexpr int kSkin = 40001;

    explicit GoodsTest(const EngineOptions& options = {}) : PanelTest(eSceneType::Game, options) {}

    static Shared<JsonItemModel> Item(int goodsId, int count = 1) { return MakeShared<JsonItemModel>(goodsId, count); }

    static Shared<JsonMapModel> Map(eFiveQuationType quality, int star, int secondsLeft = 0) {
        const auto map = MakeShared<JsonMapModel>(101, 1);
        map->Quality = quality;
        map->Star = star;
        // Fixed, so that what is derived from it stays the same between runs. The daily dreamland
        // test depends on this very number to compare descriptions.
        map->Seed = 7;
        // With the default of zero the time is already up, so such a map has nothing to count
        // down.
        map->Time = KApp::GetNowTimeLong() + secondsLeft;
        return map;
    }

    static Shared<EquipModel> Piece(const TplSuit& suit, int level) {
        // The slot is looked up in the same set as the id, so the two agree. The set must hold at
        // least one id, since front is taken without a check.
        const int itemId = suit.GetAllId().front();
        const auto piece = MakeShared<EquipModel>(TplItem::GetTpl(itemId));
        piece->SetSuitTpl(suit.id).SetPropsTpl(suit.GetSlot(itemId)).SetStarLevel(level);
        return piece;
    }

    template <class T>
    static Ref<T> Make(eABType bundle, const std::string& name) {
        // The component is fetched, not added, so the prefab has to carry it already.
        return KLoad::LoadGo(bundle, name)->Instantiate(KTool::GetUIParent())->GetComponent<T>();
    }

    /// Until a popup has arrived.
    void Settle() { StepSeconds(0.5f); }

    Action<> Note(std::string mark) {
        // Appending makes "abc" prove the order of three callbacks and that each ran once. The
        // mark is copied, as the callback outlives this call.
        return Unowned([this, mark] { notes += mark; });
    }

    // Tests also count on what is absent here: hero 30 and weapon 2 are not owned.
    GamePlayerMng& player = LoadPlayer(R"({
        "Heroes": {"1": {"Tid": 1, "Star": 2}},
        "Items": {"40001": {"Tid": 40001, "Num": 1}},
        "Weapons": {"1": {"Tid": 1, "Star": 3, "Durability": 8}},
        "Equips": {"SlotList": {"42": {"EquipId": 5}}},
        "SpecialShopInfo": [0, 0, 2, 0]})");
    std::string notes;
};

}  // namespace selvarn
