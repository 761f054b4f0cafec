#pragma once

#include <vector>

#include "engine/bundle/Template.h"
#include "engine/scene/Node.h"

namespace selvarn {

/// The rows of a list that is filled again and again: widgets made from one template, below the node whose layout
/// places them and grows with them (`fit="height"`). Surplus rows are hidden and kept.
template <class Row>
class RowList {
public:
    /// `init` gets each row as it is made, and its place.
    void Init(Ref<Node> parentOfRows, Shared<Template> rowPattern, Action<Row&, int> init) {
        parent = std::move(parentOfRows);
        pattern = std::move(rowPattern);
        initRow = std::move(init);
    }

    /// One row for each entry, filled by `show(row, entry)`.
    template <class Entries, class Show>
    void Fill(const Entries& entries, const Show& show) {
        std::size_t used = 0;
        for (const auto& entry : entries) {
            if (used == rows.size()) Add();
            rows[used]->GetNode()->SetActive(true);
            show(*rows[used++], entry);
        }
        for (; used < rows.size(); ++used) rows[used]->GetNode()->SetActive(false);
    }

    void ScrollToStart() { parent->SetAnchoredPosition({}); }

private:
    void Add() {
        rows.push_back(pattern->Instantiate(parent)->template GetComponent<Row>());
        initRow(*rows.back(), static_cast<int>(rows.size()) - 1);
    }

    Ref<Node> parent;
    Shared<Template> pattern;
    Action<Row&, int> initRow;
    std::vector<Ref<Row>> rows;
};

}  // namespace selvarn
