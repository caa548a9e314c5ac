/*
 * Turns pointer events into onClick and tints a graphic to match the button's state. Pressing sets
 * the tint at once through ShowState(), and releasing starts a tween to the tint of the new state.
 * Whether a click counts is decided anew in Click(), independently of m_pressed.
 */
#include "engine/widgets/Button.h"

#include "engine/base/Clock.h"
#include "engine/scene/Group.h"

namespace engine {

Graphic* Button::GetFace() const
{
  return m_face ? m_face.Get() : GetObject().Get<Graphic>();
}

Color Button::GetTint() const
{
  return m_pressed ? m_pressedColor : m_interactable ? Color() : m_disabledColor;
}

void Button::ShowState()
{
  // A fade that is still running would overwrite the new tint.
  m_release.Kill();
  if (Graphic* const face = GetFace())
    face->SetTint(GetTint());
}

void Button::OnEnabled()
{
  if (!m_interactable)
    ShowState();
}

void Button::OnDisabled()
{
  if (std::exchange(m_pressed, false))
    ShowState();
}

void Button::SetInteractable(bool interactable)
{
  if (interactable == m_interactable)
    return;
  m_interactable = interactable;
  ShowState();
}

bool Button::IsInteractable() const
{
  if (!m_interactable || Clock::RealTime() < m_blockedUntil)
    return false;
  // Starts at the button's own object. A group that ignores its parents is still checked itself
  // before the search ends there.
  for (const SceneObject* object = &GetObject(); object; object = object->GetParent()) {
    const Group* const group = object->Get<Group>();
    if (group && group->IsEnabled() && !group->m_interactable)
      return false;
    if (group && group->IsEnabled() && group->m_ignoresParents)
      break;
  }
  return true;
}

void Button::BlockFor(float seconds)
{
  // Replaces an earlier block, even a longer one: BlockFor(5) followed by BlockFor(1) blocks for
  // one second.
  m_blockedUntil = Clock::RealTime() + seconds;
}

void Button::Click()
{
  if (IsActive() && IsInteractable())
    onClick.Raise();
}

void Button::OnPointerDown(PointerEvent&)
{
  m_pressed = IsInteractable();
  if (m_pressed)
    ShowState();
}

// Lets the colour of a pressed button fade. When the button is pressed, the colour appears at once.
void Button::OnPointerUp(PointerEvent&)
{
  const Ref<Graphic> face = GetFace();
  // Clears m_pressed even without a face, and before GetTint() below picks the colour to fade to.
  if (!std::exchange(m_pressed, false) || !face)
    return;
  m_release = Tween(0, 1, 0.15f, [face, from = face->GetTint(), to = GetTint()](float share) {
                if (face)
                  face->SetTint(Lerp(from, to, share));
              }).SetRealTime();
}

void Button::OnPointerClick(PointerEvent&)
{
  Click();
}

}  // namespace engine
