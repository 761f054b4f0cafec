#pragma once

#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <vector>

namespace selvarn {

/// Numbered pictures in one folder. Without a folder nothing is drawn, and it only notes what it was asked to show.
class Album {
public:
    /// The names of the panels that the client has, in alphabetical order, but for those that are `known`.
    static std::vector<std::string> ListPanelsBut(const std::function<bool(const std::string&)>& known);

    explicit Album(std::filesystem::path folder);

    /// Writes the screen as it is now to "007-NAME.png".
    void Take(const std::string& name);
    /// The panels that no picture has shown.
    std::vector<std::string> GetMissingPanels() const;

private:
    std::filesystem::path folder;
    int count = 0;
    std::set<std::string> shownPanels;
};

}  // namespace selvarn
