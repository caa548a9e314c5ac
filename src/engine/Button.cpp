#include "engine/Button.h"

namespace engine {

void Button::SetInteractable(bool interactable)
{
  m_interactable = interactable;
}

bool Button::IsInteractable() const
{
  return m_interactable;
}

void Button::Click()
{
  if (IsInteractable())
    onClick.Raise();
}

void Button::OnPointerDown(PointerEvent&) {}

void Button::OnPointerUp(PointerEvent&) {}

void Button::OnPointerClick(PointerEvent&)
{
  Click();
}

}  // namespace engine
