#pragma once

#include <map>

#include "ui/windows/BaseWindow.h"
#include "ui/windows/TopTipsController.h"

namespace vessa {

struct FinishLoadDailyPictureListArgs;
struct NetworkStatusChangedArgs;

enum class TopTipWindowType : std::int32_t { Unknow, SlowConnect, NetError, Tips };

// Banner at the upper edge of the screen that reports a missing or slow network.
class TopTipWindow : public BaseWindow {
public:
  static inline Ref<TopTipWindow> m_instance;  // the only banner; null until the game has opened it

  // Watches a request to the server. The caller keeps the returned object as long as the request runs, best
  // in the function that receives the answer. The banner for a slow connection disappears when no slow
  // request is left.
  using Request = std::shared_ptr<const void>;
  [[nodiscard]] static Request WatchRequest(const std::string& record);

  // To be called when a request begins. Shows the banner at once if there is no network, otherwise only if
  // the answer takes too long.
  void CheckSlowConnectTimer(const std::string& recordStr = "");
  void OnlyCheckNet();
  void CallOpen(const std::string& text, TopTipWindowType type, bool openLoadingObj = true,
                bool ignoreCD = false);
  // Closes the banner and stops the timer for slow connections. Called when no request is running any more.
  void CloseTopTips();
  void CallClose();
  void CloseImmediately();
  void CloseIfTypeEqualNetError();  // closes every banner except tips

  Event<float>& GetValueChange();  // the parameter is the visible share of the banner, 0 to 1

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnUpdate() override;

private:
  // Whether the banner is visible. False after CallOpen() if the last banner has closed just before.
  bool IsOpen() const { return m_topTipC->GetObject().IsActive(); }
  void EndRequest(int number);
  void WatchOldest();
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);
  void OnLoadDailyPictures(const FinishLoadDailyPictureListArgs& args);

  Ref<TopTipsController> m_topTipC;
  Maybe<SceneObject> m_loadingObj;

  TopTipWindowType m_currentType{};
  int m_lastRequest = 0;
  std::map<int, double> m_running;  // start times of the running requests, by their numbers
  bool m_slowConnectTimerSwitch = false;
  double m_timer = 0;  // start time of the oldest running request
  std::string m_record;
  bool m_autoClose = false;
  double m_protectedTime = 0;  // game time until which a tip stays visible after CallClose()

  REFLECT_FIELDS_FROM(TopTipWindow, BaseWindow, m_topTipC, m_loadingObj)
};

}  // namespace vessa
