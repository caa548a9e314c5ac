#pragma once

#include <any>
#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/Event.h"
#include "framework/Singleton.h"

namespace vessa {

class IPaintRuntimeData;

// Signals that cross all folders: ticks, new days, steps of guides, changes of activities. Three channels,
// each with its own numbers; an event carries its record, or nothing, as a std::any:
//
//   GameEventManager::RegistEvent(this, GameEventType::OnEnterTomorrow, &DailyList::OnEnterTomorrow);
//   GameEventManager::SendEvent(GameEventType::OnEnterTomorrow);
enum class EventManagerType : std::int32_t { App, Game, Activity };

enum class AppEventType : std::int32_t {
  Tick_Second,
  Tick_HalfSecond,
  GUIDE_CLICK_MASK_,  // bool
  GUIDE_NEXT_STEP,
  GUIDE_RECORD_,
  GMTimeChanged
};

enum class GameEventType : std::int32_t {
  CommonActivity_CheckToOpenMainWindow_,  // the record of this name
  NetTime_Update,
  Paint_FinishAllPaint_,  // Paint_FinishAllPaint
  OnEnterTomorrow,
  AfterOnEnterTomorrow,
  Paint_UI_StartGame_
};

enum class ActivityEventType : std::int32_t {
  Data_CommonActivitySwitchChanged_,
  Data_Dig_PropTokenChanged_,
  Data_Dig_LevelDataChanged_,
  Data_Dig_RedPointChanged,
  Data_Dig_CountDownStateChanged,
  UI_BreakBlock_Finished,
  UI_MainWindowAfterShow,
  UI_DigInfoClose,
  Data_Egg_DataChanged_,
  Data_SeasonRoll_DataChanged_,
  Data_SeasonFlip_DataChanged_,
  Data_SeasonFlip_TokenChanged_,
  Data_SeasonFlip_RedPointChanged,
  Data_SeasonFlip_StateChanged,
  Data_SeasonDig_PropTokenChanged_,
  Data_SeasonDig_LevelDataChanged_,
  Data_SeasonDig_RedPointChanged,
  Data_SeasonDig_StateChanged,
  Data_SeasonDig_CountDownStateChanged,
  UI_SeasonDig_BreakBlock_Finished,
  UI_SeasonDig_MainWindowAfterShow,
  UI_SeasonDig_InfoClose,
  Data_Warehouse_DataChanged_,
  Warehouse_Ani_Finish
};

namespace GameEventArgs {

struct CommonActivity_CheckToOpenMainWindow_ {
  int ActivityId = 0;
};
struct Paint_FinishAllPaint {
  std::string picNameID;
  bool isUseOriginalPicColors = false;
  bool isUseAPScene = false;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};

}  // namespace GameEventArgs

// The events of one channel, by their numbers.
class CEventManager {
public:
  template <class T, class Owner, class... Params>
  void RegistEvent(Owner* owner, int eventType, void (T::*handler)(Params...))
  {
    m_eventHandlers[eventType].Subscribe(owner, handler);
  }
  template <class T, class Owner, class... Params>
  void DeleteEvent(Owner* owner, int eventType, void (T::*handler)(Params...))
  {
    if (const auto found = m_eventHandlers.find(eventType); found != m_eventHandlers.end())
      found->second.Unsubscribe(owner, handler);
  }
  void SendEvent(int eventType, const std::any& values) const;
  void RemoveAllEvent(int eventType);

private:
  std::unordered_map<int, Event<std::any>> m_eventHandlers;
};

class CEventManagerCtrl : public Singleton<CEventManagerCtrl> {
public:
  // Null for a number that is no channel.
  CEventManager* GetEventManager(EventManagerType channel);

private:
  CEventManager m_eventManagers[3];
};

template <EventManagerType channel, class EventType>
class EventChannel {
public:
  template <class T, class Owner, class... Params>
  static void RegistEvent(Owner* owner, EventType eventType, void (T::*handler)(Params...))
  {
    if (CEventManager* const manager = Find())
      manager->RegistEvent(owner, int(eventType), handler);
  }
  template <class T, class Owner, class... Params>
  static void DeleteEvent(Owner* owner, EventType eventType, void (T::*handler)(Params...))
  {
    if (CEventManager* const manager = Find())
      manager->DeleteEvent(owner, int(eventType), handler);
  }
  static void SendEvent(EventType eventType, const std::any& values = {})
  {
    if (const CEventManager* const manager = Find())
      manager->SendEvent(int(eventType), values);
  }
  static void ClearAllHandlers(EventType eventType)
  {
    if (CEventManager* const manager = Find())
      manager->RemoveAllEvent(int(eventType));
  }

private:
  static CEventManager* Find()  // null while the run ends
  {
    auto* const all = CEventManagerCtrl::Instance();
    return all ? all->GetEventManager(channel) : nullptr;
  }
};
using AppEventManager = EventChannel<EventManagerType::App, AppEventType>;
using GameEventManager = EventChannel<EventManagerType::Game, GameEventType>;
using ActivityEventManager = EventChannel<EventManagerType::Activity, ActivityEventType>;

}  // namespace vessa
