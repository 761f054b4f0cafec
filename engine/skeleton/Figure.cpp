/*
 * Loads a figure's data together with its sheet, and shows it in the scene. New data gets a new
 * AnimationState; each update moves that on by game time and by how far the node has travelled,
 * and drawing turns the resulting bones into one list of triangles. Without data there is no
 * state, and both do nothing.
 */
#include "engine/skeleton/Figure.h"

#include "engine/bundle/AssetType.h"
#include "engine/bundle/Bundle.h"
#include "engine/render/DrawList.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/FigureReader.h"

namespace selvarn {
namespace {

/// A figure's sheet is the texture of the same name.
Shared<Asset> LoadFigure(Bundle& bundle, std::string name, std::string json) {
    Shared<FigureData> data = ReadFigure(std::move(name), json);
    // With no slots there is nothing to draw, so a figure of bones alone needs no sheet.
    if (data->slots.empty()) return data;
    data->sheet = bundle.Load<Texture>(data->GetName());
    if (!data->sheet) throw Error("the figure {} has no sheet", data->GetName());
    return data;
}

// Appends two triangles for each cell of a slot's grid, where `first` is the index of the slot's
// first vertex among all those of the figure. With 3 columns and `first` 10, the first cell has
// low 10 and high 13, and gives 10, 11, 14 and 10, 14, 13.
void AddGridIndices(const SlotData& slot, int first, std::vector<int>& indices) {
    const int columns = static_cast<int>(slot.columns);
    for (int row = 0; row + 1 < static_cast<int>(slot.rows); ++row) {
        for (int column = 0; column + 1 < columns; ++column) {
            const int low = first + row * columns + column;
            const int high = low + columns;
            indices.insert(indices.end(), {low, low + 1, high + 1, low, high + 1, high});
        }
    }
}

}  // namespace

SELVARN_COMPONENT(Figure);
SELVARN_ASSET(FigureData, "figures", &LoadFigure);

void Figure::SetData(Shared<FigureData> value) {
    // The old state may be in the middle of a frame's events.
    if (state) state->Clear();
    data = std::move(value);
    state = data ? MakeShared<AnimationState>(data) : nullptr;
    // Throws for a name that the data lacks; by then the new data and state are already in place.
    if (state && !startingAnimation.empty()) state->Play(startingAnimation, startingLoop);
}

void Figure::SetStartingAnimation(std::string name, bool loop) {
    startingAnimation = std::move(name);
    startingLoop = loop;
}

Shared<const Bone> Figure::FindBone(std::string_view name) const {
    const auto index = data ? data->FindBone(name) : std::nullopt;
    if (!index) return nullptr;
    return Shared<const Bone>({state.GetPointer(), &state->GetSkeleton().GetBones()[*index]});
}

bool Figure::Contains(Vec2 point) { return data && Rect{-0.5f * data->size, 0.5f * data->size}.Contains(point); }

void Figure::Draw(DrawList& list) {
    if (!state || !data->sheet) return;
    const Skeleton& skeleton = state->GetSkeleton();
    std::vector<DrawList::Vertex> vertices;
    std::vector<int> indices;
    for (const SlotData& slot : data->slots) {
        const float alpha = skeleton.GetBones()[slot.bones.front()].alpha;
        if (alpha <= 0) continue;
        // Must run before the slot's vertices are added, as the count so far is the index of its
        // first one.
        AddGridIndices(slot, static_cast<int>(vertices.size()), indices);
        for (size_t i = 0; i < slot.uvs.size(); ++i) {
            vertices.push_back({skeleton.GetVertex(slot, i), slot.uvs[i], kWhite.WithAlpha(alpha)});
        }
    }
    if (!indices.empty()) list.AddTriangles(data->sheet.Get(), vertices, indices);
}

void Figure::DeclareFields(Fields& fields) {
    Graphic::DeclareFields(fields);
    fields.Add("data", data);
    fields.Add("animation", startingAnimation);
    fields.Add("loop", startingLoop);
    fields.Add("speed", speed);
}

void Figure::Update() {
    // A listener may give the figure other data.
    if (const Shared<AnimationState> running = state) running->Advance(Time::Delta() * speed, TakeTravel());
}

void Figure::OnDestroy() {
    if (state) state->Clear();
}

// The first call after a reset has no last position and gives zero. World travel is taken into the
// node's space: 3 to the right is 1.5 on an unturned node of scale 2.
Vec2 Figure::TakeTravel() {
    const Affine& toWorld = GetNode()->GetLocalToWorld();
    const Vec2 travel = toWorld.origin - lastPosition.value_or(toWorld.origin);
    lastPosition = toWorld.origin;
    return toWorld.Inverse().ApplyToDirection(travel);
}

}  // namespace selvarn
