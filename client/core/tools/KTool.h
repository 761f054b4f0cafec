#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/tools/SeededRandom.h"
#include "engine/base/Enum.h"
#include "engine/base/Value.h"
#include "engine/platform/Clock.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class CanvasScaler;
class Image;
class Node;
enum class eCardFaction;
enum class eCardSubType;
enum class eHeroFaction;

/// Tools that every part of the game uses. Main thread only.
class KTool {
public:
    KTool() = delete;

    /// Turns a skeleton's name into that of its asset.
    static constexpr char skelNameAdd[] = "_SkeletonData";

    // The main scene. Each of these is found by its tag and remembered; it is empty while there is no such node.

    /// The parent of every panel.
    static Ref<Node> GetUIParent();
    static Ref<CanvasScaler> GetRootScaler();
    /// There is only one view onto the world; `Screen` converts points for it.
    static Ref<Node> GetUICamera();
    /// The canvas whose graphics cut holes into the darkness of the dreamland map.
    static Ref<Node> GetMaskUIRoot();
    static Ref<CanvasScaler> GetMaskScaler();
    static Ref<Node> GetMaskCamera();
    static void ShowOrHideMask(bool show);
    /// The tutorial's canvas, above everything else.
    static Ref<Node> GetGuideUIRoot();
    static Ref<CanvasScaler> GetGuideScaler();

    /// Pixels of a sprite to one unit of the world.
    static float GetScaleInfo();
    /// The screen's size in pixels.
    static int GetSceneHeigth();
    static int GetSceneWidth();

    // Widgets.

    /// `Node::FindRecursive` from `root`, or from the UI root when there is none.
    static Ref<Node> FindChildRecursive(std::string_view name, const Ref<Node>& root = {});
    /// Fades to `alpha` and back, for ever.
    static void DoImgFade(const Ref<Image>& image, float alpha, float seconds);
    /// Turns once in three seconds, for ever.
    static void DoImgRotate(const Ref<Image>& image);
    /// The pulse of a notification dot, in place of any earlier one; with `reset`, from the scale 1.
    static void DoImgRedPoint(const Ref<Image>& image, bool reset);

    // Waits, on game time. The action never runs inside the call, and an empty one starts no wait. Waits may share an
    // id: where only one may be pending, call `Tweens::KillById` first.

    static Tween WaitTime(float seconds, Action<> action, std::string id = {});
    static Tween WaitTime(float seconds, Value info, Action<const Value&> action, std::string id = {});

    // Files. Those that read one throw when they cannot.

    /// The writable folder of settings and downloads.
    static std::string GetPersistentPath();
    /// The folder of what ships with the game; with `isWWW`, as the platform's web requests need it.
    static std::string GetStreamAssetsPath(bool isWWW);
    static std::vector<std::uint8_t> GetFileBytesMd5(const std::string& path);
    /// In lower-case hexadecimal digits.
    static std::string GetFileMd5(const std::string& path);
    /// Only writes the bytes in those digits.
    static std::string GetFileMd5(std::span<const std::uint8_t> bytes);
    static std::int64_t GetFileLength(const std::string& path);
    /// Whole mebibytes.
    static std::int64_t TransByteToM(std::int64_t bytes);

    // Time. `seconds` is Unix time, as the server counts it. Take durations from that, not from two local times.

    static LocalTime TranTime(std::int64_t seconds);
    /// Unix time in milliseconds; `KApp::TranTime` gives seconds.
    static std::int64_t TranTime(const LocalTime& time);
    /// The local date, as "2019.01.31".
    static std::string TranTimeToStr(std::int64_t seconds);
    /// A duration as "01:02:05", with as many digits as the hours need. A negative one shows as nothing left.
    static std::string TranTimeSpawnToStr(std::int64_t seconds);

    // Random draws: from `random`, or from the global generator when there is none. Upper bounds are left out.

    /// Only the low 32 bits of the seed count.
    static Shared<SeededRandom> GetRandom(std::int64_t seed);
    static int RandomNext(const Shared<SeededRandom>& random, int min, int max);
    static float RandomNext(const Shared<SeededRandom>& random, float min, float max);
    static int RangeInt(int max, const Shared<SeededRandom>& random = {});
    /// Exactly `count` numbers: distinct ones as far as 101 draws find them, and any after that.
    static std::vector<int> RangeInt(int max, int count, const Shared<SeededRandom>& random = {});
    /// Up to `count` distinct numbers, as many as 100 draws find.
    static std::vector<int> RangeIntMore(int max, int count, const Shared<SeededRandom>& random = {});
    /// `count` of the items in a random order; all of them in their own order when there are no more than that.
    static std::vector<int> SelectInt(std::vector<int> items, int count);

    /// A shuffled copy. The shuffle is seeded with the millisecond tick, and leaves the global generator alone.
    template <class T>
    static std::vector<T> RandomSortList(const std::vector<T>& items) {
        std::vector<T> shuffled;
        for (const int index : ShuffledIndexes(static_cast<int>(items.size()))) shuffled.push_back(items[index]);
        return shuffled;
    }

    // Conversions.

    static eCardFaction TranFaction(eHeroFaction faction);
    static eHeroFaction TranFaction(eCardFaction faction);
    /// The cards that suit a hero's fighting style, which is given as its number.
    static eCardSubType TranFaction(int subFaction);

    /// Whether the number is a member of `E`.
    template <NamedEnum E>
    static bool CardTypeIs(int value) {
        return IsEnumMember<E>(value);
    }

    static int FloatCelling(float value);
    static int FloatFloor(float value);
    /// Whether the two differ by less than 1e-7.
    static bool CompareFloat(float a, float b);
    /// A whole number, a text that spells one, or the damage of an `AttackInfo`; 0 for anything else.
    static int TranToInt(const Value& value);
    /// A number, or a text that spells one; 0 for anything else.
    static float TranToFloat(const Value& value);

    // Texts.

    /// The Chinese numeral for 1 to 10; digits for any other number.
    static std::string TranNumToWord(int number);

    // The text in its tags. Colours are "#RRGGBBAA".

    static std::string ChangeStrColor(std::string_view text, std::string_view color);
    static std::string ChangeStrColor(int number, std::string_view color);
    static std::string ChangeStrColor(std::string_view text, std::string_view color, int size);
    static std::string ChangeSize(std::string_view text, int size);

private:
    static std::vector<int> ShuffledIndexes(int count);
};

}  // namespace selvarn
