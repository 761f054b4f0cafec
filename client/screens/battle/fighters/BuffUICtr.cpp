/*
 * Lays out one side's statuses as a row of entries and plays the arrival of a new one. Init loads
 * the entry template, so it has to run before the first layout. SetInfo stores the side; each
 * layout then asks DreamBuff for the statuses and places the entries afresh. AddBuffInfo lays the
 * row out first, because the spark needs the place of the new entry.
 */
#include "client/screens/battle/fighters/BuffUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/pools/KParticle.h"
#include "client/assets/pools/KPoolName.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/Buff.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/screens/battle/fighters/BuffItemUICtr.h"
#include "client/screens/battle/fighters/DreamBuff.h"
#include "client/ui/KeepWidgets.h"
#include "client/ui/messages/KHudTextMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr Vec2 kNameOffset{0, 50};
constexpr float kBurstSeconds = 1;

}  // namespace

SELVARN_COMPONENT(BuffUICtr);

void BuffUICtr::Init() { itemTemplate = KLoad::LoadGo(eABType::DreamPrefab, "BuffItem"); }

void BuffUICtr::SetInfo(const Ref<BattleActorCtr>& side) {
    ctr = side;
    UpdateBuffInfo();
}

int BuffUICtr::UpdateBuffInfo() {
    const std::vector<Shared<Buff>> buffs =
        ctr ? DreamBuff::GetBuffAddSpecial(*ctr, true) : std::vector<Shared<Buff>>{};
    KeepWidgets(listItem, buffs.size(), itemTemplate, GetNode(), normalLength);
    // The list may be longer than the statuses. The surplus is cleared before the early return, so
    // a side without statuses leaves no old entry behind.
    for (std::size_t i = buffs.size(); i < listItem.size(); ++i) listItem[i]->Clear();
    if (buffs.empty()) return 0;

    const bool rightwards = ctr->IsUser();
    // The pen is the next entry's left edge for the player and its right edge for the enemy.
    // Widths of 30 and 40 give x = -115 and -85 for the player, but 140 and 100 for the enemy.
    float pen = rightwards ? leftStartPos : rightStartPos;
    for (std::size_t i = 0; i < buffs.size(); ++i) {
        listItem[i]->SetBuffInfo(buffs[i]);
        const float width = listItem[i]->GetWidth();
        listItem[i]->GetNode()->SetLocalPosition({rightwards ? pen : pen - width, 0});
        pen += rightwards ? width : -width;
    }
    return static_cast<int>(buffs.size());
}

void BuffUICtr::AddBuffInfo(const Shared<Buff>& buff) {
    const int count = UpdateBuffInfo();
    // A count above 0 also proves that `ctr` is set, which the next line relies on.
    if (count == 0) return;
    const Ref<KSkelPeopleCtr> figure = ctr->Figures().GetFirstOne();
    if (!figure) return;
    buff->FloatName(figure->GetNode(), kNameOffset);

    // One that has merged into another has no entry of its own.
    const Ref<BuffItemUICtr> entry = buff->uiCtr ? buff->uiCtr.As<BuffItemUICtr>() : listItem[count - 1];
    const bool harmful = buff->IsDebuff();
    const auto arrive = [entry, harmful](const Value&) {
        entry->UpdateUI();
        // The status, or the battle, may have ended during the flight.
        if (!entry->GetNode()->IsActiveInHierarchy()) return;
        KParticle::SpawnParticle(harmful ? KPoolName::particle_debuff2 : KPoolName::particle_buff2, entry->GetNode(),
                                 kBurstSeconds);
    };
    KParticle::SpawnParticle(harmful ? KPoolName::particle_debuff1 : KPoolName::particle_buff1, figure->GetMiddlePos(),
                             entry->GetNode()->GetWorldPosition(), {}, {entry, arrive});
}

// Without a side the list of statuses is empty, so the entries are cleared.
void BuffUICtr::Hide() { SetInfo({}); }

}  // namespace selvarn
