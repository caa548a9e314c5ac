/*
 * Turns taps and drags into a number and shows it by the place of a knob. The pointer's position
 * goes through TakeFrom() to SetValue(), which limits and stores the value, moves the knob and
 * raises onChanged. OnBeginDrag() decides once who gets a drag, and m_passesDrag keeps that
 * decision until its end.
 */
#include "engine/widgets/Slider.h"

#include "engine/scene/Canvas.h"

namespace engine {

// Rounding comes first, so that the result stays in the range: with a maximum of 2.5, 2.7 becomes
// 3 and then 2.5.
float Slider::Allowed(float value) const
{
  return std::clamp(m_whole ? std::round(value) : value, m_min, m_max);
}

void Slider::SetValue(float value)
{
  value = Allowed(value);
  if (std::exchange(m_value, value) == value)
    return;
  ShowValue();
  onChanged.Raise(value);
}

void Slider::TakeFrom(const PointerEvent& event)
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  const Rect way = m_way->GetRect();
  if (canvas && !way.IsEmpty())
    SetValue(Lerp(m_min, m_max, (canvas->ScreenToLocal(event.position, *m_way).x - way.x) / way.width));
}

void Slider::ShowValue()
{
  const float share = m_max > m_min ? (m_value - m_min) / (m_max - m_min) : 0;
  Place knob = m_knob->GetPlace(), filled = m_filled->GetObject().GetPlace();
  knob.anchorMin.x = knob.anchorMax.x = filled.anchorMax.x = share;
  m_knob->SetPlace(knob);
  m_filled->GetObject().SetPlace(filled);
}

void Slider::ShowColors()
{
  for (Graphic* const part : {m_filled.Get(), m_rim.Get()})
    part->SetStyleColor(IsEnabled() ? "accent" : "line");
}

void Slider::OnCreated()
{
  m_value = Allowed(m_value);
  ShowValue();
  ShowColors();
}

void Slider::OnDisabled()
{
  // A slider disabled while pressed would otherwise keep its halo.
  m_halo->SetActive(false);
  ShowColors();
}

void Slider::OnPointerDown(PointerEvent&)
{
  m_halo->SetActive(true);
  onPressed.Raise();
}

void Slider::OnPointerUp(PointerEvent&)
{
  m_halo->SetActive(false);
}

void Slider::OnPointerClick(PointerEvent& event)
{
  TakeFrom(event);
}

void Slider::OnBeginDrag(PointerEvent& event)
{
  const Vec2 way = event.position - event.pressPosition;
  // A steep drag goes to a parent only if one accepts it; otherwise the slider follows it, too.
  m_passesDrag = std::abs(way.y) > std::abs(way.x) &&
                 PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnBeginDrag);
  m_halo->SetActive(!m_passesDrag);
}

void Slider::OnDrag(PointerEvent& event)
{
  if (m_passesDrag)
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnDrag);
  else
    TakeFrom(event);
}

void Slider::OnEndDrag(PointerEvent& event)
{
  if (m_passesDrag)
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnEndDrag);
}

}  // namespace engine
