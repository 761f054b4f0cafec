#pragma once

#include <string>

namespace selvarn {
class Json;
}

namespace selvarn::server {

/// The "Name" of a request, without the blanks around it. Refuses one that is empty or too long.
std::string ReadRoleName(const Json& body);

}  // namespace selvarn::server
