#pragma once

#include <stdexcept>

namespace pictures {

// Thrown if a drawing can't become a picture to paint. The text says why and, if known, where in the drawing.
struct BadArt : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace pictures
