/*
 * Cuts a stream into payloads twice, in one read and in short reads of 1 to 7 bytes, and insists
 * that both ways agree. The cutter is emptied after each read.
 */
#pragma once

#include <string>
#include <vector>

#include "client/net/wire/Wire.h"
#include "tests/fuzz/Fuzz.h"

namespace selvarn {

inline std::vector<std::string> CutInReadsOf(std::size_t readSize, std::string_view stream) {
    Wire::FrameCutter cutter;
    std::vector<std::string> payloads;
    // An empty stream gives a read size of 0, but then the loop is not entered.
    for (std::size_t at = 0; at < stream.size(); at += readSize) {
        cutter.Append(stream.substr(at, readSize));
        while (const auto payload = cutter.Next()) payloads.emplace_back(*payload);
    }
    return payloads;
}

/// The payloads in a stream of bytes.
inline std::vector<std::string> CutStream(std::string_view stream) {
    auto payloads = CutInReadsOf(stream.size(), stream);
    Insist(payloads == CutInReadsOf(1 + stream.size() % 7, stream), "it does not matter where the reads end");
    return payloads;
}

}  // namespace selvarn
