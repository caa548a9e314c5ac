#include "app/settings/PaintSettingItem.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"

namespace vessa {

void PaintSettingItem::OnCreated()
{
  Subscribe(GetObject().Get<Button>()->onClick, &PaintSettingItem::OnBtnClick);
}

void PaintSettingItem::SetStatus(bool status, bool ani)
{
  m_status = status;
  m_switchComp->SetStatus(status, ani);
}

void PaintSettingItem::OnBtnClick()
{
  if (clickCheck && !clickCheck())
    return;
  SlideTo(!m_status);
  if (btnHandler)
    btnHandler(m_status);
}

}  // namespace vessa
