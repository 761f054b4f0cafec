/*
 * Reads a role name from a request and refuses it with a message when it breaks a rule.
 */
#include "server/rules/RoleName.h"

#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"
#include "server/Request.h"

namespace selvarn::server {
namespace {

constexpr int kLongestName = 20;

}  // namespace

std::string ReadRoleName(const Json& body) {
    // Trimmed before the checks, so a name of blanks alone counts as empty.
    const std::string name(Trim(body.Get<std::string>("Name")));
    if (name.empty()) throw Refusal("请输入名字");
    if (name.find_first_of("\r\n") != name.npos) throw Refusal("名字不能换行");
    // Counted in characters, not bytes.
    if (Utf8::Length(name) > kLongestName) throw Refusal("名字不能超过{}个字", kLongestName);
    return name;
}

}  // namespace selvarn::server
