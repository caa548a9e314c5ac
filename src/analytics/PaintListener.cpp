#include "analytics/PaintListener.h"

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/scene/SceneObject.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"

namespace vessa {

void PaintListener::OnCreated()
{
  using namespace GameResponse::Paint;
  Subscribe(onPaintInitFinish, &PaintListener::OnPaintInitFinish);
  Subscribe(onPaintRoom, &PaintListener::OnPaintRoom);
  Subscribe(onSelectedRoomGroup, &PaintListener::OnSelectedRoomGroup);
  Subscribe(onPaintHint, &PaintListener::OnPaintHint);
  Subscribe(onExitPaint, &PaintListener::OnExitPaint);
}

PaintController& PaintListener::GetController() const
{
  return *GetObject().Get<PaintController>();
}

void PaintListener::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  const MyPictureInfo* const work = DataHelper::GetMyPic(args.picNameID);
  m_picNameID = args.picNameID;
  m_startTime = Clock::RealTime();
  m_totalPaintTime = work ? work->totalPaintTime : 0;
  m_isStartTotalPaintTime = false;
  m_selectedGroupID = -1;
  m_lastPaintTime = m_switchWindowTime = Clock::GameTime();
}

void PaintListener::OnFrame()
{
  if (m_isStartTotalPaintTime && GetController().GetCurrentState() == PaintController::State::Ready)
    m_totalPaintTime += Clock::FrameTime();
}

void PaintListener::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result != PaintResultType::Success)
    return;
  m_isStartTotalPaintTime = true;
  m_lastPaintTime = m_switchWindowTime = Clock::GameTime();
  const RuntimeRoomGroup* const group = args.runtimeData->GetRoomGroup(m_selectedGroupID);
  if (group && group->remainRooms.empty())
    m_selectedGroupID = -1;
}

void PaintListener::OnExitPaint(const ExitPaintArgs& args)
{
  if (args.runtimeData)
    StatisticsHelper::Send_Pic_End(int(Clock::RealTime() - m_startTime), m_picNameID, args.isFinishPaint);
  if (!args.isFinishPaint)
    SendExitColor();
}

static std::string ListRooms(const std::vector<RuntimeRoomPtr>& rooms)
{
  std::string text;
  for (const RuntimeRoomPtr& room : rooms)
    text += (text.empty() ? "" : ",") + std::to_string(room->roomID);
  return text;
}

StatisticsHelper::StuckPoint PaintListener::GetStuckPoint(const PaintRuntimeData& data, int groupID,
                                                          std::size_t maxRooms) const
{
  const RuntimeRoomGroup* const group = data.GetRoomGroup(groupID);
  const bool hasFewRooms = group && group->remainRooms.size() <= maxRooms;
  return {.picNameID = m_picNameID,
          .groupID = groupID,
          .timeFromLastPaint = Clock::GameTime() - m_lastPaintTime,
          .cellNumber = hasFewRooms ? ListRooms(group->remainRooms) : "",
          .paintProgress = data.CalculateTotalPaintProgress()};
}

void PaintListener::OnSelectedRoomGroup(const SelectedRoomGroupArgs& args)
{
  m_selectedGroupID = args.groupID;
  if (!args.isNewGroup || Clock::GameTime() - m_switchWindowTime < 30)
    return;
  m_switchWindowTime = Clock::GameTime();
  if (const auto data = GetController().GetCurrentRuntimeData())
    StatisticsHelper::Send_switch_over30s(GetStuckPoint(*data, args.oldGroupID, 3));
}

void PaintListener::OnPaintHint(const PaintHintArgs& args)
{
  const auto data = GetController().GetCurrentRuntimeData();
  if (data && !GlobalData::OfThisRun().IsInPaintGuide)
    StatisticsHelper::Send_use_hint(GetStuckPoint(*data, args.groupID, 5));
}

void PaintListener::SendExitColor() const
{
  const auto data = GetController().GetCurrentRuntimeData();
  if (!data)
    return;
  const std::vector<RuntimeRoomPtr>& rooms = data->GetRemainRooms();
  StatisticsHelper::StuckPoint point = GetStuckPoint(*data, m_selectedGroupID, 3);
  if (rooms.size() <= 10)
    point.cellNumber = ListRooms(rooms);
  StatisticsHelper::Send_exit_color(point, int(rooms.size()));
}

}  // namespace vessa
