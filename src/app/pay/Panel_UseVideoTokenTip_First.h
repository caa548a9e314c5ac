#pragma once

#include "app/pay/OfferDialog.h"
#include "engine/widgets/Text.h"

namespace vessa {

// Introduces video tokens before the player uses the first one, and tells how many he has got for the start.
class Panel_UseVideoTokenTip_First : public OfferDialog {
public:
  static void ShowView(const Offer& offer, OwedAnswer<Paid> answer)
  {
    Open<Panel_UseVideoTokenTip_First>(offer, std::move(answer));
  }

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;

private:
  Ref<Text> m_lb_iconNum;
  Ref<LocalizationAgent> m_lb_des;
  Ref<SceneObject> m_okBtn, m_closeBtn;

  REFLECT_FIELDS_FROM(Panel_UseVideoTokenTip_First, OfferDialog, m_lb_iconNum, m_lb_des, m_okBtn, m_closeBtn)
};

}  // namespace vessa
