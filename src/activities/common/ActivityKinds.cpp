/*
 * Keeps the event kinds sorted by type and connects them to the shared entrances, gallery cards
 * and windows. The callbacks that Add() registers hold little more than the type and look up the
 * event at each call, so places can be added long before an event opens. Find() gives the state of
 * an open event, and Open() uses it to choose between window and notice.
 */
#include "activities/common/ActivityKinds.h"

#include <algorithm>

#include "activities/common/CommonActivityDataProxy.h"
#include "activities/common/Panel_ActivityInfo.h"
#include "analytics/ActivityEvents.h"
#include "app/Entrances.h"
#include "engine/base/PerRun.h"
#include "framework/Ask.h"
#include "framework/events/Screens.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static PerRun<std::vector<ActivityKind>> kinds;

// Adds an entrance or a gallery card for the kind. If the same type is registered again with another
// template, canShow hides the entrance of the first registration.
template <class Place>
static void AddPlace(Place place, std::string ActivityKind::*templateName, const ActivityKind& kind)
{
  constexpr int behindSignIn = 30;
  const CommonActivityType type = kind.type;
  const std::string& name = kind.*templateName;
  place.templateName = name;
  place.order = behindSignIn + int(type);
  // Captures copies, including the string that "name" refers to, so it doesn't depend on "kind"
  // staying alive. If a type is registered with card "a" and later with "b", GetKind() gives "b"
  // and the place for "a" stays hidden.
  place.canShow = [=] {
    return ActivityKinds::GetKind(type)->*templateName == name && ActivityKinds::Find(type);
  };
  place.open = [type] { ActivityKinds::Open(type); };
  place.getBadge = [type] { return ActivityKinds::GetBadge(type); };
  if constexpr (std::is_same_v<Place, Entrance>)
    Entrances::Add(place);
  else
    ListCards::Add(place);
}

void ActivityKinds::Add(ActivityKind kind)
{
  Entrance entrance;
  entrance.tabs = {GameMainPanelType::Gallery, GameMainPanelType::Daily, GameMainPanelType::News,
                   GameMainPanelType::Mine};
  if (!kind.entrance.empty())
    AddPlace(entrance, &ActivityKind::entrance, kind);
  if (!kind.card.empty())
    AddPlace(FeaturePlace(), &ActivityKind::card, kind);
  // Removing the old kind first leaves one entry per type. upper_bound() then finds the position
  // that keeps the list sorted.
  std::erase_if(*kinds, [&](const ActivityKind& other) { return other.type == kind.type; });
  kinds->insert(std::ranges::upper_bound(*kinds, kind.type, {}, &ActivityKind::type), std::move(kind));
}

const std::vector<ActivityKind>& ActivityKinds::GetAll()
{
  return *kinds;
}

ActivityMemoryData* ActivityKinds::Find(CommonActivityType type)
{
  ActivityMemoryData* const data = Ask(&CommonActivityDataProxy::FindData, type);
  // An open event may not have started yet; callers for whom this matters ask HasStarted() as
  // well.
  return data && data->isOpen ? data : nullptr;
}

ActivityMemoryData* ActivityKinds::Find(bool (*isWanted)(const ActivityMemoryData& data))
{
  for (const ActivityKind& kind : *kinds) {
    ActivityMemoryData* const data = Find(kind.type);
    if (data && isWanted(*data))
      return data;
  }
  return nullptr;
}

int ActivityKinds::GetBadge(CommonActivityType type)
{
  const ActivityMemoryData* const data = Find(type);
  return data ? data->GetBadge() : 0;
}

// The pointer leads into the vector, so a later Add() can make it invalid.
const ActivityKind* ActivityKinds::GetKind(CommonActivityType type)
{
  const auto kind = std::ranges::find(*kinds, type, &ActivityKind::type);
  return kind == kinds->end() ? nullptr : &*kind;
}

const ActivityKind* ActivityKinds::GetKindOfWindow(std::string_view className)
{
  const auto kind = std::ranges::find(*kinds, className, &ActivityKind::window);
  return kind == kinds->end() ? nullptr : &*kind;
}

void ActivityKinds::Open(CommonActivityType type)
{
  ActivityMemoryData* const data = Find(type);
  if (!data)
    return;
  const ActivityKind& kind = *GetKind(type);
  const bool hasStarted = data->HasStarted();
  data->OnEntranceClicked(hasStarted);
  if (hasStarted)
    return UIManager::Instance()->PrepareWindow(
        kind.window,
        [type, window = kind.window] {
          // The event may have closed while the window was being prepared. It is therefore looked
          // up again by type, and "data" isn't captured.
          if (Find(type))
            UIManager::Instance()->ShowWindow(window);
        },
        data->GetAtlases());
  if (!kind.gardenEntrance.empty())
    StatisticsHelper::Send_Act_Season(StatisticsHelper::ActionSeason::activity_pop);
  // Without a notice, a touch before the start opens nothing.
  if (!kind.notice.empty())
    Panel_ActivityInfo::ShowView(data, {.content = kind.notice, .startTime = data->GetPlayStart()});
}

const ActivityMemoryData* DataHelper_Activity::FindActivity(int activityId)
{
  for (const CommonActivityType type : {CommonActivityType::dig, CommonActivityType::egg}) {
    const ActivityMemoryData* const data = ActivityKinds::Find(type);
    if (data && data->id == activityId)
      return data;
  }
  return nullptr;
}

bool DataHelper_Activity::IsActivityOpen(int activityId)
{
  return FindActivity(activityId) != nullptr;
}

}  // namespace vessa
