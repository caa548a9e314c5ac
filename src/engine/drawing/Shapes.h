#pragma once

#include <array>

#include "engine/drawing/Mesh.h"

namespace engine {

// A part of a texture (uv) and the rectangle where it is drawn (place).
struct Piece {
  Rect place;
  Rect uv;

  Vec2 UvAt(Vec2 point) const { return uv.Min() + (point - place.Min()) / place.Size() * uv.Size(); }
  // Returns the part of this piece that lies inside the rectangle.
  Piece Cut(const Rect& rect) const;
};

// Adds a rectangle with rounded corners, smoothed over one pixel. If it is too narrow for two corners, their
// arcs are cut off in the middle, so that a progress bar stays inside the round ends of its track.
void AddRounded(Mesh& mesh, const Piece& piece, float radius, float pixelsPerUnit, Color32 color);
// Adds a rectangle in nine parts, so that the corners aren't stretched. The borders (left, bottom, right,
// top) and spriteSize are in the units of piece.place. Only parts inside "visible" are added.
void AddSliced(Mesh& mesh, const Piece& piece, const std::array<float, 4>& border, Vec2 spriteSize,
               const Rect& visible, Color32 color);
// Adds a slice of the piece, cut from its middle like that of a pie and beginning at the top. A share of 1
// adds the whole piece, a negative share goes counter-clockwise.
void AddPie(Mesh& mesh, const Piece& piece, float share, float pixelsPerUnit, Color32 color);

}  // namespace engine
