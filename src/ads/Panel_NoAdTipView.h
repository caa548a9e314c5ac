#pragma once

#include "app/pay/OfferDialog.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"

namespace vessa {

// Tells the player that the phone has no video at the moment. As soon as any kind of ad is ready, it counts
// down 5 seconds and then offers the ad.
class Panel_NoAdTipView : public OfferDialog {
public:
  static void ShowView(OwedAnswer<Paid> answer);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData*) override { m_countDown.Kill(); }
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override {}

protected:
  void Cancel() override;

private:
  void OnAdReadyChanged() { UpdateStatus(false); }
  void UpdateStatus(bool force);
  void CountDown();
  void Show(int seconds);

  Ref<LocalizationAgent> m_title, m_noticeTxt;
  Ref<Button> m_videoBtn;
  Ref<SceneObject> m_hasAdPanel, m_noAdPanel;
  Ref<Image> m_ring;
  bool m_hasAd = false;
  Sequence m_countDown;

  REFLECT_FIELDS_FROM(Panel_NoAdTipView, OfferDialog, m_title, m_noticeTxt, m_videoBtn, m_hasAdPanel,
                      m_noAdPanel, m_ring)
};

}  // namespace vessa
