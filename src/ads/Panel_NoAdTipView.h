#pragma once

#include "app/pay/OfferDialog.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// The phone has no video just now. As soon as there is anything to watch, it counts down and offers that.
class Panel_NoAdTipView : public OfferDialog {
public:
  static void ShowView(OwedAnswer<Paid> answer);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData*) override { m_countDown.Kill(); }
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override {}

protected:
  void Cancel() override;

private:
  void OnAdReadyChanged(bool isReady, UICustomAdType type);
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
