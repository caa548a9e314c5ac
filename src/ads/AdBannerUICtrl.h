#pragma once

#include "framework/SceneSingleton.h"

namespace vessa {

struct DataInitFinishArgs;
enum class UICustomAdType : std::int32_t;

// Shows the phone's banner while somebody paints and nothing important lies over the picture.
class AdBannerUICtrl : public SceneSingleton<AdBannerUICtrl> {
public:
  void SetPaintViewCondition(bool canShow);
  void ShowOrHideAdBanner(bool isShow, bool force);

private:
  void OnInit() override;
  void OnDataInitFinish(const DataInitFinishArgs& args);
  void OnAdReadyChanged(bool isReady, UICustomAdType type);
  void Refresh() { ShowOrHideAdBanner(m_isAdBannerReady && m_canShowCondition_PaintView, false); }
  void Apply() const;
  static Routine KeepHidden(AdBannerUICtrl* self);

  bool m_isAdBannerReady = false;  // once it was, the phone knows what to do when it has none
  bool m_canShowCondition_PaintView = false;
  bool m_currentBannerAdStatus = false;

  REFLECT_FIELDS(AdBannerUICtrl)
};

}  // namespace vessa
