/*
 * Shows a genre with its card count as a row that is filled in one of two ways. create makes a row
 * and fills it at once, while a scrolling list hands over all the counts through ScrollCellInit
 * and then picks one by index. Both ways end in initDisplay, which loads the genre that showInfo
 * later explains.
 */
#include "client/screens/dreamland/pages/GenreWidget.h"

#include "client/assets/KLoad.h"
#include "client/tables/cards/DeckRows.h"
#include "client/widgets/cards/GenreTag.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(GenreWidget);

Ref<GenreWidget> GenreWidget::create(int id, int num, const Ref<Node>& parent) {
    const Ref<Node> node = KLoad::LoadGo(eABType::DreamPrefab, "GenreWidget")->Instantiate(parent);
    const Ref<GenreWidget> widget = node->GetComponent<GenreWidget>();
    widget->Init();
    widget->genreId = id;
    widget->genreNum = num;
    widget->initDisplay();
    return widget;
}

void GenreWidget::Init() { btn_info = InitBtnHaveSound("image_genre_bg", {this, &GenreWidget::showInfo}); }

void GenreWidget::initDisplay() {
    genre = TplGenre::GetTpl(genreId);
    text_genre_name->SetText(GenreTag::GetLabel(*genre));
    image_genre_bg->SetSprite(genre->GetIcon());
    text_genre_num->SetText(std::to_string(genreNum));
}

void GenreWidget::showInfo() { GenreTag::Explain(*genre, btn_info->GetNode()); }

void GenreWidget::ScrollCellInit(const std::vector<Value>& args) {
    dic = args.at(0).As<std::vector<GenreCount>>();
    // A cell that is given a list again keeps the button it has.
    if (!btn_info) Init();
}

void GenreWidget::ScrollCellIndex(int index) {
    // An index outside the list makes at throw, so the plain access below only runs with a valid
    // one.
    genreId = dic.at(index).id;
    genreNum = dic[index].count;
    initDisplay();
}

}  // namespace selvarn
