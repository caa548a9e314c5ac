#include "ui/buttons/ScaleButton.h"

#include "ui/buttons/ButtonManager.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

void ScaleButton::OnCreated()
{
  if (!m_tran_scale)
    m_tran_scale = &GetObject();
  m_originScale = m_tran_scale->GetScale();
}

void ScaleButton::OnEnabled()
{
  Button::OnEnabled();
  m_isTouch = false;
  m_tweener.Kill();
  if (m_tran_scale)
    m_tran_scale->SetScale(m_originScale);
}

void ScaleButton::OnDisabled()
{
  Button::OnDisabled();
  if (auto* const manager = ButtonManager::InstanceNotAutoCreate())
    manager->RemoveLongPressItem(*this);
}

void ScaleButton::SetShown(bool shown)
{
  GetObject().SetActive(shown);
}

void ScaleButton::SetClickInterval(float seconds)
{
  m_clickIntervalEnable = true;
  m_clickInterval = seconds;
}

void ScaleButton::ScaleTo(float share)
{
  m_tweener.Kill();
  if (m_tweenerEnable && m_tran_scale)
    m_tweener =
        Tween().Append(engine::ScaleTo(*m_tran_scale, m_originScale * share, m_clickTweenTime)).SetRealTime();
}

void ScaleButton::OnPointerDown(PointerEvent& event)
{
  if (m_isTouch || !IsInteractable())
    return;
  Button::OnPointerDown(event);
  m_isTouch = true;
  m_isTriggeredLongPress = false;
  ScaleTo(m_clickScale);
  auto* const manager = m_longPressEnable ? ButtonManager::Instance() : nullptr;
  if (manager)
    manager->AddLongPressItem(*this, m_triggerLongPressingTime);
}

void ScaleButton::OnPointerUp(PointerEvent& event)
{
  if (!std::exchange(m_isTouch, false))
    return;
  Button::OnPointerUp(event);
  ScaleTo(1);
  if (auto* const manager = ButtonManager::InstanceNotAutoCreate())
    manager->RemoveLongPressItem(*this);
}

void ScaleButton::OnPointerExit(PointerEvent&)
{
  if (auto* const manager = ButtonManager::InstanceNotAutoCreate())
    manager->RemoveLongPressItem(*this);
}

void ScaleButton::OnPointerClick(PointerEvent& event)
{
  if (m_isTriggeredLongPress || !IsInteractable())
    return;
  const Ref<ScaleButton> self(this);
  Button::OnPointerClick(event);
  GameSoundHelp::PlaySound2D(m_audioStr);
  auto* const manager = self && m_clickIntervalEnable ? ButtonManager::Instance() : nullptr;
  if (manager)
    manager->AddClickInterval(*this, m_clickInterval);
}

void ScaleButton::OnTriggerLongPress()
{
  if (std::exchange(m_isTriggeredLongPress, true))
    return;
  GameSoundHelp::PlaySound2D(m_audioStr);
  onTriggerLongPressHandler.Raise();
}

}  // namespace vessa
