#pragma once

#include "ui/screen/UITweenHelper.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Counters on a sheet at the upper edge, to which rewards fly. The sheet comes and goes softly; what flies
// doesn't wait for it.
class CounterWindow : public BaseWindow, public IWindowAnimation {
public:
  void EnterAnimation(UIWindowContextData*, std::function<void()> onComplete) override
  {
    UITweenHelper::DoFadeIn(&GetObject(), {}, fadeSeconds);
    onComplete();
  }
  void ExitAnimation(UIWindowContextData*, std::function<void()> onComplete) override
  {
    UITweenHelper::DoFadeOut(&GetObject(), std::move(onComplete), fadeSeconds);
  }

private:
  static constexpr float fadeSeconds = 0.2f;

  REFLECT_FIELDS_FROM(CounterWindow, BaseWindow)
};

}  // namespace vessa
