#include "activities/cards/FlipTaskBtn.h"

#include <algorithm>

#include "activities/cards/FlipCardActivityProxy.h"
#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "engine/base/Format.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"

namespace vessa {

using enum FlipCardTaskTypeEnum;
using enum FlipCardTaskState;

static const FlipCardTask* FindTask(int activityId, FlipCardTaskTypeEnum type)
{
  const auto activity = FlipCardActivityProxy::Get()->GetDataWithID(activityId);
  return activity ? activity->FindTask(type) : nullptr;
}

void FlipTaskBtn::OnCreated()
{
  Subscribe(m_wait->onClick, &FlipTaskBtn::Report);
  Subscribe(m_done->onClick, &FlipTaskBtn::Report);
  Subscribe(GameResponse::Data::onFlipCardTaskStatusChanged, &FlipTaskBtn::Refresh);
  // Refreshes the row each second, because a video may become available or unavailable.
  Subscribe(GameResponse::Common::onSecondTick, &FlipTaskBtn::Refresh);
}

void FlipTaskBtn::SetActivity(int activityId)
{
  static constexpr struct {
    const char *icon, *title;
  } looks[] = {{"event/task-day", "Look in each day"},
               {"main/video", "Watch a video"},
               {"event/task-picture", "Paint a picture"},
               {"event/task-pictures", "Paint four pictures"}};
  m_activityId = activityId;
  GetObject().Get<TokenTaskRow>()->SetTask(
      {.icon = looks[int(m_type)].icon,
       .title = looks[int(m_type)].title,
       .button = "Watch AD",
       .getState = [this] { return GetState(); },
       .act = [this](const Tracked*, const TokenTask::Done& done) { Act(done); }},
      "reward/cards", FlipCardActivityProxy::Get()->GetDataWithID(activityId)->EndDt);
}

void FlipTaskBtn::Refresh()
{
  if (m_activityId >= 0)
    GetObject().Get<TokenTaskRow>()->Refresh();
}

TokenTask::State FlipTaskBtn::GetState() const
{
  using enum TokenTask::Look;
  const FlipCardTask* const task = FindTask(m_activityId, m_type);
  if (!task)
    return {};  // This event doesn't have the task, so the row is hidden.
  if (task->taskState == HaveClaim)
    return {.look = Done, .gain = 1};
  if (task->taskState == FinishedWithoutClaim)
    return {.look = Claim, .gain = 1};
  if (m_type == Login)
    return {.look = Wait, .gain = 1, .caption = "Claim"};
  if (m_type == WatchAd)
    return {.look = ScreenOpeners::IsVideoReady() ? ToDo : Wait, .gain = 1};
  const int goal = m_type == FinishOnePic ? 1 : 4;
  const int painted = FlipCardActivityProxy::Get()->GetDataWithID(m_activityId)->finishedPicCount;
  return {.look = Wait, .gain = 1, .caption = Format("{0}/{1}", std::min(painted, goal), goal)};
}

void FlipTaskBtn::Act(const TokenTask::Done& done)
{
  Report();
  if (GetState().look == TokenTask::Look::ToDo)
    return WatchVideo(done);
  FlipCardActivityProxy::Get()->SetTaskCalimed(m_activityId, m_type);
  done();
}

// Plays a video. Afterwards the token is ready to be taken with another touch.
void FlipTaskBtn::WatchVideo(const TokenTask::Done& done)
{
  TokenOrVideo::Ask(this, {.label = "flip",
                           .scene = StatisticsHelper::Scenes_ShowAd::activity_key,
                           .takesTokens = false,
                           .give =
                               [id = m_activityId](TokenOrVideo::Paid) {
                                 return FlipCardActivityProxy::Get()->SetTaskFinish(id, WatchAd);
                               },
                           .onEnd = [done](TokenOrVideo::Paid) { done(); },
                           .thing = "reward/cards"});
}

void FlipTaskBtn::Report()
{
  using namespace StatisticsHelper;
  using Status = Flip_Activity_Task_Status;
  const auto activity = FlipCardActivityProxy::Get()->GetDataWithID(m_activityId);
  const FlipCardTask* const task = FindTask(m_activityId, m_type);
  if (!task)
    return;
  Status status = task->taskState == FinishedWithoutClaim ? Status::claim
                  : task->taskState == HaveClaim          ? Status::claimed
                                                          : Status::unable_to_claim;
  if (task->taskState == NotFinish && m_type == WatchAd && ScreenOpeners::IsVideoReady())
    status = Status::loading_ad;
  static_assert(int(Flip_Activity_Task_Type::complete_2_pic) == int(FinishMultiPic));
  Send_Flip_Activity_Funnel_Task(Flip_Activity_Task_Type(m_type), status, activity->CountFinished());
}

}  // namespace vessa
