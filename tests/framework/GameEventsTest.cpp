/*
 * Checks how events reach their listeners, both through hubs that are raised directly and through
 * managers that look up an event by its type or number. Both ways meet in eventOf, so a handler
 * registered with a manager also hears a direct Raise. Listeners count their calls, which reveals
 * lost, doubled and misdirected events. Handlers registered with a manager last no longer than the
 * Application.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "framework/CEventManagerCtrl.h"
#include "framework/events/Common.h"
#include "framework/events/Opening.h"

using namespace vessa;

namespace {

// Deriving from Tracked lets a listener be destroyed while it is still subscribed, without a call
// reaching it later.
struct HubListener : Tracked {
  void OnSecond() { ++seconds; }
  void OnPicture(const PictureItemClickArgs& args) { touched = args.picName; }
  void OnActivity(const GameEventArgs::CommonActivity_CheckToOpenMainWindow_& request)
  {
    activity = request.ActivityId;
  }
  void OnTick() { ++ticks; }

  int seconds = 0;
  std::string touched;
  int activity = 0;
  int ticks = 0;
};

TEST(EventHubs, ReachListenersWithTheirArguments)
{
  HubListener listener;
  {
    // Ends its life before the event is raised, so the hub has to pass over its subscription.
    HubListener dead;
    GameResponse::Common::onSecondTick.Subscribe(&dead, &HubListener::OnSecond);
  }
  GameResponse::Common::onSecondTick.Subscribe(&listener, &HubListener::OnSecond);
  UIBridge::onPictureItemClick.Subscribe(&listener, &HubListener::OnPicture);
  GameResponse::Common::onSecondTick.Raise();
  UIBridge::onPictureItemClick.Raise({.picName = "castle"});
  EXPECT_EQ(listener.seconds, 1);
  EXPECT_EQ(listener.touched, "castle");
}

TEST(EventHubs, ArgumentsHaveUsefulDefaults)
{
  const PictureItemClickArgs click;
  EXPECT_EQ(click.flipActivityID, -1);
  EXPECT_EQ(click.GetViewType(), PicViewType::Gallery);
  EXPECT_FALSE(click.GetPictureWindow());
  EXPECT_EQ(LoadingViewExitArgs().exitReason, LoadingViewExitArgs::ExitReason::LoadingFinish);
}

TEST(GameEvents, ReachHandlersRegisteredForTheirType)
{
  Application app;
  HubListener listener;
  AppEventManager::SendEvent(AppEventType::Tick_Second);
  // Removing a handler that was never registered must do no harm.
  AppEventManager::DeleteEvent(&listener, AppEventType::Tick_Second, &HubListener::OnTick);
  AppEventManager::RegistEvent(&listener, AppEventType::Tick_Second, &HubListener::OnTick);
  // Registering twice counts twice and one removal takes back one, so a single handler is left for
  // the next event.
  AppEventManager::RegistEvent(&listener, AppEventType::Tick_Second, &HubListener::OnTick);
  AppEventManager::DeleteEvent(&listener, AppEventType::Tick_Second, &HubListener::OnTick);
  AppEventManager::SendEvent(AppEventType::Tick_Second);
  // Has the same number as the app event but belongs to another channel, so ticks stays at 1.
  GameEventManager::SendEvent(GameEventType(AppEventType::Tick_Second));
  EXPECT_EQ(listener.ticks, 1);

  constexpr auto open = GameEventType::CommonActivity_CheckToOpenMainWindow_;
  GameEventManager::RegistEvent(&listener, open, &HubListener::OnActivity);
  GameEventManager::SendEvent(open, GameEventArgs::CommonActivity_CheckToOpenMainWindow_{7});
  EXPECT_EQ(listener.activity, 7);
  // The argument has the wrong type for this event, so the handler must not be called with it.
  GameEventManager::SendEvent(open, std::string("no activity"));
  eventOf<open>.Raise({8});  // raises the same event directly
  EXPECT_EQ(listener.activity, 8);

  AppEventManager::ClearAllHandlers(AppEventType::Tick_Second);
  AppEventManager::SendEvent(AppEventType::Tick_Second);
  EXPECT_EQ(listener.ticks, 1);
  // Clearing removes the present handlers but does not block the event for later ones.
  AppEventManager::RegistEvent(&listener, AppEventType::Tick_Second, &HubListener::OnTick);
  AppEventManager::SendEvent(AppEventType::Tick_Second);
  EXPECT_EQ(listener.ticks, 2);
}

TEST(CEventManagerCtrl, SendsEventsOnlyWithinTheirChannel)
{
  Application app;
  HubListener listener;
  CEventManagerCtrl& channels = *CEventManagerCtrl::Instance();
  const int second = int(AppEventType::Tick_Second);
  channels.RegistEvent(EventManagerType::App, &listener, second, &HubListener::OnTick);
  // This direct Raise and the App channel each add one tick; the two sends on other channels add
  // none, which makes 2.
  eventOf<AppEventType::Tick_Second>.Raise();
  channels.SendEvent(EventManagerType::App, second);
  channels.SendEvent(EventManagerType::Game, second);
  channels.SendEvent(EventManagerType(7), second);
  EXPECT_EQ(listener.ticks, 2);
  channels.DeleteEvent(EventManagerType::App, &listener, second, &HubListener::OnTick);
  channels.SendEvent(EventManagerType::App, second);
  EXPECT_EQ(listener.ticks, 2);
}

TEST(GameEvents, HandlersAreRemovedWhenTheApplicationEnds)
{
  HubListener listener;
  // The listener outlives both applications. A handler left over from the first run would be
  // called by the event that opens the second.
  for (int run = 0; run < 2; ++run) {
    Application app;
    AppEventManager::SendEvent(AppEventType::Tick_Second);
    AppEventManager::RegistEvent(&listener, AppEventType::Tick_Second, &HubListener::OnTick);
  }
  EXPECT_EQ(listener.ticks, 0);
}

}  // namespace
