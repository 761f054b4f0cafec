/*
 * Keeps found goods directly in the saved record: items as one stack per id, treasure maps in a
 * list of their own. The lookups by id see the stacks only, while the full listing also fetches
 * the spare equipment from `PartyEquipment`.
 */
#include "client/dreamland/party/PartyBag.h"

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/PartyEquipment.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {

// Holds a reference to the owner's pointer, so it sees a run begin or end without being told. The
// owner declares that pointer after its topics, so it must not be read in here.
PartyBag::PartyBag(const Shared<CacheDreamlandPlayerData>& record, const PartyEquipment& equipment)
    : playerData(record), equipment(equipment) {}

void PartyBag::AddDreamItem(int itemId, int count) {
    if (!playerData) return;
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_get_Good);
    // Only the first of a kind goes on to the tutorial's card notice below; later ones just raise
    // the count.
    if (const auto stack = GetItem(itemId)) return stack->OpNum(count);
    const auto stack = playerData->dicItem.Add(itemId, MakeShared<JsonItemModel>(itemId, count));
    if (const auto card = stack->GetTplCard()) KGuideManager::Instance().GetCard(card->id);
}

void PartyBag::AddDreamItem(const std::vector<Shared<JsonItemModel>>& items,
                            const std::vector<Shared<JsonMapModel>>& maps) {
    if (!playerData) return;
    for (const auto& item : items) AddDreamItem(item->Tid, item->Num);
    playerData->maps.insert(playerData->maps.end(), maps.begin(), maps.end());
}

bool PartyBag::HaveDreamItem(int itemId) const {
    const Shared<JsonItemModel> stack = GetItem(itemId);
    return stack && stack->Num > 0;
}

void PartyBag::RemoveDreamItem(int itemId) {
    if (!HaveDreamItem(itemId)) return;
    // The last one takes its entry along, so that no stack of 0 is listed. Finding the item again
    // then counts as a new kind.
    if (const auto stack = GetItem(itemId); stack->Num > 1) {
        stack->OpNum(-1);
    } else {
        playerData->dicItem.Remove(itemId);
    }
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_remove_Good);
}

Shared<JsonItemModel> PartyBag::GetItem(int itemId) const {
    return playerData ? playerData->dicItem.GetOr(itemId) : nullptr;
}

std::vector<Shared<JsonItemModel>> PartyBag::GetAllBag() const {
    std::vector<Shared<JsonItemModel>> goods;
    if (!playerData) return goods;
    for (const auto& piece : equipment.GetSpare()) goods.push_back(piece);
    for (const auto& [id, stack] : playerData->dicItem) goods.push_back(stack);
    goods.insert(goods.end(), playerData->maps.begin(), playerData->maps.end());
    return goods;
}

}  // namespace selvarn
