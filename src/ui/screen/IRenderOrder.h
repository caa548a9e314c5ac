#pragma once

#include "framework/Engine.h"

namespace vessa {

// Something inside a window that has a draw order of its own: particles, models or nested canvases.
class IRenderOrder {
public:
  virtual ~IRenderOrder() = default;
  virtual int GetSortingOrder() const = 0;
  virtual void SetSortingOrder(int order) = 0;
  virtual int GetOriginalValue() const = 0;  // draw order that the template sets
};

}  // namespace vessa
