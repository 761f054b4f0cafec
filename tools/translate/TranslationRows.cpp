#include "tools/translate/TranslationRows.h"

#include "engine/platform/Files.h"

namespace selvarn {

TranslationRows TranslationRows::Load(const std::filesystem::path& file) {
    try {
        return ParseJson<TranslationRows>(ReadFile(file));
    } catch (const JsonError& error) {
        throw Error("{}: {}", file.string(), error.what());
    }
}

}  // namespace selvarn
