#include "paintview/PaintBucketEffectItem.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace vessa {

void PaintBucketEffectItem::Play(const MoveInfo& info, Color color, std::function<void()> onFinish)
{
  const Vec2 way = info.endPos - info.startPos;
  const float length = way.Length(), side = way.x * info.medianDir.y - way.y * info.medianDir.x > 0 ? -1 : 1;
  const auto& [share, least, most] = verticalMoveParams;
  m_moveInfo = info;
  m_moveVerticalVector =
      length < 1e-5f ? Vec2()
                     : Vec2{-way.y, way.x} * (side * std::clamp(length * share, least, most) / length);
  m_moveDuration = length / std::max(moveSpeed, 0.01f);
  m_moveLerpT = 0;
  m_onFinish = std::move(onFinish);
  m_isMoving = true;
  MoveTo(0);
  m_TrailRenderer->Clear();
  m_TrailRenderer->SetColor(color);
}

void PaintBucketEffectItem::MoveTo(float share)
{
  const Vec2 place = Lerp(m_moveInfo.startPos, m_moveInfo.endPos, share) +
                     m_moveVerticalVector * std::clamp(moveCurve.At(share), 0.0f, 1.0f);
  GetObject().SetWorldPosition({place.x, place.y, -1});
}

void PaintBucketEffectItem::ForceStop()
{
  m_isMoving = false;
  m_onFinish = nullptr;
  PutBack();
}

void PaintBucketEffectItem::OnFrame()
{
  if (m_isMoving) {
    m_moveLerpT += Clock::FrameTime() / std::max(m_moveDuration, 0.01f);
    MoveTo(std::clamp(m_moveLerpT, 0.0f, 1.0f));
    if (m_moveLerpT < 1)
      return;
    m_isMoving = false;
    if (const auto onFinish = std::exchange(m_onFinish, nullptr))
      onFinish();
  } else if (m_TrailRenderer->IsEmpty()) {
    PutBack();  // the trail has disappeared
  }
}

}  // namespace vessa
