/*
 * Builds small bundles in memory with BundleWriter and reads them back through Bundle, Archive and
 * Assets. Content goes in as named entries such as sprites/ant, where the part before the slash
 * goes with the class it loads as. Some tests cut, flip or patch the written bytes and expect an
 * error or the true content. Assets searches the bundles loaded at that moment, so the order in
 * which a test opens and unloads them decides what a lookup finds.
 */
#include "engine/bundle/Archive.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/bundle/TextAsset.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

class BundleTest : public EngineTest {
protected:
    // A file named builtin in this folder serves as the built-in bundle, so a test supplies one by
    // writing it here.
    BundleTest() { Platform::SetPackagedFolder(folder.GetPath()); }

    /// Holds the text "word", which is the bundle's own name.
    static std::string WithWord(const std::string& name, const std::vector<std::string>& dependencies = {}) {
        BundleWriter writer(name, dependencies);
        writer.Add("texts/word", name);
        return writer.Write();
    }

    // A failed lookup gives "none", so one comparison covers both which bundle answered and
    // whether one did.
    static std::string FindWord(std::string_view name, Bundle* home) {
        const auto found = Assets::Find(name, typeid(TextAsset), home).As<TextAsset>();
        return found ? found->GetText() : "none";
    }

    TemporaryFolder folder;
};

TEST_F(BundleTest, AssetsAreFoundByClassAndNameAndOutliveTheirBundle) {
    BundleWriter writer("pictures");
    writer.Add("textures/0", Bitmap::Filled(40, 20, kWhite).ToPng());
    // The numbers are texture, x, y, width, height, pixels per unit and four borders: 20 by 10
    // pixels at 2 per unit give a size of 10 by 5.
    writer.Add("sprites/zebra", "0 0 0 20 10 2 1 2 3 1");
    writer.Add("sprites/ant", "0 20 0 20 20 1 0 0 0 0");
    writer.Add("texts/ant", "six legs");
    const auto bundle = Bundle::FromBytes(writer.Write());

    const auto zebra = bundle->Load<Sprite>("zebra");
    EXPECT_THAT(zebra->GetSize(), IsNear(10, 5));
    EXPECT_EQ(zebra->GetBorder(), (Border{1, 2, 3, 1}));
    // The order is that of adding, not of the alphabet, and Load gives the same object as LoadAll.
    EXPECT_THAT(bundle->LoadAll<Sprite>(), ElementsAre(zebra, bundle->Load<Sprite>("ant")));
    EXPECT_EQ(bundle->Load<Sprite>("ant")->GetTexture(), zebra->GetTexture());
    EXPECT_EQ(bundle->Load<TextAsset>("ant")->GetText(), "six legs");
    EXPECT_FALSE(bundle->Load<TextAsset>("zebra"));

    bundle->Unload();
    EXPECT_FALSE(bundle->Load<Sprite>("zebra"));
    EXPECT_FALSE(Assets::FindBundle("pictures"));
    // The sprite keeps its texture usable after the unload.
    EXPECT_EQ(zebra->GetTexture()->GetAlpha({0.5f, 0.5f}), 1);
}

TEST_F(BundleTest, APictureIsStillTheOldOneAfterItsFileWasReplaced) {
    const auto write = [this](int side, Color color) {
        BundleWriter writer("pictures");
        writer.Add("textures/0", Bitmap::Filled(side, side, color).ToPng());
        WriteFile(folder / "pictures", writer.Write());
    };
    write(40, kWhite);
    const auto bundle = Bundle::Open(folder / "pictures");
    // The file changes after the opening but before the first load, so the texture must come from
    // the file as it was opened.
    write(8, kClear);
    const auto texture = bundle->Load<Texture>("0");
    bundle->Unload();
    EXPECT_EQ(texture->Decode().bytes, Bitmap::Filled(40, 40, kWhite).bytes);
}

TEST_F(BundleTest, ABrokenAssetIsNamedAndLeavesTheOthersAlone) {
    // In turn: no numbers, too few, a letter among them, a texture the bundle lacks, a rectangle
    // whose right edge 2147483647 + 9 overflows 32 bits, and a scale of zero, by which the size
    // would be divided.
    for (const char* sprite : {"", "0 0 0", "0 0 0 x 1 1 0 0 0 0", "9 0 0 1 1 1 0 0 0 0",
                               "0 2147483647 0 9 9 1 0 0 0 0", "0 0 0 2 2 0 0 0 0 0"}) {
        SCOPED_TRACE(sprite);
        BundleWriter writer("pictures");
        writer.Add("textures/0", Bitmap::Filled(4, 4, kWhite).ToPng());
        writer.Add("sprites/bad", sprite);
        writer.Add("sprites/good", "0 0 0 4 4 1 0 0 0 0");
        EXPECT_EQ(Bundle::FromBytes(writer.Write())->LoadAll<Sprite>().size(), 1);
        EXPECT_TRUE(TestLog::TakeError("sprites/bad of the bundle pictures"));
    }
}

TEST_F(BundleTest, ANameIsLookedUpAtHomeThenInDependenciesThenBuiltInThenAnywhere) {
    const auto stranger = Bundle::FromBytes(WithWord("stranger"));
    EXPECT_EQ(FindWord("word", nullptr), "stranger");

    WriteFile(folder / "builtin", WithWord("builtin"));
    const auto needed = Bundle::FromBytes(WithWord("needed"));
    // A dependency that is not loaded is skipped, and the search goes on with the next.
    const auto empty = Bundle::FromBytes(BundleWriter("empty", {"absent", "needed"}).Write());
    const auto own = Bundle::FromBytes(WithWord("own", {"needed"}));
    EXPECT_EQ(FindWord("word", own.Get()), "own");
    EXPECT_EQ(FindWord("word", empty.Get()), "needed");
    EXPECT_EQ(FindWord("stranger:word", own.Get()), "stranger");
    needed->Unload();
    // The built-in bundle answers although stranger is loaded too.
    EXPECT_EQ(FindWord("word", empty.Get()), "builtin");
    // A name with a bundle before the colon is sought in that bundle alone, so the word in own is
    // not taken instead.
    EXPECT_EQ(FindWord("needed:word", own.Get()), "none");
    EXPECT_THAT([] { Assets::LoadBuiltIn<Sprite>("word"); }, FailsWith("no built-in Sprite named word"));
}

TEST_F(BundleTest, EveryCutFileIsRefusedByName) {
    const std::string whole = WithWord("whole");
    for (std::size_t length = 0; length < whole.size(); ++length) {
        EXPECT_THROW(Bundle::FromBytes(whole.substr(0, length)), Error) << length;
    }
    WriteFile(folder / "cut", whole.substr(0, whole.size() / 2));
    EXPECT_THAT([this] { Bundle::Open(folder / "cut"); }, FailsWith("/cut: it is no complete zip file"));
}

TEST_F(BundleTest, AChangedByteNeverGivesOtherContent) {
    const std::string whole = WithWord("whole");
    int refused = 0;
    for (std::size_t at = 0; at < whole.size(); ++at) {
        std::string changed = whole;
        changed[at] ^= 0x55;
        try {
            // A changed byte that the reader does not use may pass, but the content must then be
            // right.
            EXPECT_EQ(Archive(changed).Read("texts/word"), "whole") << at;
        } catch (const Error&) {
            ++refused;
        }
    }
    EXPECT_GT(refused, 0);
}

TEST_F(BundleTest, AnEntryMayNeitherClaimTooMuchNorHoldMoreThanItClaims) {
    BundleWriter writer("bomb");
    writer.Add("texts/zeros", std::string(100'000, '\0'));
    const auto claiming = [bytes = writer.Write()](std::uint32_t size) {
        // The unpacked size is a four-byte field at offset 24 of a zip directory record; the last
        // record belongs to texts/zeros.
        constexpr std::size_t kSizeInDirectoryRecord = 24;
        return std::string(bytes).replace(bytes.rfind("PK\1\2") + kSizeInDirectoryRecord, sizeof size,
                                          reinterpret_cast<const char*>(&size), sizeof size);
    };
    EXPECT_EQ(Archive(claiming(100'000)).Read("texts/zeros").size(), 100'000);
    EXPECT_THAT([&] { Archive(claiming(2'000'000'000)); }, FailsWith("texts/zeros is too large"));
    EXPECT_THAT([&] { Archive(claiming(10)).Read("texts/zeros"); }, FailsWith("texts/zeros"));
}

TEST_F(BundleTest, TheSignatureCoversEveryEntryWithItsNameAndTheBundlesName) {
    const Ed25519::KeyPair keys = Ed25519::GenerateKeys();
    const std::string publicKey = Base64Encode(keys.publicKey);
    BundleWriter original("hotfix");
    original.Add("texts/main.lua", "print(1)");
    EXPECT_FALSE(Bundle::FromBytes(original.Write())->Verify(publicKey));

    original.Sign(keys.privateKey);
    const auto bundle = Bundle::FromBytes(original.Write());
    EXPECT_TRUE(bundle->Verify(publicKey));
    EXPECT_FALSE(bundle->Verify(Base64Encode(Ed25519::GenerateKeys().publicKey)));
    EXPECT_FALSE(bundle->Verify(""));
    EXPECT_FALSE(bundle->Verify("no key!"));

    const auto verifies = [&](std::string name, std::vector<std::pair<std::string, std::string>> entries) {
        BundleWriter forged(name);
        for (auto& [entry, bytes] : entries) forged.Add(entry, bytes);
        forged.Add("signature", Archive(original.Write()).Read("signature"));
        return Bundle::FromBytes(forged.Write())->Verify(publicKey);
    };
    // The copied signature holds for equal content, so the refusals below come from the
    // differences alone.
    EXPECT_TRUE(verifies("hotfix", {{"texts/main.lua", "print(1)"}}));
    EXPECT_FALSE(verifies("other", {{"texts/main.lua", "print(1)"}}));
    EXPECT_FALSE(verifies("hotfix", {{"texts/main.lua", "print(2)"}}));
    // Name and content joined are the same text as in the original, so the signature must also
    // cover where one ends.
    EXPECT_FALSE(verifies("hotfix", {{"texts/main.luap", "rint(1)"}}));
    EXPECT_FALSE(verifies("hotfix", {{"texts/main.lua", "print(1)"}, {"texts/more.lua", ""}}));
    EXPECT_FALSE(verifies("hotfix", {}));
}

}  // namespace
}  // namespace selvarn
