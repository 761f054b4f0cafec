/*
 * Wires up a test scene and fills its list. On Awake, GalleryCtr ties each tab to a page, makes
 * each control on the pages write its changes to one text, and gives two pictures a half-way
 * shading. GalleryList works on its own: Start sets the count and asks for cells, and the base
 * class then calls back to take, label and return them.
 */
#include "tools/driver/gallery/GalleryCtr.h"

#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"

namespace selvarn {

SELVARN_COMPONENT(GalleryCtr);
SELVARN_COMPONENT(GalleryList);

void GalleryCtr::Awake() {
    BindPages();
    BindControls();
    ShadeHalfway("fade", Shading::ColorFade);
    ShadeHalfway("dissolve", Shading::Dissolve);
}

// `swatch` names the material and also the node above "picture". Each call makes a new material,
// so the amounts do not affect each other.
void GalleryCtr::ShadeHalfway(const std::string& swatch, Shading shading) {
    const auto material = MakeShared<Material>(swatch, shading);
    material->SetAmount(0.5f);
    GetImg(swatch + "/picture")->SetMaterial(material);
}

void GalleryCtr::BindPages() {
    const auto tabs = GetGo("tabs")->GetComponentsInChildren<Toggle>();
    for (int i = 0; const Ref<Toggle>& tab : tabs) {
        // Tabs and pages are paired by position: the third toggle turns the third child of
        // "pages". There must be a page for each tab.
        const Ref<Node> page = GetGo("pages")->GetChild(i++);
        // The handler below hears of later changes only, so the first state is set here.
        page->SetActive(tab->IsOn());
        tab->onValueChanged.Add({page, &Node::SetActive});
    }
}

void GalleryCtr::BindControls() {
    // BindPages has already hidden some pages, and Search::All takes in their controls as well.
    for (const Ref<Control>& control : GetGo("pages")->GetComponentsInChildren<Control>(Search::All)) {
        // The name is copied, since the handlers live on after this loop.
        const auto report = [this, name = control->GetNode()->GetName()](const std::string& what) {
            Report(name + ": " + what);
        };
        if (const auto button = control.As<Button>()) {
            button->onClick.Add({this, [report] { report("click"); }});
        } else if (const auto toggle = control.As<Toggle>()) {
            toggle->onValueChanged.Add({this, [report](bool on) { report(on ? "on" : "off"); }});
        } else if (const auto slider = control.As<Slider>()) {
            slider->onValueChanged.Add({this, [report](float value) { report(FormatFloat(value)); }});
        } else if (const auto input = control.As<InputField>()) {
            input->onValueChanged.Add({this, [report](const std::string& text) {
                                           // Counts characters, not bytes: "é" is 1, though it
                                           // takes 2 bytes in UTF-8.
                                           report(fmt::format("{} characters", Utf8::Length(text)));
                                       }});
        }
    }
}

void GalleryCtr::Report(const std::string& line) { GetTex("report")->SetText(line); }

void GalleryList::DeclareFields(Fields& fields) {
    RecyclingList::DeclareFields(fields);
    fields.Add("sample", sample);
    fields.Add("count", count);
}

void GalleryList::Start() {
    SetTotalCount(count);
    RefillCells();
}

Ref<Node> GalleryList::TakeCell() {
    const Ref<Node> cell = sample->Clone(GetContent());
    // The sample is hidden, and so is its copy at first.
    cell->SetActive(true);
    return cell;
}

void GalleryList::ShowEntry(const Ref<Node>& cell, int entry) {
    // Entries count from 0, labels from 1: entry 0 reads "No.1".
    cell->GetComponentInChildren<Text>()->SetText(fmt::format("No.{}", entry + 1));
}

// Cells are not kept for reuse, as TakeCell makes a new one each time.
void GalleryList::ReturnCell(const Ref<Node>& cell) { cell->DestroyImmediate(); }

}  // namespace selvarn
