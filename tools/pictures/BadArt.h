#pragma once

#include <stdexcept>

namespace pictures {

// The art can't become a picture; the text says why and where.
struct BadArt : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace pictures
