/*
 * Fills a grid with the heroes' portraits and asks the server to make the tapped one the player's
 * icon. Every entry starts a routine that reuses the items made earlier, creates those still
 * lacking and fills them one after another. The tapped id waits in wantId until the server agrees,
 * because CallBack reads only the result from the answer and takes the id from there.
 */
#include "client/services/settings/SettingChangeIconUICtr.h"

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/services/settings/ChangeIconItem.h"
#include "engine/base/Strings.h"
#include "engine/bundle/Template.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kPerRow = 4;
// IeAnim multiplies by this before it divides by kPerRow, so the height covers all rows and can be
// a little more: 9 portraits give 12 * 135 / 4 = 405, exactly three rows, and 10 give 438.
constexpr int kRowHeight = 135;

}  // namespace

SELVARN_COMPONENT(SettingChangeIconUICtr);

OrderedMap<int, Shared<Sprite>> SettingChangeIconUICtr::GetHeroFangIcons() {
    OrderedMap<int, Shared<Sprite>> portraits;
    for (const Shared<Sprite>& sprite : KLoad::LoadSprites(eABType::DreamAndGameSpriteHeroFang)) {
        // A sprite named "105" is stored under 105, and one whose name is no number is left out.
        // If two have the same number, the later one stays.
        if (const auto heroId = ParseInt(sprite->GetName())) portraits[*heroId] = sprite;
    }
    return portraits;
}

void SettingChangeIconUICtr::Init() {
    KUIPanel::Init();
    itemPrefab = KLoad::LoadGo(eABType::GamePrefab, "ChangeIconItem");
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    Hear(KNetName::CallBack::SetHeadIdRes, {this, &SettingChangeIconUICtr::CallBack});
}

void SettingChangeIconUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // A routine left from the entry before would otherwise go on filling the same items beside the
    // new one.
    cor.Stop();
    cor = StartRoutine(IeAnim());
}

Routine SettingChangeIconUICtr::IeAnim() {
    co_await NextFrame();
    const OrderedMap<int, Shared<Sprite>> portraits = GetHeroFangIcons();
    const int count = static_cast<int>(portraits.size());
    while (std::ssize(listInfo) < count) {
        listInfo.push_back(itemPrefab->Instantiate(traParent)->GetComponent<ChangeIconItem>());
        listInfo.back()->Init({this, &SettingChangeIconUICtr::BtnSelectHeroIcon});
        listInfo.back()->Hide();
    }
    // These are left from a longer list. Items below the count keep their last portrait until
    // their turn comes in the loop below.
    for (int i = count; i < std::ssize(listInfo); ++i) listInfo[i]->Hide();
    // Before the portraits, so that the list can be scrolled while they appear.
    traParent->SetHeight(static_cast<float>((count + kPerRow - 1) * kRowHeight / kPerRow));

    std::size_t next = 0;
    for (const auto& [heroId, portrait] : portraits) {
        co_await NextFrame();
        listInfo[next++]->Show(heroId, portrait);
    }
}

void SettingChangeIconUICtr::BtnSelectHeroIcon(int heroId) {
    // A tap on the portrait already in use sends nothing and leaves the panel open.
    if (heroId == GamePlayerMng::Instance().model->HeadId) return;
    wantId = heroId;
    KNetMng::Instance().RequireInfo(KNetName::Require::SetHeadIdReq, Json::Object({{"HeadId", heroId}}), true);
}

void SettingChangeIconUICtr::CallBack(const Json& body) {
    // A missing result reads as 0 and so counts as a refusal: HeadId stays as it was and the panel
    // remains open.
    if (body.GetOr("Result", 0) != 1) return;
    GamePlayerMng::Instance().model->HeadId = wantId;
    CloseNow();
}

}  // namespace selvarn
