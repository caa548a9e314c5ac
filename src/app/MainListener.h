#pragma once

#include <string>

#include "framework/Opener.h"
#include "framework/Singleton.h"
#include "framework/events/Opening.h"
#include "sdk/SDKRecords.h"

namespace vessa {

struct DataInitFinishArgs;
struct EnterGameViewArgs;
enum class InnerLinkSourceType : std::int32_t;

// Takes what opened the game from outside, a reward or a link, and hands it on once the main window is there.
class MainListener : public Singleton<MainListener> {
public:
  // Higher folders fill it in.
  static inline constinit Opener<void(const std::string& eventId)> OpenEvent;

  void ShowActivityRewardWindow(const std::string& activityId, const std::string& activityType);

private:
  struct Link {
    std::string text;
    InnerLinkSourceType source{};
  };

  void OnInit() override;
  void OnDataInitFinish(const DataInitFinishArgs& args);
  void OnReceiveEvent(const SDKFbReturnMsg& message);
  void OnTurnFromNotification(const SDKFirebaseNotificationMsg& message);
  void OnRecieveMsgFromAds(const SDKAdsReturnMsg& message);
  void OnEnterGameView(const EnterGameViewArgs& args);
  void OnTopWindowChanged();
  void OpenLink(const Link& link);

  bool m_isEnterMainWindow = false;
  std::string m_eventId;  // what came before it; empty: nothing
  Link m_jump;
};

}  // namespace vessa
