#pragma once

#include "pictures/Drawing.h"
#include "pictures/Layout.h"

namespace pictures {

// Repaints slivers in pictures whose paint reveals the art itself. Where a shape is too narrow to be a room,
// a part of it belongs to the neighbouring room and would appear together with that room, on the wrong side
// of the line. Such parts get the neighbour's colour. Details without a room of their own stay as drawn.
void CoverSlivers(engine::Pixels& paint, const Layout& layout, const Drawing& art);

}  // namespace pictures
