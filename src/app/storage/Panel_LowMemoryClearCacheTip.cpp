#include "app/storage/Panel_LowMemoryClearCacheTip.h"

#include "app/storage/Panel_ClearCache_Loading.h"

namespace vessa {

void Panel_LowMemoryClearCacheTip::OnClickButton(SceneObject& button)
{
  if (&button != m_okbtn.Get() && &button != m_cancelbtn.Get())
    return;
  Hide();
  if (&button == m_okbtn.Get())
    Panel_ClearCache_Loading::ShowView();
}

}  // namespace vessa
