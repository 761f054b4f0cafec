#pragma once

/// The drawing orders of the game's canvases; a higher one lies above a lower one.
namespace selvarn::CanvasSortOrder {

inline constexpr int MapBg = 40;
inline constexpr int MapParticle = 50;
/// The canvas of all panels. The mask canvas lies directly beneath it.
inline constexpr int UI = 100;
inline constexpr int NormalParticle = 150;
/// A widget that the tutorial points at.
inline constexpr int Guide = 200;
/// The tutorial's own canvas, which also carries the floating messages.
inline constexpr int MaxSort = 300;

}  // namespace selvarn::CanvasSortOrder
