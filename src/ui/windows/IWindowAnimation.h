#pragma once

#include <functional>

namespace vessa {

class UIWindowContextData;

// A window with a transition of its own. Each call ends with onComplete, once.
class IWindowAnimation {
public:
  virtual ~IWindowAnimation() = default;
  virtual void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) = 0;
  virtual void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) = 0;
};

}  // namespace vessa
