/*
 * Keeps cells only for the entries in view and moves them on as the list scrolls. Entries fill
 * lines of CountLanes cells, and SizeContent sizes the content as if all of them had cells. Each
 * LateUpdate sizes the content, lets ScrollView scroll it, and then has MatchCellsToView return,
 * make and place cells. `cells` holds consecutive entries starting at `first`, so the two must
 * change together.
 */
#include "engine/widgets/RecyclingList.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/scene/Fields.h"
#include "engine/widgets/layout/GridLayout.h"

namespace selvarn {

void RecyclingList::SetTotalCount(int count) { totalCount = std::max(count, 0); }

void RecyclingList::RefillCells(int firstEntry) {
    KeepOnly(0, 0);
    SizeContent();
    const int line = std::clamp(firstEntry, 0, totalCount) / CountLanes();
    ScrollTo(Vec2(LineStart(line) - LineStart(0)));
    MatchCellsToView();
}

void RecyclingList::DeclareFields(Fields& fields) {
    ScrollView::DeclareFields(fields);
    fields.Add("cell", cellSize);
    fields.Add("spacing", spacing);
    fields.Add("padding", padding);
    fields.Add("lanes", lanes);
}

void RecyclingList::Awake() {
    // The other children are decoration, never the content.
    if (!GetContent() && !GetNode()->FindRecursive("content")) Node::Create("content", GetNode());
    ScrollView::Awake();
    const Ref<Node>& list = GetContent();
    list->SetAnchors({0, 1}, {0, 1});
    list->SetPivot({0, 1});
    list->SetAnchoredPosition({});
    SizeContent();
    ScrollToStart();
}

void RecyclingList::LateUpdate() {
    // Comes first because ScrollView clamps its offset by the content's size.
    SizeContent();
    ScrollView::LateUpdate();
    MatchCellsToView();
}

int RecyclingList::CountLanes() const {
    const Axis across = Across();
    if (lanes > 0) return lanes;
    return CountFittingCells(GetWindowSize()[across] - padding.Total()[across], cellSize[across], spacing[across]);
}

float RecyclingList::LineStart(int line) const {
    const float lead = Along() == kHorizontal ? padding.leftBottom.x : padding.rightTop.y;
    return lead + static_cast<float>(line) * (cellSize[Along()] + spacing[Along()]);
}

void RecyclingList::SizeContent() {
    if (totalCount > 0 && cellSize == Vec2()) {
        const Ref<Node> sample = TakeCell();
        // At least 1 each way, so the size no longer equals zero and no new sample is taken every
        // frame.
        cellSize = glm::max(sample->GetSize() * sample->GetLocalScale(), Vec2(1));
        ReturnCell(sample);
    }
    const Axis along = Along();
    // Rounds up: 10 entries in 3 lanes need 4 lines. At 50 a cell and 10 spacing they take 4 * 60
    // - 10 = 230, plus the padding.
    const int lines = (totalCount + CountLanes() - 1) / CountLanes();
    Vec2 size = GetWindowSize();
    size[along] = lines == 0 ? 0 : LineStart(lines) - LineStart(0) - spacing[along] + padding.Total()[along];
    GetContent()->SetSize(size);
}

void RecyclingList::MatchCellsToView() {
    const Axis along = Along();
    const float pitch = std::max(cellSize[along] + spacing[along], 1.0f);
    const float from = GetOffset()[along] - LineStart(0);
    const auto entryOfLine = [this](float line) {
        // Clamped while still a float, since converting one that is out of range for int is
        // undefined.
        return static_cast<int>(
            std::clamp(line * static_cast<float>(CountLanes()), 0.0f, static_cast<float>(totalCount)));
    };
    const int begin = entryOfLine(std::floor(from / pitch));
    const int end = entryOfLine(std::ceil((from + GetWindowSize()[along]) / pitch));

    KeepOnly(begin, end);
    while (first > begin) {
        cells.push_front(MakeCell(first - 1, 0));
        --first;
    }
    for (int entry = first + static_cast<int>(cells.size()); entry < end; ++entry) {
        cells.push_back(MakeCell(entry, static_cast<int>(cells.size())));
    }
    for (int entry = first; const Ref<Node>& cell : cells) {
        if (cell) Place(*cell, entry);
        ++entry;
    }
}

void RecyclingList::KeepOnly(int begin, int end) {
    // Cells are collected first and returned at the end, so `first` and `cells` already agree when
    // the subclass's ReturnCell runs.
    std::vector<Ref<Node>> leaving;
    for (; !cells.empty() && first < begin; ++first) {
        leaving.push_back(cells.front());
        cells.pop_front();
    }
    while (!cells.empty() && first + static_cast<int>(cells.size()) > end) {
        leaving.push_back(cells.back());
        cells.pop_back();
    }
    if (cells.empty()) first = begin;
    for (const Ref<Node>& cell : leaving) {
        if (cell) Guarded([&] { ReturnCell(cell); });
    }
}

Ref<Node> RecyclingList::MakeCell(int entry, int siblingIndex) {
    const Ref<Node> cell = TakeCell();
    cell->SetSiblingIndex(siblingIndex);
    Guarded([&] { ShowEntry(cell, entry); });
    return cell;
}

void RecyclingList::Place(Node& cell, int entry) const {
    const Axis across = Across();
    const int laneCount = CountLanes();
    const float lanePitch = cellSize[across] + spacing[across];
    // Three lanes of 100 with spacing 5 take 310; in a window of 320 without padding, 10 are spare
    // and 5 go before the first lane.
    const float spare = GetWindowSize()[across] - padding.Total()[across] -
                        (static_cast<float>(laneCount) * lanePitch - spacing[across]);
    const float lead = across == kHorizontal ? padding.leftBottom.x : padding.rightTop.y;

    Vec2 middle = cellSize * 0.5f;
    middle[Along()] += LineStart(entry / laneCount);
    middle[across] += lead + spare / 2 + static_cast<float>(entry % laneCount) * lanePitch;
    // Lines count downwards but y grows upwards, hence the minus. Taking off the scaled centre
    // puts the cell's middle there, whatever its pivot.
    cell.SetLocalPosition(Vec2(middle.x, -middle.y) - cell.GetRect().Center() * cell.GetLocalScale());
}

}  // namespace selvarn
