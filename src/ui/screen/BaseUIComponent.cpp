/*
 * Runs the steps of showing and hiding a component, with or without an animation. The object is
 * activated before its enter animation and deactivated only after its exit animation. Both ways
 * end in the same callback, which calls the closing hook and then onFinish.
 */
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

void BaseUIComponent::Init()
{
  // The flag is set before OnInit() runs, so a nested Init() does nothing.
  if (!std::exchange(m_isInit, true))
    OnInit();
}

static void Finish(const std::function<void()>& onFinish)
{
  if (onFinish)
    onFinish();
}

void BaseUIComponent::SetActive(bool active, bool isAnimate)
{
  if (active)
    Show(isAnimate);
  else
    Hide(isAnimate);
}

void BaseUIComponent::Show(bool isAnimate, std::function<void()> onFinish)
{
  OnBeforeShow();
  GetObject().SetActive(true);
  // The component may be gone when an animation ends, so self is tested; onFinish is called
  // regardless.
  const auto end = [self = Ref<BaseUIComponent>(this), onFinish = std::move(onFinish)] {
    if (self)
      self->OnAfterShow();
    Finish(onFinish);
  };
  auto* const animation = isAnimate ? dynamic_cast<IUIComponentAnimation*>(this) : nullptr;
  if (animation)
    animation->EnterAnimation(end);
  else
    end();
}

void BaseUIComponent::Hide(bool isAnimate, std::function<void()> onFinish)
{
  OnBeforeHide();
  const auto end = [self = Ref<BaseUIComponent>(this), onFinish = std::move(onFinish)] {
    if (self)
      self->GetObject().SetActive(false);
    if (self)
      self->OnAfterHide();
    Finish(onFinish);
  };
  auto* const animation = isAnimate ? dynamic_cast<IUIComponentAnimation*>(this) : nullptr;
  if (animation)
    animation->ExitAnimation(end);
  else
    end();
}

}  // namespace vessa
