#include "client/i18n/I18n.h"

namespace selvarn {

std::string I18n::GetText(std::string_view text) { return std::string(text); }

}  // namespace selvarn
