#include "gallery/lists/PullRefresh.h"

#include "engine/base/Routine.h"

namespace vessa {

static constexpr float pullTime = 0.2f;

static Routine Wait(float seconds)
{
  co_yield Seconds{seconds};
}

void PullRefresh::Init()
{
  if (m_scrollRect)
    return;
  m_scrollRect = GetObject().Get<ScrollView>();
  Reset();
  Subscribe(m_scrollRect->OnTouchScrollEnd, &PullRefresh::OnTouchScrollEnd);
  Subscribe(m_scrollRect->OnWheelEnd, &PullRefresh::CheckTailRefresh);
}

void PullRefresh::Reset()
{
  m_status = Status::None;
  for (const PullRefreshSetting* const setting : {&m_pullDownSetting, &m_pullUpSetting}) {
    if (setting->tip)
      setting->tip->SetActive(false);
  }
  m_coolDown.Stop();
}

void PullRefresh::FinishRefresh()
{
  m_scrollRect->StopScroll();
  m_scrollRect->SetEnabled(true);
  Reset();
}

void PullRefresh::ForceFinish()
{
  FinishRefresh();
  const Vec2 position = m_scrollRect->GetContentPosition();
  if (position.y < 0)
    m_scrollRect->SetContentPosition({position.x, 0}, false);
}

void PullRefresh::OnTouchScrollEnd(Vec2, Vec2 to, const PointerEvent& event)
{
  const float moved = to.y - event.pressPosition.y;
  if (moved < 0)
    CheckPullDown();
  else if (moved > 0 && !CheckPullUp())
    CheckTailRefresh();
}

float PullRefresh::GetBeyondEnd() const
{
  return m_scrollRect->GetContentPosition().y - m_scrollRect->GetContent().GetRect().height +
         m_scrollRect->GetViewport().GetRect().height;
}

bool PullRefresh::CheckPullDown()
{
  if (!m_pullDownSetting.enable || m_scrollRect->GetContentPosition().y > -m_pullDownSetting.height)
    return false;
  m_status = Status::TriggerPullDown;
  return true;
}

bool PullRefresh::CheckPullUp()
{
  if (!m_pullUpSetting.enable || GetBeyondEnd() < m_pullUpSetting.height)
    return false;
  m_status = Status::TriggerPullUp;
  return true;
}

void PullRefresh::CheckTailRefresh()
{
  const LimitRefreshSetting& tail = m_tailRefreshSetting;
  if (tail.enable && m_coolDown.IsDone() && GetBeyondEnd() + tail.height >= 0 && tail.triggerHandler &&
      tail.triggerHandler() && tail.interval > 0)
    m_coolDown = Run(Wait(tail.interval));
}

void PullRefresh::OnFrame()
{
  const SceneObject& content = m_scrollRect->GetContent();
  if (m_status == Status::TriggerPullDown)
    Begin(m_pullDownSetting, Status::WaitPullDownRefresh, -m_pullDownSetting.elasticHeight);
  else if (m_status == Status::TriggerPullUp)
    Begin(m_pullUpSetting, Status::WaitPullUpRefresh,
          content.GetRect().height - m_scrollRect->GetViewport().GetRect().height +
              m_pullUpSetting.elasticHeight);
}

void PullRefresh::Begin(PullRefreshSetting& setting, Status waiting, float heldY)
{
  m_status = Status::None;
  if (!setting.triggerHandler || !setting.triggerHandler())
    return;
  m_status = waiting;
  m_scrollRect->SetEnabled(false);
  m_scrollRect->AnimateTo({m_scrollRect->GetContentPosition().x, heldY}, pullTime);
  if (setting.tip)
    setting.tip->SetActive(true);
}

}  // namespace vessa
