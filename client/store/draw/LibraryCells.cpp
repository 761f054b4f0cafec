/*
 * Drives the buttons of a room together with their lights and finds. Init must come first, since
 * it collects the buttons, finds and skeletons that the other methods index by cell. CloseAll,
 * ShowOpened, Open and Offer all go through Show, which resets a cell's button, find and light
 * together. ShowFind, PlayOpening and PlayLanding then add to that state.
 */
#include "client/store/draw/LibraryCells.h"

#include "client/assets/MaterialTool.h"
#include "client/assets/eABType.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/store/draw/LibraryFind.h"
#include "client/tables/QualityEnums.h"
#include "client/ui/KExtend.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr const char* kClosed = "light";
constexpr float kOpeningSpeed = 2;
constexpr Color kPlainLight(1, 1, 1, 1);
constexpr Color colorMust(1, 0.48f, 0, 1);

// Any quality other than orange and purple, green for instance, gets the blue light.
const char* GetLightName(eFiveQuationType quality) {
    if (quality == eFiveQuationType::Orange) return "orange";
    return quality == eFiveQuationType::Purple ? "purple" : "blue";
}

}  // namespace

SELVARN_COMPONENT(LibraryCells);

void LibraryCells::Init(Action<int> click) {
    for (const Ref<Node>& child : GetGo("btnParent")->GetChildren()) {
        // Taken before the button is added, so the first child becomes cell 0.
        const auto cell = static_cast<int>(listBtn.size());
        listBtn.push_back(child->GetComponent<Button>());
        KExtend::AddEventOnBtnHaveSound(listBtn.back(), {this, [click, cell] { click(cell); }});
    }
    KExtend::GetCom(GetGo("btnParent"), finds);
    // Must follow the loop, because every cell light is attached to the node of its button.
    InsPeople();
}

void LibraryCells::InsPeople() {
    // The figures count from 1 and the cells from 0, so cell 0 loads chouka01 and cell 8 chouka09.
    for (int cell = 0; cell < kCount; ++cell)
        listAllPos[cell] = MakeSkel(fmt::format("chouka0{}", cell + 1), listBtn[cell]->GetNode());
    // This light shines on above the hero's reveal, which follows it.
    startSkel = MakeSkel("chouka_1", skelBurst);
    if (startSkel) startSkel->SetMaterial(eCustomMaterial::Addtive);
    endSkel = MakeSkel("chouka_2", skelBurst);
}

Ref<KSkelNormalCtr> LibraryCells::MakeSkel(const std::string& name, const Ref<Node>& parent) {
    const auto view = KSkelMng::Instance().GetNormalAnimObj(eABType::DrawSkel, name + KTool::skelNameAdd, parent);
    // A missing figure is logged and returned as null. The callers check for that, so the room
    // works without the effect.
    if (!view) Log::Error("图书馆初始化people失败");
    return view;
}

void LibraryCells::CloseAll() {
    for (int cell = 0; cell < kCount; ++cell) Show(cell, true);
}

void LibraryCells::ShowOpened(const std::vector<int>& pos) {
    // Cells beyond the end of a short list keep their state. {0, 5, 0} opens cell 1, closes cells
    // 0 and 2 and leaves 3 to 8 alone.
    for (int cell = 0; cell < std::min<int>(pos.size(), kCount); ++cell) Show(cell, pos[cell] == 0);
}

void LibraryCells::Open(int cell) { Show(cell, false); }

void LibraryCells::ShowFind(int cell, const Shared<JsonItemModel>& found) { finds[cell]->Show(found); }

void LibraryCells::Offer(int cell) {
    Show(cell, true);
    // Show sets the plain colour, so the tint has to come after it.
    if (listAllPos[cell]) listAllPos[cell]->SetColor(colorMust);
}

void LibraryCells::Show(int cell, bool closed) {
    listBtn[cell]->SetInteractable(closed);
    // This also hides a find on opening, so ShowFind has to be called after Open.
    finds[cell]->Hide();
    const Ref<KSkelNormalCtr>& light = listAllPos[cell];
    if (!light) return;
    light->PlayAnim(kClosed, true);
    light->ShowOrHide(closed);
    light->SetColor(kPlainLight);
}

void LibraryCells::PlayOpening(int cell, eFiveQuationType quality) {
    if (!startSkel) return;
    startSkel->ShowOrHide(true);
    startSkel->SetTimeScale(kOpeningSpeed);
    // Purple in cell 4 plays "ck_purple_05".
    startSkel->PlayAnim(fmt::format("ck_{}_0{}", GetLightName(quality), cell + 1), /*isLoop=*/false,
                        /*clearInfo=*/true);
}

void LibraryCells::PlayLanding(Vec2 position, eFiveQuationType quality) {
    if (!endSkel) return;
    endSkel->SetPos(position, Space::World);
    endSkel->ShowOrHide(true);
    endSkel->PlayAnim(GetLightName(quality), /*isLoop=*/false, /*clearInfo=*/true);
}

}  // namespace selvarn
