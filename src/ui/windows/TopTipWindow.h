#pragma once

#include <map>

#include "ui/windows/BaseWindow.h"
#include "ui/windows/TopTipsController.h"

namespace vessa {

struct FinishLoadDailyPictureListArgs;
struct FinishLoadEventConfigArgs;
struct FinishLoadNetPictureDataListArgs;
struct NetworkStatusChangedArgs;

enum class TopTipWindowType : std::int32_t { Unknow, SlowConnect, NetError, Tips };

// The banner at the upper edge that tells of a missing or slow network.
class TopTipWindow : public BaseWindow {
public:
  static inline Ref<TopTipWindow> m_instance;  // null: the game hasn't opened it

  // For each request for a page: keep it as long as that runs, best in the function that takes the answer.
  // The banner of a slow connection ends with the last slow one. "record" names it in the report.
  using Request = std::shared_ptr<const void>;
  [[nodiscard]] static Request WatchRequest(const std::string& record);

  // A request begins: without a network the banner comes at once, otherwise if the answer takes too long.
  void CheckSlowConnectTimer(const std::string& recordStr = "");
  void OnlyCheckNet();
  void CallOpen(const std::string& text, TopTipWindowType type, bool openLoadingObj = true,
                bool ignoreCD = false);
  void CloseTopTips();  // the request has ended; also stops the waiting
  void CallClose();
  void CloseImmediately();
  void CloseIfTypeEqualNetError();  // all but tips go

  Event<float>& GetValueChange();  // the share of the banner that shows

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnUpdate() override;

private:
  void EndRequest(int number);
  void WatchOldest();
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);
  void OnLoadPictures(const FinishLoadNetPictureDataListArgs&) { CloseIfTypeEqualNetError(); }
  void OnLoadDailyPictures(const FinishLoadDailyPictureListArgs& args);
  void OnLoadEvents(const FinishLoadEventConfigArgs&) { CloseIfTypeEqualNetError(); }

  Ref<TopTipsController> m_topTipC;
  Maybe<SceneObject> m_loadingObj;

  TopTipWindowType m_currentType{};
  int m_lastRequest = 0;
  std::map<int, double> m_running;  // when each of them began
  bool m_slowConnectTimerSwitch = false;
  double m_timer = 0;  // when the oldest that still runs began
  std::string m_record;
  bool m_autoClose = false;
  double m_protectedTime = 0;  // until then it stays

  REFLECT_FIELDS_FROM(TopTipWindow, BaseWindow, m_topTipC, m_loadingObj)
};

}  // namespace vessa
