/*
 * Fills a card face with one tag per genre and explains a genre on a tap. ShowGenres empties the
 * parent, then GetGenreTag instantiates, initialises and fills each tag, in that order, because
 * setVisible ignores calls made before Init. Whether a tag shows depends on its row and on the
 * player's genre setting, which is read again on each OnEnable.
 */
#include "client/widgets/cards/GenreTag.h"

#include "client/assets/KLoad.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/DeckRows.h"
#include "client/tables/cards/TplCard.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/base/Utf8.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

const Vec2 kTooltipOffset{-100, -30};

}  // namespace

SELVARN_COMPONENT(GenreTag);

bool GenreTag::ShowGenres(const TplCard& card, const Ref<Node>& parent) {
    for (const Ref<Node>& tag : parent->GetChildren()) tag->DestroyImmediate();
    const std::vector<int> genres = card.genres();
    // The old tags are gone by now, so a card without genres still empties the parent. A first id
    // below 1 counts as no genre, whatever follows it.
    if (genres.empty() || genres.front() < 1) return false;
    for (const int id : genres) {
        // An id without a row is skipped, and the result is still true.
        if (const Shared<TplGenre> genre = TplGenre::GetTpl(id)) GetGenreTag(genre, parent);
    }
    return true;
}

Ref<GenreTag> GenreTag::GetGenreTag(const Shared<TplGenre>& genre, const Ref<Node>& parent) {
    const Shared<Template> pattern = KLoad::LoadGo(eABType::DreamAndGamePrefab, "GenreTag");
    const auto tag = pattern->Instantiate(parent)->GetComponent<GenreTag>();
    tag->Init();
    tag->setData(genre);
    return tag;
}

std::string GenreTag::GetLabel(const TplGenre& genre) {
    const std::string name = I18n::GetText(genre.name);
    // A name of two characters becomes three with the suffix; longer names and the general genre
    // stay as they are.
    return Utf8::Length(name) <= 2 && genre.id != TplGenre::kGeneral ? name + I18n::GetText("流") : name;
}

void GenreTag::Explain(const TplGenre& genre, const Ref<Node>& anchor) {
    SkillInfoDescUICtr::OpenInfo(I18n::GetText(genre.desc), anchor->GetWorldPosition(), kTooltipOffset);
}

void GenreTag::Init() {
    InitBtnHaveSound("bg", {this, &GenreTag::BtnClick});
    // Must come before setVisible, which returns at once while this is false.
    isInit = true;
    setVisible(false);
}

void GenreTag::setData(const Shared<TplGenre>& row) {
    genre = row;
    updateDisplay();
}

void GenreTag::updateDisplay() {
    if (genre) {
        text->SetText(GetLabel(*genre));
        image->SetSprite(genre->GetIcon());
    }
    setVisible(KGameSetupSingleton::Instance().isGenre());
}

void GenreTag::setVisible(bool flag) {
    if (!isInit) return;
    text->GetNode()->SetActive(flag && genre);
    image->GetNode()->SetActive(flag && genre);
}

// Needs a genre. The button and the icon share the node "bg", which setVisible switches off while
// there is none.
void GenreTag::BtnClick() { Explain(*genre, image->GetNode()); }

void GenreTag::OnEnable() { setVisible(KGameSetupSingleton::Instance().isGenre()); }

}  // namespace selvarn
