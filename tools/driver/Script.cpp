/*
 * Runs a script line by line: SplitWords cuts a line into words, RunCommand carries them out, and
 * a failure stops the script with the source, line number and text.
 */
#include "tools/driver/Script.h"

#include <istream>

#include "engine/base/Error.h"
#include "engine/base/Strings.h"
#include "tools/driver/Commands.h"
#include "tools/driver/Driver.h"

namespace selvarn {

std::vector<std::string> SplitWords(std::string_view line) {
    std::vector<std::string> words;
    // A # starts a comment only where a word would begin, so a#b stays one word.
    for (line = Trim(line); !line.empty() && line.front() != '#'; line = Trim(line)) {
        std::string& word = words.emplace_back();
        bool quoted = false;
        for (; !line.empty() && (quoted || (line.front() != ' ' && line.front() != '\t')); line.remove_prefix(1)) {
            // Quotes switch within a word and do not end it: a" b"c becomes "a bc", and an empty
            // pair makes an empty word.
            if (line.front() == '"') {
                quoted = !quoted;
                continue;
            }
            // Within quotes a backslash keeps the next character as it is; outside them it is an
            // ordinary character.
            if (quoted && line.front() == '\\' && line.size() > 1) line.remove_prefix(1);
            word += line.front();
        }
        if (quoted) throw Error("a quote is not closed");
    }
    return words;
}

void RunScript(Driver& driver, std::istream& lines, std::string_view source) {
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        try {
            if (const auto words = SplitWords(line); !words.empty()) RunCommand(driver, words);
            // An error that was only logged also fails the line at which it is found.
            driver.ThrowLoggedError();
        } catch (const std::exception& failure) {
            throw Error("{}:{}: {}: {}", source, number, Trim(line), failure.what());
        }
    }
}

}  // namespace selvarn
