#pragma once

#include <string>

#include "framework/Opener.h"
#include "framework/Singleton.h"
#include "sdk/SDKRecords.h"

namespace vessa {

enum class InnerLinkSourceType : std::int32_t;

// Receives rewards and links that open the game from outside. They are opened as soon as the main window is
// visible.
class MainListener : public Singleton<MainListener> {
public:
  // Shows the reward with this ID. Provided by rewards/signin/.
  static inline constinit Opener<void(const std::string& eventId)> OpenEvent;

  void ShowActivityRewardWindow(const std::string& activityId, const std::string& activityType);

private:
  struct Link {
    std::string text;
    InnerLinkSourceType source{};
  };

  void OnInit() override;
  void OnDataInitFinish();
  void OnReceiveEvent(const SDKFbReturnMsg& message);
  void OnTurnFromNotification(const SDKFirebaseNotificationMsg& message);
  void OnRecieveMsgFromAds(const SDKAdsReturnMsg& message);
  void OnEnterGameView();
  void OnTopWindowChanged();
  void OpenLink(const Link& link);

  bool m_isEnterMainWindow = false;
  // id of a reward that arrived before the main window was visible; empty if there is none
  std::string m_eventId;
  Link m_jump;
};

}  // namespace vessa
