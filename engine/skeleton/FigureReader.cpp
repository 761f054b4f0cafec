/*
 * Turns the JSON text of a figure into FigureData, or throws an error that tells where the mistake
 * is. ReadFigure parses the text and wraps its top in a Field, a view of one value with the path
 * to it; Reader walks down through such Fields and fills the data. Bones come first, because
 * slots, animations and poses refer to them by name and slots are also bound to the setup pose
 * that they form. Named poses are read when first needed and kept for reuse.
 */
#include "engine/skeleton/FigureReader.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <map>

#include <boost/json.hpp>

#include "engine/base/Lists.h"
#include "engine/skeleton/Skeleton.h"

namespace selvarn {
namespace {

/// Bounds that keep a damaged file from exhausting memory or overflowing the arithmetic.
constexpr size_t kMostEntries = 256;
constexpr size_t kMostBonesInSlot = 8;
constexpr float kLargestNumber = 1e5f;
// At 12 swings a second, frequency times step in `Skeleton::GetSwayedTurn` is 12 * 2 pi / 120,
// about 0.63. From about 1.33 on, the stepped spring would swing ever wider instead of settling,
// so this bound and the step there belong together.
constexpr float kStiffestSpring = 12;

/// A picture over several bones is cut into cells of about this many pixels.
constexpr float kCellSize = 7;
// Holds across and up alike, so a slot has at most 25 by 25 vertices, and with 8 bones 5000 pulls.
constexpr float kMostCells = 24;
/// Pixels over which one bone's hold on a picture gives way to the next one's.
constexpr float kJointSoftness = 5;

/// A value of the document that knows its place, for error messages.
class Field {
public:
    // Keeps a view of the figure's name and a pointer to the value, so both must outlive the Field
    // and its copies.
    Field(std::string_view figure, const boost::json::value& value, std::vector<std::string> path = {})
        : figure(figure), value(&value), path(std::move(path)) {}

    [[noreturn]] void Fail(std::string reason) const { throw FigureError(figure, path, std::move(reason)); }

    // The top of the document has an empty path, so this must not be called on it. For an item of
    // a list the key is its index as text.
    const std::string& GetKey() const { return path.back(); }
    bool IsNumber() const { return value->is_number(); }
    bool IsObject() const { return value->is_object(); }

    float AsNumber() const {
        if (!IsNumber()) Fail("must be a number");
        const double number = value->to_number<double>();
        // Tested as a double, before narrowing, and negated so that a NaN would fail as well.
        if (!(std::abs(number) <= kLargestNumber)) Fail("is too large");
        return static_cast<float>(number);
    }

    float AsNumber(float min, float max = kLargestNumber) const {
        const float number = AsNumber();
        if (number < min || number > max) Fail(fmt::format("must be from {} to {}", min, max));
        return number;
    }

    std::string_view AsText() const {
        if (!value->is_string()) Fail("must be a text");
        return value->get_string();
    }

    Vec2 AsPoint() const {
        const auto items = GetItems();
        if (items.size() != 2) Fail("must be [x, y]");
        return {items[0].AsNumber(), items[1].AsNumber()};
    }

    Vec2 AsScale() const { return IsNumber() ? Vec2(AsNumber()) : AsPoint(); }

    // Gives two corners from a corner and a size: [10, 20, 30, 40] becomes (10, 20) and (40, 60).
    // Width and height may be zero but not negative, so the corners stay in order.
    Rect AsRect() const {
        const auto items = GetItems();
        if (items.size() != 4) Fail("must be [x, y, width, height]");
        const Vec2 corner{items[0].AsNumber(), items[1].AsNumber()};
        return {corner, corner + Vec2(items[2].AsNumber(0), items[3].AsNumber(0))};
    }

    std::vector<Field> GetItems() const {
        if (!value->is_array()) Fail("must be a list");
        std::vector<Field> items;
        for (const auto& item : value->get_array()) Append(items, item, std::to_string(items.size()));
        return items;
    }

    std::vector<Field> GetMembers() const {
        std::vector<Field> members;
        for (const auto& member : AsObject()) Append(members, member.value(), member.key());
        return members;
    }

    // Only a missing key gives nothing; a value that is not an object fails.
    std::optional<Field> Find(std::string_view key) const {
        const auto* member = AsObject().if_contains(key);
        return member ? std::optional(Below(*member, key)) : std::nullopt;
    }

    Field Get(std::string_view key) const {
        const auto member = Find(key);
        if (!member) Fail(fmt::format("needs \"{}\"", key));
        return *member;
    }

    /// The members of an object that may be left out.
    std::vector<Field> GetMembersOf(std::string_view key) const {
        const auto member = Find(key);
        return member ? member->GetMembers() : std::vector<Field>();
    }

    /// A misspelt key would otherwise be passed over in silence.
    void AllowOnly(std::initializer_list<std::string_view> keys) const {
        for (const Field& member : GetMembers()) {
            if (!Contains(keys, member.GetKey())) {
                member.Fail(fmt::format("is none of {}", fmt::join(keys, ", ")));
            }
        }
    }

private:
    const boost::json::object& AsObject() const {
        if (!value->is_object()) Fail("must be an object");
        return value->get_object();
    }

    Field Below(const boost::json::value& child, std::string_view key) const {
        Field field(figure, child, path);
        field.path.emplace_back(key);
        return field;
    }

    void Append(std::vector<Field>& fields, const boost::json::value& child, std::string_view key) const {
        // Both GetItems and GetMembers grow their lists through here, so entry 257 of any list or
        // object that they read fails before it is stored.
        if (fields.size() == kMostEntries) Fail(fmt::format("has more than {} entries", kMostEntries));
        fields.push_back(Below(child, key));
    }

    std::string_view figure;
    const boost::json::value* value;
    std::vector<std::string> path;
};

// The distance from `point` to the segment between the origin and `tip`, found by projecting the
// point and clamping to the ends. With the tip at (10, 0), the point (13, 4) projects to 1.3, is
// held at 1, and lies 5 away. A tip of zero leaves just the origin to measure from.
float DistanceToSegment(Vec2 point, Vec2 tip) {
    const float lengthSquared = glm::dot(tip, tip);
    const float along = lengthSquared > 0 ? std::clamp(glm::dot(point, tip) / lengthSquared, 0.0f, 1.0f) : 0;
    return glm::distance(point, tip * along);
}

// Fills the data that it is given, by reference. Read appends to the lists there, so it is to be
// called once, on data that is still empty.
class Reader {
public:
    Reader(const Field& document, FigureData& data) : document(document), data(data) {}

    void Read() {
        document.AllowOnly({"size", "blend", "bones", "slots", "pictures", "poses", "animations"});
        const Vec2 size = document.Get("size").AsPoint();
        // A negative size counts as positive, because `Figure::Contains` builds its rectangle from
        // minus half to plus half of it.
        data.size = glm::abs(size);
        if (const auto blend = document.Find("blend")) data.blend = blend->AsNumber(0);
        // Each bone is stored before the next one is read, so a bone can name only those above it.
        // That keeps parents before children, and makes loops and references to itself impossible.
        for (const Field& bone : document.Get("bones").GetMembers()) data.bones.push_back(ReadBone(bone));
        ReadSlots();
        for (const Field& animation : document.GetMembersOf("animations")) {
            data.animations.push_back(ReadAnimation(animation));
        }
        // Also those that no animation uses.
        for (const Field& pose : document.GetMembersOf("poses")) GetNamedPose(pose, pose.GetKey());
    }

private:
    size_t FindBone(const Field& place, std::string_view name) const {
        const auto index = data.FindBone(name);
        if (!index) place.Fail(fmt::format("no bone \"{}\" has been declared", name));
        return *index;
    }

    std::optional<size_t> ReadBoneName(const std::optional<Field>& name) const {
        return name ? std::optional(FindBone(*name, name->AsText())) : std::nullopt;
    }

    // Members that are left out keep the defaults of BoneData.
    BoneData ReadBone(const Field& field) const {
        field.AllowOnly({"parent", "turnsWith", "at", "turn", "scale", "tip", "aim", "bend", "sway"});
        BoneData bone;
        bone.name = field.GetKey();
        bone.parent = ReadBoneName(field.Find("parent"));
        bone.turnsWith = ReadBoneName(field.Find("turnsWith"));
        bone.aim = ReadBoneName(field.Find("aim"));
        if (const auto at = field.Find("at")) bone.at = at->AsPoint();
        if (const auto turn = field.Find("turn")) bone.turn = turn->AsNumber();
        if (const auto scale = field.Find("scale")) bone.scale = scale->AsScale();
        if (const auto tip = field.Find("tip")) bone.tip = tip->AsPoint();
        if (const auto bend = field.Find("bend")) bone.bend = bend->AsNumber();
        if (const auto sway = field.Find("sway")) bone.sway = ReadSway(*sway);
        // Aiming and swaying both work from the angle of the tip, and a tip of zero has none.
        if ((bone.aim || bone.sway) && bone.tip == Vec2(0)) field.Fail("needs a \"tip\" to aim or to sway");
        return bone;
    }

    static Sway ReadSway(const Field& field) {
        field.AllowOnly({"spring", "limit", "wind"});
        Sway sway;
        if (const auto spring = field.Find("spring")) sway.spring = spring->AsNumber(0, kStiffestSpring);
        if (const auto limit = field.Find("limit")) sway.limit = limit->AsNumber(0, 180);
        if (const auto wind = field.Find("wind")) sway.wind = wind->AsNumber(0, 180);
        return sway;
    }

    /// A slot without a picture is checked, and then left out.
    void ReadSlots() {
        // To be built after the last bone is read, as it makes one bone for each that the data
        // holds at that moment.
        const Skeleton setup(data);
        const auto pictures = document.Find("pictures");
        for (const Field& field : document.GetMembersOf("slots")) {
            SlotData slot;
            slot.name = field.GetKey();
            for (const Field& name : field.GetItems()) slot.bones.push_back(FindBone(name, name.AsText()));
            if (slot.bones.empty() || slot.bones.size() > kMostBonesInSlot) {
                field.Fail(fmt::format("needs 1 to {} bones", kMostBonesInSlot));
            }
            // The slot's name is the key of its picture. A picture that matches no slot is never
            // looked at.
            if (const auto picture = pictures ? pictures->Find(slot.name) : std::nullopt) {
                MakeGrid(slot, picture->Get("box").AsRect(), picture->Get("uv").AsRect(), setup);
                data.slots.push_back(std::move(slot));
            }
        }
    }

    /// `box` is in the space of the slot's first bone.
    void MakeGrid(SlotData& slot, const Rect& box, const Rect& uv, const Skeleton& setup) const {
        // A box of 100 by 20 pixels over two bones gets 15 by 3 cells, and so 16 by 4 vertices.
        // One bone moves its picture without bending it, so a single cell is enough. The lower
        // bound of 1 keeps an empty box from causing a division by zero below.
        const Vec2 cells = glm::clamp(glm::ceil(box.Size() / kCellSize), 1.0f, slot.bones.size() > 1 ? kMostCells : 1);
        slot.columns = static_cast<size_t>(cells.x) + 1;
        slot.rows = static_cast<size_t>(cells.y) + 1;
        const Affine& toFigure = setup.GetBones()[slot.bones.front()].toFigure;
        // `AddGridIndices` and `Skeleton::GetVertex` count on this order: row by row, with the
        // pulls of one vertex side by side in the order of the slot's bones.
        for (size_t row = 0; row < slot.rows; ++row) {
            for (size_t column = 0; column < slot.columns; ++column) {
                const Vec2 fraction = Vec2(column, row) / cells;
                // Rows run upwards but the sheet's fractions run downwards, so the lowest row
                // takes the vertical fraction 1.
                slot.uvs.push_back(uv.At({fraction.x, 1 - fraction.y}));
                Bind(slot, toFigure.Apply(box.At(fraction)), setup);
            }
        }
    }

    /// Shares a vertex out among the slot's bones, by how near each of them is in the setup pose.
    void Bind(SlotData& slot, Vec2 vertex, const Skeleton& setup) const {
        float total = 0;
        for (const size_t bone : slot.bones) {
            // The same vertex is stored once in each bone's own space, so in the setup pose all
            // pulls lead back to one place, whatever their weights.
            const Vec2 point = setup.GetBones()[bone].toFigure.Inverse().Apply(vertex);
            const float distance = DistanceToSegment(point, data.bones[bone].tip) + kJointSoftness;
            // Weight falls with the fourth power of distance. For a vertex on one bone and 5
            // pixels from another, the softened distances are 5 and 10 and the weights 0.0016 and
            // 0.0001, which become about 0.94 and 0.06 once divided by their total. The softness
            // also keeps the distance above zero, where the power would be infinite.
            slot.pulls.push_back({point, std::pow(distance, -4.0f)});
            total += slot.pulls.back().weight;
        }
        // Only the pulls just added belong to this vertex. They must add up to 1, or the vertex
        // would be drawn towards the figure's origin or away from it.
        for (SlotData::Pull& pull : std::span(slot.pulls).last(slot.bones.size())) pull.weight /= total;
    }

    // Gives the pose from the map, and reads it into the map at first use. An entry without a
    // value marks a pose still being read: if A builds on B and B on A, reading A reads B, which
    // asks for A, finds it empty and fails instead of recursing for ever.
    const Pose& GetNamedPose(const Field& place, const std::string& name) {
        if (const auto known = poses.find(name); known != poses.end()) {
            if (!known->second) place.Fail(fmt::format("the pose \"{}\" builds on itself", name));
            return *known->second;
        }
        const auto all = document.Find("poses");
        const auto field = all ? all->Find(name) : std::nullopt;
        if (!field) place.Fail(fmt::format("there is no pose \"{}\"", name));
        // Each pose that builds on another adds an entry before going deeper, so this limits the
        // depth of the recursion too.
        if (poses.size() == kMostEntries) all->Fail("has too many entries");
        // Reading the pose may add others to the map, which leaves this reference good, since a
        // std::map does not move its elements.
        std::optional<Pose>& pose = poses[name];
        pose = ReadPose(*field, {});
        return *pose;
    }

    /// Every member but "pose" and the `others` names a bone.
    Pose ReadPose(const Field& field, std::initializer_list<std::string_view> others) {
        const auto base = field.Find("pose");
        // Copies the base, so that the changes made here do not reach the named pose in the map.
        // Without a base, every bone starts from the setup pose.
        Pose pose = base ? GetNamedPose(*base, std::string(base->AsText())) : Pose(data.bones.size());
        PoseBones(field, others, pose);
        return pose;
    }

    void PoseBones(const Field& field, std::initializer_list<std::string_view> others, Pose& pose) const {
        for (const Field& member : field.GetMembers()) {
            if (member.GetKey() == "pose" || Contains(others, member.GetKey())) continue;
            // A misspelt key ends here as an unknown bone, which is why poses need no AllowOnly.
            ReadBonePose(member, pose[FindBone(member, member.GetKey())]);
        }
    }

    /// Changes only what the pose and those that it builds on say.
    void LayOver(const Field& field, Pose& pose) {
        // The base is laid over first, so that the field's own members win. Unlike ReadPose, this
        // leaves alone the bones that nobody mentions: a variation that turns only an arm keeps
        // each key's legs.
        if (const auto base = field.Find("pose")) {
            const std::string name(base->AsText());
            GetNamedPose(*base, name);  // It exists, and does not build on itself.
            LayOver(document.Get("poses").Get(name), pose);
        }
        PoseBones(field, {"like"}, pose);
    }

    // A bare number is short for a turn. Whatever is not given keeps the value that the bone
    // already has from the base or the key.
    static void ReadBonePose(const Field& field, BonePose& bone) {
        if (field.IsNumber()) {
            bone.turn = field.AsNumber();
            return;
        }
        field.AllowOnly({"move", "turn", "scale", "alpha"});
        if (const auto move = field.Find("move")) bone.move = move->AsPoint();
        if (const auto turn = field.Find("turn")) bone.turn = turn->AsNumber();
        if (const auto scale = field.Find("scale")) bone.scale = scale->AsScale();
        if (const auto alpha = field.Find("alpha")) bone.alpha = alpha->AsNumber(0, 1);
    }

    static KeyEase ReadEase(const std::optional<Field>& field) {
        if (!field) return KeyEase::smooth;
        const auto ease = EnumFromName<KeyEase>(field->AsText());
        if (!ease) field->Fail("is none of " + EnumTable::Of<KeyEase>().ListNames());
        return *ease;
    }

    /// The keys of an animation above this one, each with the same change.
    Animation VaryAnimation(const Field& field) {
        const Field like = field.Get("like");
        // An animation joins the list only once it is read, so it cannot be found here by itself
        // or by one above it.
        const auto original = std::ranges::find(data.animations, like.AsText(), &Animation::name);
        if (original == data.animations.end()) like.Fail("is no animation above this one");
        Animation animation = *original;
        animation.name = field.GetKey();
        // Times, eases, events and duration stay those of the original. As ReadAnimation leaves no
        // animation without a key, this runs at least once and so also checks the names in the
        // field.
        for (PoseKey& key : animation.keys) LayOver(field, key.pose);
        return animation;
    }

    Animation ReadAnimation(const Field& field) {
        // An object varies another animation; a list holds keys of its own.
        if (field.IsObject()) return VaryAnimation(field);
        Animation animation;
        animation.name = field.GetKey();
        for (const Field& key : field.GetItems()) {
            const float time = key.Get("time").AsNumber(0);
            // The duration holds the time of the key before, so times may repeat but not go back.
            // It ends as the time of the last key, even if that one is only an event.
            if (time < animation.duration) key.Get("time").Fail("is before the key above it");
            animation.duration = time;

            const auto event = key.Find("event");
            if (event) animation.events.push_back({time, std::string(event->AsText())});
            // "time" is required, so two members of which one is "event" leave no room for a pose
            // or an ease. Without this case such a key would pull every bone back to the setup
            // pose.
            const bool isOnlyAnEvent = event && key.GetMembers().size() == 2;
            if (isOnlyAnEvent) continue;
            animation.keys.push_back({time, ReadEase(key.Find("ease")), ReadPose(key, {"time", "ease", "event"})});
        }
        // An empty list, or one of events alone, still gets a key, so later code can count on at
        // least one.
        if (animation.keys.empty()) animation.keys.push_back({0, KeyEase::step, Pose(data.bones.size())});
        return animation;
    }

    const Field& document;
    FigureData& data;
    std::map<std::string, std::optional<Pose>> poses;  // None while it is being read.
};

}  // namespace

// The base is initialised first, so the message is put together before path and reason are moved
// into the members. The path bones, arm, at reads as /bones/arm/at.
FigureError::FigureError(std::string_view figure, std::vector<std::string> path, std::string reason)
    : Error("the figure {}, at /{}: {}", figure, fmt::to_string(fmt::join(path, "/")), reason),
      path(std::move(path)),
      reason(std::move(reason)) {}

Shared<FigureData> ReadFigure(std::string name, std::string_view json) {
    boost::json::error_code failure;
    const boost::json::value document = boost::json::parse(json, failure);
    if (failure) throw Error("the figure {} is not JSON: {}", name, failure.message());
    auto data = MakeShared<FigureData>(std::move(name));
    // The Fields refer to the parsed document and to the name now held by the data, and both last
    // until Read is done.
    const Field top(data->GetName(), document);
    Reader(top, *data).Read();
    return data;
}

}  // namespace selvarn
