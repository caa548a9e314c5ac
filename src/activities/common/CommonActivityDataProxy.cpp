#include "activities/common/CommonActivityDataProxy.h"

#include <algorithm>

#include "account/CloudFields.h"
#include "activities/common/Task_StartActivity.h"
#include "app/Entrances.h"
#include "data/PathDefine.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/GameEvents.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "framework/tasks/CTaskManager.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ZephTools.h"
#include "net/NetConfigDataLoader.h"
#include "packages/ResourceManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static std::string GetPath()
{
  return PathDefine::GetPetPath("__CommonActivityDataProxy");
}

CommonActivityDataProxy* CommonActivityDataProxy::Get()
{
  return DataSets<LocalData>::Get<CommonActivityDataProxy>(LocalData::CommonActivity);
}

void CommonActivityDataProxy::Init()
{
  for (const ActivityKind& kind : ActivityKinds::GetAll())
    CTaskManager::Instance()->AddTaskCtrl(std::make_unique<Task_StartActivity>(kind.type));
  using This = CommonActivityDataProxy;
  eventOf<AppEventType::Tick_HalfSecond>.Subscribe(this, &This::OnTime);
  eventOf<AppEventType::Tick_Second>.Subscribe(this, &This::OnSecond);
  eventOf<GameEventType::NetTime_Update>.Subscribe(this, &This::OnTime);
  eventOf<GameEventType::OnEnterTomorrow>.Subscribe(this, &This::OnEnterTomorrow);
  eventOf<GameEventType::Paint_FinishAllPaint_>.Subscribe(this, &This::OnFinishAllPaint);
  eventOf<GameEventType::CommonActivity_CheckToOpenMainWindow_>.Subscribe(this, &This::OnOpenMainWindow);
  GameResponse::Paint::onPaintHint.Subscribe(this, &This::OnPaintHint);
  UIBridge::onUseBucket.Subscribe(this, &This::OnUseBucket);
}

void CommonActivityDataProxy::Load()
{
  LoadArchive(GetPath(), m_saveData);
  if (!m_saveData.Has("version"))
    m_saveData.Set("version", 1);
  m_question.Ask("activityCommon", 5, [this](auto onAnswer) { RequestConfigs(std::move(onAnswer)); });
  SetDone();
}

void CommonActivityDataProxy::RequestConfigs(std::function<void(NetLoadResponseType result)> onAnswer)
{
  const auto read = [this, onAnswer](bool success, const std::string& json) {
    auto configs = success ? ActivityNetConfig_Server::Parse(json) : std::nullopt;
    if (configs) {
      m_configs = m_addedConfigs;
      std::ranges::move(*configs, std::back_inserter(m_configs));
    }
    onAnswer(configs ? NetLoadResponseType::Success : NetLoadResponseType::Failed);
  };
  NetConfigDataLoader::RequestCommonActivityConfig(this, "activityCommon", read);
}

// Applies the server's list to one kind of event. An event that is missing in the list ends now. A new event
// replaces the previous one only after that one has closed and its package was unloaded.
void CommonActivityDataProxy::FollowServer(const ActivityKind& kind)
{
  const DateTime now = TimeManager::Instance()->GetTime();
  const ActivityNetConfig* const config = ActivityNetConfig_Server::Choose(m_configs, kind.type, now);
  Activity* const last = FindActivity(kind.type);
  const auto isLast = [&](const ActivityNetConfig& other) {
    return other.type == kind.type && other.id == last->data->id;
  };
  if (last && std::ranges::none_of(m_configs, isLast)) {
    last->config = {};
    last->data->endDt = std::min(last->data->endDt, now);
  }
  if (!config || (last && last->config == *config))
    return;
  if (last && (last->data->isOpen || last->isStarting || last->hasPackage)) {
    if (isLast(*config))
      last->data->endDt = config->endDt;
    return;
  }
  if (last) {
    m_past.push_back(std::move(last->data));
    m_activities.erase(m_activities.begin() + (last - m_activities.data()));
  }
  if (!AddActivity(kind, *config))
    m_configs.erase(m_configs.begin() + (config - m_configs.data()));
}

// Creates an event from its entry in the server's list. Returns false if its settings or package are invalid.
bool CommonActivityDataProxy::AddActivity(const ActivityKind& kind, const ActivityNetConfig& config)
{
  std::unique_ptr<ActivityMemoryData> data = kind.make();
  data->type = kind.type;
  data->id = config.id;
  data->assetVer = config.asset;
  data->startDt = config.startDt;
  data->endDt = config.endDt;
  data->conditions = ConditionHelper::ParseCondition(config.trigger, ConditionUse::Activity);
  const std::string package = ZephTools::GetEnumName(kind.type);
  const bool isSound =
      data->ReadSettings(config.settings) &&
      GamePackageLoader::Instance()->UpdateConfig(
          package, GamePackageLoader::GetRootFolder() + "CommonActivity/" + package + "/" + config.asset);
  if (!isSound) {
    Log::Warning("The server's activity " + package +
                 " is ignored: its settings or package name are invalid");
    return false;
  }
  SortRecords(kind, config.id);
  data->ReadRecord(m_saveData[kind.saveKey]);
  const auto place = std::ranges::upper_bound(m_activities, kind.type, {},
                                              [](const Activity& other) { return other.data->type; });
  m_activities.insert(place, {.config = config, .data = std::move(data)});
  return true;
}

void CommonActivityDataProxy::AddConfig(const ActivityNetConfig& config)
{
  if (ActivityKinds::Find(config.type))
    return;
  m_addedConfigs.insert(m_addedConfigs.begin(), config);
  m_configs.insert(m_configs.begin(), config);
  TotalCheck();
}

auto CommonActivityDataProxy::FindActivity(CommonActivityType type) -> Activity*
{
  const auto found =
      std::ranges::find_if(m_activities, [type](const Activity& other) { return other.data->type == type; });
  return found == m_activities.end() ? nullptr : &*found;
}

ActivityMemoryData* CommonActivityDataProxy::FindData(CommonActivityType type)
{
  const Activity* const activity = FindActivity(type);
  return activity ? activity->data.get() : nullptr;
}

static bool CanBeOpen(const ActivityMemoryData& data)
{
  const DateTime now = TimeManager::Instance()->GetTime();
  return data.startDt <= now && now < data.endDt &&
         ConditionHelper::CheckConditions(data.conditions, ConditionUse::Activity);
}

void CommonActivityDataProxy::TotalCheck()
{
  const TimeManager* const clock = TimeManager::Instance();
  if (!clock || !clock->IsNetTime())
    return;
  for (const ActivityKind& kind : ActivityKinds::GetAll())
    FollowServer(kind);
  for (Activity& activity : m_activities)
    Check(activity);
  TellChanges();
}

void CommonActivityDataProxy::Check(Activity& activity)
{
  ActivityMemoryData& data = *activity.data;
  const bool canBeOpen = CanBeOpen(data);
  if (canBeOpen && !data.isOpen)
    Start(activity);
  if (!canBeOpen && data.isOpen) {
    data.isOpen = false;
    Log::Info(Format("TotalCheck {0} Result : 关闭活动", ZephTools::GetEnumName(data.type)));
  }
  // Keeps the package while Task_StartActivity is still running, because that task reads from it.
  if (!canBeOpen && activity.hasPackage && !activity.isStarting)
    GiveBackPackage(activity);
}

void CommonActivityDataProxy::Start(Activity& activity)
{
  if (activity.isStarting || Clock::RealTime() < activity.nextStart)
    return;
  activity.isStarting = activity.hasPackage = true;
  const CommonActivityType type = activity.data->type;
  CTaskManager::Instance()->StartTask(
      this, Task_StartActivity::GetTask(type),
      [this, type](bool success, const CTaskStateInfo&) { OnStarted(type, success); });
}

void CommonActivityDataProxy::OnStarted(CommonActivityType type, bool success)
{
  constexpr double secondsToNext = 10;
  Activity* const activity = FindActivity(type);
  activity->isStarting = false;
  activity->nextStart = success ? 0 : Clock::RealTime() + secondsToNext;
  activity->data->isOpen = success && CanBeOpen(*activity->data);
  if (activity->data->isOpen)
    Log::Info(Format("TotalCheck {0} : Open Success", ZephTools::GetEnumName(type)));
  TellChanges();
}

// Unloads the package of a closed event. While one of its windows is visible, the package stays loaded and
// the next check tries again.
void CommonActivityDataProxy::GiveBackPackage(Activity& activity)
{
  const std::string package = ZephTools::GetEnumName(activity.data->type);
  const UIManager* const windows = UIManager::InstanceNotAutoCreate();
  if (windows && windows->IsInViewOf(package))
    return;
  activity.hasPackage = false;
  Game::ResourceManager::Instance()->Release_Ab_Package(package, true);
}

// Signals to raise when the badge of an activity changes, and when the activity starts or closes.
static constexpr struct {
  CommonActivityType type;
  Event<>* redPointChanged;
  Event<>* stateChanged;  // null if no listener needs the change
} signals[] = {
    {CommonActivityType::dig, &eventOf<ActivityEventType::Data_Dig_RedPointChanged>, nullptr},
    {CommonActivityType::season_flip, &eventOf<ActivityEventType::Data_SeasonFlip_RedPointChanged>,
     &eventOf<ActivityEventType::Data_SeasonFlip_StateChanged>},
    {CommonActivityType::season_dig, &eventOf<ActivityEventType::Data_SeasonDig_RedPointChanged>,
     &eventOf<ActivityEventType::Data_SeasonDig_StateChanged>},
};

void CommonActivityDataProxy::TellChanges()
{
  bool hasChanged = false;
  for (Activity& activity : m_activities) {
    const ActivityMemoryData& data = *activity.data;
    const State now{data.isOpen, data.isOpen && data.HasStarted(), data.isOpen ? data.GetBadge() : 0};
    const State before = std::exchange(activity.told, now);
    if (now == before)
      continue;
    hasChanged = true;
    if (now.isOpen != before.isOpen)
      eventOf<ActivityEventType::Data_CommonActivitySwitchChanged_>.Raise(
          ActivityEventArgs::Data_CommonActivitySwitchChanged_{data.type, now.isOpen});
    const auto* const signal = std::ranges::find(signals, data.type, [](auto& each) { return each.type; });
    if (signal == std::end(signals))
      continue;
    if (now.badge != before.badge)
      signal->redPointChanged->Raise();
    if (now.hasStarted != before.hasStarted && signal->stateChanged)
      signal->stateChanged->Raise();
  }
  if (hasChanged)
    Entrances::Refresh();
}

template <class... Args>
void CommonActivityDataProxy::ForOpen(void (ActivityMemoryData::*hook)(Args...), Args... args)
{
  for (const Activity& activity : m_activities) {
    if (activity.data->isOpen)
      (activity.data.get()->*hook)(args...);
  }
}

void CommonActivityDataProxy::OnSecond()
{
  ForOpen(&ActivityMemoryData::OnSecondTick);
}

void CommonActivityDataProxy::OnEnterTomorrow()
{
  TotalCheck();
  ForOpen(&ActivityMemoryData::OnEnterTomorrow);
  TellChanges();
}

void CommonActivityDataProxy::OnFinishAllPaint()
{
  TotalCheck();
  ForOpen(&ActivityMemoryData::OnPictureFinished);
  Upload();
}

void CommonActivityDataProxy::OnPaintHint(const PaintHintArgs& args)
{
  if (args.result == PaintHintArgs::HintResult::HintSuccess_Free)
    ForOpen(&ActivityMemoryData::OnPropUsed);
}

void CommonActivityDataProxy::OnUseBucket()
{
  ForOpen(&ActivityMemoryData::OnPropUsed);
}

void CommonActivityDataProxy::OnOpenMainWindow(
    const GameEventArgs::CommonActivity_CheckToOpenMainWindow_& request)
{
  const auto wanted = std::ranges::find_if(m_activities, [&](const Activity& activity) {
    return activity.data->isOpen && activity.data->id == request.ActivityId;
  });
  if (wanted != m_activities.end())
    ActivityKinds::Open(wanted->data->type);
}

void CommonActivityDataProxy::Store(const ActivityMemoryData& data, std::function<void()> onWritten)
{
  if (std::ranges::find(m_past, &data, &std::unique_ptr<ActivityMemoryData>::get) != m_past.end())
    return;  // Doesn't save an event that a newer one has replaced.
  m_saveData.Set(ActivityKinds::GetKind(data.type)->saveKey, data.GetRecord());
  WriteSaveData(std::move(onWritten));
  TellChanges();
}

void CommonActivityDataProxy::WriteSaveData(std::function<void()> onWritten)
{
  m_needsUpload = true;
  if (!onWritten)
    return SaveArchive(GetPath(), m_saveData);
  Files::Save(
      this, GetPath(), [record = m_saveData] { return ToJson(record); }, Files::Previous::Keep,
      [onWritten](bool isWritten) {
        if (isWritten)
          onWritten();
      });
}

// The file itself is saved at each change, so only the upload is left to do.
void CommonActivityDataProxy::WriteToFile()
{
  Upload();
}

void CommonActivityDataProxy::Upload()
{
  if (std::exchange(m_needsUpload, false))
    CloudFields::Upload("commonActivityData");
}

// Returns the name of the member that keeps the record of a later event until that event opens on this
// device. Such a record comes from a device on which the event is already open, for example because its clock
// is ahead. It is uploaded with the other records, so that no device loses it.
static std::string GetWaitingKey(const ActivityKind& kind)
{
  return kind.saveKey + "Next";
}

static int GetActivityId(const JsonValue& record)
{
  return int(record["activity_id"].GetInteger());
}

// Sorts the stored records of one kind into current, later and earlier event. The earlier one is kept, too,
// because a wrong clock may have opened the next event too early.
void CommonActivityDataProxy::SortRecords(const ActivityKind& kind, int activityId)
{
  const std::string laterKey = GetWaitingKey(kind), earlierKey = kind.saveKey + "Last";
  std::vector<JsonValue> records;
  for (const std::string& key : {earlierKey, laterKey, kind.saveKey}) {
    if (m_saveData[key].IsObject())
      records.push_back(m_saveData[key]);
    m_saveData.Remove(key);
  }
  // If two records get the same key, the newer one is set last and wins.
  std::ranges::stable_sort(records, {}, &GetActivityId);
  for (const JsonValue& record : records) {
    const int id = GetActivityId(record);
    m_saveData.Set(id == activityId ? kind.saveKey : id > activityId ? laterKey : earlierKey, record);
  }
  // Starts with a copy of the earlier event's record, because BeginRecord() can take over parts of it.
  if (!m_saveData.Has(kind.saveKey) && m_saveData.Has(earlierKey))
    m_saveData.Set(kind.saveKey, m_saveData[earlierKey]);
}

void CommonActivityDataProxy::MergeData(const JsonValue& stored)
{
  std::vector<ActivityMemoryData*> replaced;
  bool hasChanged = false;
  for (const ActivityKind& kind : ActivityKinds::GetAll()) {
    ActivityMemoryData* const data = FindData(kind.type);
    for (const std::string& key : {kind.saveKey, GetWaitingKey(kind)}) {
      const JsonValue& theirs = stored[key];
      const JsonValue own = data ? data->GetRecord() : m_saveData[kind.saveKey];
      const int present = data ? data->id : GetActivityId(own);
      const bool isLater = present > 0 && GetActivityId(theirs) > present;
      const std::string place = isLater ? GetWaitingKey(kind) : kind.saveKey;
      if (!theirs.IsObject() || !kind.isAhead(theirs, isLater ? m_saveData[place] : own))
        continue;
      hasChanged = true;
      m_saveData.Set(place, theirs);
      if (data && !isLater) {
        data->ReadRecord(theirs);
        replaced.push_back(data);
      }
    }
  }
  if (!hasChanged)
    return;
  WriteSaveData();
  for (ActivityMemoryData* const data : replaced) {
    if (data->isAvailable)
      data->OnRecordRead();
    data->onStored.Raise();
    data->onRecordReplaced.Raise();
  }
  TotalCheck();
}

}  // namespace vessa
