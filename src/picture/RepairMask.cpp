#include "picture/RepairMask.h"

#include "app/Panel_LoadingMask.h"
#include "framework/OwnedCallback.h"

namespace vessa {

RepairMask::RepairMask(Component& window, std::function<void()> goBack) : m_delay(&window)
{
  m_delay.AppendInterval(0.7f).AppendCall([this, goBack = OwnedBy(&window, std::move(goBack))] {
    m_mask = Panel_LoadingMask::ShowView(
        {.showLoading = true, .showTxt = true, .tipStr = "Loading picture...", .onClose = goBack});
  });
}

RepairMask::~RepairMask()
{
  m_delay.Kill();
  Panel_LoadingMask::HideView(m_mask);
}

}  // namespace vessa
