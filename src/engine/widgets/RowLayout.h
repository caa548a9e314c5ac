#pragma once

#include "engine/widgets/LineLayout.h"

namespace engine {

// Places children side by side, from the left.
class RowLayout : public LineLayout {
public:
  RowLayout() : LineLayout(true) {}

  REFLECT_FIELDS_FROM(RowLayout, LineLayout)
};

}  // namespace engine
