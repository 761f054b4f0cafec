/*
 * Packs tables in two rounds. The first checks each file and adds its text to its own bundle, and
 * the second converts the files that passed for bundles with a traditional twin.
 */
#include "tools/packer/kinds/TableKind.h"

#include "engine/bundle/TextAsset.h"
#include "engine/json/Json.h"
#include "engine/platform/Files.h"
#include "tools/packer/Packing.h"

namespace selvarn::packer {
namespace {

bool IsJson(const SourceFile& file) { return file.GetExtension() == ".json"; }

// Parses only to find mistakes: what is packed is the text as it was read.
void CheckRows(const std::string& text) {
    Json::ParseEach(text, [](const Json& row) {
        if (!row.IsObject()) row.ThrowNot("an object");
    });
}

/// Text by text, so that a wording kept by hand for a whole text applies in tables too.
void ConvertTexts(Json& json, const TraditionalConverter& converter) {
    if (json.IsString()) {
        json = converter.Convert(json.GetString());
    } else if (json.IsArray()) {
        for (Json& element : json.GetElements()) ConvertTexts(element, converter);
    } else if (json.IsObject()) {
        // Only the values are converted. The members' names stay, so rows are looked up the same
        // way in both versions.
        for (Json::Member& member : json.GetMembers()) ConvertTexts(member.value, converter);
    }
}

std::string ToTraditional(const SourceFile& file, const TraditionalConverter& converter) {
    const std::string text = ReadFile(file.path);
    if (!IsJson(file)) return converter.Convert(text);
    Json rows = Json::Parse(text);
    ConvertTexts(rows, converter);
    // Written anew from the parsed rows, so the twin's text need not have the layout of the file.
    return rows.Dump();
}

}  // namespace

void TableKind::Collect(Packing& packing) {
    std::vector<SourceFile> sound;
    packing.ForEachFile("tables", [&](const SourceFile& file) {
        if (!IsJson(file) && file.GetExtension() != ".txt") throw Error("a table is a .json or a .txt file");
        const std::string text = ReadFile(file.path);
        if (IsJson(file)) CheckRows(text);
        packing.GetBundle(file).Add<TextAsset>(file.GetStem(), text, file.GetPlace());
        // Reached only if nothing above has thrown, so the second round never converts a broken
        // table.
        sound.push_back(file);
    });

    // Waits for the first round to end, because a twin's own table may come later than the one it
    // stands in for.
    for (const SourceFile& file : sound) {
        BundleDraft* twin = packing.FindTraditional(packing.GetBundle(file));
        if (!twin || twin->Has(typeid(TextAsset), file.GetStem())) continue;
        twin->Add<TextAsset>(file.GetStem(), ToTraditional(file, packing.GetTraditionalConverter()), file.GetPlace());
    }
}

}  // namespace selvarn::packer
