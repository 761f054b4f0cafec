// Follows every reference of the sample tables. A new column that names something needs one line below.

#include "client/net/records/JsonMapModel.h"
#include "client/tables/CardEnums.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/EffectEnums.h"
#include "client/tables/TplTool.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/tables/robot/RobotRows.h"
#include "tests/client/support/ClientTest.h"
#include "tests/client/tables/References.h"

namespace selvarn::references {
namespace {

using enum eTplType;
using AB = eABType;
using References = std::vector<Reference>;
using testing::ElementsAre;

// The open upper end for Where, which wants both bounds: rows that get a higher id later are still
// followed.
constexpr int kLastId = std::numeric_limits<int>::max();

// The condition looks at the type while the picked cell is the one that the line names, here the
// id. Where without an upper bound matches that one number exactly, and its pick stays Each.
Pick OfKind(eGoodType kind) { return Where("type", ToInt(kind)); }

// For rows that hold their model themselves. FigureOf and SoundOf call it with the row to learn
// which bundle to search.
std::string OwnModel(const Json& hero) { return hero.Get<std::string>("model"); }

// A skin's figure lies in the bundle of the hero who wears it, so the bundle's name comes from the
// hero's row and not from the skin's own model. This reads the loaded hero table, and heroId must
// name a hero there because the result is dereferenced at once.
std::string WearersModel(const Json& skin) { return TplHero::GetTpl(skin.Get<int>("heroId"))->model; }

// Many items stand for a row of another table, with a fixed number added to that row's id. Row
// adds its offset to the value, so the negative offsets lead back from the item to the row: with
// -N, item N + 5 is in order if the table has a row 5.
References OfItems() {
    const Target icon = SpriteIn(AB::UnlessLoginSpriteItem);
    // A row is checked by every line whose condition it meets, so one id can have to name several
    // things. Items 7 to 9 need sprites with both suffixes, which are "7_1" and "7_2" for item 7.
    // In the formulas Firsts keeps the count of [goods id, count] from being looked up as goods,
    // and the type columns say whether the cell holds goods at all.
    return {
        {Item, "id", icon, Where("type", ToInt(eGoodType::Coin), ToInt(eGoodType::DreamItem))},
        {Item, "id", icon, Where("type", ToInt(eGoodType::TreasureMap), ToInt(eGoodType::TiaoZhanLing))},
        {Item, "id", SpriteIn(AB::UnlessLoginSpriteItem, "", "_1"), Where("id", 7, 9)},
        {Item, "id", SpriteIn(AB::UnlessLoginSpriteItem, "", "_2"), Where("id", 7, 9)},
        {Item, "id", Row(Weapon, -TplWeapon::WeaponItemAdd), OfKind(eGoodType::WeaponItem)},
        {Item, "id", Row(HeroInfo, -TplHero::HeroItemAdd), OfKind(eGoodType::HeroItem)},
        {Item, "id", Row(HeroInfo, -TplHero::HeroAdd), OfKind(eGoodType::Hero)},
        {Item, "id", Row(CardInfo, -TplCard::CardItemAdd), OfKind(eGoodType::CardItem)},
        {Item, "id", Row(Dreamland, -JsonMapModel::MapAdd), OfKind(eGoodType::TreasureMap)},
        {Item, "id", Row(RobotEquip, -TplRobotEquip::ItemAdd), OfKind(eGoodType::RobotEquip)},
        {Item, "id", RowBy(HeroSkin, "itemId"), OfKind(eGoodType::HeroSkin)},
        {Formula, "product", Goods(), Where("productType", 1, Firsts)},
        {Formula, "material1", Goods(), Where("materialType1", 1, Firsts)},
        {Formula, "material2", Goods(), Where("materialType2", 1, Firsts)},
        {Formula, "material3", Goods(), Where("materialType2_1", 1, Firsts)},
    };
}

// Some links are followed from both ends: here each dreamland must have its map among the items,
// and OfItems leads from a treasure map back to its dreamland. A row that is missing on either
// side is thus reported.
References OfDreamlands() {
    // Four lines share these columns, since the kind in each [kind, value] pair decides which
    // table the value belongs to. PairsOfKind leaves the pairs of other kinds to the other lines,
    // and a kind without a line is not followed.
    const std::string results = "result1 result2 result3";
    // Ranges fills in what lies between the ends: [[3,5]] asks for 3, 4 and 5, where Each would
    // ask for 3 and 5 only. The value of a DreamlandEvent changes its meaning with the type. Types
    // 1 and 9 both name an Npc but need two lines, because a Where covers one unbroken range.
    return {
        {Dreamland, "id", Row(Item, JsonMapModel::MapAdd)},
        {Dreamland, "id", Row(Item, TplItem::tiaozhanlin)},
        {Dreamland, "suits", Row(Suit)},
        {Dreamland, "heroes bosses", Row(Npc)},
        {Dreamland, "randHeroes minions", Row(Npc), Ranges},
        {Dreamland, "weapon", Row(Weapon)},
        {DreamlandProgress, "dreamlandId", Row(Dreamland)},
        {DreamlandProgress, "floor", Row(Floor)},
        {DreamlandProgress, "reward", Goods(), Firsts},
        {DreamlandEvent, "dreamland", Row(Dreamland)},
        {DreamlandEvent, "value", Row(Npc), Where("type", 1)},
        {DreamlandEvent, "value", Row(HeroInfo), Where("type", 4)},
        {DreamlandEvent, "value", Row(CardInfo), Where("type", 5, 6)},
        {DreamlandEvent, "value", Row(Npc), Where("type", 9)},
        {DreamlandEvent, "value", Row(MapEvent), Where("type", 14)},
        {DreamlandReward, "dreamland", Row(Dreamland)},
        {DreamlandReward, "reward", Goods(), Firsts},
        {Floor, "level1 level2 level3 bossLevel", Row(Drop)},
        {Suit, "slot1 slot2 slot3 slot4 slot5", Row(Item)},
        {Suit, "dreamland", Row(Dreamland)},
        {MapAffix, "dreamland", Row(Dreamland)},
        {MapEvent, results, Row(Item), PairsOfKind(ToInt(eMapEventEffectType::AddEquip))},
        {MapEvent, results, Row(CardInfo), PairsOfKind(ToInt(eMapEventEffectType::ConCard))},
        {MapEvent, results, Row(GeneralCard), PairsOfKind(ToInt(eMapEventEffectType::BattlingStartPlayCard))},
        {MapEvent, results, Row(MapEvent), PairsOfKind(ToInt(eMapEventEffectType::OtherEvent))},
        {Npc, "heroId", Row(HeroInfo)},
        {Npc, "type", Row(NpcProps)},
        {Npc, "partAction", Row(CardInfo)},
        {Npc, "featureCard1 featureCard2", Row(GeneralCard)},
        {Npc, "deck1 deck2", Row(CardInfo), Deck},
        {Npc, "events hiddenEvent", Row(MapEvent)},
        {Npc, "hiddenCard", Goods()},
    };
}

// A card's type decides which table holds the rest of it, under the same id. The summon, formation
// and counter tables are also followed back to CardInfo, but GeneralCard is not, so a row there
// may stand without a CardInfo row.
References OfCards() {
    // Both bounds of Where count as inside, so the 1 is taken off to leave out xianjinMinId
    // itself.
    const Pick playerCards = Where("id", 1, TplCard::xianjinMinId - 1);
    // Here the bound itself is included: the card with the id AICardMinId is asked for a picture
    // too.
    const Pick withOwnPicture = Where("id", 1, TplCard::AICardMinId);
    // A vari is a reference only if the variType with the same number says CardId or BuffId; for
    // other types it is not looked up. As a Where tests one column, vari1, vari2 and vari3 cannot
    // share a line. Bars splits a genre text, so "1|3" must find the genres 1 and 3, and genre 3
    // in turn needs the sprite "icon_genre_3".
    return {
        {CardInfo, "id", Row(GeneralCard), Where("type", ToInt(eCardType::WaiGong), ToInt(eCardType::NeiGong))},
        {CardInfo, "id", Row(FormationCard), Where("type", ToInt(eCardType::ZhenFa))},
        {CardInfo, "id", Row(CounterCard), Where("type", ToInt(eCardType::FanZhi))},
        {CardInfo, "id", Row(SummonCard), Where("type", ToInt(eCardType::ZhaoHuan))},
        {CardInfo, "id", Row(GeneralCard), Where("type", ToInt(eCardType::XianJin))},
        {CardInfo, "id", Row(Item, TplCard::CardItemAdd), playerCards},
        {CardInfo, "id", SpriteIn(AB::DreamAndGameCard), withOwnPicture},
        {CardInfo, "genre", Row(Genre), Bars},
        {GeneralCard, "vari1", Row(CardInfo), Where("variType1", ToInt(eVariType::CardId))},
        {GeneralCard, "vari2", Row(CardInfo), Where("variType2", ToInt(eVariType::CardId))},
        {GeneralCard, "vari3", Row(CardInfo), Where("variType3", ToInt(eVariType::CardId))},
        {GeneralCard, "vari1", Row(Buff), Where("variType1", ToInt(eVariType::BuffId))},
        {GeneralCard, "vari2", Row(Buff), Where("variType2", ToInt(eVariType::BuffId))},
        {GeneralCard, "vari3", Row(Buff), Where("variType3", ToInt(eVariType::BuffId))},
        {SummonCard, "id", Row(CardInfo)},
        {SummonCard, "id", Row(HeroInfo)},
        {SummonCard, "vari", Row(CardInfo), Where("variType", ToInt(eVariType::CardId))},
        {SummonCard, "vari", Row(Buff), Where("variType", ToInt(eVariType::BuffId))},
        {FormationCard, "id", Row(CardInfo)},
        {FormationCard, "vari", Row(CardInfo), Where("variType", ToInt(eVariType::CardId))},
        {FormationCard, "vari", Row(Buff), Where("variType", ToInt(eVariType::BuffId))},
        {CounterCard, "id", Row(CardInfo)},
        {Genre, "id", SpriteIn(AB::DreamAndGameSpriteCommon, "icon_genre_")},
        {OriginDeck, "deck", Row(CardInfo)},
        {Skill, "cardId", Row(GeneralCard)},
        {Skill, "id", SpriteIn(AB::DreamAndGameSpriteCommon, "skill-")},
    };
}

References OfHeroes() {
    // Only these heroes must have both of their items. Rows with an id above maxHeroId pass
    // without them.
    const Pick collectable = Where("id", 1, TplHero::maxHeroId);
    std::string points = "lastPoint";
    // The columns of a Reference are parted by blanks, hence the blank before each name. The
    // argument is used twice, so point 1 adds " ren1 du1", and after point 10 the text names 21
    // columns with lastPoint.
    for (int point = 1; point <= 10; ++point) points += fmt::format(" ren{0} du{0}", point);
    // Each leaves out 0, so a hero with 0 in a column such as merConsume or skill refers to
    // nothing and passes. For the same reason MeridianProps is asked for only from merConsume 1
    // upwards. The itemId of a skin serves twice, as the id of an item and as the name of a
    // sprite.
    return {
        {HeroInfo, "model", FigureOf(OwnModel)},
        {HeroInfo, "skillEffect", SoundOf(OwnModel)},
        {HeroInfo, "bullet1 bullet2", SpriteIn(AB::DreamAndGameSpriteBullet)},
        {HeroInfo, "id", SpriteIn(AB::DreamAndGameSpriteHeroFang)},
        {HeroInfo, "id", SpriteIn(AB::UnlessLoginSpriteHeroYuan)},
        {HeroInfo, "id", Row(Item, TplHero::HeroItemAdd), collectable},
        {HeroInfo, "id", Row(Item, TplHero::HeroAdd), collectable},
        {HeroInfo, "card", Row(CardInfo)},
        {HeroInfo, "skill", Row(Skill)},
        {HeroInfo, "talent", Row(Talent)},
        {HeroInfo, "story", Row(Stroy)},
        {HeroInfo, "merConsume", Row(MeridianConsume)},
        {HeroInfo, "id", Row(MeridianProps), Where("merConsume", 1, kLastId)},
        {HeroInfo, "robotSkill", Row(RobotSkill)},
        {MeridianConsume, points, Goods(), Firsts},
        {Stroy, "reward", Goods(), Firsts},
        {HeroSkin, "heroId", Row(HeroInfo)},
        {HeroSkin, "model", FigureOf(WearersModel)},
        {HeroSkin, "itemId", Row(Item)},
        {HeroSkin, "itemId", SpriteIn(AB::DreamAndGameSpriteHeroFang)},
        {Weapon, "id", Row(Item, TplWeapon::WeaponItemAdd)},
        {Weapon, "id", SpriteIn(AB::DreamAndGameSpriteWeapon)},
        {Weapon, "ore", Row(Item)},
    };
}

References OfStoreAndRobots() {
    // StoreSkin names a skin by its itemId, not by the id of its row, so RowBy searches that
    // column. The three Achieve lines together ask for sprites such as "achieve20" for the ids 1
    // to 16, 20 and 22 upwards; 17, 18, 19 and 21 are left out on purpose by the gaps between
    // them.
    return {
        {GiftPack, "items", Goods(), Firsts},
        {StoreSpecial, "icon", SpriteIn(AB::UnlessLoginSpriteItem)},
        {StoreSpecial, "items", Goods(), Firsts},
        {StoreSkin, "itemId", RowBy(HeroSkin, "itemId")},
        {StoreSkin, "heroId", Row(HeroInfo)},
        {Vip, "gift", Goods(), Firsts},
        {AchieveAward, "awards", Goods(), Firsts},
        {SevenDay, "reward1 reward2", Goods(), Firsts},
        {Achieve, "id", SpriteIn(AB::GameSprite, "achieve"), Where("id", 1, 16)},
        {Achieve, "id", SpriteIn(AB::GameSprite, "achieve"), Where("id", 20)},
        {Achieve, "id", SpriteIn(AB::GameSprite, "achieve"), Where("id", 22, kLastId)},
        {RobotProp, "id", Row(Item, TplRobotProp::itemAdd), Where("id", 1, 3)},
        {RobotEquip, "id", Row(Item, TplRobotEquip::ItemAdd)},
        {RobotEquip, "level", Row(RobotEquipBreakup)},
        {RobotShop, "shop1 shop2", Goods(), Firsts},
        {RobotSkill, "id", SpriteIn(AB::RobotAndGameSpriteSkill)},
        {RobotBuff, "id", SpriteIn(AB::RobotSpriteBuff)},
    };
}

/// After a login the line goes on with the step after that one. Where there is none, it rests as it did before.
Target StepOrTheOneBefore() {
    // The description completes the message after "is no". With the value 5, row 5 or row 6 is
    // enough; the value dangles only if both are missing.
    return {"step of tpl_tutorial, and none follows it", [](const Json& value, const Json&) {
                // Row judges by the value alone, so an empty row will do for the second argument.
                return Row(Tutorial).exists(value, {}) || Row(Tutorial, 1).exists(value, {});
            }};
}

References OfTutorial() {
    References references = {
        {Dialog, "result1 result2 result3", Row(Dialog)},
        {Tutorial, "keyId", StepOrTheOneBefore()},
        {Tutorial_Event, "dreamland", Row(Dreamland)},
        {Tutorial_Event, "heroId", Row(HeroInfo)},
        {Tutorial_Event, "npcId", Row(Npc)},
        {Tutorial_Event, "card npcCard", Row(GeneralCard)},
        {Tutorial_Event, "deck npcDeck", Row(CardInfo), Deck},
        {Tutorial_Event, "rewards", Goods(), Firsts},
    };
    // Going through the table types spares a line for each guide: a new one is followed as soon as
    // its name begins with "Tutorial". The prefix also fits Tutorial and Tutorial_Event, which is
    // why no line above mentions their dialogId.
    for (const eTplType guide : TplTool::GetTplTypes()) {
        if (EnumName(guide).starts_with("Tutorial")) references.push_back({guide, "dialogId", Row(Dialog)});
    }
    return references;
}

class SampleReferencesTest : public ClientTest {
protected:
    // FindDangling and WearersModel look things up in the loaded tables, so loading has to come
    // before any test body runs.
    SampleReferencesTest() { LoadTables(); }

    // ADD_FAILURE does not stop the test, so one run lists all the dangling values of a group. The
    // rows come from the table's own JSON, where the columns still have the names that the
    // references use.
    void Follow(const References& references) {
        for (const Reference& reference : references) {
            // The JSON is gone once the range has been built. The lines can outlive it because
            // they are strings of their own.
            for (const std::string& line : FindDangling(reference, ReadTable(reference.table))) ADD_FAILURE() << line;
        }
    }
};

TEST_F(SampleReferencesTest, Items) { Follow(OfItems()); }
TEST_F(SampleReferencesTest, Dreamlands) { Follow(OfDreamlands()); }
TEST_F(SampleReferencesTest, Cards) { Follow(OfCards()); }
TEST_F(SampleReferencesTest, Heroes) { Follow(OfHeroes()); }
TEST_F(SampleReferencesTest, StoreAndRobots) { Follow(OfStoreAndRobots()); }
TEST_F(SampleReferencesTest, Tutorial) { Follow(OfTutorial()); }

// Handmade rows show that a broken reference is really found, which the tests above cannot show
// while the tables are in order.
TEST_F(SampleReferencesTest, ADanglingRowIsNamed) {
    // The last element of a deck list is its repeat count. So deck1 yields 5001, 5003, 5002 and
    // 99999, but neither 1-2 nor 3, and deck2 yields 5001 alone, because 88888 is a count. Only
    // 99999 may be reported, which takes 5001 to 5003 to be rows of the sample cards.
    const Json rows =
        Json::Parse(R"([{"id": 7, "deck1": "[[5001,5003,1-2],(5002|99999),3]", "deck2": "[5001,88888]"}])");
    EXPECT_THAT(FindDangling({Npc, "deck1 deck2", Row(CardInfo), Deck}, rows),
                ElementsAre("tpl_npc row 7, deck1: 99999 is no row of tpl_card"));

    // Row 1 has no skin cell, and a missing cell must yield no complaint.
    const Json heroes = Json::Parse(R"([{"id": 1, "model": "tinglan"}, {"id": 999, "model": "tinglan", "skin": "x"}])");
    EXPECT_THAT(FindDangling({HeroInfo, "id", SpriteIn(AB::UnlessLoginSpriteHeroYuan)}, heroes),
                ElementsAre("tpl_hero row 999, id: 999 is no sprite * in UnlessLoginSpriteHeroYuan"));
    // Both models name a real figure, so only the skin is left to report. A text stands in quotes
    // in the message, a number does not.
    EXPECT_THAT(FindDangling({HeroInfo, "model skin", FigureOf(OwnModel)}, heroes),
                ElementsAre(R"(tpl_hero row 999, skin: "x" is no figure)"));
}

}  // namespace
}  // namespace selvarn::references
