#pragma once

#include "app/pay/OfferDialog.h"

namespace vessa {

// Explains that a video removes the watermark from a picture. Only shown before the first such video.
class Panel_RemoveWaterMarkTip : public OfferDialog {
public:
  static void ShowView(const Offer& offer, OwedAnswer<Paid> answer)
  {
    Open<Panel_RemoveWaterMarkTip>(offer, std::move(answer));
  }

  void OnInitProperty(UIWindowProperty& property) override;
  void OnClickButton(SceneObject& button) override;

private:
  Ref<SceneObject> m_btn_ok;

  REFLECT_FIELDS_FROM(Panel_RemoveWaterMarkTip, OfferDialog, m_btn_ok)
};

}  // namespace vessa
