/*
 * Turns a channel and a plain event number into a typed call on the event manager of that channel.
 * The public methods differ only in the call they pass to With(), which picks the manager and
 * converts the number.
 */
#pragma once

#include "framework/GameEvents.h"
#include "framework/Singleton.h"

namespace vessa {

enum class EventManagerType : std::int32_t { App, Game, Activity };

// Subscribes to and raises the numbered events of GameEvents.h when channel and event number are known only
// at run time. Unknown numbers are ignored.
class CEventManagerCtrl : public Singleton<CEventManagerCtrl> {
public:
  template <class Owner, class Handler>
  void RegistEvent(EventManagerType channel, Owner* owner, int eventType, Handler handler)
  {
    With(channel, eventType, [&](auto front, auto number) { front.RegistEvent(owner, number, handler); });
  }
  template <class Owner, class Handler>
  void DeleteEvent(EventManagerType channel, Owner* owner, int eventType, Handler handler)
  {
    With(channel, eventType, [&](auto front, auto number) { front.DeleteEvent(owner, number, handler); });
  }
  void SendEvent(EventManagerType channel, int eventType, const std::any& values = {})
  {
    With(channel, eventType, [&](auto front, auto number) { front.SendEvent(number, values); });
  }
  void ClearAllHandlers(EventManagerType channel, int eventType)
  {
    With(channel, eventType, [&](auto front, auto number) { front.ClearAllHandlers(number); });
  }

private:
  // The managers and number types differ from branch to branch, so action must be generic, as the
  // lambdas with auto parameters are. The number is converted without a check here, and a channel
  // outside the three does nothing.
  template <class Do>
  static void With(EventManagerType channel, int eventType, Do action)
  {
    if (channel == EventManagerType::App)
      action(AppEventManager(), AppEventType(eventType));
    else if (channel == EventManagerType::Game)
      action(GameEventManager(), GameEventType(eventType));
    else if (channel == EventManagerType::Activity)
      action(ActivityEventManager(), ActivityEventType(eventType));
  }
};

}  // namespace vessa
