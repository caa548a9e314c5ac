#pragma once

#include "framework/Engine.h"

namespace vessa {

// Something inside a window that is drawn at an order of its own: particles, models, nested canvases.
class IRenderOrder {
public:
  virtual ~IRenderOrder() = default;
  virtual int GetSortingOrder() const = 0;
  virtual void SetSortingOrder(int order) = 0;
  virtual int GetOriginalValue() const = 0;  // as its template has it
};

}  // namespace vessa
