/*
 * Turns values into the forms that the rest of the game needs: folder paths, file digests, local
 * times, factions, plain numbers and tagged texts. Nothing here keeps state, so the calls need no
 * order. Several methods are steps of others: a file's digest is taken as raw bytes and then
 * written out as digits, a date text starts from the local time, and loose values are turned into
 * text before they are parsed as numbers.
 */
#include "client/core/tools/KTool.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "client/core/AttackInfo.h"
#include "client/tables/CardEnums.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"

namespace selvarn {
namespace {

// One distance serves every faction, so both enums must list their shared factions in the same
// order and without differing gaps. Inserting a member into only one of them would shift the
// conversions.
constexpr int kCardFactionOffset = ToInt(eCardFaction::ZhongLi) - ToInt(eHeroFaction::ZhongLi);

/// What a number or a text reads as; empty for any other value.
std::string TextOf(const Value& value) {
    const Value::Content& content = value.GetContent();
    if (const auto* whole = std::get_if<std::int64_t>(&content)) return std::to_string(*whole);
    if (const auto* fraction = std::get_if<float>(&content)) return FormatFloat(*fraction);
    return value.TryAs<std::string>().value_or("");
}

}  // namespace

std::string KTool::GetPersistentPath() { return Platform::GetPersistentFolder().string(); }

std::string KTool::GetStreamAssetsPath(bool isWWW) {
    // Only iOS gets the scheme in front; elsewhere the result is the same with and without
    // `isWWW`.
    const bool asAddress = isWWW && Platform::GetKind() == PlatformKind::IOS;
    return (asAddress ? "file://" : "") + Platform::GetPackagedFolder().string();
}

std::vector<std::uint8_t> KTool::GetFileBytesMd5(const std::string& path) {
    // The whole file is held in memory while it is hashed. The result is the raw digest, not its
    // text.
    const std::string digest = Md5(ReadFile(path));
    return {digest.begin(), digest.end()};
}

std::string KTool::GetFileMd5(const std::string& path) { return GetFileMd5(GetFileBytesMd5(path)); }

std::string KTool::GetFileMd5(std::span<const std::uint8_t> bytes) {
    return HexEncode(std::string(bytes.begin(), bytes.end()));
}

std::int64_t KTool::GetFileLength(const std::string& path) {
    // With an error code `file_size` does not throw, so the failure can be reported as an `Error`
    // that names the path.
    std::error_code failure;
    const auto length = std::filesystem::file_size(path, failure);
    if (failure) throw Error("cannot measure {}: {}", path, failure.message());
    return static_cast<std::int64_t>(length);
}

// The division drops the remainder: 1,572,864 bytes give 1, and anything below 1,048,576 gives 0.
std::int64_t KTool::TransByteToM(std::int64_t bytes) { return bytes / (1 << 20); }

LocalTime KTool::TranTime(std::int64_t seconds) { return Clock::ToLocal(seconds); }

// The two overloads are not inverses: this result is in milliseconds and must be divided by 1000
// before it goes back in as seconds.
std::int64_t KTool::TranTime(const LocalTime& time) { return Clock::FromLocal(time) * 1000; }

std::string KTool::TranTimeToStr(std::int64_t seconds) {
    const LocalTime time = TranTime(seconds);
    return fmt::format("{}.{:02}.{:02}", time.year, time.month, time.day);
}

std::string KTool::TranTimeSpawnToStr(std::int64_t seconds) {
    // 3725 seconds give 1 hour, 62 % 60 = 2 minutes and 5 seconds. Hours are not wrapped into
    // days, so 90000 shows as 25:00:00.
    const int left = std::max(static_cast<int>(seconds), 0);
    return fmt::format("{:02}:{:02}:{:02}", left / 3600, left / 60 % 60, left % 60);
}

eCardFaction KTool::TranFaction(eHeroFaction faction) {
    return static_cast<eCardFaction>(ToInt(faction) + kCardFactionOffset);
}

eHeroFaction KTool::TranFaction(eCardFaction faction) {
    const auto heroFaction = static_cast<eHeroFaction>(ToInt(faction) - kCardFactionOffset);
    // A card faction that lands on the heroes' `None` is reported as `All`, so this direction does
    // not undo the other for it.
    return heroFaction == eHeroFaction::None ? eHeroFaction::All : heroFaction;
}

eCardSubType KTool::TranFaction(int subFaction) {
    using enum eCardSubType;
    // The position is the style's number, so the order of this list matters. Numbers outside it,
    // negative ones too, give `None`.
    static constexpr eCardSubType kSubTypes[] = {None, DaoJian, QuangZhang, GunBang, AnQi, ZhenQi, Bing, Huo, Du};
    return HasIndex(kSubTypes, subFaction) ? kSubTypes[subFaction] : None;
}

int KTool::FloatCelling(float value) { return static_cast<int>(std::ceil(value)); }

// Unlike a bare cast this rounds down below zero as well: -1.5 becomes -2, not -1.
int KTool::FloatFloor(float value) { return static_cast<int>(std::floor(value)); }

// The tolerance is absolute. From 1 upwards neighbouring floats lie further apart than this, so
// there only equal values pass.
bool KTool::CompareFloat(float a, float b) { return std::abs(a - b) < 1e-7f; }

int KTool::TranToInt(const Value& value) {
    // Has to come before the text route, where an `AttackInfo` would read as empty and end up as
    // 0.
    if (const auto hit = value.TryAs<AttackInfo>()) return hit->damage;
    return ParseInt(TextOf(value)).value_or(0);
}

float KTool::TranToFloat(const Value& value) { return ParseFloat(TextOf(value)).value_or(0); }

std::string KTool::TranNumToWord(int number) {
    static constexpr const char* kNumerals[] = {"一", "二", "三", "四", "五", "六", "七", "八", "九", "十"};
    return number >= 1 && number <= std::ssize(kNumerals) ? kNumerals[number - 1] : std::to_string(number);
}

std::string KTool::ChangeStrColor(std::string_view text, std::string_view color) {
    return fmt::format("<color={}>{}</color>", color, text);
}

std::string KTool::ChangeStrColor(int number, std::string_view color) {
    return ChangeStrColor(std::to_string(number), color);
}

std::string KTool::ChangeStrColor(std::string_view text, std::string_view color, int size) {
    // The size tag encloses the colour tag, so the two close in the reverse of their opening
    // order.
    return ChangeSize(ChangeStrColor(text, color), size);
}

std::string KTool::ChangeSize(std::string_view text, int size) { return fmt::format("<size={}>{}</size>", size, text); }

}  // namespace selvarn
