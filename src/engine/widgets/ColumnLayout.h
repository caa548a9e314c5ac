#pragma once

#include "engine/widgets/LineLayout.h"

namespace engine {

// Places children below one another, from the top.
class ColumnLayout : public LineLayout {
public:
  ColumnLayout() : LineLayout(false) {}

  REFLECT_FIELDS_FROM(ColumnLayout, LineLayout)
};

}  // namespace engine
