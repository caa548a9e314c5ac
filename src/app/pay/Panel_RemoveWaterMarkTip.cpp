#include "app/pay/Panel_RemoveWaterMarkTip.h"

namespace vessa {

void Panel_RemoveWaterMarkTip::OnInitProperty(UIWindowProperty& property)
{
  OfferDialog::OnInitProperty(property);
  property.windowType = UIWindowType::Popup2;
}

void Panel_RemoveWaterMarkTip::OnClickButton(SceneObject& button)
{
  Answer(&button == m_btn_ok.Get() ? Paid::Video : Paid::Nothing);
}

}  // namespace vessa
