#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace selvarn {

enum class eRegionType;

/// Translation. Every text is written in simplified Chinese, and that text, byte for byte, is its own key.
/// The build makes the table from content/translations.xml and every Chinese text of the code and the templates.
class I18n {
public:
    I18n() = delete;

    /// The wording of the current region; `text` itself when the table has none. Any thread may call it.
    /// Translate each piece of a sentence by itself and join them afterwards.
    static std::string GetText(std::string_view text);

    /// Reads the table. The application does so as it starts, before any other thread runs.
    /// Each lookup asks `region` whose wording holds.
    static void LoadTable(const std::filesystem::path& file, eRegionType (*region)());
};

}  // namespace selvarn
