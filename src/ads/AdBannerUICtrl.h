#pragma once

#include "framework/SceneSingleton.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// Shows the phone's banner ad while the player is painting, but not during a video ad or the beginner's
// guide.
class AdBannerUICtrl : public SceneSingleton<AdBannerUICtrl> {
public:
  void SetPaintViewCondition(bool canShow);
  void ShowOrHideAdBanner(bool isShow, bool force);

private:
  void OnInit() override;
  void OnDataInitFinish();
  void OnAdReadyChanged(bool isReady, UICustomAdType type);
  void Refresh() { ShowOrHideAdBanner(m_isAdBannerReady && m_canShowCondition_PaintView, false); }
  void Apply() const;
  static Routine KeepHidden(AdBannerUICtrl* self);

  // stays true after the first banner was ready; from then on the phone handles missing banners
  bool m_isAdBannerReady = false;
  bool m_canShowCondition_PaintView = false;
  bool m_currentBannerAdStatus = false;

  REFLECT_FIELDS(AdBannerUICtrl)
};

}  // namespace vessa
