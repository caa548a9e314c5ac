#pragma once

#include "ui/screen/UITweenHelper.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Base class of windows with counters at the top of the screen, to which rewards fly. The counters fade in
// and out, and the flights can start during the fade.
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
