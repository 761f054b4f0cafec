#pragma once

#include <cstdlib>
#include <ctime>
#include <optional>
#include <string>

namespace selvarn {

/// Sets an environment variable, or removes it for a null value, for as long as it exists.
class ScopedVariable {
public:
    ScopedVariable(const char* name, const char* value) : name(name) {
        if (const char* found = std::getenv(name)) earlier = found;
        Set(value);
    }
    ScopedVariable(const ScopedVariable&) = delete;
    ~ScopedVariable() {
        Set(earlier ? earlier->c_str() : nullptr);
        ::tzset();
    }

private:
    void Set(const char* value) const { value ? ::setenv(name, value, true) : ::unsetenv(name); }

    const char* name;
    std::optional<std::string> earlier;
};

}  // namespace selvarn
