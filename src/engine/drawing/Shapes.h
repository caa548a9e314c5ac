#pragma once

#include <array>

#include "engine/drawing/Mesh.h"

// Meshes of images.
namespace engine {

// A piece of a picture and where it lies.
struct Piece {
  Rect place;
  Rect uv;

  Vec2 UvAt(Vec2 point) const { return uv.Min() + (point - place.Min()) / place.Size() * uv.Size(); }
  // What lies within this rect.
  Piece Cut(const Rect& rect) const;
};

// With corners of this radius, smoothed over one pixel. Where there is no room for two of them, their circles
// cross: a bar that fills up so keeps within the ends of its track.
void AddRounded(Mesh& mesh, const Piece& piece, float radius, float pixelsPerUnit, Color32 color);
// In nine parts: the corners keep their size. Borders are left, bottom, right and top, in units of the place;
// shares of them lie on the uv.
void AddSliced(Mesh& mesh, const Piece& piece, const std::array<float, 4>& border, Vec2 spriteSize,
               const Rect& visible, Color32 color);
// A slice of a pie around the middle, from the top; a negative share goes counter-clockwise.
void AddPie(Mesh& mesh, const Piece& piece, float share, float pixelsPerUnit, Color32 color);

}  // namespace engine
