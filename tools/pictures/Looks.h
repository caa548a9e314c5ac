#pragma once

#include "pictures/Drawing.h"
#include "pictures/Images.h"
#include "pictures/MetaData.h"

namespace pictures {

// A picture as the game shows it, before and after painting. Whatever keeps its own colours has them here.
struct Looks {
  engine::Pixels paint;  // below the lines
  engine::Pixels lines;  // their alpha is the strength
  engine::Pixels unpainted, painted;
};

// After what paint brings out has changed.
void PaintAnew(Looks& looks);

Looks ShowPicture(const Layout& layout, const Description& description, const Drawing* art,
                  const Wishes& wishes);

}  // namespace pictures
