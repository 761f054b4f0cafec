#include <map>

#include "tests/support/EngineTest.h"
#include "tools/packer/source/Element.h"

namespace selvarn::packer {
namespace {

using Words = std::map<std::string, std::string>;

/// Adds each row's name under all that decides its picture but the small character.
void Collect(const Element& element, Words words, std::map<Words, std::string>& pictures) {
    for (const auto& [name, value] : element.attributes) {
        if (name != "name" && name != "glyph") words[name] = value;
    }
    if (element.tag == "sprite") {
        const auto [known, isNew] = pictures.emplace(words, element.Require("name"));
        EXPECT_TRUE(isNew) << "cards " << known->second << " and " << element.Require("name");
    }
    for (const Element& child : element.children) Collect(child, words, pictures);
}

TEST(CardPicturesTest, NoTwoCardsHaveTheSame) {
    std::map<Words, std::string> pictures;
    Collect(Element::Read(CONTENT_FOLDER "/art/DreamAndGameCard/pictures.xml"), {}, pictures);
    EXPECT_FALSE(pictures.empty());
}

}  // namespace
}  // namespace selvarn::packer
