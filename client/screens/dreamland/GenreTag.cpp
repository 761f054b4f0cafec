/*
 * Looks up a tag's text and image once, in `Init`, and fills both from a genre's row in `setData`.
 * `Init` has to run first, and the row must not be null.
 */
#include "client/screens/dreamland/GenreTag.h"

#include "client/core/NotBuiltYet.h"
#include "client/tables/cards/DeckRows.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {

SELVARN_COMPONENT(GenreTag);

void GenreTag::Init() {
    text = GetTex("text");
    image = GetImg("bg");
    NotBuiltYet("GenreTag::BtnClick");
}

void GenreTag::setData(const Shared<TplGenre>& row) {
    genre = row;
    text->SetText(genre->name);
    image->SetSprite(genre->GetIcon());
}

}  // namespace selvarn
