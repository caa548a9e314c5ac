#pragma once

#include <functional>

namespace vessa {

class UIWindowContextData;

// Window with its own enter and exit animations. Each function starts an animation, which calls onComplete
// once at its end.
class IWindowAnimation {
public:
  virtual ~IWindowAnimation() = default;
  virtual void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) = 0;
  virtual void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) = 0;
};

}  // namespace vessa
