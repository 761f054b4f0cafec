/*
 * Checks the lifetimes of the two kinds of singleton, plain ones and those that are components on
 * a scene node, and the registry of data caches. The small classes below record what happens to
 * them in a Workshop, which belongs to the application state and starts afresh after Restart().
 * That lets the tests see the order in which things end without keeping globals of their own.
 */
#include "client/core/MonoSingleton.h"
#include "client/core/Singleton.h"
#include "client/core/settings/KSaveSingleton.h"
#include "engine/scene/Scene.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

struct Workshop {
    bool closed = false;
    std::vector<std::string> diary;
};

class Smith : public Singleton<Smith> {
public:
    int swords = 0;

private:
    friend Singleton;
    Smith() {
        // Lets a test make construction fail and later succeed by changing the shared state.
        if (AppState<Workshop>::Get().closed) throw Error("closed");
    }
};

class Watchman : public MonoSingleton<Watchman> {
public:
    bool knewHimself = false;
    int* swordsAtTheEnd = nullptr;

protected:
    // Asking for the instance while it is still waking must find this object and not make a second
    // one.
    void Awake() override { knewHimself = &Instance() == this; }
    void OnDestroy() override {
        // Reads another singleton during destruction, which gives the right number only while
        // Smith still lives.
        if (swordsAtTheEnd) *swordsAtTheEnd = Smith::Instance().swords;
    }
};

class Ledger : public IKDataCache {
    void Save() override { AppState<Workshop>::Get().diary.push_back("saved"); }
    void Loading() override { AppState<Workshop>::Get().diary.push_back("loaded"); }
};
SELVARN_DATA_CACHE(Ledger);

using SingletonTest = ClientTest;

TEST_F(SingletonTest, AManagerWhoseConstructorFailedIsTriedAgain) {
    AppState<Workshop>::Get().closed = true;
    EXPECT_THROW(Smith::Instance(), Error);
    // The failed attempt leaves nothing behind, so the next Instance() starts over.
    EXPECT_FALSE(Smith::Exists());
    AppState<Workshop>::Get().closed = false;
    EXPECT_EQ(&Smith::Instance(), &Smith::Instance());
}

TEST_F(SingletonTest, ASceneManagerIsMadeOnceOnANodeOfItsNameAndAgainWhenThatIsGone) {
    const Ref<Watchman> first = &Watchman::Instance();
    EXPECT_TRUE(first->knewHimself);
    EXPECT_EQ(first->GetNode()->GetName(), TypeName(typeid(Watchman)));
    EXPECT_EQ(Scene::FindAll<Watchman>().size(), 1u);

    first->GetNode()->DestroyImmediate();
    EXPECT_FALSE(Watchman::Exists());
    EXPECT_NE(Ref<Watchman>(&Watchman::Instance()), first);
}

TEST_F(SingletonTest, OnlyActiveNodesAreSearchedForASceneManager) {
    // Has the name the manager would use, but carries no Watchman. While inactive it is passed
    // over and a new node is made; once active it is found, and the manager is put on it.
    const Ref<Node> hidden = Node::Create(TypeName(typeid(Watchman)));
    hidden->SetActive(false);
    EXPECT_NE(Watchman::Instance().GetNode(), hidden.Get());

    Watchman::Instance().GetNode()->DestroyImmediate();
    hidden->SetActive(true);
    EXPECT_EQ(Watchman::Instance().GetNode(), hidden.Get());
}

TEST_F(SingletonTest, StoppingTheApplicationEndsTheNodesFirstAndThenEverythingElse) {
    int swordsAtTheEnd = 0;
    Watchman::Instance().swordsAtTheEnd = &swordsAtTheEnd;
    Smith::Instance().swords = 3;
    AppState<Workshop>::Get().diary.push_back("opened");
    // This Ref doesn't keep the object alive. It turns false once Smith is destroyed, which is
    // checked after the restart.
    const Ref<Smith> smith = &Smith::Instance();

    Restart();
    EXPECT_EQ(swordsAtTheEnd, 3);
    EXPECT_FALSE(smith);
    EXPECT_FALSE(Watchman::Exists());
    EXPECT_TRUE(AppState<Workshop>::Get().diary.empty());
}

TEST_F(SingletonTest, RegisteredCachesAreLoadedAndSaved) {
    KSaveSingleton& caches = KSaveSingleton::Instance();
    caches.LoadingData();
    caches.SaveData();
    caches.SaveData(typeid(Ledger));
    // Smith is not a registered cache, so this call logs an error and adds nothing. The two
    // "saved" entries come from saving everything and from saving Ledger by type.
    caches.SaveData(typeid(Smith));
    EXPECT_THAT(AppState<Workshop>::Get().diary, testing::ElementsAre("loaded", "saved", "saved"));
    EXPECT_TRUE(TestLog::TakeError("没有该类型"));
}

}  // namespace
}  // namespace selvarn
