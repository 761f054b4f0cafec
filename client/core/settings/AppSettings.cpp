/*
 * Turns the settings file into an AppSettings and stops at the first entry that is wrong. Load
 * parses the text and passes it to Read, which takes each entry through a Section. A Section notes
 * the keys it was asked for, so RefuseUnknown has to come after the last of them. An error
 * collects its place on the way out: nested sections add their key, and Load adds the file.
 */
#include "client/core/settings/AppSettings.h"

#include <set>

#include "client/core/settings/SdkSettings.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/json/Json.h"
#include "engine/platform/Encoding.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"

namespace selvarn {
namespace {

constexpr int kHighestPort = 65535;
constexpr std::size_t kPublicKeySize = 32;

constexpr std::string_view kLetters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
constexpr std::string_view kDigits = "0123456789";
constexpr std::string_view kHexDigits = "0123456789abcdef";

bool IsMadeOf(std::string_view text, std::size_t count, std::string_view characters) {
    return text.size() == count && text.find_first_not_of(characters) == text.npos;
}

/// A host or a folder: something that can stand between two slashes of an address.
bool IsAddressPart(std::string_view text) { return !text.empty() && text.find_first_of("/?#@ \t\r\n") == text.npos; }
bool IsFrameSalt(std::string_view text) { return IsMadeOf(text, 6, kLetters); }
// The order matters: substr(6) throws on a shorter text, and the first test has by then made sure
// of six characters. "abc" fails there, while "abcdef123" passes both tests.
bool IsCodeSalt(std::string_view text) {
    return IsFrameSalt(text.substr(0, 6)) && IsMadeOf(text.substr(6), 3, kDigits);
}
bool IsAppId(std::string_view text) { return IsMadeOf(text, 10, kHexDigits); }

bool IsKeyOrEmpty(std::string_view text) {
    // A text that cannot be decoded becomes a plain "no" here, so that the caller's refusal can
    // name the entry.
    try {
        return text.empty() || Base64Decode(text).size() == kPublicKeySize;
    } catch (const Error&) {
        return false;
    }
}

/// One object of the settings file. Its errors name the entry.
class Section {
public:
    explicit Section(const Json& json) : json(json) {}

    bool Flag(std::string_view key) { return Take(key).IsNull() ? false : json.Get<bool>(key); }

    int Port(std::string_view key) {
        // Called only to note the key; without it RefuseUnknown would reject the port as an
        // unknown setting.
        Take(key);
        const int port = json.Get<int>(key);
        if (port < 1 || port > kHighestPort) Refuse(key, fmt::format("a port from 1 to {}", kHighestPort));
        return port;
    }

    std::string Text(std::string_view key, bool (*isValid)(std::string_view), std::string_view expected) {
        const Json& text = Take(key);
        // The type is tested first, so a number or a null is refused before GetString is reached.
        if (!text.IsString() || !isValid(text.GetString())) Refuse(key, expected);
        return text.GetString();
    }

    /// The same for an entry that may be left out.
    std::string OptionalText(std::string_view key, bool (*isValid)(std::string_view), std::string_view expected) {
        // Text takes the key a second time, which changes nothing because `taken` is a set.
        return Take(key).IsNull() ? "" : Text(key, isValid, expected);
    }

    /// By its name; the first member when the entry is left out.
    template <NamedEnum E>
    E Member(std::string_view key) {
        const Json& name = Take(key);
        // A name that is not in the enum gives an empty optional, which is refused with the list
        // of allowed names.
        const auto member = name.IsNull() ? E() : EnumFromName<E>(name.ToText());
        if (!member) Refuse(key, "one of " + EnumTable::Of<E>().ListNames());
        return *member;
    }

    RegionHosts Hosts(std::string_view key) {
        try {
            Section section(Take(key));
            // A braced list is evaluated from left to right, so of several wrong entries the first
            // in this order is reported.
            RegionHosts hosts{section.Text("serviceHost", IsAddressPart, "a host"), section.Port("servicePort"),
                              section.Text("updateHost", IsAddressPart, "a host")};
            section.RefuseUnknown();
            return hosts;
        } catch (const JsonError& error) {
            // Adds the outer key: a bad servicePort under "CN" is reported with both names.
            throw error.Inside(key);
        }
    }

    /// Every key of the record must be there, and no other.
    template <class Record>
    Shared<Record> Complete(std::string_view key) {
        try {
            Section section(Take(key));
            // A default record written as JSON serves as the list of required keys. A field added
            // to the record's SELVARN_JSON list is therefore required in the file too, with no
            // change here.
            const Json wanted = ToJson(Record());
            for (const Json::Member& member : wanted.GetMembers()) {
                // An entry that is present but null counts as missing. Only the record's own keys
                // are tested, not those inside a nested object.
                if (section.Take(member.key).IsNull()) section.Refuse(member.key, "a value");
            }
            section.RefuseUnknown();
            return section.json.As<Shared<Record>>();
        } catch (const JsonError& error) {
            throw error.Inside(key);
        }
    }

    /// A misspelt entry would otherwise quietly leave its default in force.
    void RefuseUnknown() const {
        for (const Json::Member& member : json.GetMembers()) {
            if (!taken.contains(member.key)) throw JsonError("there is no such setting").Inside(member.key);
        }
    }

private:
    const Json& Take(std::string_view key) {
        // Noted before the lookup, so an entry that is left out still counts as known.
        taken.insert(key);
        return json[key];
    }

    [[noreturn]] void Refuse(std::string_view key, std::string_view expected) const {
        throw JsonError(fmt::format("expected {}, found {}", expected, json[key].Dump())).Inside(key);
    }

    // Not a copy, so the document must outlive the Section. In Load the parsed temporary lives
    // until Read has returned.
    const Json& json;
    // These are views, so the text of each key must last until RefuseUnknown has run. Literals do,
    // and so does `wanted` in Complete.
    std::set<std::string_view> taken;
};

AppSettings Read(const Json& json) {
    Section file(json);
    // The entries are read in the order written here, which has to be the order of the fields in
    // AppSettings.
    AppSettings settings{
        .region = file.Member<eRegionType>("RegionType"),
        .gameType = file.Member<eGameType>("GameType"),
        .useType = file.Member<eUserType>("useType"),
        .DelogNetInfo = file.Flag("DelogNetInfo"),
        .cn = file.Hosts("CN"),
        .tw = file.Hosts("TW"),
        .sg = file.Hosts("SG"),
        .localServerPort = file.Port("localServerPort"),
        .testUpdateFolder = file.Text("testUpdateFolder", IsAddressPart, "the name of a folder"),
        .frameSalt = file.Text("frameSalt", IsFrameSalt, "6 letters"),
        .codeSalt = file.Text("codeSalt", IsCodeSalt, "6 letters and 3 digits"),
        .scriptPublicKey = file.Text("scriptPublicKey", IsKeyOrEmpty, "32 bytes in Base64, or the empty text"),
        .crashReporterAppId = file.Text("crashReporterAppId", IsAppId, "10 lower-case hexadecimal digits"),
        .practiceStore = file.OptionalText("practiceStore", IsAddressPart, "a host"),
        .sdk = file.Complete<SdkSettings>("Sdk"),
    };
    file.RefuseUnknown();
    return settings;
}

}  // namespace

AppSettings AppSettings::Load(const std::filesystem::path& file) {
    try {
        // Only a JsonError is given the file's name below; another error from reading the file
        // passes through unchanged.
        return Read(Json::Parse(ReadFile(file)));
    } catch (const JsonError& error) {
        throw Error("{}: {}", file.string(), error.what());
    }
}

std::filesystem::path AppSettings::GetShippedPath() { return Platform::GetPackagedFolder() / "settings.json"; }

AppSettings& AppSettings::Current() {
    AppSettings* current = AppState<AppSettings>::Find();
    // Missing settings are an error rather than a reason to make default ones, which would have
    // empty hosts and salts.
    if (!current) throw Error("there are no settings, because no Application is running");
    return *current;
}

const RegionHosts& AppSettings::GetHosts() const {
    return region == eRegionType::TW ? tw : region == eRegionType::SG ? sg : cn;
}

}  // namespace selvarn
