#pragma once

#include <any>
#include <cstdint>
#include <memory>
#include <string>
#include <utility>

#include "engine/base/Event.h"
#include "framework/Engine.h"

namespace vessa {

class IPaintRuntimeData;
enum class CommonActivityType : std::int32_t;
enum class EggDataChangeReason : std::int32_t;

// Numbered events that all folders can use: clock ticks, new days, steps of guides, changes of activities.
// Each number has an event with the usual functions:
//
//   eventOf<GameEventType::OnEnterTomorrow>.Subscribe(this, &DailyList::OnEnterTomorrow);
//   eventOf<GameEventType::OnEnterTomorrow>.Raise();
enum class AppEventType : std::int32_t {
  Tick_Second,
  Tick_HalfSecond,
  GUIDE_CLICK_MASK_,  // argument bool: whether the click hit the target of the guide
  GUIDE_NEXT_STEP,
  GUIDE_RECORD_,
  GMTimeChanged
};

enum class GameEventType : std::int32_t {
  CommonActivity_CheckToOpenMainWindow_,  // argument GameEventArgs::CommonActivity_CheckToOpenMainWindow_
  NetTime_Update,
  Paint_FinishAllPaint_,  // argument GameEventArgs::Paint_FinishAllPaint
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

// Raised by the button of a bulletin to open the main window of an activity. Ignored if the activity isn't
// open.
struct CommonActivity_CheckToOpenMainWindow_ {
  int ActivityId = 0;
};
// Raised right after GameResponse::Paint::onFinishAllPaint, with the same contents.
struct Paint_FinishAllPaint {
  std::string picNameID;
  bool isUseOriginalPicColors = false;
  bool isUseAPScene = false;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};

}  // namespace GameEventArgs

namespace ActivityEventArgs {

// Raised when one of the activities that CommonActivityDataProxy manages opens or closes.
struct Data_CommonActivitySwitchChanged_ {
  CommonActivityType type{};
  bool isOpen = false;
};
// Raised when the saved state of the nest that all players fill (activities/egg) has changed.
struct Data_Egg_DataChanged_ {
  EggDataChangeReason reason{};
};

}  // namespace ActivityEventArgs

// Type of the event that belongs to a number: Event<>, unless a specialisation below gives the event an
// argument.
template <auto number>
struct EventOf {
  using Type = Event<>;
};
template <>
struct EventOf<AppEventType::GUIDE_CLICK_MASK_> {
  using Type = Event<bool>;
};
template <>
struct EventOf<GameEventType::CommonActivity_CheckToOpenMainWindow_> {
  using Type = Event<GameEventArgs::CommonActivity_CheckToOpenMainWindow_>;
};
template <>
struct EventOf<GameEventType::Paint_FinishAllPaint_> {
  using Type = Event<GameEventArgs::Paint_FinishAllPaint>;
};
template <>
struct EventOf<ActivityEventType::Data_CommonActivitySwitchChanged_> {
  using Type = Event<ActivityEventArgs::Data_CommonActivitySwitchChanged_>;
};
template <>
struct EventOf<ActivityEventType::Data_Egg_DataChanged_> {
  using Type = Event<ActivityEventArgs::Data_Egg_DataChanged_>;
};
template <auto number>
inline constinit typename EventOf<number>::Type eventOf;

// Gives access to the numbered events when the number is known only at run time. Numbers without an event are
// ignored, and so are handlers and values of the wrong type.
template <class EventType, EventType last>
class EventFront {
public:
  template <class Owner, class Handler>
  static void RegistEvent(Owner* owner, EventType eventType, Handler handler)
  {
    With(eventType, [&](auto& event) {
      if constexpr (requires { event.Subscribe(owner, handler); })
        event.Subscribe(owner, handler);
    });
  }
  template <class Owner, class Handler>
  static void DeleteEvent(Owner* owner, EventType eventType, Handler handler)
  {
    With(eventType, [&](auto& event) { event.Unsubscribe(owner, handler); });
  }
  static void SendEvent(EventType eventType, const std::any& values = {})
  {
    With(eventType, [&](auto& event) { Raise(event, values); });
  }
  static void ClearAllHandlers(EventType eventType)
  {
    With(eventType, [](auto& event) { event.Clear(); });
  }

private:
  static void Raise(const Event<>& event, const std::any&) { event.Raise(); }
  template <class Record>
  static void Raise(const Event<Record>& event, const std::any& values)
  {
    if (const auto* const record = std::any_cast<Record>(&values))
      event.Raise(*record);
  }
  template <class Do>
  static void With(EventType eventType, Do action)
  {
    [&]<int... numbers>(std::integer_sequence<int, numbers...>)
    {
      (void)((int(eventType) == numbers && (action(eventOf<EventType(numbers)>), true)) || ...);
    }
    (std::make_integer_sequence<int, int(last) + 1>());
  }
};
using AppEventManager = EventFront<AppEventType, AppEventType::GMTimeChanged>;
using GameEventManager = EventFront<GameEventType, GameEventType::Paint_UI_StartGame_>;
using ActivityEventManager = EventFront<ActivityEventType, ActivityEventType::Warehouse_Ani_Finish>;

}  // namespace vessa
