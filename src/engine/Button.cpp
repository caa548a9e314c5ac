#include "engine/Button.h"

#include "engine/Group.h"

namespace engine {

void Button::OnEnabled() {}

void Button::OnDisabled()
{
  m_pressed = false;
}

void Button::SetInteractable(bool interactable)
{
  m_interactable = interactable;
}

bool Button::IsInteractable() const
{
  if (!m_interactable)
    return false;
  for (const SceneObject* object = &GetObject(); object; object = object->GetParent()) {
    const Group* const group = object->Get<Group>();
    if (group && group->IsEnabled() && !group->m_interactable)
      return false;
    if (group && group->IsEnabled() && group->m_ignoresParents)
      break;
  }
  return true;
}

void Button::Click()
{
  if (IsActive() && IsInteractable())
    onClick.Raise();
}

void Button::OnPointerDown(PointerEvent&)
{
  m_pressed = IsInteractable();
}

void Button::OnPointerUp(PointerEvent&)
{
  m_pressed = false;
}

void Button::OnPointerClick(PointerEvent&)
{
  Click();
}

}  // namespace engine
