#pragma once

#include <functional>

#include "framework/Engine.h"

namespace vessa {

// What shows that a picture is on its way. onFinish is called once it has come or gone.
class IPicLoading {
public:
  virtual ~IPicLoading() = default;
  virtual void ShowLoading(bool ani, std::function<void()> onFinish = {}) = 0;
  virtual void HideLoading(bool ani, std::function<void()> onFinish = {}) = 0;
};

}  // namespace vessa
