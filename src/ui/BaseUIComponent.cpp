#include "ui/BaseUIComponent.h"

namespace vessa {

void BaseUIComponent::Init()
{
  if (!std::exchange(m_isInit, true))
    OnInit();
}

static void Finish(const std::function<void()>& onFinish)
{
  if (onFinish)
    onFinish();
}

void BaseUIComponent::Show(bool isAnimate, std::function<void()> onFinish)
{
  OnBeforeShow();
  GetObject().SetActive(true);
  const auto end = [self = Ref<BaseUIComponent>(this), onFinish = std::move(onFinish)] {
    if (self)
      self->OnAfterShow();
    Finish(onFinish);
  };
  auto* const animation = isAnimate ? dynamic_cast<IUIComponentAnimation*>(this) : nullptr;
  animation ? animation->EnterAnimation(end) : end();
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
  animation ? animation->ExitAnimation(end) : end();
}

}  // namespace vessa
