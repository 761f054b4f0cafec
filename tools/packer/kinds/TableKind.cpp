#include "tools/packer/kinds/TableKind.h"

#include "engine/bundle/TextAsset.h"
#include "engine/json/Json.h"
#include "engine/platform/Files.h"
#include "tools/packer/Packing.h"

namespace selvarn::packer {

void TableKind::Collect(Packing& packing) {
    packing.ForEachFile("tables", [&](const SourceFile& file) {
        const bool isJson = file.GetExtension() == ".json";
        if (!isJson && file.GetExtension() != ".txt") throw Error("a table is a .json or a .txt file");
        const std::string text = ReadFile(file.path);
        if (isJson) Json::Parse(text);
        packing.GetBundle(file).Add<TextAsset>(file.GetStem(), text, file.GetPlace());
    });
}

}  // namespace selvarn::packer
