#include "picture/RepairMask.h"

#include "app/Panel_LoadingMask.h"

namespace vessa {

RepairMask::RepairMask(Component& window) : m_delay(&window)
{
  m_delay.AppendInterval(0.7f).AppendCall([this] {
    m_mask = Panel_LoadingMask::ShowView(
        {.showLoading = true, .showTxt = true, .closeBtnInterval = 0, .tipStr = "Loading picture..."});
  });
}

RepairMask::~RepairMask()
{
  m_delay.Kill();
  Panel_LoadingMask::HideView(m_mask);
}

}  // namespace vessa
