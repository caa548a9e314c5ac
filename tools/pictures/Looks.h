#pragma once

#include "pictures/Drawing.h"
#include "pictures/Images.h"
#include "pictures/MetaData.h"

namespace pictures {

// Images of a picture as the game shows them, before and after painting.
struct Looks {
  engine::Pixels paint;  // colours that painting reveals, below the lines
  engine::Pixels lines;  // alpha is the strength of the lines
  engine::Pixels unpainted, painted;
};

// Updates the painted image after `paint` has changed.
void PaintAnew(Looks& looks);

Looks ShowPicture(const Layout& layout, const Description& description, const Drawing* art,
                  const Wishes& wishes);

}  // namespace pictures
