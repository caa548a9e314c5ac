#pragma once

#include "app/pay/OfferDialog.h"
#include "engine/widgets/Button.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// Explains that a video unlocks a locked picture. Each player sees this dialog at most once.
class Panel_WatchAdUnlockPicTip_New : public OfferDialog {
public:
  static void ShowView(const Offer& offer, OwedAnswer<Paid> answer)
  {
    Open<Panel_WatchAdUnlockPicTip_New>(offer, std::move(answer));
  }
  static bool GetHasShowThisTipView();
  static void SetHasShowThisTipView();
  static int GetShowThisTipActiveDay();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override {}

protected:
  void Cancel() override;

private:
  void OnAdReadyChanged(bool isReady, UICustomAdType type);
  void Refresh();

  Ref<LocalizationAgent> m_titleTxt;
  Ref<Button> m_btn_video;
  Ref<SceneObject> m_hasAdPanel, m_noAdPanel;

  REFLECT_FIELDS_FROM(Panel_WatchAdUnlockPicTip_New, OfferDialog, m_titleTxt, m_btn_video, m_hasAdPanel,
                      m_noAdPanel)
};

}  // namespace vessa
