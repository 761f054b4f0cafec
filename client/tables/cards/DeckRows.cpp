#include "client/tables/cards/DeckRows.h"

#include "client/assets/KLoad.h"
#include "client/screens/dreamland/pages/GenreTag.h"
#include "engine/bundle/Template.h"

namespace selvarn {

SELVARN_TABLE(TplGenre);

Shared<Sprite> TplGenre::GetIcon() const {
    return KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, "icon_genre_" + std::to_string(id));
}

Ref<GenreTag> TplGenre::GetGenreTag(const Ref<Node>& parent) {
    // The loader remembers the template for as long as its bundle is there.
    const auto pattern = KLoad::LoadGo(eABType::DreamAndGamePrefab, "GenreTag");
    if (!pattern) throw Error("the template GenreTag is not loaded");
    const Ref<Node> node = pattern->Instantiate(parent);
    if (parent) {
        node->SetLocalPosition(Vec2(0));
        node->SetLocalScale(Vec2(1));
    }
    const Ref<GenreTag> tag = node->GetComponent<GenreTag>();
    tag->Init();
    tag->setData(SharedFrom(this));
    return tag;
}

SELVARN_TABLE(TplOriginDeck);

}  // namespace selvarn
