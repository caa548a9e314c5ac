#include "app/settings/FoldOutComp.h"

namespace vessa {

static constexpr float foldTime = 0.5f;
static constexpr float arrowOpenTime = 0.3f;
static constexpr Vec3 arrowOpen{0, 0, -180};

Motion FoldOutComp::HeightTo(float height)
{
  return PreferredSizeTo(GetItem(), {-1, height}, foldTime).With(Ease::OutSine);
}

void FoldOutComp::Interrupt()
{
  if (!m_seq.IsActive())
    return;
  const float height = GetHeight();
  const Vec3 arrow = m_arrow->GetPlace().rotation;
  m_seq.Complete();
  SetHeight(height);
  m_arrow->SetRotation(arrow);
}

void FoldOutComp::OnBeforeShow()
{
  Interrupt();
  if (!std::exchange(m_isOpen, true))
    SetHeight(isShown() ? GetHeight() : 0);
  BaseUIComponent::OnBeforeShow();
}

void FoldOutComp::OnAfterShow()
{
  SetHeight(GetContentHeight());
  m_arrow->SetRotation(arrowOpen);
  BaseUIComponent::OnAfterShow();
}

void FoldOutComp::OnBeforeHide()
{
  Interrupt();
  m_isOpen = false;
  BaseUIComponent::OnBeforeHide();
}

void FoldOutComp::OnAfterHide()
{
  SetHeight(0);
  m_arrow->SetRotation({});
  BaseUIComponent::OnAfterHide();
}

void FoldOutComp::EnterAnimation(std::function<void()> onFinish)
{
  m_seq = Tween()
              .Join(HeightTo(GetContentHeight()))
              .Join(RotateTo(*m_arrow, arrowOpen, arrowOpenTime))
              .OnComplete(std::move(onFinish));
}

void FoldOutComp::ExitAnimation(std::function<void()> onFinish)
{
  m_seq = Tween().Join(HeightTo(0)).Join(RotateTo(*m_arrow, {}, foldTime)).OnComplete(std::move(onFinish));
}

}  // namespace vessa
