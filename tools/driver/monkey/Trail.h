#pragma once

#include <deque>
#include <string>

namespace selvarn {

/// The monkey's last actions. While it exists, a crash or a sanitizer's report prints them to standard error.
/// There is one at a time.
class Trail {
public:
    explicit Trail(std::string heading);
    ~Trail();
    Trail(const Trail&) = delete;
    Trail& operator=(const Trail&) = delete;

    void Add(std::string line);
    /// The heading and the lines, oldest first.
    std::string Describe() const;

private:
    static void PrintLive();
    static void OnSignal(int signal);

    std::string heading;
    std::deque<std::string> lines;
};

}  // namespace selvarn
