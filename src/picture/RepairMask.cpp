#include "picture/RepairMask.h"

#include "app/Panel_LoadingMask.h"

namespace vessa {

RepairMask::RepairMask(Component& window) : m_delay(&window)
{
  m_delay.AppendInterval(0.7f).AppendCall([] {
    Panel_LoadingMask::ShowView(
        {.showLoading = true, .showTxt = true, .closeBtnInterval = 0, .tipStr = "Loading picture..."});
  });
}

RepairMask::~RepairMask()
{
  if (m_delay.IsActive())
    m_delay.Kill();
  else
    Panel_LoadingMask::HideView();
}

}  // namespace vessa
