/*
 * Sorts the pictures tallest first, gives each large one a texture of its own and sets the others
 * in rows on shared pages. Page only records corners; the pixels are pasted when its recipe is
 * made. Slots point into the caller's map and must not outlive the call, while recipes carry
 * copies of what they need. Sprites follow their texture because they refer to it by name.
 */
#include "tools/packer/art/Atlas.h"

#include <algorithm>
#include <cstring>

#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "tools/packer/BundleDraft.h"

namespace selvarn::packer {
namespace {

constexpr int kPageSide = 2048;
/// Copies of a sprite's outermost pixels around it, so that filtering never reaches a neighbour.
constexpr int kMargin = 4;
constexpr int kMaxSharedArea = 640 * 640;

struct Slot {
    const std::string* name;
    const Picture* picture;
    int left = 0;
    int top = 0;
};

/// Puts `source` with its upper left corner at that pixel, and fills the margin around it.
void Paste(Bitmap& page, const Bitmap& source, int left, int top) {
    // Only the right and bottom edges are checked. The caller must leave at least kMargin on the
    // left and top, as TryAdd does.
    if (left + source.width + kMargin > page.width || top + source.height + kMargin > page.height) {
        throw Error("a picture of {} by {} pixels does not fit its place", source.width, source.height);
    }
    for (int y = -kMargin; y < source.height + kMargin; ++y) {
        const int sourceRow = std::clamp(y, 0, source.height - 1) * source.width;
        for (int x = -kMargin; x < source.width + kMargin; ++x) {
            // Clamping repeats the edge pixels: in a source 10 wide, x runs from -4 to 13, where
            // -4 reads column 0 and 13 reads column 9.
            const int from = sourceRow + std::clamp(x, 0, source.width - 1);
            const int to = (top + y) * page.width + left + x;
            std::memcpy(&page.bytes[to * Bitmap::kChannels], &source.bytes[from * Bitmap::kChannels],
                        Bitmap::kChannels);
        }
    }
}

/// One texture, filled row by row with pictures that come tallest first.
class Page {
public:
    // Uses the first row with enough width left, or opens one below. A row is as high as its first
    // picture, which suffices only because later ones are never taller. When it returns false, the
    // page is unchanged.
    bool TryAdd(Slot slot) {
        const int slotWidth = slot.picture->width + 2 * kMargin;
        const int slotHeight = slot.picture->height + 2 * kMargin;
        auto row = std::ranges::find_if(rows, [&](const Row& open) { return open.filled + slotWidth <= kPageSide; });
        if (row == rows.end()) {
            if (height + slotHeight > kPageSide) return false;
            row = rows.insert(rows.end(), {height});
            height += slotHeight;
        }
        slot.left = row->filled + kMargin;
        slot.top = row->top + kMargin;
        row->filled += slotWidth;
        width = std::max(width, row->filled);
        slots.push_back(slot);
        return true;
    }

    const std::vector<Slot>& GetSlots() const { return slots; }

    // The page must hold a slot, as the first one supplies the place. The key covers the corners
    // as well as the pictures' own keys, so a picture that merely moves changes it too.
    Recipe GetRecipe() const {
        Recipe recipe{.place = slots.front().picture->place};
        std::string layout;
        std::vector<std::pair<int, int>> corners;
        for (const Slot& slot : slots) {
            layout += fmt::format("{} {} {}\n", recipe.inputs.emplace_back(slot.picture->GetRecipe()).key, slot.left,
                                  slot.top);
            corners.emplace_back(slot.left, slot.top);
        }
        recipe.key = Recipe::KeyOf("atlas 1", layout);
        recipe.make = [corners, width = width, height = height](const std::vector<std::string>& pngs) {
            Bitmap page = Bitmap::Filled(width, height, kClear);
            for (std::size_t i = 0; i < pngs.size(); ++i) {
                // Corners and images are matched by index, so both must keep the order of the
                // slots.
                Paste(page, Bitmap::FromPng(pngs[i]), corners[i].first, corners[i].second);
            }
            return page.ToPng();
        };
        return recipe;
    }

private:
    struct Row {
        int top;
        int filled = 0;
    };

    std::vector<Row> rows;
    std::vector<Slot> slots;
    int width = 0;
    int height = 0;
};

// A picture of 641 by 640 is large by its area, one of 100 by 2041 by its side, since 2041 + 8
// exceeds 2048.
bool IsLarge(const Picture& picture) {
    return picture.width * picture.height > kMaxSharedArea ||
           std::max(picture.width, picture.height) > kPageSide - 2 * kMargin;
}

/// In the form that engine/bundle/RenderAssets.cpp reads.
void AddSprite(BundleDraft& bundle, const Slot& slot, const std::string& texture) {
    const Picture& picture = *slot.picture;
    bundle.Add<Sprite>(*slot.name,
                       fmt::format("{} {} {} {} {} {} {}", texture, slot.left, slot.top, picture.width, picture.height,
                                   picture.scale, fmt::join(picture.border, " ")),
                       picture.place);
}

}  // namespace

void PackAtlas(const std::map<std::string, Picture>& pictures, BundleDraft& bundle) {
    std::vector<Slot> slots;
    for (const auto& [name, picture] : pictures) slots.push_back({&name, &picture});
    // Equal heights stay in order of name, so the same pictures give the same layout.
    std::ranges::stable_sort(slots, std::greater(), [](const Slot& slot) { return slot.picture->height; });

    int textureCount = 0;
    const auto addTexture = [&](Recipe png) {
        const std::string name = std::to_string(textureCount++);
        bundle.Add<Texture>(name, std::move(png));
        return name;
    };

    std::vector<Page> pages;
    for (const Slot& slot : slots) {
        if (IsLarge(*slot.picture)) {
            // This slot was never placed, so its corner is still 0, 0 and the picture has no
            // margin.
            AddSprite(bundle, slot, addTexture(slot.picture->GetRecipe()));
        } else if (std::ranges::none_of(pages, [&slot](Page& page) { return page.TryAdd(slot); })) {
            // Reached when no page took the slot. An empty page does, because IsLarge has kept out
            // whatever exceeds it.
            pages.emplace_back().TryAdd(slot);
        }
    }
    for (const Page& page : pages) {
        const std::string texture = addTexture(page.GetRecipe());
        for (const Slot& slot : page.GetSlots()) AddSprite(bundle, slot, texture);
    }
}

}  // namespace selvarn::packer
