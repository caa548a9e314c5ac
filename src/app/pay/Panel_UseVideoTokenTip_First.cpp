#include "app/pay/Panel_UseVideoTokenTip_First.h"

#include "data/ServerConfigHelper.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

void Panel_UseVideoTokenTip_First::OnBeforeShow(UIWindowContextData* showData)
{
  OfferDialog::OnBeforeShow(showData);
  constexpr int usual = 3;
  const std::string count = std::to_string(
      ParseHelper::TryParseInt(ServerConfigHelper::GetFreePicCountConfig().value_or(""), usual));
  m_lb_iconNum->SetText(count);
  m_lb_des->SetText("Enjoy the coloring journey with {0} skip ad tokens.", {count});
}

void Panel_UseVideoTokenTip_First::OnClickButton(SceneObject& button)
{
  if (&button == m_okBtn.Get())
    Answer(Paid::Token);
  else if (&button == m_closeBtn.Get())
    Cancel();
}

}  // namespace vessa
