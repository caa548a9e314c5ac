#include "activities/cards/FlipCardActivityProxy.h"

#include <algorithm>

#include "app/Entrances.h"
#include "app/InnerLinkHelper.h"
#include "app/PopUITaskMananger.h"
#include "app/UILogicController.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/GameEvents.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "framework/events/Rewards.h"
#include "framework/events/Screens.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "packages/GamePackageLoader.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"

namespace vessa {

using State = FlipCardTaskState;

static std::string GetFlipPath()
{
  return PathDefine::GetPlayerSavePath("__FlipCardActivityProxy_Data_2");
}

void FlipCardActivityProxy::Init()
{
  using This = FlipCardActivityProxy;
  GameResponse::Common::onDataInitFinish.Subscribe(this, &This::OnDataInitFinish);
  GameResponse::Common::onEnterTomorrow.Subscribe(this, &This::CheckAll);
  eventOf<AppEventType::GMTimeChanged>.Subscribe(this, &This::CheckAll);
  GameResponse::Paint::onFinishAllPaint.Subscribe(this, &This::OnFinishAllPaint);
  GameResponse::Data::onFlipCardActivityStateChanged.Subscribe(this, &This::RefreshEntrances);
  GameResponse::Data::onFlipCardTaskStatusChanged.Subscribe(this, &This::RefreshEntrances);
  GameResponse::Data::onFlipCardShowMainTagChanged.Subscribe(this, &This::RefreshEntrances);
  UIBridge::onUserClaimedReward_FlipCard.Subscribe(this, &This::RefreshEntrances);
  UIBridge::onGalleryShown.Subscribe(this, &This::OnGalleryShown);
}

void FlipCardActivityProxy::RefreshEntrances()
{
  Entrances::Refresh();
}

void FlipCardActivityProxy::Load()
{
  LoadArchive(GetFlipPath(), m_saveData);
  std::erase(m_saveData.activityDataArray, nullptr);
  CheckVersion();
  m_question.Ask("flip", 60, [this](auto onAnswer) {
    NetConfigDataLoader::RequestFlipCardConfig(
        this, [this, onAnswer](NetLoadResponseType result, const auto* answer) {
          if (answer)
            AddInfos(*answer);
          onAnswer(result == NetLoadResponseType::Success && !answer ? NetLoadResponseType::Failed : result);
        });
  });
  SetDone();
}

bool FlipCardActivityProxy::DoPatch(int, int)
{
  WriteSaveData();
  return true;
}

// Also saves while an event is running, because the painting screen changes the picRecord of that event
// without calling MarkDirty().
void FlipCardActivityProxy::WriteToFile()
{
  if (IsDirty() || m_runningActivityData)
    WriteSaveData();
}

void FlipCardActivityProxy::WriteSaveData()
{
  ClearDirty();
  Files::Save(GetFlipPath(), ToJson(m_saveData), Files::Previous::Keep);
}

std::shared_ptr<FlipCardActivityData> FlipCardActivityProxy::Find(int activityId) const
{
  const auto& all = m_saveData.activityDataArray;
  const auto found = std::ranges::find(all, activityId, [](const auto& activity) { return activity->id; });
  return found == all.end() ? nullptr : *found;
}

// Adds the events and their pictures' data in one Files::Together scope, so that a crash can't leave cards
// whose pictures are unknown.
void FlipCardActivityProxy::AddInfos(const FinishLoadFlipCardRequestArgs& args)
{
  if (args.flipCardConfigList.empty())
    return;
  const Files::Together together;
  GameResponse::NetLoad::onFinishLoadFlipCardRequest.Raise(args);
  for (const ServerData pictures : {ServerData::BackupPicture, ServerData::Asset}) {
    if (IDataSet* const set = DataSets<ServerData>::Get(pictures))
      set->WriteToFile();
  }
  for (const TempData_FlipCardInfo& info : args.flipCardConfigList) {
    FlipCardActivityData fresh = FlipCardActivityData::Copy(info, DataHelper::GetTime());
    if (const auto known = Find(info.id))
      known->Update(fresh);
    else
      m_saveData.activityDataArray.push_back(std::make_shared<FlipCardActivityData>(std::move(fresh)));
  }
  WriteSaveData();
  TotalCheck();
}

static bool IsValid(const FlipCardActivityData& activity)
{
  const DateTime now = DataHelper::GetTime();
  const bool isPlayable = activity.StartDt != DateTime::Min() && !activity.containPicNameArray.empty();
  const bool isValid = isPlayable && activity.StartDt.Date() < activity.EndDt.Date() &&
                       activity.StartDt < now && now < activity.EndDt &&
                       ConditionHelper::CheckConditions(activity.conditions, ConditionUse::Activity);
  Log::Info(Format("Flip cards {0}, {1} - {2}: finished = {3}, active days = {4}, valid = {5}", activity.id,
                   ToText(activity.StartDt), ToText(activity.EndDt), DataHelper::GetRecordFinishedPicCount(),
                   int(GlobalData::activeDayCount), isValid));
  return isValid;
}

void FlipCardActivityProxy::TotalCheck()
{
  if (!GlobalData::OfThisRun().dataInitFinished)
    return;
  FlipCardActivityStateChangedArgs change{-1, -1};
  if (m_runningActivityData && m_runningActivityData->EndDt <= DataHelper::GetTime())
    change.preActivityId = std::exchange(m_runningActivityData, nullptr)->id;
  if (!m_runningActivityData) {
    const auto& all = m_saveData.activityDataArray;
    const auto valid = std::ranges::find_if(all, [](const auto& activity) { return IsValid(*activity); });
    if (valid != all.end() && !m_assetExist) {
      LoadAssets();
    } else if (valid != all.end()) {
      m_runningActivityData = *valid;
      change.curActivityId = m_runningActivityData->id;
    }
  }
  GameResponse::Data::onFlipCardActivityStateChanged.Raise(change);
}

// Loads the package of the flip card events. Tries again after a failure, as long as an event could be open.
void FlipCardActivityProxy::LoadAssets()
{
  if (std::exchange(m_isLoading, true))
    return;
  GamePackageLoader::Instance()->InitLoader(this, "FlipCard_Child", [this](bool isReady) {
    m_isLoading = false;
    m_assetExist = isReady;
    CheckAll();
  });
}

// Checks whether an event is open. Before that, calls KeepTurned() for all saved events, because older
// versions didn't.
void FlipCardActivityProxy::OnDataInitFinish()
{
  for (const auto& activity : m_saveData.activityDataArray)
    KeepTurned(*activity);
  CheckAll();
}

void FlipCardActivityProxy::CheckAll()
{
  TotalCheck();
  CheckRefreshTask();
}

void FlipCardActivityProxy::CheckRefreshTask()
{
  if (!m_runningActivityData)
    return;
  FlipCardActivityData& activity = *m_runningActivityData;
  const DateTime now = DataHelper::GetTime();
  bool hasChanged = false;
  for (FlipCardTask& task : activity.taskArray) {
    if (task.refreshType != FlipCardTaskRefreshEnum::Daily || task.refreshDt.Date() == now.Date())
      continue;
    hasChanged = true;
    task.refreshDt = now;
    task.taskState =
        task.type == FlipCardTaskTypeEnum::Login ? State::FinishedWithoutClaim : State::NotFinish;
    if (task.type >= FlipCardTaskTypeEnum::FinishOnePic)
      activity.finishedPicCount = 0;
  }
  if (!hasChanged)
    return;
  WriteSaveData();
  GameResponse::Data::onFlipCardTaskStatusChanged.Raise({activity.id});
}

// Counts the finished picture for the event from whose window it was opened, even if that event has ended.
// Other pictures count for the running event.
void FlipCardActivityProxy::OnFinishAllPaint()
{
  TotalCheck();
  const int enteredFrom = UILogicController::Instance()->GetPictureItemClickArgs().flipActivityID;
  if (const auto activity = enteredFrom < 0 ? m_runningActivityData : Find(enteredFrom))
    CountPicture(*activity);
}

void FlipCardActivityProxy::CountPicture(FlipCardActivityData& activity)
{
  constexpr int most = 4;
  activity.finishedPicCount = std::min(activity.finishedPicCount + 1, most);
  MarkDirty();
  SetTaskFinish(activity.id, FlipCardTaskTypeEnum::FinishOnePic);
  if (activity.finishedPicCount == most)
    SetTaskFinish(activity.id, FlipCardTaskTypeEnum::FinishMultiPic);
  WriteToFile();
}

bool FlipCardActivityProxy::SetTaskFinish(int activityId, FlipCardTaskTypeEnum type)
{
  const auto activity = Find(activityId);
  FlipCardTask* const task = activity ? activity->FindTask(type, State::NotFinish) : nullptr;
  if (!task)
    return false;
  task->taskState = State::FinishedWithoutClaim;
  WriteSaveData();
  GameResponse::Data::onFlipCardTaskStatusChanged.Raise({activityId});
  return true;
}

bool FlipCardActivityProxy::SetTaskCalimed(int activityId, FlipCardTaskTypeEnum type)
{
  const auto activity = Find(activityId);
  FlipCardTask* const task = activity ? activity->FindTask(type, State::FinishedWithoutClaim) : nullptr;
  if (!task)
    return false;
  const Files::Together together;
  task->taskState = State::HaveClaim;
  GameResponse::Data::onFlipCardTaskStatusChanged.Raise({activityId});
  ChangeToken(*activity, 1);
  return true;
}

void FlipCardActivityProxy::ChangeToken(FlipCardActivityData& activity, int delta)
{
  const int before = activity.tokenCount;
  activity.tokenCount += delta;
  WriteSaveData();
  GameResponse::Data::onFlipCardTokenChanged.Raise({activity.id, before, activity.tokenCount});
}

// Adds the unpainted pictures of turned cards to the player's won pictures, so that he keeps them after the
// event.
void FlipCardActivityProxy::KeepTurned(const FlipCardActivityData& activity)
{
  std::vector<std::string> unpainted;
  for (const FlipCardActivityPicData& card : activity.containPicNameArray) {
    if (card.haveFlip && !DataHelper::IsPictureHasFinished(card.picName))
      unpainted.push_back(card.picName);
  }
  DataHelper::RestoreWonPictures(unpainted);
}

bool FlipCardActivityProxy::TurnCard(int activityId, const std::string& picName)
{
  const auto activity = Find(activityId);
  FlipCardActivityPicData* const card = activity ? activity->FindCard(picName) : nullptr;
  if (!card || card->haveFlip || activity->tokenCount < 1)
    return false;
  const Files::Together together;
  card->haveFlip = true;
  DataHelper::AddWatchUnlockVideoPic(picName);
  KeepTurned(*activity);
  ChangeToken(*activity, DataHelper::IsPictureHasFinished(picName) ? 0 : -1);
  GameResponse::Data::onFlipCardTaskStatusChanged.Raise({activityId});
  return true;
}

std::optional<PlayerRewards> FlipCardActivityProxy::ClaimRewardPic(int activityId)
{
  const auto activity = Find(activityId);
  if (!activity || activity->haveClaimRewardPic)
    return {};
  const Files::Together together;
  PlayerRewards present = activity->GetPresent();
  activity->haveClaimRewardPic = true;
  activity->hintsForPrize = present.GetHintsForPictures();
  WriteSaveData();
  for (const std::string& picture : present.GetPictures().GetNames())
    DataHelper::AddWatchUnlockVideoPic(picture);
  present.Pay(PropChangedReason::Activity_SeasonFlip);
  UIBridge::onUserClaimedReward_FlipCard.Raise({activityId});
  return present;
}

FlipCardActivityProxy::ActivityPtr FlipCardActivityProxy::FindLatePrize() const
{
  const auto& all = m_saveData.activityDataArray;
  const auto found = std::ranges::find_if(all, [now = DataHelper::GetTime()](const auto& activity) {
    return activity->EndDt <= now && activity->IsPrizeWaiting();
  });
  return found == all.end() ? nullptr : *found;
}

BaseWindow* FlipCardActivityProxy::GiveLatePrize()
{
  const auto present = ClaimRewardPic(FindLatePrize()->id);
  if (present->GetPictures().IsEmpty())
    return GetRewardWindow::ShowView(
        {.rewards = present->GetItems(), .title = "All painted: a present for you!"});
  const auto onClose = [](bool isConfirmed) {
    if (isConfirmed)
      InnerLinkHelper::JumpToBonus();
  };
  return GetPictureRewardWindow::ShowView(
      {.prizes = present->GetPictures(), .onClose = onClose, .canPass = true});
}

// The entrance of an event disappears when the event ends. A prize that the player hasn't collected by then
// is given in the gallery.
void FlipCardActivityProxy::OnGalleryShown(bool isShown)
{
  if (!isShown)
    return;
  PopUITaskMananger::Instance()->QueueWhenDue({.window = std::string(GetPictureRewardWindow::className),
                                               .isDue = [this] { return FindLatePrize() != nullptr; },
                                               .show = [this] { return GiveLatePrize(); }});
}

void FlipCardActivityProxy::SetHaveShowMainWindow(int activityId)
{
  const auto activity = Find(activityId);
  if (!activity || activity->haveShowMainWindow)
    return;
  activity->haveShowMainWindow = true;
  WriteSaveData();
  GameResponse::Data::onFlipCardShowMainTagChanged.Raise();
}

std::shared_ptr<ClickPaintRecord> FlipCardActivityProxy::GetClickPaintRecord(const std::string& picName)
{
  if (!m_assetExist || !m_runningActivityData || !m_runningActivityData->Has(picName))
    return nullptr;
  auto& records = m_runningActivityData->picRecord;
  const auto found =
      std::ranges::find_if(records, [&](const auto& record) { return record && record->picName == picName; });
  if (found != records.end())
    return *found;
  MarkDirty();
  return records.emplace_back(std::make_shared<ClickPaintRecord>(ClickPaintRecord{.picName = picName}));
}

}  // namespace vessa
