/*
 * Rejects a name that contains a banned word anywhere in it. The words come from a text asset,
 * which must be loaded before the list is built, or its constructor throws.
 */
#include "client/assets/BannedWords.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/bundle/TextAsset.h"

namespace selvarn {
namespace {

struct BannedWordList {
    BannedWordList() {
        const auto asset = KLoad::LoadTex(eABType::CommonFont, "noWord");
        if (!asset) throw Error("the list of banned words, noWord, is not loaded");
        std::string list = asset->GetText();
        // Line breaks go before the split, so they never become part of a word.
        std::erase_if(list, [](char character) { return character == '\r' || character == '\n'; });
        words = Split(list, "、");
        // A substring search finds an empty word in every text, so one left here would rule out
        // all names.
        std::erase(words, "");
    }

    std::vector<std::string> words;
};

}  // namespace

bool BannedWords::NameIsSuitable(std::string_view text) {
    return std::ranges::none_of(AppState<BannedWordList>::Get().words,
                                [text](const std::string& word) { return Contains(text, word); });
}

}  // namespace selvarn
