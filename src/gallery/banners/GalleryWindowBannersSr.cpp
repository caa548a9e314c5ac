#include "gallery/banners/GalleryWindowBannersSr.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/scene/Canvas.h"
#include "engine/widgets/ScrollArea.h"

namespace vessa {

static constexpr float bannerSlideTime = 0.3f, repeatSpaceTime = 5;

// Wraps a place to the range from 0 to the number of banners.
static float Wrap(float place, int count)
{
  return place - std::floor(place / float(count)) * float(count);
}

// Returns the distance between neighbouring banners. If there are only two, it is large enough for a banner
// to disappear on one side before it appears on the other.
float GalleryWindowBannersSr::GetStep() const
{
  const float step = m_items[0]->GetRect().width + m_space;
  return GetCount() == 2 ? std::max(step, GetObject().GetRect().width - m_margin) : step;
}

void GalleryWindowBannersSr::SetTurned(float turned)
{
  m_turned = turned;
  for (int i = 0; i < GetCount(); ++i) {
    // At most one banner is to the left of the front one.
    const float place = GetCount() == 1 ? 0 : Wrap(float(i) - turned + 1, GetCount()) - 1;
    m_items[i]->SetPosition({m_margin + place * GetStep(), m_items[i]->GetPosition().y});
  }
}

void GalleryWindowBannersSr::SetItems(Items items)
{
  const Ref<SceneObject> front = m_choosingIndex < GetCount() ? m_items[m_choosingIndex] : Ref<SceneObject>();
  const auto found = front ? std::ranges::find(items, front) : items.end();
  const int index = found != items.end() ? int(found - items.begin())
                                         : std::clamp(m_choosingIndex, 0, std::max(int(items.size()) - 1, 0));
  const bool isSliding = m_slide.IsActive();
  const float beside = m_isDragged ? m_turned - std::round(m_turned) : isSliding ? m_turned - m_slideEnd : 0;
  m_turnedAtBegin += float(index) + beside - m_turned;
  m_slide.Kill();
  m_items = std::move(items);
  m_choosingIndex = index;
  if (m_items.empty())
    return;
  SetTurned(float(index) + beside);
  onChoosingIndexChanged.Raise();
  if (isSliding)
    SlideTo(index);
}

void GalleryWindowBannersSr::Choose(int index)
{
  if (std::exchange(m_choosingIndex, index) != index)
    onChoosingIndexChanged.Raise();
}

void GalleryWindowBannersSr::SlideTo(int place)
{
  Choose(int(Wrap(float(place), GetCount())));
  m_slide.Kill();
  m_slideEnd = float(place);
  m_slide = Tween(m_turned, float(place), bannerSlideTime, [this](float turned) { SetTurned(turned); });
  m_slide.OnComplete([this] { SetTurned(float(m_choosingIndex)); });
  WaitForNext();
}

void GalleryWindowBannersSr::TurnTo(const SceneObject& item)
{
  const auto found = std::ranges::find(m_items, &item, &Ref<SceneObject>::Get);
  if (found != m_items.end() && !m_isDragged)
    SlideTo(int(found - m_items.begin()));
}

void GalleryWindowBannersSr::WaitForNext()
{
  m_wait.Kill();
  m_wait = Tween();
  m_wait.AppendInterval(repeatSpaceTime).AppendCall([this] {
    if (GetCount() > 1 && !m_isDragged && isSeen && isSeen())
      SlideTo(m_choosingIndex + 1);
    else
      WaitForNext();
  });
}

void GalleryWindowBannersSr::PassToList(PointerEvent& event, void (TakesDrag::*method)(PointerEvent&)) const
{
  if (SceneObject* const list = findList ? findList() : nullptr)
    SendTo(*list, event, method);
}

float GalleryWindowBannersSr::GetFingerX(const PointerEvent& event) const
{
  return GetObject().GetAbove<Canvas>()->ScreenToLocal(event.position, GetObject()).x;
}

void GalleryWindowBannersSr::OnPossibleDrag(PointerEvent& event)
{
  PassToList(event, &TakesDrag::OnPossibleDrag);
}

void GalleryWindowBannersSr::OnBeginDrag(PointerEvent& event)
{
  const Vec2 way = event.position - event.pressPosition;
  m_isDragged = std::abs(way.x) > std::abs(way.y);
  if (!m_isDragged)
    return PassToList(event, &TakesDrag::OnBeginDrag);
  m_slide.Kill();
  m_turnedAtBegin = m_turned;
  m_fingerAtBegin = GetFingerX(event);
  m_beginTime = Clock::GameTime();
}

void GalleryWindowBannersSr::OnDrag(PointerEvent& event)
{
  if (!m_isDragged)
    return PassToList(event, &TakesDrag::OnDrag);
  if (GetCount() < 2)
    return;
  SetTurned(m_turnedAtBegin - (GetFingerX(event) - m_fingerAtBegin) / GetStep());
  Choose(int(Wrap(std::round(m_turned), GetCount())));
}

void GalleryWindowBannersSr::OnEndDrag(PointerEvent& event)
{
  if (!std::exchange(m_isDragged, false))
    return PassToList(event, &TakesDrag::OnEndDrag);
  if (GetCount() < 2)
    return;
  const double time = Clock::GameTime() - m_beginTime;
  const float way = GetFingerX(event) - m_fingerAtBegin;
  const bool isFlick = !event.cancelled && time > 0 && std::abs(way) >= m_minSpeed * float(time);
  if (isFlick)
    SlideTo(int(std::round(m_turnedAtBegin)) + (way < 0 ? 1 : -1));
  else
    SlideTo(int(std::round(m_turned)));
}

void GalleryWindowBannersSr::OnWheel(Vec2 notches)
{
  if (SceneObject* const list = findList ? findList() : nullptr)
    list->Get<ScrollArea>()->OnWheel({0, notches.y});
}

}  // namespace vessa
